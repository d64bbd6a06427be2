using System.Numerics;

namespace Casolet.Engine.Tests.Pointer;

using Pointer = Engine.Pointer;

public sealed class PointerTests : IPointerHitSource, IDisposable
{
    static readonly List<string> told = [];
    readonly StageObject list = new("list");
    readonly StageObject cell;
    StageObject? window;
    float windowLeft;
    bool isHitInUi = true;

    class Button : Component, IPointerDown, IPointerUp, IPointerClick
    {
        public Action? OnUp { get; set; }
        public bool AllowsRapidClicks { get; set; }
        public void OnPointerDown(PointerEvent e) => told.Add($"{Name} down");
        public void OnPointerUp(PointerEvent e) { told.Add($"{Name} {(e.IsCancelled ? "let go" : "up")}"); OnUp?.Invoke(); }
        public void OnPointerClick(PointerEvent e) => told.Add($"{Name} click");
    }

    sealed class Dragged : Component, IPointerDrag
    {
        public StageObject? ItemToDrag { get; set; }
        public float? DragThreshold { get; set; }
        float IPointerDrag.DragThreshold => DragThreshold ?? Pointer.DragThreshold;
        public void OnBeginDrag(PointerEvent e) { told.Add($"{Name} begin"); e.DraggedItem = ItemToDrag; }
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
        GameScreen.Resize(540, 960);
        // Reset Input.WasPressedByFinger for the next test.
        Input.Press(default);
        Input.EndAllTouches();
        // Advance by two frames, because a touch that began in the current frame ends in the next one.
        Input.BeginFrame();
        Input.BeginFrame();
        Pointer.Reset();
        if (window.Exists())
            window.DestroyNow();
        list.DestroyNow();
    }

    // Simulates a list cell at x = 0 to 100, and a window that starts at windowLeft.
    void IPointerHitSource.Collect(Vector2 point, List<PointerHit> hits)
    {
        if (window.Exists() && point.X >= windowLeft)
            hits.Add(new(window, isHitInUi));
        if (point.X is >= 0 and < 100 && cell.Exists())
            hits.Add(new(cell, isHitInUi));
    }

    static void PressMoveRelease(params float[] xs)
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
    public void Tap_within_one_frame_is_reported_as_press_and_then_release()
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
    public void Second_click_of_a_double_click_is_ignored_by_an_object_that_has_just_appeared(float x, int framesBetween, bool ui, string expected)
    {
        cell.Get<Button>()!.OnUp = () => (window = new StageObject("window", list)).Add<Button>();
        PressMoveRelease(5);
        told.Clear();
        isHitInUi = ui;
        for (var frame = 0; frame < framesBetween; frame++)
            Stage.Step(.02);
        PressMoveRelease(x);
        Assert.Equal(expected, string.Join("|", told));
    }

    [Theory]
    [InlineData(true, "next click")]
    [InlineData(false, "cell click")]
    public void Next_arrow_can_be_clicked_immediately_after_it_has_replaced_another_arrow(bool isArrow, string expected)
    {
        cell.Get<Button>()!.AllowsRapidClicks = isArrow;
        cell.Get<Button>()!.OnUp = () => (window = new StageObject("next", list)).Add<Button>().AllowsRapidClicks = true;
        PressMoveRelease(5);
        PressMoveRelease(5);
        Assert.Equal(expected, told.FindLast(static word => word.EndsWith("click", StringComparison.Ordinal)));
    }

    [Fact]
    public void Second_click_on_a_disabled_button_does_not_click_its_parent()
    {
        list.Add<Button>();
        cell.Get<Button>()!.OnUp = () => cell.Get<Button>()!.IsEnabled = false;
        PressMoveRelease(5);
        PressMoveRelease(5);
        Assert.DoesNotContain("list click", told);
    }

    [Theory]
    [InlineData(true, false, false)]
    [InlineData(false, false, true)]
    [InlineData(false, true, true)]
    public void Click_after_a_drop_is_ignored_only_by_buttons_of_the_dropped_item(bool isItsOwn, bool ui, bool clicks)
    {
        isHitInUi = ui;
        cell.Add<Dragged>().ItemToDrag = list;
        (window = new StageObject("button", isItsOwn ? list : null)).Add<Button>();
        windowLeft = 100;
        PressMoveRelease(5, 150);
        PressMoveRelease(150);
        Assert.Equal(clicks, told.Contains("button click"));
    }

    [Theory]
    // A quick click after a drag of only 30 pixels may be accidental and is ignored.
    [InlineData(30, false)]
    [InlineData(150, true)]
    public void Object_that_was_scrolled_under_the_pointer_can_be_clicked_immediately(float to, bool clicks)
    {
        list.Add<Dragged>();
        PressMoveRelease(5, to);
        (window = new StageObject("next", list)).Add<Button>();
        PressMoveRelease(5);
        Assert.Equal(clicks, told.Contains("next click"));
    }

    [Fact]
    public void Quick_clicks_on_adjacent_buttons_all_count()
    {
        (window = new StageObject("neighbour", list)).Add<Button>();
        windowLeft = 100;
        PressMoveRelease(95);
        // The game disables each button for a moment after a click.
        cell.Get<Button>()!.IsEnabled = false;
        PressMoveRelease(105);
        cell.Get<Button>()!.IsEnabled = true;
        PressMoveRelease(95);
        Assert.Equal(["cell click", "neighbour click", "cell click"], told.Where(static word => word.EndsWith("click", StringComparison.Ordinal)));
    }

