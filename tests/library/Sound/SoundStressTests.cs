namespace Casolet.Sound.Tests;

/// <summary>Tests that thousands of random events leave no sounds, voices or waiting actions behind.</summary>
public sealed class SoundStressTests
{
    const string Containers = """
        Mood    states     Sad Glad Sad>Glad=.2 Glad>None=.1
        Ground  switches   Grass Stone
        Wind    parameter  0..100 start=50 rise=20 fall=40
        All  mixer limit=20
          Band  blend limit=3 newest
            Tune   music  clip=Long Wind:volume=-20..0
            Harp   sound  clip=Long loops volume=-96
            Drums  sound  clip=Short loops=4 blank=.1 delay=.1
          List  random  shuffle continue loops limit=1 newest
            First   music  clip=Short once
            Second  music  clip=Short once Mood.Sad:pitch=-.3
          Knock  random  shuffle limit=3 pitch=.9..1.1
            Knock1  sound  clip=Short
            Knock2  sound  clip=Short lowpass=30
            Knock3  sound  clip=Short delay=0..0 in=.05 out=.1
          Steps  sequence  continue reverse loops=2
            Step1  sound    clip=Short place=1..20
            Step2  silence  length=.05
          Walk  switch  follows=Ground start=Grass continue
            OnGrass  sound  clip=Short loops when=Grass keeps
            OnStone  random when=Stone
              Stone1  sound clip=Short loops
        """;

    static readonly string[] targets = ["All", "Band", "Tune", "Harp", "List", "Knock", "Knock2", "Steps", "Walk", "OnGrass"];

    static readonly string[] actions =
    [
        "play T", "stop T", "stop all", "pause T", "pause all", "resume T", "resume all", "break T",
        "volume T -6", "volume T by -3", "reset volume T", "reset volume all",
        "pitch T 1.5", "pitch T 0", "reset pitch T", "reset pitch all", "mute T", "unmute T", "unmute all",
        "lowpass T 40", "reset lowpass T", "reset lowpass all", "highpass T 20", "reset highpass T", "reset highpass all",
        "set Wind 20", "set Wind by 10", "reset Wind", "follow T", "ignore T",
        "state Mood Sad", "state Mood Glad", "state Mood None", "switch Ground Grass", "switch Ground Stone",
    ];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Stop_all_leaves_no_sounds_or_actions_behind_after_thousands_of_random_events(int seed)
    {
        var chance = new Random(seed);
        var events = Enumerable.Range(0, 300).Select(i => $"E{i}  {CreateRandomActions(chance)}").ToList();
        using var stage = new OfflineSoundPlayer(Containers, $"{string.Join('\n', events)}\nStopAll stop all over .1",
            new() { ["Long"] = OfflineSoundPlayer.Level(.02, 3), ["Short"] = OfflineSoundPlayer.Level(.03, .2) });
        var (most, faults) = (0, Log.UnexpectedErrorCount);
        var places = new Queue<StageObject>();
        using (var mixing = new MixingThread())
            for (var i = 0; i < 4000; i++)
            {
                if (i % 7 == 0)
                    places.Enqueue(new StageObject("place"));
                if (places.Count > 5)
                    places.Dequeue().Destroy();
                if (i % 3 == 0)
                    SoundManager.ExecuteEvent(i % 50 == 48
                        ? chance.Next(8) switch { 0 => "MuteSFX", 1 => "UnMuteSFX", 2 => "MuteBGM", _ => "UnMuteBGM" }
                        : $"E{chance.Next(300)}", places.Last());
                Stage.Step(1 / 60.0);
                mixing.MixNextFrame();
                most = Math.Max(most, stage.Voices.ActiveListCount);
            }
        SoundManager.ExecuteEvent("StopAll");
        stage.Listen(.3);
        var after = stage.Listen(1);
        Assert.Equal("", stage.Tell());
        Assert.Equal(0, after.Max());
        // `most` was measured at the end of frames, but more sounds may play during a frame.
        Assert.InRange(stage.Voices.Count, 10, 2 * most);
        Assert.DoesNotContain(Architecture.Current.GetModel<SubEventCacheModel>().Waiting,
            static unit => unit.Target.Type != SubEventTargetData.ExecuteType.GameSyncs);
        Assert.Equal(faults, Log.UnexpectedErrorCount);
        foreach (var unmute in (string[])["UnMuteSFX", "UnMuteBGM"])
            SoundManager.ExecuteEvent(unmute);
    }

    static string CreateRandomActions(Random chance) =>
        string.Join(", ", Enumerable.Range(0, chance.Next(1, 4)).Select(_ => CreateRandomAction(chance)));

    static string CreateRandomAction(Random chance)
    {
        var action = (chance.Next(2) == 0 ? "play T" : actions[chance.Next(actions.Length)]).Replace("T", targets[chance.Next(1, targets.Length)]);
        if (chance.Next(3) == 0)
            action += $" after {chance.Next(100) / 100.0}";
        return chance.Next(3) == 0 ? $"{action} over {chance.Next(50) / 100.0}" : action;
    }

    /// <summary>Mixes the game's sounds on a background thread.</summary>
    sealed class MixingThread : IDisposable
    {
        readonly SemaphoreSlim due = new(0);
        readonly Thread thread;
        volatile bool isStopped;

        public MixingThread()
        {
            thread = new(() =>
            {
                var piece = new float[OfflineSoundPlayer.SamplesPerFrame * 2];
                while (!isStopped)
                {
                    due.Wait();
                    Mixer.Render(piece);
                }
            });
            thread.Start();
        }

        public void MixNextFrame()
        {
            due.Release();
            while (due.CurrentCount > 3)
                Thread.Yield();
        }

        public void Dispose()
        {
            isStopped = true;
            due.Release();
            thread.Join();
        }
    }
}
