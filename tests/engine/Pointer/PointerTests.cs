using System.Numerics;
using Xunit;

namespace Casolet.Engine.Tests.Pointer;

using Pointer = Engine.Pointer;

public sealed class PointerTests : IHitSource, IDisposable
{
    static readonly List<string> told = [];
    readonly StageObject list = new("list");
    readonly StageObject cell;
    StageObject? window;
    float windowLeft;
    bool isUi = true;

    class Button : Component, IPointerDown, IPointerUp, IPointerClick
    {
        public Action? OnUp { get; set; }
        public bool LeadsOn { get; set; }
        public void OnPointerDown(PointerEvent e) => told.Add($"{Name} down");
        public void OnPointerUp(PointerEvent e) { told.Add($"{Name} {(e.IsCancelled ? "let go" : "up")}"); OnUp?.Invoke(); }
        public void OnPointerClick(PointerEvent e) => told.Add($"{Name} click");
    }

    sealed class Dragged : Component, IPointerDrag
    {
        public StageObject? Carried { get; set; }
        public void OnBeginDrag(PointerEvent e) { told.Add($"{Name} begin"); e.Carried = Carried; }
        public void OnDrag(PointerEvent e) => told.Add($"{Name} drag");
        public void OnEndDrag(PointerEvent e) => told.Add($"{Name} end");
    }

    public PointerTests()
    {
        Pointer.Reset();
        Pointer.AddSource(this);
        cell = new StageObject("cell", list);
        cell.Add<Button>();
        told.Clear();
    }

    public void Dispose()
    {
        Pointer.Reset();
        if (window.Exists())
            window.DestroyNow();
        list.DestroyNow();
    }

    // The cell covers x from 0 to 100. The window, if there is one, is in front of it and covers everything from windowLeft on.
    void IHitSource.Collect(Vector2 point, List<PointerHit> hits)
    {
        if (window.Exists() && point.X >= windowLeft)
            hits.Add(new(window, isUi));
        if (point.X is >= 0 and < 100 && cell.Exists())
            hits.Add(new(cell, isUi));
    }

    static void Gesture(params float[] xs)
    {
        Pointer.Press(new(xs[0], 0));
        foreach (var x in xs)
        {
            Pointer.Move(new(x, 0));
            Stage.Step(0.02);
        }
        Pointer.Release(new(xs[^1], 0));
        Stage.Step(0.02);
    }

    [Fact]
    public void A_tap_within_one_frame_is_seen_as_press_and_then_release()
    {
        Pointer.Press(new(5, 0));
        Pointer.Release(new(5, 0));
        Stage.Step(0.02);
        Assert.Equal(["cell down"], told);
        Stage.Step(0.02);
        Assert.Equal(["cell down", "cell up", "cell click"], told);
    }

    [Theory]
    [InlineData(5, 5, true, "")]
    [InlineData(5, 30, true, "window down|window up|window click")]
    [InlineData(130, 5, true, "window down|window up|window click")]
    [InlineData(5, 5, false, "window down|window up")]
    public void The_second_click_of_a_double_click_means_nothing_that_has_come_below_it(float x, int framesBetween, bool ui, string expected)
    {
        cell.Get<Button>()!.OnUp = () => (window = new StageObject("window", list)).Add<Button>();
        Gesture(5);
        told.Clear();
        isUi = ui;
        for (var frame = 0; frame < framesBetween; frame++)
            Stage.Step(.02);
        Gesture(x);
        Assert.Equal(expected, string.Join("|", told));
    }

