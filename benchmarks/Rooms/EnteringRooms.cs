using System.Diagnostics;
using Casolet.Community;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Friends;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.Benchmarks.Rooms;

/// <summary>
/// Measures the time from a tap until the new page can be used, for three pages in turn:
/// decorating at home, a friend's room, and a neighbour's home that was downloaded.
/// </summary>
sealed class EnteringRooms : IBenchmark
{
    const int Rounds = 6;

    public void Run(string[] arguments)
    {
        RunningGame.Start();
        Log.IsOn = false;
        var (home, friend, visit) = (new List<double>(), new List<double>(), new List<double>());
        for (var round = 0; round <= Rounds; round++)
        {
            RunningGame.Open(PageNumber.P001Main);
            home.Add(RunningGame.Open(PageNumber.P003Casolet));
            RunningGame.Open(PageNumber.P001Main);
            Architecture.Current.SendCommand(new SetMatchTaskDataCommand(true, $"{round + 1}"));
            Architecture.Current.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_PetVolunteer));
            var sent = Architecture.Current.GetSystem<MatchTaskSystem>().GetMatchRoomSaveData()
                .ToDictionary(static room => room.Key, static room => room.Value.SerializeFast());
            friend.Add(RunningGame.Open(PageNumber.P004MatchTask));
            RunningGame.Open(PageNumber.P001Main);
            visit.Add(Visit(sent));
        }
        Tell("decorating", home);
        Tell("a friend's room", friend);
        Tell("a neighbour's home", visit);
    }

    static double Visit(Dictionary<string, byte[]> sent)
    {
        var clock = Stopwatch.StartNew();
        var rooms = HomeSanitizer.Sanitize(sent, Architecture.Current.GetSystem<DecorSystem>().GetPutItemConfig)!;
        Architecture.Current.GetModel<OtherHomeModel>().SetOtherHomeData(new() { Rooms = rooms }, null);
        return clock.Elapsed.TotalSeconds + RunningGame.Open(PageNumber.P007OtherHome);
    }

    // The first time is printed separately, because it includes loading files that all later ones share.
    static void Tell(string name, List<double> times)
    {
        var later = times.Skip(1).Order().ToList();
        Console.WriteLine($"{name}: first {times[0] * 1000:0} ms, then {later[later.Count / 2] * 1000:0} ms, at most {later[^1] * 1000:0} ms");
    }
}
