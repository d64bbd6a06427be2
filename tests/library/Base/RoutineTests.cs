using Casolet.Base;

namespace Casolet.Library.Tests.Base;

public sealed class RoutineTests
{
    readonly List<string> told = [];

    [Fact]
    public void Queued_actions_run_one_per_frame_but_all_immediate_actions_run_in_one_frame()
    {
        var manager = StepworkManager.Instance;
        manager.QueueAction("x", () => told.Add("x1"));
        manager.QueueAction("x", () => told.Add("x2"));
        manager.QueueAction("y", () => told.Add("y1"));
        manager.QueueAction("z", () => told.Add("z1"));
        manager.ClearQueue("z");
        manager.ClearQueue("");
        manager.ImmediateAction(() => manager.ImmediateAction(() => told.Add("now")));
        Assert.Equal(["now", "x1", "y1"], Step());
        Assert.Equal(["x2"], Step());
        Assert.Empty(Step());
    }

    [Fact]
    public void List_of_actions_runs_one_per_frame_including_those_added_meanwhile()
    {
        var actions = new List<Action>();
        actions.Add(() => told.Add("a"));
        actions.Add(() => actions.Add(() => told.Add("c")));
        StepworkManager.Instance.DoAction(actions);
        Assert.Equal(["a"], told);
        told.Clear();
        Assert.Empty(Step());
        Assert.Equal(["c"], Step());
    }

    [Fact]
    public void Repeated_action_ends_when_it_returns_false()
    {
        StepworkManager.Instance.DoAction(StepworkRunner.InfiniteDoOneAction(() => Tell("slow") && told.Count < 2, 0.03f));
        StepworkManager.Instance.DoAction(StepworkRunner.EveryFrameDoOneAction(() => !Tell("once")));
        Assert.Empty(told);
        Assert.Equal(["once"], Step());
        Assert.Equal(["slow"], Step());
        Assert.Empty(Step());
    }

    bool Tell(string text)
    {
        told.Add(text);
        return true;
    }

    string[] Step()
    {
        told.Clear();
        Stage.Step(0.02);
        return [.. told];
    }
}
