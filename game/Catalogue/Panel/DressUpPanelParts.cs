using Casolet.Config;
using Casolet.DressUp;
using Casolet.Tabs;
using Casolet.Widgets;

namespace Casolet.Catalogue;

/// <summary>A message in the catalogue, shown while the player has no pets.</summary>
public sealed class DressUpPetTextController : BaseStagehandBehaviourController
{
    public StageObject? petImage;
    public StageObject? petTextObject;

    protected override void Enabled() => this.RegisterEvent<RefreshPetTextShow>(RefreshPetText).DisposeWhenDisabled(this);

    void RefreshPetText(RefreshPetTextShow wanted)
    {
        if (petTextObject == null)
            return;
        petTextObject.SetActive(wanted.active);
        petImage?.SetActive(wanted.active);
    }
}

/// <summary>The button that removes all clothes. It is grey if there is nothing to remove.</summary>
public sealed class DressUpTabDeleteController : BaseStagehandBehaviourController
{
    public DynamicTextureHolder? dynamicTextureHolder;

    protected override void Enabled()
    {
        this.RegisterEvent<DressUpTabRefreshDelete>(_ => RefreshImage()).DisposeWhenDisabled(this);
        RefreshImage();
    }

    void RefreshImage() =>
        dynamicTextureHolder?.spriteName = this.SendQuery(new DressUpDeleteChangeQuery()) ? "Btn_Common_Delete" : "Btn_Common_Delete_s";
}

/// <summary>Sets the position at which the tutorial's hand points in the clothes catalogue. Tablets have their own position.</summary>
public sealed class DressUpTabGuidePosController : BaseStagehandBehaviourController
{
    public StageObject? guidePos;
    public Vector2 ipadGuidePosValue;

    protected override void Enabled()
    {
        this.RegisterEvent<DressUpTabSetGuidePos>(_ => SetGuidePos()).DisposeWhenDisabled(this);
        if (guidePos != null && Common.IsIPad())
            guidePos.LocalPosition = new(ipadGuidePosValue, 0);
    }

    void SetGuidePos() => this.SendCommand(new TabItemSetGuideTransformCommand(guidePos, false));
}

/// <summary>Adds a garment to the catalogue as if the player owned it. The change isn't saved.</summary>
public sealed class DressTabSystemChangeData : BaseStagehandBehaviourController
{
    public void ChangeData(int belongTabType, int assetId)
    {
        var catalogue = this.GetSystem<DressUpTabSystem>();
        if (DressAssetRows.All.Find(row => row.id == assetId) is { } piece)
            catalogue.RefreshData(
                new("Dress", belongTabType, catalogue.GetBaseTabSystemItemInfoByAssetId(DressAssetRows.GetTabId(piece), assetId)));
    }
}
