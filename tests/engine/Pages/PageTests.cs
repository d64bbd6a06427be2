namespace Casolet.Engine.Tests.Pages;

using Pages = Engine.Pages;

public sealed class PageWitness : Component
{
    public static readonly List<string> ReceivedEvents = [];

    protected internal override void Created() =>
        ReceivedEvents.Add($"{Name} created, sees {(Engine.Pages.Find("second") == null ? "one" : "both")}");

    protected internal override void Destroyed() => ReceivedEvents.Add($"{Name} destroyed");
}

public sealed class PageTests : IDisposable
{
    public PageTests()
    {
        PageWitness.ReceivedEvents.Clear();
        Pages.FindTemplate = name => name == "Missing" ? null : Blueprint.Parse(name, $"{name}Root\n  + PageWitness\nsecond\n");
    }

    public void Dispose()
    {
        foreach (var page in Pages.All.ToArray())
            foreach (var root in page.Roots.ToArray())
                root.DestroyNow();
        Pages.FindTemplate = static _ => null;
    }

    static string? Wait(PageChange change)
    {
        for (var i = 0; !change.IsDone && i < 3; i++)
            Stage.Step(0.02);
        Assert.True(change.IsDone);
        return change.Error;
    }

    [Fact]
    public void Loading_a_page_first_destroys_the_other_pages_but_keeps_persistent_objects()
    {
        Wait(Pages.Load("Home"));
        var kept = new StageObject("kept");
        kept.KeepAcrossPages();
        Wait(Pages.Load("Loading", alone: false));
        Assert.Equal("Home", Pages.Active.Name);
        PageWitness.ReceivedEvents.Clear();
        Wait(Pages.Load("Town"));
        Assert.Equal(["HomeRoot destroyed", "LoadingRoot destroyed", "TownRoot created, sees one"], PageWitness.ReceivedEvents);
        Assert.Same(kept, Pages.Find("kept"));
        Assert.Equal("Town", Pages.Active.Name);
        Assert.Equal("there is no page \"Missing\"", Wait(Pages.Load("Missing")));
        Assert.Equal("Town", Pages.Active.Name);
        Assert.Null(Wait(Pages.Unload("town")));
        Assert.Null(Pages.Find("TownRoot"));
    }
}
