using Casolet.Engine;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.DressUp;

// How the page, the catalogue and the buttons reach the wardrobe.

public sealed class DressUpLoadingFinishCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().DressUpAtSceneLoadingFinish();
}

public sealed class DressUpLeaveSceneCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().LeaveSceneSetDressUpDataIsNull();
}

/// <summary>Shows what the player wears.</summary>
public sealed class PlayerDressUpSetCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().DressUpSetPlayerData();
}

/// <summary>Shows what the partner wears.</summary>
public sealed class PartnerDressUpSetCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().DressUpSetPartnerData();
}

/// <summary>Shows the chosen pet, or none.</summary>
public sealed class DressUpPetSetCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().DressUpSetPet();
}

/// <summary>Puts on the pet that is shown what it wears.</summary>
public sealed class DressUpPetSetDressUpCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().DressUpPetSetDressUp();
}

/// <summary>Shows the person who is being dressed, from the side that was chosen.</summary>
public sealed class DressUpRefreshFlipOverCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().ShowPerson();
}

public sealed class DressUpBgRefreshCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().RefreshDressUpAndBg();
}

/// <summary>Shows what the person who is being dressed wears, and nothing else.</summary>
public sealed class DressUpSetAndClearUnSlotCommand : Command
{
    protected override void OnExecute()
    {
        this.SendEvent<RefreshDressUpTabItemRefreshSelectState>();
        this.GetSystem<DressUpSystem>().DressUpSetBaseAndClearUnSlot();
    }
}

/// <summary>Shows somebody else's outfit.</summary>
public sealed class DressUpAtTownChangeCommand(DressUpData? dressUpData) : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().DressUpSet(dressUpData, isPlayer: true, collect: false);
}

/// <summary>A tap on a piece of the catalogue.</summary>
/// <param name="randomColor">Dyes it at random, if it can be dyed.</param>
/// <param name="addChange">Counts it among the changes that a contest asks for.</param>
public sealed class DressUpSystemClickGetItemCommand(BaseTabSystemItemInfo dressTabSystemInfo, bool randomColor, bool addChange) : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().DressTabInfoToAssetInfo(dressTabSystemInfo, randomColor, addChange);
}

/// <summary>Shows the color that a worn piece has got.</summary>
public sealed class DressUpChangeColorCommand(DressUpSystemInfo dressUpSystemInfo) : Command
{
    const int Dyed = 12;

    protected override void OnExecute()
    {
        this.GetSystem<DressUpSystem>().ChangeColor(dressUpSystemInfo);
        this.Report(new DressUpBvEvent(Dyed)
        {
            personId = this.SendQuery(new DressUpBvEventGetCurrentChangePerson()),
            dressTypeId = $"{dressUpSystemInfo.belongTabId}",
            dressAssetId = $"{dressUpSystemInfo.assetId}",
            dressupColorId = dressUpSystemInfo.color,
        });
    }
}

/// <summary>Somebody else is dressed from now on.</summary>
/// <param name="value">The player, not the partner.</param>
public sealed class DressUpChangeDressSelect(bool value) : Command
{
    protected override void OnExecute()
    {
        this.GetSystem<DressUpSystem>().playerDressDataChange.Value = value;
        this.SendCommand(new ChangePersonGuideFinishedCommand());
        this.Report(new DressUpBvEvent(4));
        SoundManager.ExecuteEvent("SFX_P004DressUp_Switch");
    }
}

/// <summary>Turns the person round by one step.</summary>
public sealed class DressUpChangeFlipOver : Command
{
    protected override void OnExecute()
    {
        this.Report(new DressUpBvEvent(6));
        this.GetSystem<DressUpSystem>().playerFlipClickTimes.Value++;
    }
}

/// <summary>Lets everybody stand as a picture wants them: in their usual size, with the face to the viewer.</summary>
public sealed class NpcScaleAndFlipChange : Command
{
    protected override void OnExecute()
    {
        this.SendEvent<NpcScaleChange>();
        this.GetSystem<DressUpSystem>().playerFlipClickTimes.Value = 0;
    }
}

/// <summary>Something isn't saved yet.</summary>
public sealed class DressUpChangeValueCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().dressUpChange.Value = true;
}

/// <summary>Shows off what is worn of a tab.</summary>
public sealed class ClickCurrentDressClotheItemCommand(int tabId) : Command
{
    protected override void OnExecute()
    {
        this.GetSystem<DressUpSystem>().SendEffectEvent(tabId);
        this.SendEvent<ChangeCurrentShowNpcAnim>();
    }
}

/// <summary>Lets the catalogue mark what is worn of a tab, and show its palette.</summary>
public sealed class DressUpTabItemRefreshSelectStateCommand(int tabType) : Command
{
    protected override void OnExecute()
    {
        this.SendEvent<RefreshSelectItemInfo>();
        this.GetSystem<DressUpSystem>().DressUpTabItemRefreshSelectState(tabType);
    }
}

/// <summary>The catalogue has slid in. Only the dress-up page waits for that.</summary>
public sealed class DressUpTabAnimDoneCommand : Command
{
    protected override void OnExecute()
    {
        if (this.GetSystem<GameSystem>().Page.Catalogue == PageCatalogue.Clothes)
            this.SendEvent<TabAnimDone>();
    }
}

/// <summary>Dresses the person by chance.</summary>
public sealed class DressUpRandomCommand : Command
{
    protected override void OnExecute()
    {
        var dressing = this.GetSystem<DressUpSystem>();
        if (dressing.CurrentOutfit == null)
            return;
        dressing.RandomDressUp();
        this.SendCommand(new DressUpSetAndClearUnSlotCommand());
        this.SendCommand(new DressUpPetSetCommand());
        this.SendEvent<DressUpTabRefreshDelete>();
        dressing.ChangeData();
    }
}
