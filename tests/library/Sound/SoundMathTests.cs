namespace Casolet.Sound.Tests;

public sealed class SoundMathTests
{
    [Theory]
    [InlineData(CurveEase.SCurve, .25f, .125f)]
    [InlineData(CurveEase.SCurve, .75f, .875f)]
    [InlineData(CurveEase.Sine, .5f, .875f)]
    [InlineData(CurveEase.Logarithmic2, .5f, .7071f)]
    [InlineData(CurveEase.Exponential1, .5f, .2929f)]
    [InlineData(CurveEase.Exponential2, 0, 0)]
    [InlineData(CurveEase.Logarithmic1, .995f, 1)]
    [InlineData((CurveEase)9, .5f, 1)]
    public void Sound_easing_functions_have_the_expected_values_and_end_at_1(CurveEase ease, float time, float expected)
    {
        Assert.Equal(expected, RuntimeUtils.EvaluateIn(ease, time, 1), .0005f);
        Assert.Equal(1, RuntimeUtils.EvaluateIn(ease, 0, 0));
    }

    [Theory]
    [InlineData(-96, 0)]
    [InlineData(6, 1)]
    [InlineData(-6, .5012f)]
    public void Decibels_are_converted_to_a_volume_of_at_most_1(float decibels, float volume) =>
        Assert.Equal(volume, RuntimeUtils.DBToVolume(decibels), .0001f);

    [Theory]
    [InlineData(-10, 22000, 10)]
    [InlineData(0, 22000, 10)]
    [InlineData(50, 2758.75f, 2758.75f)]
    [InlineData(150, 10, 22000)]
    public void Filter_percentages_are_converted_to_cutoff_frequencies(float percent, float lowPass, float highPass) =>
        Assert.Equal((lowPass, highPass), (RuntimeUtils.PercentToCutOffHighFrequency(percent), RuntimeUtils.PercentToCutOffLowFrequency(percent)));

    [Theory]
    [InlineData(1.25f, 1, 1.2f, 1.3f, 1.2f)]
    [InlineData(-1.27f, 1, -1.3f, -1.2f, -1.3f)]
    [InlineData(2.5f, 0, 2, 3, 2)]
    public void Numbers_are_rounded_to_the_given_number_of_decimals(float value, int digits, float round, float up, float down)
    {
        Assert.Equal(round, RuntimeUtils.RoundValueSaveDigits(value, digits));
        Assert.Equal(up, RuntimeUtils.CeilValueAndSaveDigits(value, digits));
        Assert.Equal(down, RuntimeUtils.FloorValueAndSaveDigits(value, digits));
    }

    [Fact]
    public void Completed_sound_tween_has_reached_its_end_value()
    {
        using var stage = new OfflineSoundPlayer("A music", "A play A", new() { ["A"] = OfflineSoundPlayer.Level(.1, 1) });
        var (change, value) = (new SoundTween().SetData(.7f, .1f, .1f, CurveEase.Linear), 0f);
        change.Start(next => value = next, null);
        Assert.Equal((0, .1f), (change.GetTweenPercent(), change.GetEndValue));
        for (var i = 0; i < 12; i++)
        {
            stage.Listen(.02);
            change.OnUpdate();
        }
        Assert.Equal((1, .1f, false), (change.GetTweenPercent(), MathF.Round(value, 5), change.IsUpdate));
    }

    [Fact]
    public void Sound_fade_is_paused_while_the_game_is_paused()
    {
        using var stage = new OfflineSoundPlayer("A music", "A play A\nLow volume A -96 over 1", new() { ["A"] = OfflineSoundPlayer.Level(.1, 20) });
        stage.Listen("A", .1);
        stage.Listen("Low", .1);
        var before = stage.Listen(.1)[^1];
        Clock.Scale = 0;
        var held = stage.Listen(3)[^1];
        Clock.Scale = 1;
        Assert.InRange(held, before / 3, before);
        Assert.True(stage.Listen(.2)[^1] > 0);
        Assert.Equal(0, stage.Listen(1)[^1]);
    }
}
