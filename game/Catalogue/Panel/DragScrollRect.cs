using Casolet.Engine;

namespace Casolet.Catalogue;

/// <summary>Lets a button or cell be pressed and still scroll the list that it lies in.</summary>
public class DragScrollRect : BaseStagehandBehaviourController, IPointerDrag
{
    static bool OnItemDrag = true;

    bool m_DragEnabled = true;

    [NotWired]
    public ScrollView? scrollRect { get; private set; }

    bool IPointerDrag.WantsDrags => scrollRect.Exists();

    bool IPointerDrag.IsGliding => scrollRect?.IsGliding == true;

    public void SetScrollRect(ScrollView? view) => scrollRect = view;

    /// <summary>From now on no list moves with what lies in it.</summary>
    public static void StopDragState() => OnItemDrag = false;

    public static void OpenDragState() => OnItemDrag = true;

    public void OnPotentialDrag(PointerEvent e) => scrollRect?.OnPotentialDrag(e);

    public virtual void OnBeginDrag(PointerEvent e)
    {
        if (scrollRect == null)
            return;
        m_DragEnabled = true;
        scrollRect.OnBeginDrag(e);
    }

    public virtual void OnEndDrag(PointerEvent e) => scrollRect?.OnEndDrag(e);

    public virtual void OnDrag(PointerEvent e)
    {
        if (!OnItemDrag || !m_DragEnabled || scrollRect == null)
            return;
        m_DragEnabled = scrollRect.IsLive && IsLive;
        if (m_DragEnabled)
            scrollRect.OnDrag(e);
    }
}
