using Casolet.Config;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Library.Tests;
using Casolet.Progression;
using Casolet.State;
using Xunit;

namespace Casolet.Game.Tests.Progression;

public sealed class GuideSystemTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly GuideSystem guides;
    readonly List<string> heard = [];

    public GuideSystemTests()
    {
        Architecture.Reset();
        Architecture.Current.Register(new ArchiveManager());
        Architecture.Current.Register(new GameModel());
        guides = Architecture.Current.GetSystem<GuideSystem>();
        Architecture.Current.RegisterEvent<GuideStartEvent>(e => heard.Add($"start {(int)e.Type}:{e.StepId}"));
        Architecture.Current.RegisterEvent<GuideStepUpdateEvent>(e => heard.Add($"step {e.Step.key}"));
        Architecture.Current.RegisterEvent<GuideEndEvent>(e => heard.Add($"end {(int)e.Type}"));
        Fill("1:1", "1:2", "10:1");
    }

    public void Dispose()
    {
        Fill();
        Architecture.Reset();
        folder.Dispose();
    }

    [Fact]
    public void A_guide_has_its_own_steps_only_and_ends_after_the_last()
    {
        guides.StartGuide(GuideType.MainSceneToCasolet, 0);
        guides.NextStep();
        Assert.True(guides.IsInGuide);
        guides.NextStep();
        guides.NextStep();
        Assert.False(guides.IsInGuide);
        Assert.Equal(["start 1:1", "step 1:1", "step 1:2", "end 1"], heard);
    }

    [Fact]
    public void A_guide_without_steps_begins_nothing_and_leaves_the_running_one_alone()
    {
        guides.StartGuide(GuideType.PhoneCommunity, 0);
        Assert.False(guides.IsInGuide);
        guides.StartGuide(GuideType.CasoletGuideTwo, 0);
        guides.StartGuide(GuideType.PhoneCommunity, 2);
        guides.NextStep();
        Assert.Equal(["start 10:1", "step 10:1", "end 10"], heard);
    }

    [Fact]
    public void A_guide_is_finished_once_the_player_has_been_through_it()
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
    public void Who_came_home_before_there_were_guides_knows_home(int returns, GuideType known, GuideType asked, bool isFinished)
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
