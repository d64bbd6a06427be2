using Casolet.Base;
using Casolet.Engine;
using Casolet.Ui;
using Xunit;

namespace Casolet.Game.Tests.App;

public sealed class PopupStackTests : IDisposable
{
    sealed class Sample : BasePopup;

    readonly StageObject page = new("PopupUI");
    readonly PopupSystem stack = Architecture.Current.Register(new PopupSystem());
    readonly List<string> heard = [];

    public PopupStackTests()
    {
        Architecture.Current.RegisterEvent<UIMoveOutPopupShowEvent>(_ => heard.Add("out"));
        Architecture.Current.RegisterEvent<UIMoveInPopupCloseEvent>(_ => heard.Add("in"));
        Architecture.Current.RegisterEvent<HomeBtnClickEvent>(_ => heard.Add("home"));
    }

    public void Dispose()
    {
        page.DestroyNow();
        Architecture.Reset();
    }

    [Fact]
    public void The_back_key_closes_one_popup_at_a_time_and_then_asks_the_page()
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
        Assert.Equal(["out", "out", "in", "home"], heard);
    }

    [Fact]
    public void Close_buttons_that_were_switched_off_stay_so_once_the_window_is_open()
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