    [Fact]
    public void Press_on_a_cell_is_cancelled_when_its_list_is_dragged()
    {
        list.Add<Dragged>();
        PressMoveRelease(5, 12, 30);
        Assert.Equal(["cell down", "cell let go", "list begin", "list drag", "list end"], told);
    }

    [Theory]
    [InlineData(null, 19, "cell down|cell up|cell click")]
    [InlineData(null, 21, "cell down|cell let go|list begin|list drag|list end")]
    [InlineData(10f, 9, "cell down|cell up|cell click")]
    [InlineData(10f, 11, "cell down|cell let go|list begin|list drag|list end")]
    public void Press_becomes_a_drag_only_beyond_the_threshold(float? threshold, float distance, string expected)
    {
        list.Add<Dragged>().DragThreshold = threshold;
        PressMoveRelease(5, 5 + distance);
        Assert.Equal(expected, string.Join("|", told));
    }

    [Theory]
    [InlineData(270, 480, 40, true)]
    [InlineData(540, 960, 20, true)]
    [InlineData(540, 960, 30, false)]
    public void Finger_can_move_the_same_distance_during_a_tap_in_windows_of_any_size(int width, int height, float distance, bool clicks)
    {
        GameScreen.Resize(width, height);
        list.Add<Dragged>();
        Input.Press(new Vector2(5, 5), isFinger: true);
        Pointer.Step();
        Input.Release(new Vector2(5 + distance, 5));
        Pointer.Step();
        Assert.Equal(clicks, told.Contains("cell click"));
    }

    [Theory]
    [InlineData("", -50f, 5f)]
    [InlineData("window down|window let go|list begin|list drag|list drag|list end", 5f, -50f, 5f)]
    public void Press_beside_the_game_screen_reaches_nothing_but_a_drag_can_pass_there(string expected, params float[] xs)
    {
        list.Add<Dragged>();
        (window = new StageObject("window", list)).Add<Button>();
        windowLeft = -100;
        PressMoveRelease(xs);
        Assert.Equal(expected, string.Join("|", told));
    }

    [Fact]
    public void Finger_can_tap_while_the_hand_rests_beside_the_game_screen()
    {
        Input.Press(new(-50, 5), isFinger: true);
        Input.PressFinger(1, new(-50, 5));
        Input.PressFinger(2, new(5, 5));
        Stage.Step(.02);
        Input.BeginFrame();
        Input.ReleaseFinger(2);
        Stage.Step(.02);
        Assert.Equal(["cell down", "cell up", "cell click"], told);
        Input.EndAllTouches();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Touch_that_the_system_cancels_clicks_nothing(bool isFirstFinger)
    {
        Input.Press(new(5, 0), isFinger: true);
        Input.PressFinger(1, new(5, 0));
        Input.PressFinger(2, new(200, 0));
        Stage.Step(.02);
        Input.BeginFrame();
        // The system reports the first finger as the mouse, too.
        Input.Release(new Vector2(5, 0));
        if (isFirstFinger)
            Input.CancelFinger(1);
        else
            Input.ReleaseFinger(1);
        Input.CancelFinger(2);
        Stage.Step(.02);
        Assert.Equal(["cell down", .. isFirstFinger ? (string[])["cell let go"] : ["cell up", "cell click"]], told);
        Input.EndAllTouches();
    }

    [Theory]
    [InlineData(true, "cell down|cell begin|cell drag|cell up|cell click|cell end")]
    [InlineData(false, "cell down|cell begin|cell drag|cell up|cell end")]
    public void Dragging_an_object_ends_with_a_click_only_if_it_belongs_to_the_UI(bool ui, string expected)
    {
        isHitInUi = ui;
        cell.Add<Dragged>();
        PressMoveRelease(5, 40);
        Assert.Equal(expected, string.Join("|", told));
    }

    [Theory]
    [InlineData(5, "cell down|cell let go")]
    [InlineData(40, "cell down|cell begin|cell drag|cell let go|cell end")]
    public void Press_and_drag_are_cancelled_without_a_click_when_the_window_loses_focus(float x, string expected)
    {
        cell.Add<Dragged>();
        Input.Press(new(5, 0));
        Input.Move(new(x, 0));
        Input.EndAllTouches();
        for (var frame = 0; frame < 2; frame++)
        {
            Stage.Step(.02);
            Input.BeginFrame();
        }
        Assert.Equal((expected, false), (string.Join("|", told), Input.IsPressed));
        Input.Release(new Vector2(x, 0));
        Stage.Step(.02);
        Assert.Equal(expected, string.Join("|", told));
    }

    [Fact]
    public void Pressed_object_gets_a_release_outside_of_it_but_no_click()
    {
        PressMoveRelease(5, 200);
        Assert.Equal(["cell down", "cell up"], told);
    }

    [Fact]
    public void Hidden_object_still_gets_its_release_but_a_disabled_component_does_not()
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
    public void Gesture_ends_normally_if_its_release_handler_turns_input_off()
    {
        cell.Add<Dragged>();
        cell.Get<Button>()!.OnUp = () => Pointer.IsOn = false;
        PressMoveRelease(5, 40);
        Assert.Equal(["cell down", "cell begin", "cell drag", "cell up", "cell click", "cell end"], told);
        told.Clear();
        PressMoveRelease(5);
        Assert.Empty(told);
    }
}
