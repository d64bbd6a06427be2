using System.Collections;
using Casolet.Engine;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>Lets the page read the pictures of what levels bring: they lie on few atlases.</summary>
public sealed class RewardsAhead : BaseStagehandBehaviourController
{
    protected override IEnumerator? Start()
    {
        var levels = this.GetSystem<UpgradeSystem>();
        List<GetItemData> rewards = [GetItemData.Diamonds(0), .. levels.UpgradeConfigTemplates.SelectMany(levels.FurnitureOf)];
        Get<WindowsAhead>()?.paths.InsertRange(0, rewards.Select(static item => RewardCells.PictureOf(item).imagePath).Distinct());
        return null;
    }
}
