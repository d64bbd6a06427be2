using Casolet.DressUp;
using Casolet.Platform;

namespace Casolet.Catalogue;

/// <summary>A catalogue cell with a piece of clothing. If it is locked, a tap plays a video advert that unlocks it.</summary>
public sealed class DressUpTabItemController : BaseItemController
{
    /// <summary>Icon for items whose color can be changed.</summary>
    public StageObject? colorObject;

    public override void SetImage()
    {
        image?.LoadDynamicTexture(
            "Atlas/DressUp/Texture/" + GetItemInfo().imagePath, GetItemInfo().imageName, autoSetNativeSize: true, isNullSet: true);
        SetBgImage();
        RefreshSmallImage();
    }

    public override void RegisterEvents()
    {
        this.RegisterEvent<RewardedVideoCloseEvent>(OnRewardedVideoCloseEvent);
        this.RegisterEvent<SelectAssetsId>(SetSelectItemState);
    }

    public override void UnRegisterEvents()
    {
        this.UnRegisterEvent<RewardedVideoCloseEvent>(OnRewardedVideoCloseEvent);
        this.UnRegisterEvent<SelectAssetsId>(SetSelectItemState);
    }

    public override void VipClick(int belongTab, int assetId) { }

    public override void NormalClick(int belongTab, int assetId) { }

    public void SetSelectItemState(SelectAssetsId worn) => SetSelectBgImage(worn.assetId.Contains(GetItemInfoAssId()));

    protected override void RefreshOtherImage()
    {
        var (tab, piece) = (GetItemInfoBelongTabId(), GetItemInfoAssId());
        colorObject?.SetActive(tab != DressUpTabs.Skin && this.SendQuery(new DressUpShowItemIconColorQuery(tab, piece)));
    }
}