    [Theory]
    [InlineData(true, "next click")]
    // The cell isn't an arrow, so the second click doesn't count for the arrow that appeared under the pointer.
    [InlineData(false, "cell click")]
    public void An_arrow_that_follows_another_can_be_clicked_at_once(bool isArrow, string expected)
    {
        cell.Get<Button>()!.LeadsOn = isArrow;
        cell.Get<Button>()!.OnUp = () => (window = new StageObject("next", list)).Add<Button>().LeadsOn = true;
        Gesture(5);
        Gesture(5);
        Assert.Equal(expected, told.FindLast(static word => word.EndsWith("click", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_second_click_on_a_button_that_rests_is_not_for_what_holds_it()
    {
        list.Add<Button>();
        cell.Get<Button>()!.OnUp = () => cell.Get<Button>()!.IsEnabled = false;
        Gesture(5);
        Gesture(5);
        Assert.DoesNotContain("list click", told);
    }

    [Theory]
    // The dropped item returned to its old place, which moved its own button under the pointer.
    [InlineData(true, false, false)]
    [InlineData(false, false, true)]
    // The button is part of the UI and was there before the drop.
    [InlineData(false, true, true)]
    public void Where_a_thing_was_dropped_only_its_own_buttons_are_not_meant(bool isItsOwn, bool ui, bool clicks)
    {
        isUi = ui;
        cell.Add<Dragged>().Carried = list;
        (window = new StageObject("button", isItsOwn ? list : null)).Add<Button>();
        windowLeft = 100;
        Gesture(5, 150);
        Gesture(150);
        Assert.Equal(clicks, told.Contains("button click"));
    }

    [Theory]
    // A click during which the pointer moved a little.
    [InlineData(30, false)]
    [InlineData(150, true)]
    public void What_has_come_below_the_pointer_with_a_pushed_list_can_be_clicked_at_once(float to, bool clicks)
    {
        list.Add<Dragged>();
        Gesture(5, to);
        (window = new StageObject("next", list)).Add<Button>();
        Gesture(5);
        Assert.Equal(clicks, told.Contains("next click"));
    }

    [Fact]
    public void Quick_clicks_on_what_lies_side_by_side_all_count()
    {
        (window = new StageObject("neighbour", list)).Add<Button>();
        windowLeft = 100;
        Gesture(95);
        // Buttons are disabled for a moment after a click.
        cell.Get<Button>()!.IsEnabled = false;
        Gesture(105);
        cell.Get<Button>()!.IsEnabled = true;
        Gesture(95);
        Assert.Equal(["cell click", "neighbour click", "cell click"], told.Where(static word => word.EndsWith("click", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_list_that_takes_the_drag_lets_the_cell_go()
    {
        list.Add<Dragged>();
        Gesture(5, 12, 30);
        Assert.Equal(["cell down", "cell let go", "list begin", "list drag", "list end"], told);
    }

    [Theory]
    [InlineData(true, "cell down|cell begin|cell drag|cell up|cell click|cell end")]
    [InlineData(false, "cell down|cell begin|cell drag|cell up|cell end")]
    public void Dragging_the_pressed_object_itself_clicks_only_in_the_interface(bool ui, string expected)
    {
        isUi = ui;
        cell.Add<Dragged>();
        Gesture(5, 40);
        Assert.Equal(expected, string.Join("|", told));
    }

    [Theory]
    [InlineData(5, "cell down|cell let go")]
    [InlineData(40, "cell down|cell begin|cell drag|cell let go|cell end")]
    public void When_the_window_loses_the_focus_all_is_let_go_and_nothing_is_clicked(float x, string expected)
    {
        cell.Add<Dragged>();
        Input.Press(new(5, 0));
        Input.Move(new(x, 0));
        Input.ForgetFingers();
        for (var frame = 0; frame < 2; frame++)
        {
            Stage.Step(.02);
            Input.BeginFrame();
        }
        Assert.Equal((expected, false), (string.Join("|", told), Input.IsPressed));
        // The system may still report the release later.
        Input.Release(new Vector2(x, 0));
        Stage.Step(.02);
        Assert.Equal(expected, string.Join("|", told));
    }

    [Fact]
    public void A_release_elsewhere_reaches_the_pressed_object_without_a_click()
    {
        Gesture(5, 200);
        Assert.Equal(["cell down", "cell up"], told);
    }

    [Fact]
    public void A_hidden_object_hears_its_release_and_a_disabled_listener_does_not()
    {
        Pointer.Press(new(5, 0));
        Stage.Step(0.02);
        cell.SetActive(false);
        Pointer.Release(new(200, 0));
        Stage.Step(0.02);
        Assert.Equal(["cell down", "cell up"], told);
        cell.SetActive(true);
        Pointer.Press(new(5, 0));
        Stage.Step(0.02);
        told.Clear();
        cell.Get<Button>()!.IsEnabled = false;
        Pointer.Release(new(5, 0));
        Stage.Step(0.02);
        Assert.Empty(told);
    }

    [Fact]
    public void Switching_input_off_in_a_release_still_ends_the_gesture_in_order()
    {
        cell.Add<Dragged>();
        cell.Get<Button>()!.OnUp = () => Pointer.IsOn = false;
        Gesture(5, 40);
        Assert.Equal(["cell down", "cell begin", "cell drag", "cell up", "cell click", "cell end"], told);
        told.Clear();
        Gesture(5);
        Assert.Empty(told);
    }
}
