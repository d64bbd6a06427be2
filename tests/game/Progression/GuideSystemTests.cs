using Casolet.Config;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Progression;
using Xunit;

namespace Casolet.Game.Tests.Progression;

public sealed class GuideSystemTests : IDisposable
{
    readonly GuideSystem guides;
    readonly List<string> heard = [];

    public GuideSystemTests()
    {
        Architecture.Reset();
        guides = Architecture.Current.GetSystem<GuideSystem>();
        Architecture.Current.RegisterEvent<GuideStartEvent>(e => heard.Add($"start {(int)e.Type}:{e.StepId}"));
        Architecture.Current.RegisterEvent<GuideStepUpdateEvent>(e => heard.Add($"step {e.Step.key}"));
        Architecture.Current.RegisterEvent<GuideEndEvent>(e => heard.Add($"end {(int)e.Type}"));
        Fill("1:1", "1:2", "10:1");
    }

    public void Dispose() => Fill();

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
