using System.Collections;
using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Store;

/// <summary>The way into the store from where one furnishes or dresses: it shows the packs that suit the page.</summary>
public sealed class StyleStoreIconController() : PackIconController(mostAtRest: 1)
{
    PageNumber currentPage;

    bool IsDressUp => currentPage == PageNumber.P002DressUp;

    // Who hasn't been home yet has no time for shopping.
    protected override void Enabled()
    {
        base.Enabled();
        this.RegisterEvent<RefreshStyleStoreIconData>(RefreshIconData).EndWhenDisabled(this);
        Object.SetActive(this.GetModel<GameModel>().BackMainSceneCount > 0);
    }

    protected override IEnumerator? Start()
    {
        currentPage = GetCurrentPage();
        RefreshIconData(default);
        Object.OnUpOnceExtensionClick((_, _) => Open(), buttonSound: "SFX_Common_UI_SetShopOn");
        return null;
    }

    public PageNumber GetCurrentPage() => this.GetSystem<GameSystem>().Page.Number;

    // Packs that waited for their turn keep it, even one that was bought just now.
    public void RefreshIconData(RefreshStyleStoreIconData changed) =>
        StartIconImageChange((this.SendQuery(new GetCurrentSceneIconDataQuery()) ?? [])
            .ToDictionary(static icon => icon.packId, static icon => icon.iconPath));

    public void ClickEvent()
    {
        if (IsDressUp)
            this.Report(new DressUpBvEvent(2));
        else
            this.SendCommand(new SendDecorsBvCommand(2));
    }

    void Open()
    {
        ClickEvent();
        PopUpStyleStorePacksController.Open(new(IsDressUp, currentPackId));
    }
}
