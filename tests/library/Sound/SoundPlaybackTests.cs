using Casolet.SoundProjects;

namespace Casolet.Sound.Tests;

/// <summary>Plays small sound projects and checks the resulting samples.</summary>
public sealed class SoundPlaybackTests
{
    static readonly Dictionary<string, SoundClip> levels = new()
    {
        ["A"] = OfflineSoundPlayer.Level(.1, .5),
        ["B"] = OfflineSoundPlayer.Level(.2, .5),
        ["C"] = OfflineSoundPlayer.Level(.4, .5),
    };

    // A clip in which the value of each sample is its position.
    static readonly SoundClip places = new([.. Enumerable.Range(0, 15000).Select(static place => (short)place)], 1, OfflineSoundPlayer.Rate);

    static float End(List<float> heard) => MathF.Round(heard[^1], 2);

    [Fact]
    public void Sounds_of_a_blend_container_stay_in_sync_even_if_one_is_silent_at_first()
    {
        using var stage = new OfflineSoundPlayer("Band blend\n Tune music clip=Places\n Harp sound clip=Places loops volume=-96",
            "Start  play Band\nHarp  volume Harp 0\nNoHarp  reset volume Harp", new() { ["Places"] = places });
        var tune = stage.Listen("Start", .2);
        var begin = tune.FindIndex(static value => value > 0);
        Assert.InRange(begin, 0, OfflineSoundPlayer.SamplesPerFrame);
        Assert.Equal(places.Samples[tune.Count - begin] / 32768f, tune[^1], .0001f);
        stage.Listen("Harp", .2);
        var both = stage.Listen(.5);
        // Each clip rises by 1 per sample, so the sum of two clips in sync rises by 2.
        for (var i = 1; i < both.Count; i++)
            Assert.True(both[i] == 0 || MathF.Abs(both[i] - both[i - 1] - 2 / 32768f) < 1e-6f, $"{both[i - 1]} {both[i]}");
        stage.Listen("NoHarp", .2);
        Assert.Equal(2, stage.Plays.GetTruePlayContainer().Count);
    }

