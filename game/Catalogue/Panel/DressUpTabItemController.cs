using Casolet.DressUp;
using Casolet.Engine;
using Casolet.Platform;

namespace Casolet.Catalogue;

/// <summary>A piece of clothing in a grid. It only shows what is worn; films still unlock it.</summary>
public sealed class DressUpTabItemController : BaseItemController
{
    /// <summary>The piece can be dyed.</summary>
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
