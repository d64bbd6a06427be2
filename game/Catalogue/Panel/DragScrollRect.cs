namespace Casolet.Catalogue;

/// <summary>Forwards drags on a button or cell to the list that contains it, so that the list scrolls.</summary>
public class DragScrollRect : BaseStagehandBehaviourController, IPointerDrag
{
    static bool OnItemDrag = true;

    bool m_DragEnabled = true;

    [DataIgnore]
    public ScrollView? scrollRect { get; private set; }

    bool IPointerDrag.WantsDrags => scrollRect.Exists();

    bool IPointerDrag.IsGliding => scrollRect?.IsGliding == true;

    public void SetScrollRect(ScrollView? view) => scrollRect = view;

    /// <summary>Makes all lists ignore drags that begin on a button or cell.</summary>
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
        m_DragEnabled = scrollRect.IsActiveAndEnabled && IsActiveAndEnabled;
        if (m_DragEnabled)
            scrollRect.OnDrag(e);
    }
}
