using Casolet.Progression;
using Casolet.State;

namespace Casolet.Store;

public sealed class StoreBuyCommand(int packId) : Command
{
    protected override void OnExecute() => this.SendQuery(new PackIsDressUpStylePackQuery(packId)).BuyPackageRefreshStoreData(packId);
}

/// <summary>Adds a store pack to the list of packs that the player owns.</summary>
public sealed class UnlockPackCommand(int packId) : Command
{
    protected override void OnExecute()
    {
        var bought = this.GetModel<StyleStoreModel>();
        var packs = bought.SerializerData.unLockPacksId ??= [];
        if (!packs.Contains(packId))
            packs.Add(packId);
        bought.Save();
    }
}

/// <summary>Saves how many ads the player has watched so far to get an item pack.</summary>
public sealed class AddAsdPackTimesCommand(int packId, int tiems) : Command
{
    protected override void OnExecute()
    {
        var bought = this.GetModel<StyleStoreModel>();
        var packs = bought.SerializerData.adsPackBinaryObject ??= [];
        if (packs.Find(pack => pack.packId == packId) is { } seen)
            seen.asdPassTimes = tiems;
        else
            packs.Add(new() { packId = packId, asdPassTimes = tiems });
        bought.Save();
    }
}

/// <summary>Saves that the player has bought a single item of the pack.</summary>
public sealed class UnlockPackItemCommand(int packId, int itemId) : Command
{
    protected override void OnExecute()
    {
        var bought = this.GetModel<StyleStoreModel>();
        var packs = bought.SerializerData.diamondPackBinaryObject ??= [];
        if (packs.Find(pack => pack.packId == packId) is not { } begun)
            packs.Add(begun = new() { packId = packId });
        var pieces = begun.unLockItemsAssetId ??= [];
        if (!pieces.Contains(itemId))
            pieces.Add(itemId);
        bought.Save();
    }
}

/// <summary>Hides the store's red dot until the game is restarted.</summary>
public sealed class StyleStoreChangeRedCommand : Command
{
    protected override void OnExecute()
    {
        this.GetSystem<DressUpStyleStoreSystem>().showRed = false;
        this.SendEvent(new NormalRedDotRefreshEvent(ENormalRedDotType.StyleStore, 0));
    }
}

public sealed class ClickMainSceneIconCommand : Command
{
    protected override void OnExecute()
    {
        SoundManager.ExecuteEvent("SFX_Common_UI_SetShopOn");
        this.SendEvent(new ClickMainSceneIcon());
    }
}

public sealed class RefreshMainSceneIconDataCommand : Command
{
    protected override void OnExecute() => this.SendEvent(new MainSceneIconRefresh());
}

/// <summary>Remembers which list is open in the store, so that drags on the list's buttons can scroll it.</summary>
public sealed class DressUpStyleStoreSetComponentCommand(ScrollView? scrollView) : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpStyleStoreSystem>().scrollRect = scrollView;
}

public sealed class DressUpStyleStoreRemoveComponentCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpStyleStoreSystem>().scrollRect = null;
}
