using Casolet.State;
using Casolet.Tabs;

namespace Casolet.DressUp;

// Commands that the dress-up page, its catalogue and its buttons send to DressUpSystem.

public sealed class DressUpLoadingFinishCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().DressUpAtSceneLoadingFinish();
}

public sealed class DressUpLeaveSceneCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().LeaveSceneSetDressUpDataIsNull();
}

/// <summary>Dresses the player's character on the dress-up page in its current outfit.</summary>
public sealed class PlayerDressUpSetCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().DressUpSetPlayerData();
}

/// <summary>Shows the current outfit of the player's partner on the dress-up page.</summary>
public sealed class PartnerDressUpSetCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().DressUpSetPartnerData();
}

/// <summary>Displays the selected pet. If none is selected, hides the current one.</summary>
public sealed class DressUpPetSetCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().DressUpSetPet();
}

/// <summary>Updates the clothes of the displayed pet.</summary>
public sealed class DressUpPetSetDressUpCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().DressUpPetSetDressUp();
}

/// <summary>Shows the selected character on the dress-up page, from the selected side (front or back).</summary>
public sealed class DressUpRefreshFlipOverCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().ShowCurrentCharacter();
}

public sealed class DressUpBgRefreshCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().RefreshDressUpAndBg();
}

/// <summary>
/// Displays the complete outfit of the character that is being dressed. Removes the images of clothes that the outfit doesn't contain.
/// </summary>
public sealed class DressUpSetAndClearUnSlotCommand : Command
{
    protected override void OnExecute()
    {
        this.SendEvent<RefreshDressUpTabItemRefreshSelectState>();
        this.GetSystem<DressUpSystem>().DressUpSetBaseAndClearUnSlot();
    }
}

/// <summary>Displays another player's outfit.</summary>
public sealed class DressUpAtTownChangeCommand(DressUpData? dressUpData) : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().DressUpSet(dressUpData, isPlayer: true, collect: false);
}

/// <summary>Handles a tap on an item in the catalogue: puts the item on, or takes it off if it is already worn.</summary>
/// <param name="randomColor">Whether to use a random color, if the garment can be recolored.</param>
/// <param name="addChange">Whether this counts as one of the changes that a contest requires.</param>
public sealed class DressUpSystemClickGetItemCommand(BaseTabSystemItemInfo dressTabSystemInfo, bool randomColor, bool addChange) : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().DressTabInfoToAssetInfo(dressTabSystemInfo, randomColor, addChange);
}

/// <summary>Changes the color of a worn garment.</summary>
public sealed class DressUpChangeColorCommand(DressUpSystemInfo dressUpSystemInfo) : Command
{
    protected override void OnExecute()
    {
        this.GetSystem<DressUpSystem>().ChangeColor(dressUpSystemInfo);
        this.Report(new DressUpBvEvent(DressUpAction.ChangeColor)
        {
            personId = this.SendQuery(new DressUpBvEventGetCurrentChangePerson()),
            dressTypeId = $"{dressUpSystemInfo.belongTabId}",
            dressAssetId = $"{dressUpSystemInfo.assetId}",
            dressupColorId = dressUpSystemInfo.color,
        });
    }
}

/// <summary>Selects which character the player dresses.</summary>
/// <param name="value">True for the player's character, false for the partner.</param>
public sealed class DressUpChangeDressSelect(bool value) : Command
{
    protected override void OnExecute()
    {
        this.GetSystem<DressUpSystem>().playerDressDataChange.Value = value;
        this.SendCommand(new FinishCharacterTutorialCommand());
        this.Report(new DressUpBvEvent(DressUpAction.SelectCharacter));
        SoundManager.ExecuteEvent("SFX_P004DressUp_Switch");
    }
}

/// <summary>Turns the character to its next view: front, mirrored front, back, or mirrored back.</summary>
public sealed class DressUpChangeFlipOver : Command
{
    protected override void OnExecute()
    {
        this.Report(new DressUpBvEvent(DressUpAction.TurnCharacter));
        this.GetSystem<DressUpSystem>().playerFlipClickTimes.Value++;
    }
}

/// <summary>Prepares the characters for a photo: scales them to their size in photos, and shows them from the front.</summary>
public sealed class NpcScaleAndFlipChange : Command
{
    protected override void OnExecute()
    {
        this.SendEvent<NpcScaleChange>();
        this.GetSystem<DressUpSystem>().playerFlipClickTimes.Value = 0;
    }
}

/// <summary>Records that there are unsaved changes.</summary>
public sealed class DressUpChangeValueCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpSystem>().dressUpChange.Value = true;
}

/// <summary>Plays the effect and the animation that follow a change of clothes.</summary>
public sealed class ClickCurrentDressClotheItemCommand(int tabId) : Command
{
    protected override void OnExecute()
    {
        this.GetSystem<DressUpSystem>().SendEffectEvent(tabId);
        this.SendEvent<ChangeCurrentShowNpcAnim>();
    }
}

/// <summary>Highlights the garment that the character wears in the catalogue, and shows its colors.</summary>
public sealed class DressUpTabItemRefreshSelectStateCommand(int tabType) : Command
{
    protected override void OnExecute()
    {
        this.SendEvent<RefreshSelectItemInfo>();
        this.GetSystem<DressUpSystem>().DressUpTabItemRefreshSelectState(tabType);
    }
}

/// <summary>Notifies the dress-up page that its catalogue has finished its opening animation. Does nothing on other pages.</summary>
public sealed class DressUpTabAnimDoneCommand : Command
{
    protected override void OnExecute()
    {
        if (this.GetSystem<GameSystem>().Page.Catalogue == PageCatalogue.Clothes)
            this.SendEvent<TabAnimDone>();
    }
}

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
