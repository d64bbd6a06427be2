using Casolet.Base;
using Casolet.Ui;

namespace Casolet.Game.Tests.App;

public sealed class PopupStackTests : IDisposable
{
    sealed class Sample : BasePopup;

    readonly StageObject page = new("PopupUI");
    readonly PopupSystem stack = Architecture.Current.Register(new PopupSystem());
    readonly List<string> events = [];

    public PopupStackTests()
    {
        Architecture.Current.RegisterEvent<UIMoveOutPopupShowEvent>(_ => events.Add("out"));
        Architecture.Current.RegisterEvent<UIMoveInPopupCloseEvent>(_ => events.Add("in"));
        Architecture.Current.RegisterEvent<HomeBtnClickEvent>(_ => events.Add("home"));
    }

    public void Dispose()
    {
        page.DestroyNow();
        Architecture.Reset();
    }

    [Fact]
    public void Back_key_closes_one_popup_at_a_time_and_then_acts_as_the_home_button()
    {
        var (lower, upper) = (Open(), Open());
        stack.HandleBackKey();
        Assert.Equal((PopupWindowState.Paused, PopupWindowState.Opening), (lower.mPopupWindowState, upper.mPopupWindowState));
        Wait(.4);
        stack.HandleBackKey();
        upper.Close("");
        Wait(.4);
        Assert.Equal((PopupWindowState.Opened, false), (lower.mPopupWindowState, upper.Exists()));
        stack.HandleBackKey();
        Wait(.4);
        stack.HandleBackKey();
        Assert.Equal(["out", "out", "in", "home"], events);
    }

    [Fact]
    public void Disabled_close_buttons_stay_disabled_after_the_popup_has_opened()
    {
        var popup = Open();
        var veil = new StageObject("veil", popup.Object);
        popup.closeButton = [veil];
        popup.DialogButtonDisable();
        Wait(.4);
        Assert.Equal((PopupWindowState.Opened, false), (popup.mPopupWindowState, EventTriggerListener.Get(veil).IsEnabled));
    }

    Sample Open()
    {
        var popup = new StageObject("popup", page).Add<Sample>();
        popup.container = new StageObject("window", popup.Object);
        popup.Show("");
        return popup;
    }

    static void Wait(double seconds)
    {
        for (var passed = 0.0; passed < seconds; passed += .02)
            Stage.Step(.02);
    }
}
