using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>
/// Makes <see cref="PopupPreloader"/> load the icons of all level rewards in advance. The icons need little memory, because they share a few atlases.
/// </summary>
public sealed class RewardIconPreloader : BaseStagehandBehaviourController
{
    protected override void Start()
    {
        var levels = this.GetSystem<UpgradeSystem>();
        List<GetItemData> rewards = [GetItemData.Diamonds(0), .. levels.UpgradeConfigTemplates.SelectMany(levels.GetFurnitureRewards)];
        Get<PopupPreloader>()?.paths.InsertRange(0, rewards.Select(static item => RewardCellFactory.GetIcon(item).imagePath).Distinct());
    }
}