    // The steps "A .1 B .2" execute event A, wait 0.1 seconds, execute event B and wait 0.2 seconds.
    [Theory]
    [InlineData("All mixer limit=2 oldest\n A sound loops\n B sound loops\n C sound loops", "A play A\nB play B\nC play C", "A .1 B .1 C .1", .6)]
    [InlineData("All mixer limit=2 newest\n A sound loops\n B sound loops\n C sound loops", "A play A\nB play B\nC play C", "A .1 B .1 C .1", .3)]
    [InlineData("All mixer limit=1\n A sound loops alone\n B sound loops", "A play A\nB play B", "A .1 B .1", .3)]
    [InlineData("All mixer limit=1\n List sequence continue loops\n  Band blend\n   A sound\n  B sound\n C sound", "A play List\nC play C", "A .1 C .1", .4)]
    // Music can be played again while it is fading out.
    [InlineData("A music", "A play A\nNo stop A over .5", "A .1 No .3 A .4", .1)]
    // A second fade-out continues from the current volume.
    [InlineData("A music", "A play A\nNo stop A over 1\nNone stop all over 1", "A .1 No .8 None .05", .015)]
    [InlineData("A music", "A play A\nWait pause A over .1\nNo stop A over 1", "A .1 Wait .05 No .3", 0)]
    [InlineData("A music", "A play A\nWait pause A over .1\nNo stop A over 1\nOn resume A", "A .1 Wait .3 No .1 On .3", 0)]
    [InlineData("A music", "A play A\nWait pause A over .1\nOn resume all over .1", "A .1 Wait .3 On .3", .1)]
    [InlineData("A sound delay=.2", "A play A\nWait pause A\nOn resume A over .4", "A .1 Wait .3 On .3", .075)]
    // While a list of sounds is paused, its next sound doesn't start.
    [InlineData("List random continue loops\n A sound", "A play List\nWait pause List over .4\nOn resume List", "A .3 Wait .8", 0)]
    [InlineData("List random continue loops\n A sound", "A play List\nWait pause List over .4\nOn resume List", "A .3 Wait .8 On .1", .1)]
    // A sound with a delay doesn't start if everything is stopped during the delay.
    [InlineData("List random continue loops\n A sound delay=.3\n B sound delay=.3", "A play List\nNone stop all over .2", "A .1 None .6", 0)]
    // Stopping or pausing a group of sounds also affects delayed actions in the group.
    [InlineData("All mixer\n A music", "A play A after .2, stop All", "A .4", 0)]
    [InlineData("All mixer\n A music", "A stop All, play A after .2", "A .4", .1)]
    [InlineData("All mixer\n A music", "A play A after .2\nWait pause All", "A .1 Wait .5", 0)]
    [InlineData("All mixer\n A music", "A play A after .2\nWait pause All\nOn resume All", "A .1 Wait .5 On .05", 0)]
    [InlineData("All mixer\n A music", "A play A after .2\nWait pause All\nOn resume All", "A .1 Wait .5 On .2", .1)]
    [InlineData("A music\nB music", "A play A, play B after .2 unless A 5", "A .4", .1)]
    [InlineData("All mixer\n A music\n B music", "A play A B\nNo stop All except B", "A .1 No .1", .2)]
    [InlineData("A music\nB music", "A play B chance 0, play A chance 100", "A .1", .1)]
    // Ending a loop lets the current repetition play to its end.
    [InlineData("A music", "A play A\nNo break A", "A .1 No .2", .1)]
    [InlineData("A music", "A play A\nNo break A", "A .1 No .45", 0)]
    [InlineData("All blend\n A sound loops\n B sound loops", "A play All\nNo break All", "A 0 No .1", .3)]
    [InlineData("All blend\n A sound loops\n B sound loops", "A play All\nNo break All", "A 0 No 1.2", 0)]
    [InlineData("A sound loops=3", "A play A", "A 1.4", .1)]
    [InlineData("A sound loops=3", "A play A", "A 1.6", 0)]
    [InlineData("A sound to=.3 blank=.3 loops=2", "A play A", "A .5", 0)]
    [InlineData("A sound to=.3 blank=.3 loops=2", "A play A", "A .7", .1)]
    // If a sound is too short for both fades, the fade-in comes first. The volume of a fade is up to 20 ms late, to prevent clicks.
    [InlineData("A sound in=.4 out=.4", "A play A", "A .3", .07)]
    [InlineData("A sound in=.4 out=.4", "A play A", "A .45", .015)]
    [InlineData("A sound out=.4", "A play A over .4", "A .3", .075)]
    // Repetitions of a loop fade in again. If they start within the fade-in, they continue it from there.
    [InlineData("A sound loops in=.2 ring=.1..0.5", "A play A", "A .55", .065)]
    [InlineData("A sound loops in=.2 ring=.3..0.5", "A play A", "A .55", .015)]
    [InlineData("A sound in=.2 blank=.3 loops=2", "A play A", "A .82", 0)]
    [InlineData("A sound in=.4 ring=.2..0.5 blank=.3 loops=2", "A play A", "A .82", .05)]
    [InlineData("List sequence continue\n A sound\n Gap silence length=.3\n B sound", "A play List", "A .6", 0)]
    [InlineData("List sequence continue\n A sound\n Gap silence length=.3\n B sound", "A play List", "A 1", .2)]
    // The pitch of the previous sound doesn't change the length of a silent pause.
    [InlineData("A sound\nList sequence continue\n Gap silence length=.3\n B sound",
        "A play A\nStill pitch A 0\nNo stop A\nOn play List", "A .1 Still .1 No .1 On .4", .2)]
    [InlineData("List sequence\n A sound\n B sound", "A play List", "A .6 A .2", .2)]
    [InlineData("All mixer volume=-6\n A sound volume=-6", "A play A", "A .1", .03)]
    [InlineData("A music", "A play A\nLow volume A -6 over .2", "A .1 Low .4", .05)]
    [InlineData("A music", "A play A\nLow volume A by -3, volume A by -3 after .1\nBack reset volume all", "A .1 Low .3", .05)]
    [InlineData("A music", "A play A\nLow volume A -6\nBack reset volume A", "A .1 Low .2 Back .2", .1)]
    [InlineData("All mixer\n A music", "A play A\nNo mute All\nYes unmute all", "A .1 No .2", 0)]
    [InlineData("All mixer\n A music", "A play A\nNo mute All\nYes unmute all", "A .1 No .2 Yes .2", .1)]
    // A pitch of 0 pauses a sound until the pitch changes.
    [InlineData("A sound", "A play A\nStill pitch A 0\nOn pitch A 1", "A .2 Still 1 On .25", .1)]
    [InlineData("A sound", "A play A\nStill pitch A 0\nOn pitch A 1", "A .2 Still 1 On .4", 0)]
    [InlineData("Mood states Sad Sad>None=.4\nA music Mood.Sad:volume=-20",
        "A play A\nSad state Mood Sad\nWell state Mood None", "A .1 Sad .1", .01)]
    [InlineData("Mood states Sad Sad>None=.4\nA music Mood.Sad:volume=-20",
        "A play A\nSad state Mood Sad\nWell state Mood None", "A .1 Sad .1 Well .22", .03)]
    [InlineData("Mood states Sad Sad>None=.4\nA music Mood.Sad:volume=-20",
        "A play A\nSad state Mood Sad\nWell state Mood None", "A .1 Sad .1 Well .6", .1)]
    [InlineData("Wind parameter 0..100 start=0\nA music Wind:volume=-20..0", "A play A\nBlow set Wind 50", "A .1 Blow .1", .03)]
    [InlineData("Ground switches Grass Stone\nStep switch follows=Ground start=Grass continue\n A music when=Grass\n B music when=Stone",
        "A play Step\nStone switch Ground Stone", "A .1", .1)]
    [InlineData("Ground switches Grass Stone\nStep switch follows=Ground start=Grass continue\n A music when=Grass\n B music when=Stone",
        "A play Step\nStone switch Ground Stone", "A .1 Stone .1", .2)]
    [InlineData("Ground switches Grass Stone\nStep switch follows=Ground start=Grass continue\n A music when=Grass\n B music when=Stone",
        "A play Step\nStone switch Ground Stone\nNo stop Step over .2", "A .1 No .1 Stone .3", 0)]
    [InlineData("Wind parameter 0..100 start=0\nSpeed switches Slow=0..50 Fast=50..101 follows=Wind\n"
        + "Run switch follows=Speed start=Slow continue\n A music when=Slow\n B music when=Fast",
        "A play Run\nBlow set Wind 60", "A .1 Blow .1", .2)]
    public void Sound_events_result_in_the_expected_volume(string containers, string events, string course, double expected)
    {
        using var stage = new OfflineSoundPlayer(containers, events, levels);
        var steps = course.Split(' ');
        List<float> heard = [];
        for (var i = 0; i < steps.Length; i += 2)
            heard = stage.Listen(steps[i], double.Parse(steps[i + 1]));
        Assert.Equal(expected, heard[^1], .005);
    }

