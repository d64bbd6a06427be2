using Casolet.Engine;
using Casolet.Widgets;
using Xunit;

namespace Casolet.Library.Tests.Widgets;

public abstract class TestPanel : AbstractBasePanel
{
    public bool IsPaused { get; private set; }

    protected internal override void OnPause() => IsPaused = true;

    protected internal override void OnResume() => IsPaused = false;
}

public sealed class Letter : TestPanel;

public sealed class Map : TestPanel;

public sealed class Stray : TestPanel;

public sealed class PanelTests : IDisposable
{
    readonly Desk desk = new();

    public PanelTests() => Architecture.Current.Register(desk);

    public void Dispose()
    {
        desk.UIRoot!.DestroyNow();
        Architecture.Reset();
    }

    static void Play()
    {
        for (var i = 0; i < 4; i++)
            Stage.Step(1 / 60.0);
    }

    [Fact]
    public void Each_panel_opens_in_front_and_one_that_is_open_comes_there()
    {
        var opened = 0;
        var letter = desk.OpenPanel<Letter>(() => opened++)!;
        var map = desk.OpenPanel<Map>()!;
        Assert.Equal((0, 100), (letter.GetSortingOrder(), map.GetSortingOrder()));
        Assert.Same(letter, desk.OpenPanel<Letter>(() => opened++));
        Assert.Equal((200, 1, true, false), (letter.GetSortingOrder(), opened, map.IsPaused, letter.IsPaused));
        Assert.Null(desk.OpenPanel<Stray>());
        desk.OpenPanel<Map>();
        Assert.Equal((true, false), (letter.IsPaused, map.IsPaused));
        desk.OpenPanel<Letter>();
        desk.ClosePanel<Map>();
        Assert.False(letter.IsPaused);
    }

    [Fact]
    public void Who_lies_below_goes_on_when_a_panel_has_left()
    {
        var letter = desk.OpenPanel<Letter>()!;
        desk.OpenPanel<Map>();
        desk.OpenPanel<Map>();
        Assert.True(letter.IsPaused);
        var closed = 0;
        desk.ClosePanel<Map>(() => closed++);
        desk.ClosePanel<Map>();
        Assert.NotNull(desk.GetOpenedPanel<Map>());
        Play();
        Assert.Equal((1, null, false), (closed, desk.GetOpenedPanel<Map>(), letter.IsPaused));
    }

    [Theory]
    [InlineData("")]
    [InlineData("hideOnClose=true")]
    public void A_panel_that_is_opened_while_it_closes_stays(string settings)
    {
        desk.Settings = settings;
        var letter = desk.OpenPanel<Letter>()!;
        desk.ClosePanel<Letter>();
        Assert.Same(letter, desk.OpenPanel<Letter>());
        Play();
        Assert.True(letter.Exists() && letter.Object.IsActive);
        Assert.Equal([letter], desk.GetAllOpenedPanels());
        desk.ClosePanel<Letter>(() => letter = desk.OpenPanel<Letter>()!);
        Play();
        Assert.True(letter.Object.IsActive);
        Assert.Equal([letter], desk.GetAllOpenedPanels());
    }

    [Fact]
    public void Closed_panels_are_kept_or_destroyed_as_they_say()
    {
        desk.Settings = "hideOnClose=true";
        var (letter, map) = (desk.OpenPanel<Letter>()!, desk.OpenPanel<Map>()!);
        desk.CloseAllPanelsExcept([nameof(Map)], false);
        Play();
        Assert.Equal([map], desk.GetAllOpenedPanels());
        Assert.False(letter.Object.IsActive);
        Assert.Same(letter, desk.OpenPanel<Letter>());
        desk.CloseAllPanels(true);
        Play();
        Assert.False(letter.Exists() || map.Exists());
    }

    sealed class Desk : AbstractUISystem
    {
        public string Settings { get; set; } = "";

        protected override void SetupEnvironment() => UIRoot = new StageObject("panels");

        protected override void RegisterPanelsLoadPath()
        {
            AddPanelLoadPath<Letter>(nameof(Letter));
            AddPanelLoadPath<Map>(nameof(Map));
        }

        protected override Asset? LoadAsset(string path) => Blueprint.Parse(path, $"{path}\n  + Canvas\n  + {path} {Settings}");
    }
}
