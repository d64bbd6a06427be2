/*
 * Rotates the icons of the packs that a query returns for the current scene. Enabled listens for
 * refreshes; Start notes the page, loads the icons and attaches the click. RefreshIconData starts
 * the Switch routine, which draws a pack, shows its icon and waits. Through IsDressUp, the page
 * also chooses what a click reports and what the store popup is given.
 */
using System.Collections;
using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.State;
using Casolet.Widgets;

namespace Casolet.Store;

/// <summary>The way into the store from where one furnishes or dresses: it shows the packs that suit the page.</summary>
public sealed class StyleStoreIconController : BaseStagehandBehaviourController
{
    readonly Wait waitForSeconds = Wait.Seconds(2);
    readonly List<int> packIds = [];

    public DynamicTextureHolder? dynamicTextureHolder;

    List<IconImageDataInfo> mainSceneIconPathData = [];
    Routine? switchStepwork;
    PageNumber currentPage;
    int currentPackId;

    bool IsDressUp => currentPage == PageNumber.P002DressUp;

    // Who hasn't been home yet has no time for shopping.
    protected override void Enabled()
    {
        this.RegisterEvent<RefreshStyleStoreIconData>(RefreshIconData).EndWhenDisabled(this);
        Object.SetActive(this.GetModel<GameModel>().BackMainSceneCount > 0);
    }

    protected override IEnumerator? Start()
    {
        // Needed before the first click, as IsDressUp compares it; every page but P002DressUp
        // counts as furnishing.
        currentPage = GetCurrentPage();
        RefreshIconData(default);
        Object.OnUpOnceExtensionClick((_, _) => Open(), buttonSound: "SFX_Common_UI_SetShopOn");
        return null;
    }

    protected override void Destroyed() => switchStepwork?.Stop();

    public PageNumber GetCurrentPage() => this.GetSystem<GameSystem>().Page.Number;

    public void RefreshIconData(RefreshStyleStoreIconData changed)
    {
        mainSceneIconPathData = this.SendQuery(new GetCurrentSceneIconDataQuery()) ?? [];
        if (mainSceneIconPathData.Count == 0)
        {
            Object.SetActive(false);
            return;
        }
        packIds.AddRange(mainSceneIconPathData.Select(static icon => icon.packId));
        // Ends the earlier routine first; two at once would draw from the same list and overwrite
        // each other's icon.
        switchStepwork?.Stop();
        switchStepwork = Run(Switch());
    }

    public void ClickEvent()
    {
        if (IsDressUp)
            this.SendEvent<IClBvEvent>(new DressUpBvEvent(2));
        else
            this.SendCommand(new SendDecorsBvCommand(2));
    }

    void Open()
    {
        ClickEvent();
        PopUpStyleStorePacksController.Open(() => new(IsDressUp, currentPackId));
    }

    IEnumerator Switch()
    {
        while (true)
        {
            currentPackId = packIds.TakeAny();
            // Refilled right after the last draw, since TakeAny throws on an empty list.
            if (packIds.Count == 0)
                packIds.AddRange(mainSceneIconPathData.Select(static icon => icon.packId));
            // If entries share a packId, the icon of the last one stays.
            foreach (var icon in mainSceneIconPathData)
                if (icon.packId == currentPackId)
                    dynamicTextureHolder?.spriteName = icon.iconPath;
            yield return waitForSeconds;
        }
    }
}