    [Fact]
    public void Shuffle_plays_each_sound_once_per_round_and_never_the_same_one_twice_in_a_row()
    {
        var memory = new NonRepeatingIndexPicker();
        var drawn = Enumerable.Range(0, 400).Select(_ => memory.Draw(4, shuffles: true, 0)).ToArray();
        Assert.All(drawn.Chunk(4), static round => Assert.Equal([0, 1, 2, 3], round.Order()));
        Assert.DoesNotContain(drawn.Zip(drawn.Skip(1)), static pair => pair.First == pair.Second);
        var avoiding = new NonRepeatingIndexPicker();
        drawn = [.. Enumerable.Range(0, 400).Select(_ => avoiding.Draw(3, shuffles: false, 2))];
        Assert.All(Enumerable.Range(0, 398), at => Assert.Equal(3, drawn[at..(at + 3)].Distinct().Count()));
    }

    [Theory]
    [InlineData("", "0 1 2 0 1 2 0")]
    [InlineData("reverse", "0 1 2 1 0 1 2")]
    public void Sequence_container_continues_with_its_next_sound_at_each_play(string mode, string expected)
    {
        var list = new SequencePlayListBox { playList = ["a", "b", "c"] };
        var order = Enumerable.Range(0, 7).Select(_ =>
        {
            var at = list.PlayStepIndex;
            list.Next(mode == "" ? SequenceMode.Restart : SequenceMode.Reverse);
            return at;
        });
        Assert.Equal(expected, string.Join(' ', order));
    }

