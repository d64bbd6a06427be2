using Casolet.Widgets;

namespace Casolet.Library.Tests.Widgets;

public abstract class TestPanel : AbstractBasePanel
{
    public bool IsPaused { get; private set; }

    protected internal override void OnPause() => IsPaused = true;

    protected internal override void OnResume() => IsPaused = false;
}

public sealed class FirstPanel : TestPanel;

public sealed class SecondPanel : TestPanel;

public sealed class UnregisteredPanel : TestPanel;

public sealed class PanelTests : IDisposable
{
    readonly TestUISystem uiSystem = new();

    public PanelTests() => Architecture.Current.Register(uiSystem);

    public void Dispose()
    {
        uiSystem.UIRoot!.DestroyNow();
        Architecture.Reset();
    }

    static void Play()
    {
        for (var i = 0; i < 4; i++)
            Stage.Step(1 / 60.0);
    }

    [Fact]
    public void Opened_panel_comes_to_the_front_even_if_it_was_already_open()
    {
        var opened = 0;
        var letter = uiSystem.OpenPanel<FirstPanel>(() => opened++)!;
        var map = uiSystem.OpenPanel<SecondPanel>()!;
        Assert.Equal((0, 100), (letter.GetSortingOrder(), map.GetSortingOrder()));
        Assert.Same(letter, uiSystem.OpenPanel<FirstPanel>(() => opened++));
        Assert.Equal((200, 1, true, false), (letter.GetSortingOrder(), opened, map.IsPaused, letter.IsPaused));
        Assert.Null(uiSystem.OpenPanel<UnregisteredPanel>());
        uiSystem.OpenPanel<SecondPanel>();
        Assert.Equal((true, false), (letter.IsPaused, map.IsPaused));
        uiSystem.OpenPanel<FirstPanel>();
        uiSystem.ClosePanel<SecondPanel>();
        Assert.False(letter.IsPaused);
    }

    [Fact]
    public void Paused_panel_resumes_when_the_panel_in_front_has_closed()
    {
        var letter = uiSystem.OpenPanel<FirstPanel>()!;
        uiSystem.OpenPanel<SecondPanel>();
        uiSystem.OpenPanel<SecondPanel>();
        Assert.True(letter.IsPaused);
        var closed = 0;
        uiSystem.ClosePanel<SecondPanel>(() => closed++);
        uiSystem.ClosePanel<SecondPanel>();
        Assert.NotNull(uiSystem.GetOpenedPanel<SecondPanel>());
        Play();
        Assert.Equal((1, null, false), (closed, uiSystem.GetOpenedPanel<SecondPanel>(), letter.IsPaused));
    }

    [Theory]
    [InlineData("")]
    [InlineData("hideOnClose=true")]
    public void Panel_stays_open_if_it_is_opened_again_while_it_closes(string settings)
    {
        uiSystem.Settings = settings;
        var letter = uiSystem.OpenPanel<FirstPanel>()!;
        uiSystem.ClosePanel<FirstPanel>();
        Assert.Same(letter, uiSystem.OpenPanel<FirstPanel>());
        Play();
        Assert.True(letter.Exists() && letter.Object.IsActive);
        Assert.Equal([letter], uiSystem.GetAllOpenedPanels());
        uiSystem.ClosePanel<FirstPanel>(() => letter = uiSystem.OpenPanel<FirstPanel>()!);
        Play();
        Assert.True(letter.Object.IsActive);
        Assert.Equal([letter], uiSystem.GetAllOpenedPanels());
    }

    [Fact]
    public void Closed_panel_is_hidden_or_destroyed_depending_on_its_settings()
    {
        uiSystem.Settings = "hideOnClose=true";
        var (letter, map) = (uiSystem.OpenPanel<FirstPanel>()!, uiSystem.OpenPanel<SecondPanel>()!);
        uiSystem.CloseAllPanelsExcept([nameof(SecondPanel)], false);
        Play();
        Assert.Equal([map], uiSystem.GetAllOpenedPanels());
        Assert.False(letter.Object.IsActive);
        Assert.Same(letter, uiSystem.OpenPanel<FirstPanel>());
        uiSystem.CloseAllPanels(true);
        Play();
        Assert.False(letter.Exists() || map.Exists());
    }

    sealed class TestUISystem : AbstractUISystem
    {
        public string Settings { get; set; } = "";

        protected override void SetupEnvironment() => UIRoot = new StageObject("panels");

        protected override void RegisterPanelsLoadPath()
        {
            AddPanelLoadPath<FirstPanel>(nameof(FirstPanel));
            AddPanelLoadPath<SecondPanel>(nameof(SecondPanel));
        }

        protected override Asset? LoadAsset(string path) => Blueprint.Parse(path, $"{path}\n  + Canvas\n  + {path} {Settings}");
    }
}
