using System.Numerics;

namespace Casolet.Widgets;

public interface IPage
{
    void ShowPage(int index);
}

/// <summary>
/// A scroll view that always stops at a whole page. Each child of the content is a page.
/// A short flick, or a drag over more than half of the view, turns one page.
/// </summary>
public sealed class PageView : ScrollView, IPage
{
    const double MaxFlickSeconds = .2;
    const float MinFlickDistance = 50;

    double m_dragTime;
    bool m_drag, m_isIn, _enableUpdate;
    int m_currentPage;

    // Number of pages for which the indicator was built.
    int pages;
    Vector2 m_contentPos;
    PointerEvent? m_dragEventData;

    public PageIndicator? pageIndicator { get; set; }

    /// <summary>Fraction of the remaining distance that the page moves per frame.</summary>
    public float pageDamp { get; set; } = .2f;

    /// <summary>Whether a drag continues when the pointer leaves the view.</summary>
    public bool dragEnableOutSide { get; set; } = true;

    /// <summary>Whether to update the number of pages automatically.</summary>
    public bool autoInit { get; set; } = true;

    public event Action? onScrollStart, onScrollOver, onPageChange;

    /// <summary>Index of the last page, which is one less than the number of pages.</summary>
    public int totalPage => Math.Max((Content?.Children.Count ?? 0) - 1, 0);
    public int currentPage => m_currentPage;

    // Buttons on a page can be tapped while the page is still moving.
    public override bool IsGliding => false;

    public bool HasNextPage => m_currentPage < totalPage;
    public bool HasPrevPage => m_currentPage > 0;

    int Axis => Horizontal ? 0 : 1;

    bool ReceivesTouches => Get<Graphic>() is { IsHitTarget: true };

    // Gestures with two fingers, such as zooming, must not turn pages.
    static bool HasAtMostOneTouch => Input.TouchCount < 2;

    public void Init(int page = 0)
    {
        if (Content is not { Children.Count: > 0 })
            return;
        Content.Pivot = Horizontal ? new(0, .5f) : new(.5f, 1);
        pages = Content.Children.Count;
        if (pageIndicator.Exists())
        {
            pageIndicator.iPage = this;
            pageIndicator.Build(pages);
        }
        GotoPage(m_currentPage, false);
    }

    public void ShowPage(int index) => GotoPage(index, true);

    public void NextPage()
    {
        if (HasNextPage)
            ShowPage(m_currentPage + 1);
    }

    public void PrevPage()
    {
        if (HasPrevPage)
            ShowPage(m_currentPage - 1);
    }

    /// <summary>Shows a page. An index out of range leads to the first or the last page.</summary>
    public void GotoPage(int pageIndex, bool anim)
    {
        m_drag = false;
        pageIndex = Math.Clamp(pageIndex, 0, totalPage);
        if (pageIndex == m_currentPage)
            return;
        m_currentPage = pageIndex;
        _enableUpdate = anim;
        onPageChange?.Invoke();
        if (pageIndicator.Exists())
            pageIndicator.ShowPage(m_currentPage);
        if (!anim)
            Move(GetContentPositionForCurrentPage());
    }

    public override void OnBeginDrag(PointerEvent e)
    {
        if (!ReceivesTouches || !HasAtMostOneTouch)
            return;
        m_drag = _enableUpdate = m_isIn = true;
        onScrollStart?.Invoke();
        (m_contentPos, m_dragTime) = (Content?.AnchoredPosition ?? default, Clock.UnscaledTime);
        base.OnBeginDrag(e);
    }

    public override void OnDrag(PointerEvent e)
    {
        m_isIn &= ContainsScreenPoint(e.Position);
        if (!HasAtMostOneTouch || !dragEnableOutSide && !m_isIn)
            return;
        m_dragEventData = e;
        if (ReceivesTouches)
            base.OnDrag(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        if (!m_drag || !ReceivesTouches || Content == null)
            return;
        m_drag = false;
        base.OnEndDrag(e);
        // A drag to the left or upwards leads to the next page.
        var forward = Horizontal ? -1 : 1;
        var way = (e.Position - e.PressPosition)[Axis] * forward;
        var moved = (Content.AnchoredPosition - m_contentPos)[Axis] * forward;
        if (Clock.UnscaledTime - m_dragTime >= MaxFlickSeconds || Math.Abs(way) <= MinFlickDistance)
            way = Math.Abs(moved) > Object.Size[Axis] / 2 ? moved : 0;
        if (way > 0)
            NextPage();
        else if (way < 0)
            PrevPage();
    }

    public override void OnScroll(PointerEvent e) { }

    protected override void Start()
    {
        if (autoInit)
            Init();
    }

    protected override void OnApplicationFocused(bool hasFocus)
    {
        if (!hasFocus && m_drag && m_dragEventData != null)
            OnEndDrag(m_dragEventData);
    }

    protected override void Disabled()
    {
        m_drag = false;
        base.Disabled();
    }

    protected override void LateUpdate()
    {
        if (autoInit && Content != null && Content.Children.Count != pages)
            Init();
        if (m_drag)
        {
            base.LateUpdate();
            return;
        }
        if (!_enableUpdate || Content == null)
            return;
        var end = GetContentPositionForCurrentPage();
        if (Vector2.Distance(Content.AnchoredPosition, end) > 1)
        {
            Move(Vector2.Lerp(Content.AnchoredPosition, end, Math.Clamp(pageDamp, 0, 1)));
            return;
        }
        Move(end);
        _enableUpdate = false;
        onScrollOver?.Invoke();
    }

    Vector2 GetContentPositionForCurrentPage()
    {
        var end = Content!.AnchoredPosition;
        end[Axis] = -Content.Children[Math.Min(m_currentPage, Content.Children.Count - 1)].AnchoredPosition[Axis];
        return end;
    }

    bool ContainsScreenPoint(Vector2 screenPoint) =>
        Object.GetInParents<Canvas>() is not { } canvas || Object.Rect.Contains(canvas.ToLocal(Object, screenPoint));
}