    [Fact]
    public void Sound_event_can_be_limited_to_the_sounds_that_an_earlier_event_has_started()
    {
        using var stage = new OfflineSoundPlayer("A sound loops\nB sound loops", "A play A B\nNo stop A", levels);
        var first = SoundManager.ExecuteEvent("A")!;
        stage.Listen("A", .1);
        SoundManager.ExecuteEvent("No", null, first);
        Assert.Equal(.5f, End(stage.Listen(.1)));
        // The last argument lists the sounds that the event may stop: none.
        SoundManager.ExecuteEvent("No", null, new());
        Assert.Equal(.5f, End(stage.Listen(.1)));
    }

    [Fact]
    public void Sound_actions_without_a_container_have_no_effect()
    {
        using var stage = new OfflineSoundPlayer("Wind parameter 0..100\nA sound loops", "A play A", levels);
        var box = new GameSyncsElementBox { groupName = "Wind" };
        VTSoundResources.instance!.eventListAsset!.AddEventToNoEnterTree(new()
        {
            Name = "Lost",
            elementList = [.. from action in Enum.GetValues<ExecuteSoundType>()
                              where !RuntimeUtils.IsControlAll(action)
                              select new SubSoundEvent { executeSoundType = action, selectGameSyncsElementBox = box }],
        });
        stage.Listen("A", .1);
        Assert.Equal(.1f, End(stage.Listen("Lost", .1)));
    }

    [Theory]
    [InlineData("A sound", "", true)]
    [InlineData("A sound", "No", false)]
    [InlineData("A sound loops=2", "", false)]
    public void Container_player_reports_whether_its_sound_has_played_to_the_end(string containers, string next, bool isFinished)
    {
        using var stage = new OfflineSoundPlayer(containers, "A play A\nNo stop A over .2", levels);
        stage.Listen("A", .1);
        var player = Assert.Single(stage.Plays.GetContainerCache("A")).containerPlayerBase;
        if (next != "")
            SoundManager.ExecuteEvent(next);
        stage.Listen(1);
        Assert.Equal((true, isFinished), (player.IsOver, player.FinishSound));
    }

    [Fact]
    public void Positional_sound_ends_when_its_object_is_destroyed()
    {
        using var stage = new OfflineSoundPlayer("All blend\n A sound loops place=1..20\n B music", "A play All", levels);
        var bird = new StageObject("bird");
        SoundManager.ExecuteEvent("A", bird);
        Assert.Equal(.3f, End(stage.Listen(.2)), .01f);
        bird.Destroy();
        Assert.Equal(0, End(stage.Listen(.2)));
        Assert.Equal("", stage.Tell());
    }

    [Fact]
    public void Relative_sound_changes_start_from_the_configured_values_even_before_playing()
    {
        using var stage = new OfflineSoundPlayer("A sound lowpass=30 pitch=1.5", "More lowpass A by 10, pitch A by .2", levels);
        stage.Listen("More", .1);
        var cache = Architecture.Current.GetModel<GameSaveCacheModel>();
        var element = VTSoundResources.instance!.treeAsset!.GetContainerTreeElementByName("A")!;
        Assert.Equal((40, 30, 1.7f), (cache.GetElementLpf(element), cache.GetElementLpf(element, origin: true), cache.GetContainerPitch(element)));
    }

