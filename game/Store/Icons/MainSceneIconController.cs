namespace Casolet.Store;

/// <summary>The store button on the main page. Its icon shows packs of outfits and packs of furniture.</summary>
public sealed class MainSceneIconController() : PackIconController(maxStaticPacks: 2)
{
    protected override void Enabled()
    {
        this.RegisterEvent<MainSceneIconRefresh>(RefreshMainSceneIconPathData).DisposeWhenDisabled(this);
        this.RegisterEvent<ClickMainSceneIcon>(OnClickHandler).DisposeWhenDisabled(this);
        RefreshMainSceneIconPathData(default);
    }

    public void RefreshMainSceneIconPathData(MainSceneIconRefresh changed)
    {
        packIds.Clear();
        StartIconImageChange(this.SendQuery(new GetMainSceneIconDataQuery()));
    }

    public void OnClickHandler(ClickMainSceneIcon click) =>
        PopUpStyleStorePacksController.Open(new(this.SendQuery(new PackIsDressUpStylePackBoolQuery(currentPackId)), currentPackId));
}
