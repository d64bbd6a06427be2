using System.Collections;
using Casolet.Engine;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>Makes the page preload the icons of all level rewards. They are stored in only a few atlases.</summary>
public sealed class RewardsAhead : BaseStagehandBehaviourController
{
    protected override IEnumerator? Start()
    {
        var levels = this.GetSystem<UpgradeSystem>();
        List<GetItemData> rewards = [GetItemData.Diamonds(0), .. levels.UpgradeConfigTemplates.SelectMany(levels.FurnitureOf)];
        Get<WindowsAhead>()?.paths.InsertRange(0, rewards.Select(static item => RewardCellFactory.IconOf(item).imagePath).Distinct());
        return null;
    }
}