    [Fact]
    public void Sounds_can_be_played_again_after_the_object_of_the_sound_system_was_destroyed()
    {
        using var stage = new OfflineSoundPlayer("A music\nB music", "A play A\nB play B", levels);
        stage.Listen("A", .1);
        VTSoundSystem.Instance.Behaviour.Object.Destroy();
        Assert.Equal(0, End(stage.Listen(.1)));
        Assert.Equal(.2f, End(stage.Listen("B", .1)));
        Assert.Matches("^B [0-9]+, 1 voices$", stage.Tell());
    }

    [Theory]
    [InlineData("A music", "A play B", "events(1): there is no container B")]
    [InlineData("A music clip=Nothing", "A play A", "containers(1): there is no recording Nothing")]
    [InlineData("A music\nA sound", "A play A", "containers(2): the name A is taken")]
    [InlineData("All mixer\n A music", "A play All", "events(1): All is a mixer and can't play")]
    [InlineData("A music volum=3", "A play A", "containers(1): unknown options for music: volum=3")]
    [InlineData("A music", "A play A\nA stop A", "events(2): there is already an event A")]
    [InlineData("A music", "A  play A softly", "events(1): there is no container softly")]
    public void Mistakes_in_a_sound_project_are_reported_with_file_and_line(string containers, string events, string expected) =>
        Assert.Equal(expected, Assert.Throws<InvalidDataException>(() =>
            SoundProject.Read(new("containers", containers), new("events", events), levels.Keys.ToHashSet())).Message);

    [Fact]
    public void Tools_can_read_which_sounds_play_and_the_current_parameter_values()
    {
        using var stage = new OfflineSoundPlayer("Wind parameter 0..100 start=20\nAll mixer\n Song sequence\n  A sound\n  B sound\nC sound",
            "Song play Song\nC play C\nHold pause C\nBlow set Wind 60",
            new() { ["A"] = OfflineSoundPlayer.Level(.1, 1), ["B"] = OfflineSoundPlayer.Level(.1, 1), ["C"] = OfflineSoundPlayer.Level(.1, 1) });
        var steps = new List<int>();
        Architecture.Current.RegisterEvent<SequencePlayListNextPlayIndexEvent>(step => steps.Add(step.playIndex));
        CaptureLogUtility.IsEnabled = true;
        foreach (var name in (string[])["Song", "Song", "C", "Hold", "Blow"])
            stage.Listen(name, .1);
        CaptureLogUtility.IsEnabled = false;
        Assert.Equal([1, 0], steps);
        Assert.Equal((true, false), (stage.Plays.HasPause("C"), stage.Plays.HasPause("A")));
        var syncs = Architecture.Current.GetModel<GameSyncsRuntimeModel>();
        Assert.Equal((60, 20), (syncs.GetGameParameterValueByName("Wind"), syncs.GetGameParameterValueByName("Wind", origin: true)));
        Assert.Equal(0, syncs.GetGameParameterValue("unknown"));
        var all = VTSoundResources.instance!.treeAsset!.GetContainerTreeElementByName("All");
        var told = Architecture.Current.GetModel<CaptureLogModel>().dataList
            .Where(line => line.IsMatchObject(all)).Select(static line => line.bindName).Distinct();
        Assert.Equal(["A", "B", "Song"], told.Order());
    }

    [Fact]
    public void Temporary_container_ids_are_reused_only_after_they_were_released()
    {
        var (first, second) = (TempPlayContainerID.GetTempID(), TempPlayContainerID.GetTempID());
        TempPlayContainerID.ReleaseID(first);
        TempPlayContainerID.ReleaseID(first);
        Assert.Equal((first, second + 1), (TempPlayContainerID.GetTempID(), TempPlayContainerID.GetTempID()));
    }
}
