/*
 * Checks how a scroll view reacts to touches, flings and the mouse wheel. The test class registers
 * itself as a hit source of the static pointer, so the x coordinate alone decides whether a press
 * meets the row or the object over the list. Touch and Turn feed the pointer, Play runs frames,
 * and the tests read the scroll position through At and the button events from told. Pointer.Reset
 * runs before and after each test, because the pointer outlives the test object.
 */
using System.Numerics;

namespace Casolet.Engine.Tests.Ui;

using Pointer = Engine.Pointer;

/// <summary>Tests a list that is 1000 units high and contains a single row of 5000 units.</summary>
public sealed class ScrollViewTests : IPointerHitSource, IDisposable
{
    /// <summary>
    /// The part of the content that doesn't fit into the view, 5000 - 1000. It is also the scroll
    /// position at the lower end.
    /// </summary>
    const float Hidden = 4000;

    readonly List<string> told = [];
    readonly StageObject stage = new("stage");
    readonly ScrollView list;
    readonly StageObject over;
    /// <summary>
    /// Not readonly, because the test of nested lists redirects presses to the content of an inner
    /// list.
    /// </summary>
    StageObject row;

    sealed class Button : Component, IPointerDown, IPointerClick
    {
        public Action<string>? Tell { get; set; }
        public void OnPointerDown(PointerEvent e) => Tell?.Invoke($"{Name} down");
        public void OnPointerClick(PointerEvent e) => Tell?.Invoke($"{Name} click");
    }

    public ScrollViewTests()
    {
        Pointer.Reset();
        Pointer.AddSource(this);
        list = List(stage);
        row = new StageObject("row", list.Content);
        over = new StageObject("over", stage);
        foreach (var thing in (StageObject[])[row, over])
            thing.Add<Button>().Tell = told.Add;
        Play(1);
    }

    public void Dispose()
    {
        Pointer.Reset();
        stage.DestroyNow();
    }

    /// <summary>
    /// Zero shows the top of the content and Hidden its end. Values outside this range mean that
    /// the list is pulled past an end.
    /// </summary>
    float At { get => list.Content!.AnchoredPosition.Y; set => list.Content!.AnchoredPosition = new(0, value); }

    // Simulates an object that covers the right half of the list.
    void IPointerHitSource.Collect(Vector2 point, List<PointerHit> hits) => hits.Add(new(point.X > 500 ? over : row, true));

    static ScrollView List(StageObject parent)
    {
        var view = new StageObject("list", parent).EnsureRect();
        view.Size = new(400, 1000);
        var content = new StageObject("content", view).EnsureRect();
        // Anchoring the content by its top left corner makes its position equal to the scrolled
        // distance.
        content.AnchorMin = content.AnchorMax = content.Pivot = new(0, 1);
        (content.Size, content.AnchoredPosition) = (new(400, 1000 + Hidden), Vector2.Zero);
        var made = view.Add<ScrollView>();
        made.Content = content;
        return made;
    }

    static void Play(int frames)
    {
        for (var i = 0; i < frames; i++)
            Stage.Step(1 / 60.0);
    }

    /// <summary>
    /// Each value in way is a step relative to the last position, with one frame per step: 100,
    /// 100, 100 ends at 300. Without steps it is a tap.
    /// </summary>
    static void Touch(float x, params ReadOnlySpan<float> way)
    {
        Pointer.Press(new(x, 0));
        Play(1);
        var y = 0f;
        foreach (var step in way)
        {
            Pointer.Move(new(x, y += step));
            Play(1);
        }
        Pointer.Release(new(x, y));
        Play(1);
    }

    static void Turn(params ReadOnlySpan<float> notches)
    {
        foreach (var part in notches)
            Pointer.Scroll(default, new(0, part));
    }

    [Fact]
    public void Press_that_stops_a_gliding_list_does_not_click_its_row()
    {
        // The fling is still running when the two taps follow. The tap on the covering object
        // clicks and leaves the list gliding. The tap on the row only stops the list, so told
        // stays at two entries, and the next tap on the row clicks again.
        Touch(0, 100, 100, 100);
        Play(5);
        Assert.True(list.IsGliding);
        told.Clear();
        Touch(600);
        Assert.Equal(["over down", "over click"], told);
        Assert.True(list.IsGliding);
        Touch(0);
        Assert.Equal(2, told.Count);
        var there = At;
        Play(10);
        Assert.Equal(there, At);
        Touch(0);
        Assert.Equal(["row down", "row click"], told[2..]);
    }

    [Fact]
    public void Press_that_stops_a_gliding_list_can_fling_it_again()
    {
        list.Velocity = new(0, 3000);
        Touch(0, 20, 100, 200);
        // The finger travels 320 units in total.
        Assert.InRange(At, 300, 450);
        Assert.True(list.IsGliding);
        Assert.Empty(told);
    }

