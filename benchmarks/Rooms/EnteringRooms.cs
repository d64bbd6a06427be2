using Casolet.Core;
using Casolet.Engine;
using Casolet.Friends;

namespace Casolet.Benchmarks.Rooms;

/// <summary>From a tap to a page that can be used: decorating at home, and the room of a friend, in turns.</summary>
sealed class EnteringRooms : IBenchmark
{
    const int Rounds = 12;

    public void Run(string[] arguments)
    {
        RunningGame.Start();
        Log.IsOn = false;
        var (home, friend) = (new List<double>(), new List<double>());
        for (var round = 0; round <= Rounds; round++)
        {
            RunningGame.Open(PageNumber.P001Main);
            home.Add(RunningGame.Open(PageNumber.P003Casolet));
            RunningGame.Open(PageNumber.P001Main);
            Architecture.Current.SendCommand(new SetMatchTaskDataCommand(true, $"{round + 1}"));
            Architecture.Current.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_PetVolunteer));
            friend.Add(RunningGame.Open(PageNumber.P004MatchTask));
        }
        Tell("decorating", home);
        Tell("a friend's room", friend);
    }

    // The first of each reads what all later ones share.
    static void Tell(string name, List<double> times)
    {
        var later = times.Skip(1).Order().ToList();
        Console.WriteLine($"{name}: first {times[0] * 1000:0} ms, then {later[later.Count / 2] * 1000:0} ms, at most {later[^1] * 1000:0} ms");
    }
}
