using Casolet.Community;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Friends;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.Benchmarks.Start;

/// <summary>Prints the memory in use while all pages are opened again and again. An argument sets the number of rounds.</summary>
sealed class MemoryOfPages : IBenchmark
{
    static readonly PageNumber[] pages =
    [
        PageNumber.P001Main, PageNumber.P002DressUp, PageNumber.P003Casolet, PageNumber.P004MatchTask,
        PageNumber.P005TownMap, PageNumber.P006LikesVote, PageNumber.P007OtherHome,
    ];

    Dictionary<string, byte[]> sent = [];

    public void Run(string[] arguments)
    {
        var rounds = arguments.Length > 0 ? int.Parse(arguments[0]) : 30;
        Window.Open(new WindowOptions("Memory of pages"));
        RunningGame.Start();
        Log.IsOn = false;
        for (var round = 1; round <= rounds; round++)
        {
            foreach (var page in pages)
            {
                Prepare(page);
                RunningGame.Open(page);
                if (round is 1 or 2 || round == rounds)
                    Tell($"round {round}, {page}");
            }
            Tell($"after round {round}");
        }
    }

    // Prepares the data that a page shows: a friend's room, and later the same room as a neighbour's home.
    void Prepare(PageNumber page)
    {
        if (page == PageNumber.P004MatchTask)
        {
            Architecture.Current.SendCommand(new SetMatchTaskDataCommand(true, "1"));
            Architecture.Current.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_PetVolunteer));
            sent = Architecture.Current.GetSystem<MatchTaskSystem>().GetMatchRoomSaveData()
                .ToDictionary(static room => room.Key, static room => room.Value.SerializeFast());
        }
        if (page == PageNumber.P007OtherHome)
        {
            var rooms = HomeSanitizer.Sanitize(sent, Architecture.Current.GetSystem<DecorSystem>().GetPutItemConfig)!;
            Architecture.Current.GetModel<OtherHomeModel>().SetOtherHomeData(new() { Rooms = rooms }, null);
        }
    }

    static void Tell(string when)
    {
        var heap = GC.GetGCMemoryInfo();
        Console.WriteLine($"{when}: {Environment.WorkingSet >> 20} MB, "
            + $"including {heap.TotalCommittedBytes >> 20} for the managed heap ({GC.GetTotalMemory(false) >> 20} in use)");
    }
}