    [Fact]
    public void List_can_be_tapped_as_soon_as_it_stops_visibly_after_a_fling_to_its_end()
    {
        // The list starts at the top and is thrown further past it, so it has to return by itself.
        list.Velocity = new(0, -3000);
        var glides = new List<bool>();
        for (var frame = 0; frame < 60; frame++)
        {
            Play(1);
            glides.Add(list.IsGliding);
        }
        // Gliding may last 10 to 15 of the 60 frames. A longer time would swallow taps on a list
        // that looks still.
        Assert.InRange(glides.Count(static glides => glides), 10, 15);
        // Once the list has stopped gliding, it must not start again.
        Assert.Equal(glides.OrderDescending(), glides);
    }

    [Fact]
    public void Press_on_a_nested_list_stops_the_gliding_outer_list()
    {
        // The inner list lies in the row of the outer one, so the press has to reach the outer
        // list through its descendants.
        row = List(row).Content!;
        list.Velocity = new(0, 3000);
        Touch(0);
        Assert.Empty(told);
        Assert.False(list.IsGliding);
    }

    [Theory]
    [InlineData(0, 250, -1f)]
    [InlineData(0, 500, -1f, -1f)]
    [InlineData(0, 0, -1f, 1f)]
    [InlineData(0, 50, -.05f, -.05f, -.05f, -.05f)]
    [InlineData(0, 250, 1f, -1f)]
    [InlineData(100, 0, 1f)]
    [InlineData(Hidden - 100, Hidden, -1f, -1f)]
    [InlineData(Hidden - 100, Hidden - 250, -1f, -1f, 1f)]
    public void Mouse_wheel_scrolls_a_fixed_distance_per_notch_and_stops_at_the_ends_of_the_list(float from, float to, params float[] notches)
    {
        At = from;
        // One notch is 250 units, and the target is limited to the list after each notch, not
        // after their sum. From 0, the notches 1 and -1 therefore lead to 0 and then 250. From
        // 3900, the notches -1, -1 and 1 lead to 4000, 4000 and 3750.
        Turn(notches);
        for (var frame = 0; frame < 12; frame++)
        {
            Play(1);
            Assert.InRange(At, 0, Hidden);
        }
        // After 12 frames the list may still be up to 12.5 units short of its target, yet a tap
        // must already click.
        Assert.Equal(to, At, 12.5);
        Touch(0);
        Assert.Equal(["row down", "row click"], told);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(Hidden, -1)]
    public void List_at_its_end_can_be_tapped_while_the_mouse_wheel_still_turns(float end, float notch)
    {
        At = end;
        // These notches push against the end, so nothing moves that the tap would have to stop.
        Turn(notch, notch);
        Touch(0);
        Assert.Equal(["row down", "row click"], told);
    }

    [Theory]
    [InlineData(-200, 250, -1)]
    [InlineData(-200, 0, 1)]
    [InlineData(Hidden + 200, Hidden - 250, 1)]
    public void Mouse_wheel_moves_a_list_that_was_pulled_past_its_end_without_a_jump(float from, float to, float notch)
    {
        At = from;
        Play(2);
        Turn(notch);
        for (var frame = 0; frame < 30; frame++)
        {
            var before = At;
            Play(1);
            // Progress is measured as a share of the whole way, which suits both directions. From
            // -200 to 250, a frame may move the list by at most 135 units and never backwards. The
            // notch counts from the end at 0, not from -200, which would lead to 50.
            Assert.InRange((At - before) / (to - from), 0, .3);
        }
        Assert.Equal(to, At, .1);
    }

    [Theory]
    [InlineData(0, -1)]
    [InlineData(1, .5f)]
    public void Horizontal_list_follows_both_vertical_and_horizontal_scrolling(float x, float y)
    {
        (list.Horizontal, list.Vertical) = (true, false);
        list.Content!.Size = new(2000, 1000);
        // In the second case only the stronger, horizontal part counts. Adding both parts would
        // give -250 + 125 = -125.
        Pointer.Scroll(default, new(x, y));
        Play(30);
        Assert.Equal(-250, list.Content.AnchoredPosition.X, .1);
        Assert.Equal(0, At);
    }

    [Fact]
    public void Mouse_wheel_is_ignored_while_the_list_is_dragged()
    {
        Pointer.Press(default);
        Play(1);
        Turn(-1);
        // The first move of 20 units starts the drag and the list follows the other 100. Had
        // either turn of the wheel counted, it would be 250 units further.
        Pointer.Move(new(0, 20));
        Pointer.Move(new(0, 120));
        Turn(-1);
        Play(30);
        Pointer.Release(new(0, 120));
        Play(30);
        Assert.Equal(100, At, .1);
    }

    [Fact]
    public void Setting_the_position_of_a_list_cancels_mouse_wheel_scrolling()
    {
        Turn(-3);
        Play(3);
        // Three notches aim at 750 and are still under way here. If they weren't cancelled, the
        // list would leave the top again.
        list.NormalizedPosition = Vector2.One;
        Play(30);
        Assert.Equal(0, At, .1);
    }
}
