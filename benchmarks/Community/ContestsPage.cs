using System.Numerics;
using Casolet.App;
using Casolet.Core;
using Casolet.State;
using Casolet.Ui;
using Casolet.Votes;

namespace Casolet.Benchmarks.Community;

/// <summary>
/// Measures opening the contests, scrolling through them, and voting for outfits and homes. By default, OpenGL calls do nothing, so that only our own
/// code is measured. The argument "Window" enables drawing.
/// </summary>
sealed class ContestsPage : IBenchmark
{
    const int FlingFrames = 300, Vote = 150;
    const float Speed = 5000;

    public void Run(string[] arguments)
    {
        if (arguments is ["Window"])
            Window.Open(new WindowOptions("Contests"));
        RunningGame.Start();
        Log.IsOn = false;
        Console.WriteLine($"home opens in {RunningGame.Open(PageNumber.P001Main):0.00} s, "
            + $"the contests in {RunningGame.Open(PageNumber.P006LikesVote):0.00} s");
        var list = Pages.GetAll<VoteView>().Single().contestScroll!;
        RunningGame.MeasureFrameTimes("idle", FlingFrames, static _ => { });
        foreach (var which in new[] { "first fling through the list", "second fling" })
            RunningGame.MeasureFrameTimes(which, FlingFrames, frame => list.Velocity = new Vector2(0, frame < FlingFrames / 2 ? Speed : -Speed));
        foreach (var contest in Architecture.Current.GetModel<VoteModel>().GetContests().DistinctBy(static contest => contest.ContestsType).ToList())
        {
            var kind = contest.ContestsType == 1 ? "homes" : "outfits";
            RunningGame.MeasureFrameTimes($"showing two {kind} to vote on", Vote,
                frame => Begin(frame, () => Architecture.Current.SendEvent(new ShowVotePopupEvent(contest.ContestsId))));
            RunningGame.MeasureFrameTimes("voting, and showing the next two", Vote,
                static frame => Begin(frame, Pages.GetAll<PopupVote>().Single().VoteEnd));
            Architecture.Current.SendCommand(new PopupBackKeyCommand());
            RunningGame.MeasureFrameTimes("closing the window", Vote, static _ => { });
        }
    }

    static void Begin(int frame, Action work)
    {
        if (frame == 0)
            work();
    }
}
