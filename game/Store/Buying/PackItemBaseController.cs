using Casolet.Widgets;

namespace Casolet.Store;

/// <summary>Base of the item icons in the store's list of outfits.</summary>
public abstract class PackItemBaseController : StoreCellWidget
{
    public DynamicTextureHolder? iconImage;
    public DynamicTextureHolder? bgImage;

    AssetDataInfo? assetDataInfo;

    public virtual StageObject RefreshUI(AssetDataInfo item, int pack)
    {
        assetDataInfo = item;
        ForwardDragsToList();
        return RefreshUI();
    }

    public virtual StageObject RefreshUI()
    {
        assetDataInfo?.Show(iconImage, "Atlas/DressUp/Texture/");
        bgImage?.spriteName = assetDataInfo?.previewIconBgName ?? "";
        return Object;
    }

    public virtual int GetAssetId() => assetDataInfo?.assetId ?? 0;
}
