using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>Shows an arrow while a list can be scrolled further down.</summary>
public sealed class ViewCanMoveAnimController : BaseStagehandBehaviourController
{
    public ScrollView? contestScroll;
    public StageObject? scrollArrow;

    protected override void Enabled() =>
        this.RegisterEvent<ChangeStyleStore>(changed => ChangeScrollRect(changed.contestScroll)).DisposeWhenDisabled(this);

    public void ChangeScrollRect(ScrollView? list)
    {
        contestScroll?.Scrolled -= UpdateArrowVisibility;
        contestScroll = list;
        if (list == null || scrollArrow == null)
            return;
        list.Scrolled += UpdateArrowVisibility;
        UpdateArrowVisibility(list.NormalizedPosition);
    }

    void UpdateArrowVisibility(Vector2 position) => scrollArrow?.SetActive(position.Y > 0);
}
