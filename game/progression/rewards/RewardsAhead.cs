using System.Collections;
using Casolet.Engine;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Progression;

/// <summary>
/// Reads what windows of rewards need while nobody waits for it, one thing a frame, and keeps it as long as the page: so the first of
/// them opens as quickly as all others.
/// </summary>
public sealed class RewardsAhead : BaseStagehandBehaviourController
{
    static readonly string[] effects =
    [
        "Particles/UI/Common/Gfx_Common_GetReward02.blueprint", "Particles/UI/Common/Gfx_Common_FlyIcon.blueprint", "Particles/UI/Main/Gfx_Level_Get.blueprint",
    ];

    readonly List<DynamicTexture> pictures = [];

    protected override IEnumerator? Start()
    {
        foreach (var template in (string[])[PopupFactory.TryGetAssetPath<PopupGetListRewards>(), PopupFactory.TryGetAssetPath<PopupUpgradeCongratulationGet>(), .. effects])
            Later(() => ResourceUtil.LoadAsset<Blueprint>(template)?.Instantiate(Object, active: false));
        // Things that levels bring lie on few atlases.
        var levels = this.GetSystem<UpgradeSystem>();
        List<GetItemData> rewards = [new("", 0, 0, "Diamond", 0, 0), .. levels.UpgradeConfigTemplates.SelectMany(levels.FurnitureOf)];
        foreach (var path in rewards.Select(static item => RewardCells.PictureOf(item).imagePath).Append(PopupAwardItem.Fields).Distinct())
            Later(() =>
            {
                if (KilnEngineStageObjectExtension.FindAtlas(path) is { } atlas)
                    pictures.Add(atlas);
            });
        return null;
    }

    void Later(Action read) => LazyLoadingManager.Instance.RegisterRequest(() =>
    {
        if (this.Exists())
            read();
    });
}
