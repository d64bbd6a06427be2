using Xunit;

namespace Casolet.Engine.Tests.Motion;

public sealed class MotionTests : IDisposable
{
    readonly List<string> told = [];
    readonly StageObject thing = new("thing");
    float value;

    public void Dispose()
    {
        Motions.KillAll();
        thing.DestroyNow();
    }

    Tween<float> To(float end, double duration) => Tween.To(() => value, v => value = v, end, duration).With(Ease.Linear);

    static void Run(double seconds)
    {
        for (var i = 0; i < Math.Round(seconds / 0.05); i++)
            Stage.Step(0.05);
    }

    [Fact]
    public void A_delayed_tween_starts_from_where_the_value_is_by_then()
    {
        To(10, 0.2).After(0.1).OnComplete(() => told.Add("done"));
        value = 6;
        Run(0.2);
        Assert.Equal(8, value, 3);
        Run(0.1);
        Assert.Equal(10, value);
        Assert.Equal(["done"], told);
    }

    [Fact]
    public void Killing_fires_the_kill_callback_only_and_may_happen_in_a_callback()
    {
        To(1, 0.1).Named("shared").OnComplete(() => told.Add("first completes")).OnKill(() => told.Add("first killed"));
        To(1, 0.2).Named("shared").OnComplete(() => told.Add("second completes")).OnKill(() => told.Add("second killed"));
        Timer.After(0.05, () => Motions.Kill("shared"));
        Run(0.3);
        Assert.Equal(["second killed", "first killed"], told);
        Motions.Kill("unknown");
    }

    [Fact]
    public void A_sequence_loops_with_its_callbacks_and_completes_once()
    {
        new Sequence().AppendCallback(() => told.Add("a")).Append(To(1, 0.1)).AppendInterval(0.1).AppendCallback(() => told.Add($"b {value}"))
            .Loops(2).OnComplete(() => told.Add("end"));
        Run(0.5);
        Assert.Equal(["a", "b 1", "a", "b 1", "end"], told);
    }

    [Fact]
    public void Back_and_forth_returns_to_the_start()
    {
        value = 2;
        new Sequence().Append(To(4, 0.1)).Append(To(8, 0.1)).Loops(2, Looping.BackAndForth);
        Run(0.2);
        Assert.Equal(8, value, 3);
        Run(0.1);
        Assert.Equal(4, value, 3);
        Run(0.2);
        Assert.Equal(2, value, 3);
    }

    [Fact]
    public void An_empty_sequence_and_a_tween_without_length_complete()
    {
        new Sequence().OnComplete(() => told.Add("sequence"));
        To(3, 0).OnComplete(() => told.Add($"tween {value}"));
        Run(0.05);
        Assert.Equal(["sequence", "tween 3"], told);
    }

    [Fact]
    public void Nothing_outlives_a_destroyed_target_for_ever()
    {
        thing.TurnBy(new(0, 0, 360), 1).Loops(Engine.Motion.Endless);
        thing.ScaleTo(2, 0.1).OnComplete(() => told.Add("completes all the same"));
        thing.DestroyNow();
        Run(0.2);
        Assert.Equal(["completes all the same"], told);
        Assert.Equal(0, Motions.Count);
    }

    [Theory]
    [InlineData(Ease.InOutSine)]
    [InlineData(Ease.InBack)]
    [InlineData(Ease.OutBack)]
    [InlineData(Ease.InOutElastic)]
    [InlineData(Ease.OutElastic)]
    [InlineData(Ease.InBounce)]
    [InlineData(Ease.InOutExpo)]
    [InlineData(Ease.InOutBack)]
    public void Eases_begin_at_0_and_end_at_1(Ease ease)
    {
        Assert.Equal(0, Easing.Evaluate(ease, 0), 2);
        Assert.Equal(1, Easing.Evaluate(ease, 1), 2);
    }
}
