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
    public void Delayed_tween_starts_from_the_value_at_the_end_of_the_delay()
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
    public void Killed_tween_calls_OnKill_but_not_OnComplete()
    {
        To(1, 0.1).Named("shared").OnComplete(() => told.Add("first completes")).OnKill(() => told.Add("first killed"));
        To(1, 0.2).Named("shared").OnComplete(() => told.Add("second completes")).OnKill(() => told.Add("second killed"));
        Timer.After(0.05, () => Motions.Kill("shared"));
        Run(0.3);
        Assert.Equal(["second killed", "first killed"], told);
        Motions.Kill("unknown");
    }

    [Fact]
    public void Looping_sequence_repeats_its_callbacks_but_completes_only_once()
    {
        new Sequence().AppendCallback(() => told.Add("a")).Append(To(1, 0.1)).AppendInterval(0.1).AppendCallback(() => told.Add($"b {value}"))
            .Loops(2).OnComplete(() => told.Add("end"));
        Run(0.5);
        Assert.Equal(["a", "b 1", "a", "b 1", "end"], told);
    }

    [Fact]
    public void Sequence_that_loops_back_and_forth_returns_to_its_start()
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
    public void Adding_motions_to_a_sequence_during_a_step_does_not_stop_other_motions()
    {
        var (first, second) = (To(1, 0.1), To(1, 0.1));
        new Sequence().AppendCallback(() => new Sequence().Append(first).Append(second).AppendCallback(() => told.Add("sequence")));
        To(1, 0.05).OnComplete(() => told.Add("other"));
        Run(0.05);
        Assert.Equal(["other"], told);
        Run(0.25);
        Assert.Equal(["other", "sequence"], told);
    }

    [Fact]
    public void Empty_sequence_and_tween_of_zero_duration_complete()
    {
        new Sequence().OnComplete(() => told.Add("sequence"));
        To(3, 0).OnComplete(() => told.Add($"tween {value}"));
        Run(0.05);
        Assert.Equal(["sequence", "tween 3"], told);
    }

    [Fact]
    public void Endless_tween_ends_when_its_target_is_destroyed()
    {
        thing.RotateBy(new(0, 0, 360), 1).Loops(Engine.Motion.Endless);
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
    public void Easing_functions_begin_at_0_and_end_at_1(Ease ease)
    {
        Assert.Equal(0, Easing.Evaluate(ease, 0), 2);
        Assert.Equal(1, Easing.Evaluate(ease, 1), 2);
    }
}
