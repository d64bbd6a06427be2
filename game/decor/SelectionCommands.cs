/*
 * Handles taps in the catalogue and the selection they end. A tap first clears the selection, then
 * looks up the tapped key and, by the type in its config, papers a surface or sends the command
 * that creates a pet or a thing. Papering swaps the old key for the new one in the room, the
 * player's record and the catalogue's marks. SetUIStateCommand carries those marks, for the
 * commands here and for those that delete or load things.
 */
using Casolet.Catalogue;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.State;

namespace Casolet.Decor;

/// <summary>Nothing is selected any more.</summary>
/// <param name="playQ">The thing that was bounces once.</param>
public sealed class ClearSelectItemCommand(bool playQ) : Command
{
    protected override void OnExecute()
    {
        var system = this.GetSystem<DecorSystem>();
        system.ClearNowSelectItem(playQ);
        foreach (var item in system.GetAllRoomAllItem())
            item.OnNormal();
    }
}

/// <summary>
/// This one lets the thing bounce; senders that go on to delete or create something pass false
/// instead.
/// </summary>
public sealed class CancelSelectItemCommand : Command
{
    protected override void OnExecute() => this.SendCommand(new ClearSelectItemCommand(playQ: true));
}

/// <summary>The catalogue marks the thing as used, or no longer.</summary>
public sealed class SetUIStateCommand(bool isSelected, int useKey) : Command
{
    /// <summary>
    /// Nothing is stored here: the mark lives with whoever listens to the event.
    /// </summary>
    protected override void OnExecute() => this.SendEvent(new ChangeSelectIcon(isSelected, useKey));
}

/// <summary>Papers a wall of the selected room, or its floor.</summary>
public abstract class ChangePaperCommand(Config.PutItemTemplate config, WallType wallType) : Command
{
    protected override void OnExecute()
    {
        var (system, rooms) = (this.GetSystem<DecorSystem>(), this.GetModel<DecorModel>());
        var room = system.GetNowSelectRoom();
        if (wallType == WallType.Floor)
            room.SetRoomFlooringPaper(config.dataAssetPath);
        else
            room.SetRoomWallpaper(config.dataAssetPath, wallType);
        // The old key has to be read before SetWallpaperAssetPath below puts the new one in its
        // place.
        var oldKey = rooms.GetPaperUseKey(room.GetRoomKey(), wallType);
        // A key without a config has no tab to be removed from, but its mark is still dealt with
        // below.
        if (system.GetPutItemConfig(oldKey) is { } old)
            system.RemoveBvItem(old.belongTab, $"{oldKey}");
        // The old paper loses its mark only if RefreshTabUIState returns false for it.
        if (!system.RefreshTabUIState(oldKey))
            this.SendCommand(new SetUIStateCommand(false, oldKey));
        this.SendCommand(new SendDecorsBvCommand(17, itemType: config.belongTab, itemKey: $"{config.useKey}"));
        this.SendCommand(new SendDecorsBvCommand(14));
        rooms.SetWallpaperAssetPath(room.GetRoomKey(), wallType, config.dataAssetPath, config.useKey);
        system.AddBvItem(config.belongTab, $"{config.useKey}");
        system.AddKey(config.useKey);
        system.RefreshPapers();
        // Marking comes last, so if old and new key are the same the paper still ends up marked as
        // used.
        this.SendCommand(new SetUIStateCommand(true, config.useKey));
    }
}

/// <summary>
/// Serves both walls; Paper picks which one.
/// </summary>
public sealed class ChangerWallpaperCommand(Config.PutItemTemplate config, WallType wallType) : ChangePaperCommand(config, wallType);

public sealed class ChangerFlooringPaperCommand(Config.PutItemTemplate config) : ChangePaperCommand(config, WallType.Floor);

/// <summary>A thing in the catalogue was tapped.</summary>
public sealed class ClickDecorsUICommand(int configUseKey) : Command
{
    protected override void OnExecute()
    {
        // A pinch creates nothing.
        if (Input.TouchCount == 2)
            return;
        this.SendCommand(new ClearSelectItemCommand(playQ: false));
        var system = this.GetSystem<DecorSystem>();
        if (system.GetPutItemConfig(configUseKey) is not { } config)
            return;
        var task = this.GetSystem<MatchTaskSystem>();
        // On a page that follows wishes, the thing created from an earlier tap makes way for the
        // next. It is deleted before the checks below, so it goes even if they then create
        // nothing.
        if (this.GetSystem<GameSystem>().Page.FollowsWishes && task.TabCreatItem.Exists())
        {
            this.SendCommand(new DeletePutItemCommand(task.TabCreatItem));
            system.ClearDestroyItem();
        }
        // A type whose condition fails matches no other case, so the tap then does no more than
        // the steps above. Tapping a paper for which HasCreat is true, for example, changes
        // nothing on the walls.
        switch ((PutItemType)config.type)
        {
            case PutItemType.Floor or PutItemType.Wallpaper when !system.HasCreat(configUseKey):
                Paper(config);
                break;
            // For a creature dataAssetPath holds the name of a character, not a path; one that
            // GameCharacterName doesn't know creates nothing.
            case PutItemType.Creature when system.CheckIsCanCreateItem(configUseKey) && Enum.TryParse<GameCharacterName>(config.dataAssetPath, out var pet):
                this.SendCommand(new CreatePetSkeletonPutItemCommand(pet, config));
                break;
            case PutItemType.Carpet or PutItemType.Furniture or PutItemType.WallFurniture when system.CheckIsCanCreateItem(configUseKey):
                this.SendCommand(new CreatePutItemCommand(config));
                break;
        }
    }

    /// <summary>
    /// The type tells floor from wall, and the tab tells the walls apart: "Wall_L" is the left one,
    /// and any other tab means the right.
    /// </summary>
    void Paper(Config.PutItemTemplate config)
    {
        SoundManager.ExecuteEvent(config.type == (int)PutItemType.Floor ? "SFX_P005HomeDecor_Put_01" : "SFX_P005HomeDecor_Put_02");
        if (config.type == (int)PutItemType.Floor)
            this.SendCommand(new ChangerFlooringPaperCommand(config));
        else
            this.SendCommand(new ChangerWallpaperCommand(config, config.belongTab == "Wall_L" ? WallType.LeftWall : WallType.RightWall));
        this.SendEvent<SuccessOperationItemEvent>();
    }
}
