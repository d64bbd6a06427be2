using Casolet.Config;
using Casolet.Core;
using Casolet.Library.Tests;
using Casolet.Progression;
using Casolet.State;

namespace Casolet.Game.Tests.Progression;

public sealed class GuideSystemTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly GuideSystem guides;
    readonly List<string> events = [];

    public GuideSystemTests()
    {
        Architecture.Reset();
        Architecture.Current.Register(new ArchiveManager());
        Architecture.Current.Register(new GameModel());
        guides = Architecture.Current.GetSystem<GuideSystem>();
        Architecture.Current.RegisterEvent<GuideStartEvent>(e => events.Add($"start {(int)e.Type}:{e.StepId}"));
        Architecture.Current.RegisterEvent<GuideStepUpdateEvent>(e => events.Add($"step {e.Step.key}"));
        Architecture.Current.RegisterEvent<GuideEndEvent>(e => events.Add($"end {(int)e.Type}"));
        Fill("1:1", "1:2", "10:1");
    }

    public void Dispose()
    {
        Fill();
        Architecture.Reset();
        folder.Dispose();
    }

    [Fact]
    public void Tutorial_runs_through_its_own_steps_and_ends_after_the_last_one()
    {
        guides.StartGuide(GuideType.MainSceneToCasolet, 0);
        guides.NextStep();
        Assert.True(guides.IsInGuide);
        guides.NextStep();
        guides.NextStep();
        Assert.False(guides.IsInGuide);
        Assert.Equal(["start 1:1", "step 1:1", "step 1:2", "end 1"], events);
    }

    [Fact]
    public void Tutorial_without_steps_does_not_start_or_interrupt_the_running_one()
    {
        guides.StartGuide(GuideType.PhoneCommunity, 0);
        Assert.False(guides.IsInGuide);
        guides.StartGuide(GuideType.CasoletGuideTwo, 0);
        guides.StartGuide(GuideType.PhoneCommunity, 2);
        guides.NextStep();
        Assert.Equal(["start 10:1", "step 10:1", "end 10"], events);
    }

    [Fact]
    public void Finished_tutorial_is_recorded_only_once()
    {
        Assert.False(guides.IsGuideFinished(GuideType.DressUpSave));
        Architecture.Current.SendCommand(new GuideFinishedCommand(GuideType.DressUpSave));
        Architecture.Current.SendCommand(new GuideFinishedCommand(GuideType.DressUpSave));
        Assert.Equal([GuideType.DressUpSave], Progress.GuideTypes);
        Assert.True(guides.IsGuideFinished(GuideType.DressUpSave));
        Assert.False(guides.IsGuideFinished(GuideType.MainSceneToCasolet));
    }

    [Theory]
    [InlineData(0, GuideType.None, GuideType.CasoletGuideOne, false)]
    [InlineData(1, GuideType.None, GuideType.CasoletGuideOne, true)]
    [InlineData(3, GuideType.None, GuideType.MainSceneToCasolet, true)]
    [InlineData(3, GuideType.None, GuideType.DailyTaskIcon, false)]
    [InlineData(3, GuideType.DressUpSave, GuideType.CasoletGuideOne, false)]
    public void Home_tutorials_count_as_finished_in_saves_from_before_tutorials_existed(
        int returns, GuideType known, GuideType asked, bool isFinished)
    {
        var record = new GameModelBinaryObject { BackMainSceneCount = returns, GuideTypes = known == GuideType.None ? [] : [known] };
        Progress.FromBytes(record.SerializeFast());
        Assert.Equal(isFinished, Progress.GuideTypes.Contains(asked));
    }

    static GameModel Progress => Architecture.Current.GetModel<GameModel>();

    static void Fill(params string[] keys)
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(keys.Length);
        foreach (var key in keys)
            new GuideConfigTemplate { key = key }.WriteToStream(writer);
        GuideConfigTemplateByte.ReloadByBytes(bytes.ToArray());
    }
}
