using Casolet.Config;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Decor;

/// <summary>Adds one of the player's two characters to the selected room.</summary>
/// <param name="isGuide">Whether the character must stand in the cell that the first tutorial expects.</param>
/// <param name="isVisit">Whether the room belongs to another player.</param>
/// <returns>False if the room has no free place.</returns>
public sealed class CreateSkeletonPutItemCommand(GameCharacterName characterName, bool isGuide, bool isVisit = false) : Command<bool>
{
    static readonly Dictionary<GameCharacterName, Vector2Int> tutorialCells = new()
    {
        [GameCharacterName.Main] = new(103, 103),
        [GameCharacterName.Follower] = new(154, 112),
    };

    protected override bool OnExecute()
    {
        var system = this.GetSystem<DecorSystem>();
        var room = system.GetNowSelectRoom().Model;
        var record = new PutItemBinaryObject
        {
            PutItemType = PutItemType.Creature,
            ScriptObjectPath = $"{characterName}{(isVisit ? GameConst.VisitAssetSuffix : "")}",
        };
        if (PutItem.Make(room, record, shouldSave: false) is not { } person)
            return false;
        var place = isGuide && tutorialCells.TryGetValue(characterName, out var start)
            ? room.FloorCellManager.TryPutDownItem(person, start) : default;
        if (!place.CanPut)
            place = system.SeekCanPutDownItemData(person);
        if (!place.CanPut)
        {
            this.LogError("放置失败");
            return false;
        }
        person.Put(place, ItemChangeCause.Walking);
        return true;
    }
}

/// <summary>Adds a pet to the selected room and saves it there.</summary>
/// <returns>False if there is no free place.</returns>
public sealed class CreatePetSkeletonPutItemCommand(GameCharacterName characterName, PutItemTemplate config) : Command<bool>
{
    protected override bool OnExecute()
    {
        var system = this.GetSystem<DecorSystem>();
        var room = system.GetNowSelectRoom().Model;
        var record = new PutItemBinaryObject(config.useKey, $"{characterName}", Degree.Zero, NowState.Creat, PutItemType.Creature,
            config.belongTab, false, false, false, 0, AnimationType.None)
        { Children = [] };
        if (PutItem.Make(room, record, config) is not { } pet)
            return false;
        var place = system.SeekCanPutDownItemData(pet);
        if (!place.CanPut)
        {
            this.LogError("放置失败");
            this.SendCommand(new CommonTipCommand("House_NoPut_Tips_Pet"));
            return false;
        }
        pet.Put(place);
        system.Select(pet);
        return true;
    }
}
