using Casolet.Characters;
using Casolet.Community;
using Casolet.Config;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.Friends;

// Which task comes next, and in which room.
public sealed partial class MatchTaskSystem
{
    const int NotYet = 3, Neighbours = 40;

    /// <summary>The task that the next visitor brings. What was promised and not done comes first. Empty when there is none.</summary>
    public string GetNextMatchTaskId()
    {
        var (progress, visits) = (this.GetModel<GameModel>(), this.GetSystem<MainRandomEventSystem>());
        var promised = progress.MatchingTasks ?? [];
        if (promised.Find(key => !visits.IsMatchTaskInScene(key)) is { } open)
            return open;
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
                || row.taskType == NotYet && progress.MatchTaskCompletedRounds == 0)
                continue;
            progress.MatchTaskIndex = next + 1;
            progress.Save();
            return row.key!;
        }
        return "";
    }

    /// <summary>The friend's rooms, by their keys.</summary>
    public Dictionary<string, DecorRoomBinaryObject> GetMatchRoomSaveData() =>
        ReadRooms(MatchTaskTemplateByte.Instance?.Tem(_taskKey)?.savePath ?? "");

    /// <summary>The home of somebody in the neighbourhood, all six rooms of it.</summary>
    public Dictionary<string, DecorRoomBinaryObject> GetRandomRoomSaveData()
    {
        var path = $"MatchTaskSaveData/Match_Data_All_{Random.Shared.Next(Neighbours) + 1:D3}.txt";
        return SentHome.Inspect(Unpack(path), this.GetSystem<DecorSystem>().GetPutItemConfig)
            ?? throw new InvalidDataException($"Nothing of {path} can stand here");
    }

    Dictionary<string, DecorRoomBinaryObject> ReadRooms(string path) =>
        Unpack(path).Values.Select(static bytes => bytes.DeserializeToDecorRoomBinaryObject()).ToDictionary(static room => room.RoomKey!);

    /// <exception cref="InvalidDataException">There is no such text, or it holds no rooms.</exception>
    Dictionary<string, byte[]> Unpack(string path)
    {
        var text = ResourceUtil.LoadAsset<TextAsset>(path)?.Text ?? throw new InvalidDataException($"There are no rooms in {path}");
        return this.GetSystem<WebDataSystem>().DecryptGameData(text) ?? throw new InvalidDataException($"{path} is empty");
    }
}
