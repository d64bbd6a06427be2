using Casolet.Characters;
using Casolet.Community;
using Casolet.Config;
using Casolet.Decor;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.Friends;

// The part of MatchTaskSystem that chooses which friend's room the player can furnish next.
public sealed partial class MatchTaskSystem
{
    const int SecondRoundTaskType = 3, Neighbours = 40;

    /// <summary>
    /// Returns the key of the task that the next visitor on the main page offers, or an empty string if there is none. Accepted but unfinished tasks
    /// come first.
    /// </summary>
    public string GetNextMatchTaskId()
    {
        var (progress, visits) = (this.GetModel<GameModel>(), this.GetSystem<MainRandomEventSystem>());
        var promised = progress.MatchingTasks ?? [];
        if (promised.Find(key => !visits.IsMatchTaskInScene(key)) is { } open)
        {
            // In the first round, continue with the tasks that follow this one in the list, even if they were already offered.
            if (progress.MatchTaskCompletedRounds == 0 && progress.MatchTasks.FindIndex(row => row.key == open) is >= 0 and var place)
                progress.MatchTaskIndex = place + 1;
            return open;
        }
        var next = progress.MatchTaskIndex;
        for (var tries = progress.MatchTasks.Count; tries > 0; tries--, next++)
        {
            var list = progress.MatchTaskCompletedRounds > 0 ? progress.MatchTasks2 : progress.MatchTasks;
            if (next >= list.Count)
            {
                progress.MatchTaskCompletedRounds.Value++;
                (next, list) = (0, progress.MatchTasks2);
            }
            var row = list[next];
            if (promised.Contains(row.key!) || visits.IsMatchTaskInScene(row.key!)
                || row.taskType == SecondRoundTaskType && progress.MatchTaskCompletedRounds == 0)
                continue;
            progress.MatchTaskIndex = next + 1;
            progress.Save();
            return row.key!;
        }
        return "";
    }

    /// <summary>Loads the rooms of the friend whom the player is helping.</summary>
    public Dictionary<string, DecorRoomBinaryObject> GetMatchRoomSaveData() =>
        ReadRooms(MatchTaskTemplateByte.Instance?.Tem(_taskKey)?.savePath ?? "");

    /// <summary>Loads the home of a random neighbour, with all six rooms.</summary>
    public Dictionary<string, DecorRoomBinaryObject> GetRandomRoomSaveData()
    {
        var path = $"MatchTaskSaveData/Match_Data_All_{Random.Shared.Next(Neighbours) + 1:D3}.txt";
        return HomeSanitizer.Sanitize(Unpack(path), this.GetSystem<DecorSystem>().GetPutItemConfig)
            ?? throw new InvalidDataException($"No room in {path} is usable");
    }

    Dictionary<string, DecorRoomBinaryObject> ReadRooms(string path) =>
        Unpack(path).Values.Select(static bytes => bytes.DeserializeToDecorRoomBinaryObject()).ToDictionary(static room => room.RoomKey!);

    /// <exception cref="InvalidDataException">The file doesn't exist or contains no rooms.</exception>
    Dictionary<string, byte[]> Unpack(string path)
    {
        var text = ResourceUtil.LoadAsset<TextAsset>(path)?.Text ?? throw new InvalidDataException($"There is no file {path}");
        return this.GetSystem<WebDataSystem>().DecryptGameData(text) ?? throw new InvalidDataException($"{path} is empty");
    }
}
