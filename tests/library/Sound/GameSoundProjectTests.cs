using System.Text.RegularExpressions;

namespace Casolet.Sound.Tests;

/// <summary>Tests the game's sounds, with simple signals instead of the real music.</summary>
public sealed partial class GameSoundProjectTests
{
    // Volume of the music after its mixer group has reduced it by 3 dB.
    const double Music = .708;

    static readonly Dictionary<string, double> musicLevels = new()
    {
        ["BGM_P001Home"] = .1,
        ["BGM_HomeRain"] = .1,
        ["BGM_HomeEvening"] = .1,
        ["BGM_P002Systems"] = .2,
        ["BGM_Welcome"] = .2,
        ["BGM_P003Social"] = .4,
        ["BGM_StyleStore"] = .4,
        ["BGM_Votes"] = .4,
        ["BGM_Added"] = .3,
    };

    /// <param name="music">Additional lines for the music mixer, in the format of Containers.txt.</param>
    static OfflineSoundPlayer Open(string music = "", string events = "")
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "casolet.slnx")))
            folder = folder.Parent!;
        string Read(string name) => File.ReadAllText(Path.Combine(folder.FullName, $"content/sounds/project/{name}.txt"));
        var containers = Read("Containers").Replace("  Home  sequence", music + "  Home  sequence");
        var names = Recording().Matches(containers).Select(static clip => clip.Groups[1].Value).Distinct();
        return new(containers, Read("Events") + events, names.ToDictionary(static name => name,
            static name => musicLevels.TryGetValue(name, out var strength) ? OfflineSoundPlayer.Level(strength, 20)
                // Instruments at home repeat eight times during a tune.
                : OfflineSoundPlayer.Level(.01, name.StartsWith("SFX_P10", StringComparison.Ordinal) ? 20 / 8.0 : .2)));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Only_the_music_of_the_current_page_plays_after_any_sequence_of_page_changes(int seed)
    {
        using var stage = Open();
        var chance = new Random(seed);
        for (var round = 0; round < 12; round++)
        {
            var last = "";
            for (var steps = chance.Next(1, 6); steps > 0; steps--)
            {
                // All sounds stop when the player leaves a page.
                if (chance.Next(2) == 0)
                    stage.Listen("SFX_Stop_All", chance.Next(20) / 60.0);
                if (chance.Next(2) == 0)
                    stage.Listen("BGM_P001Home", chance.Next(60) / 60.0);
                last = chance.Next(3) switch { 0 => "BGM_P001Home", 1 => "BGM_P002Systems", _ => "BGM_P003Social" };
                stage.Listen(last, chance.Next(150) / 60.0);
            }
            stage.Listen(3);
            Assert.Equal(musicLevels[last] * Music, stage.Listen(.1)[^1], .002);
        }
    }

    [Theory]
    [InlineData("BGM_P003Social")]
    [InlineData("SFX_Stop_All")]
    [InlineData("SFX_Stop_All", "BGM_P002Systems", "BGM_P003Social", "BGM_P002Systems", "SFX_Stop_All")]
    public void Home_music_resumes_at_its_old_position_and_instruments_muted_meanwhile_stay_silent(params string[] way)
    {
        using var stage = Open();
        stage.Listen("SFX_P102Sea_Harp_UnMute", .1);
        var whole = stage.Listen("BGM_P001Home", 4)[^1];
        var home = stage.Plays.GetContainerCache("HomeTune")[0];
        foreach (var name in way)
            stage.Listen(name, 3);
        stage.Listen("SFX_P102Sea_Harp_Mute", 1);
        var alone = stage.Listen("BGM_P001Home", 5)[^1];
        Assert.Same(home, Assert.Single(stage.Plays.GetContainerCache("HomeTune")));
        Assert.Equal(9, stage.Plays.GetTruePlayContainer().Count);
        Assert.True(alone < whole - .004 && alone > musicLevels["BGM_P001Home"] * Music - .002, $"{whole} with the harp, then {alone}");
    }

    [Fact]
    public void Music_of_a_newly_added_page_stops_on_other_pages_and_resumes_afterwards()
    {
        using var stage = Open("  Added  music  clip=BGM_Added limit=1 newest\n",
            "BGM_Added  stop Social over .6, resume Added over .8, play Added after .6\n");
        foreach (var name in (string[])["BGM_P001Home", "SFX_Stop_All", "BGM_Added", "BGM_P003Social", "BGM_Added", "SFX_Stop_All", "BGM_P001Home"])
            Assert.Equal(musicLevels.GetValueOrDefault(name) * Music, stage.Listen(name, 5)[^1], .002);
    }

    [Fact]
    public void Only_the_button_sound_is_heard_between_two_pages()
    {
        using var stage = Open();
        stage.Listen("BGM_P001Home", 3);
        SoundManager.ExecuteEvent("SFX_Common_UI_Button");
        Assert.True(stage.Listen("SFX_Stop_All", .15)[^1] > .005);
        Assert.Equal(0, stage.Listen(1)[^1]);
        Assert.Equal(0, stage.Listen(4).Max());
    }

    [Theory]
    [InlineData("SFX_Common_UI_TakePhoto", "SFX_Common_UI_Popup", "SFX_Common_UI_InterfaceOff")]
    [InlineData("SFX_Common_UI_Popup", "SFX_Common_UI_TakePhoto")]
    [InlineData("SFX_Common_UI_Popup", "SFX_Common_UI_InterfaceOff", "SFX_Common_UI_GetReward")]
    public void Popups_that_open_and_close_at_the_same_moment_do_not_drown_out_photos_and_rewards(params string[] events)
    {
        using var stage = Open();
        foreach (var name in events)
            SoundManager.ExecuteEvent(name);
        stage.Listen(.05);
        Assert.Equal(1, stage.Voices.ActiveListCount);
        stage.Listen(.5);
        Assert.Equal(.01, stage.Listen("SFX_Common_UI_InterfaceOff", .05).Max(), .001);
    }

    [Theory]
    [InlineData("P102Sea_Conch")]
    [InlineData("P102Sea_Harp")]
    [InlineData("P104Rose_Phonograph")]
    [InlineData("P104Rose_Piano")]
    [InlineData("P104Rose_Piano_02")]
    [InlineData("P107Music_DrumSet")]
    [InlineData("P107Music_Electronic")]
    [InlineData("P108Rain_Pails")]
    public void Instrument_is_heard_as_soon_as_it_is_switched_on(string name)
    {
        using var stage = Open();
        var music = stage.Listen("BGM_P001Home", 4)[^1];
        Assert.InRange(stage.Listen($"SFX_{name}_UnMute", .2)[^1] - music, .004, .01);
    }

    [Fact]
    public void Muting_the_music_does_not_mute_instruments_and_sound_effects()
    {
        using var stage = Open();
        stage.Listen("BGM_P001Home", 3);
        stage.Listen("MuteBGM", .1);
        Assert.Equal(0, stage.Listen(.1)[^1]);
        Assert.Equal(.01, stage.Listen("SFX_P102Sea_Harp_UnMute", 1).Max(), .005);
        Assert.True(stage.Listen("SFX_Common_UI_Button", .1).Max() > .01);
        stage.Listen("UnMuteBGM", .1);
        Assert.True(SoundManager.IsBGMMute == false && stage.Listen(.1)[^1] > .07);
    }

    [GeneratedRegex(@"\bclip=(\w+)")]
    private static partial Regex Recording();
}
