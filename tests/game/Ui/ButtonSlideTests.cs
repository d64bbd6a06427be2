using Casolet.Ui;

namespace Casolet.Game.Tests.Ui;

public sealed class ButtonSlideTests : IDisposable
{
    readonly StageObject page = new("Page");

    public void Dispose()
    {
        page.DestroyNow();
        Architecture.Reset();
    }

    [Fact]
    public void Buttons_slide_in_when_the_page_opens_and_out_while_a_popup_is_open()
    {
        var (home, away) = (Button("Home", 0), Button("Second", 20));
        var slide = page.Add<CommonButtonAnimController>();
        (slide.leftTop, slide.leftTopTargetPos) = ([home, away], new(-260, 30, 0));
        Wait(.02);
        Assert.Equal((-260, -260), (home.AnchoredPosition.X, away.AnchoredPosition.X));

        Architecture.Current.SendEvent<FinishLoadingEvent>();
        Wait(.5);
        Assert.Equal((0, 0, 0), (home.AnchoredPosition.X, home.AnchoredPosition.Y, away.AnchoredPosition.X));

        Architecture.Current.SendEvent<UIMoveOutPopupShowEvent>();
        Wait(.1);
        var onItsWay = home.AnchoredPosition.X;
        Architecture.Current.SendEvent<UIMoveInPopupCloseEvent>();
        Wait(.02);
        Assert.InRange(onItsWay, -259, -1);
        Assert.InRange(home.AnchoredPosition.X, onItsWay, 0);
        Wait(.5);
        Assert.Equal(0, home.AnchoredPosition.X);
    }

    StageObject Button(string name, float x)
    {
        var button = new StageObject(name, page).EnsureRect();
        button.AnchoredPosition = new(x, 0);
        return button;
    }

    static void Wait(double seconds)
    {
        for (var passed = 0.0; passed < seconds; passed += .02)
            Stage.Step(.02);
    }
}
