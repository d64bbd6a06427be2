using Casolet.Decor;
using Casolet.DressUp;
using Casolet.State;

namespace Casolet.Store;

/// <summary>The store button on the pages where the player decorates or dresses up. Shows furniture or outfits, whichever suits the page.</summary>
public sealed class StyleStoreIconController() : PackIconController(maxStaticPacks: 1)
{
    PageNumber currentPage;

    bool IsOnDressUpPage => currentPage == PageNumber.P002DressUp;

    // New players start with the dress-up page. Hide the store button until they have seen the main page.
    protected override void Enabled()
    {
        base.Enabled();
        this.RegisterEvent<RefreshStyleStoreIconData>(RefreshIconData).DisposeWhenDisabled(this);
        Object.SetActive(this.GetModel<GameModel>().BackMainSceneCount > 0);
    }

    protected override void Start()
    {
        currentPage = GetCurrentPage();
        RefreshIconData(default);
        Object.OnUpOnceExtensionClick((_, _) => Open(), buttonSound: "SFX_Common_UI_SetShopOn");
    }

    public PageNumber GetCurrentPage() => this.GetSystem<GameSystem>().Page.Number;

    // Makes the store button show icons of furniture or outfits that the player doesn't own.
    public void RefreshIconData(RefreshStyleStoreIconData changed) =>
        StartIconImageChange((this.SendQuery(new GetCurrentSceneIconDataQuery()) ?? [])
            .ToDictionary(static icon => icon.packId, static icon => icon.iconPath));

    public void ClickEvent()
    {
        if (IsOnDressUpPage)
            this.Report(new DressUpBvEvent(DressUpAction.OpenStore));
        else
            this.SendCommand(new SendDecorsBvCommand(DecorAction.OpenStore));
    }

    void Open()
    {
        ClickEvent();
        PopUpStyleStorePacksController.Open(new(IsOnDressUpPage, currentPackId));
    }
}
