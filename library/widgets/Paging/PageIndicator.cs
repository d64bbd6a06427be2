using Casolet.Base;

namespace Casolet.Widgets;

/// <summary>A centered row of dots, one for each page. Tapping a dot shows its page.</summary>
public sealed class PageIndicator : Component
{
    const float PixelsPerUnit = 100;

    readonly List<Image> children = [];
    int m_prevPage;

    public Sprite? defaultState { get; set; }
    public Sprite? selectedState { get; set; }

    /// <summary>Whether the player can tap a dot to show its page.</summary>
    public bool interactive { get; set; } = true;

    /// <summary>Gap between two dots. Each dot stands for a page.</summary>
    public float space { get; set; }

    public Material? material { get; set; }

    [DataIgnore]
    public IPage? iPage { get; set; }

    public void Build(int count)
    {
        if (!defaultState.Exists() || !selectedState.Exists())
            return;
        var size = defaultState.Bounds.Size * PixelsPerUnit;
        while (children.Count < count)
            children.Add(CreateDot());
        foreach (var (i, dot) in children.Index())
        {
            // Hide dots whose page no longer exists.
            dot.Object.SetActive(i < count);
            dot.Sprite = i == m_prevPage ? selectedState : defaultState;
            dot.Object.Size = size;
            dot.Object.AnchoredPosition = new((size.X + space) * (i - (count - 1) * .5f), 0);
        }
    }

    public void ShowPage(int pageIndex)
    {
        if (pageIndex == m_prevPage)
            return;
        Show(m_prevPage, defaultState);
        Show(pageIndex, selectedState);
        m_prevPage = pageIndex;
    }

    public void OnPageItemClick(StageObject dot, PointerEvent e)
    {
        if (Input.TouchCount < 2)
            iPage?.ShowPage(dot.SiblingIndex);
    }

    Image CreateDot()
    {
        var dot = new StageObject("PageItem", Object).EnsureRect().Add<Image>();
        if (interactive)
            EventTriggerListener.Get(dot.Object).OnClick += OnPageItemClick;
        if (material.Exists())
            dot.Material = material;
        return dot;
    }

    void Show(int page, Sprite? state)
    {
        if (page < children.Count)
            children[page].Sprite = state;
    }
}
