using System.Numerics;
using Casolet.Base;

namespace Casolet.Library.Tests.Base;

public sealed class ObjectTests : IDisposable
{
    readonly StageObject root = new("root");
    readonly List<string> told = [];

    public void Dispose() => root.DestroyNow();

    [Fact]
    public void A_direct_child_is_found_before_a_deeper_one()
    {
        var deeper = new StageObject("x", new StageObject("first", root));
        var direct = new StageObject("x", root);
        Assert.Same(direct, KilnHelper.FindStageObjectByNameInAllChildren(root, "x"));
        Assert.Same(deeper, KilnExtensions.FindByHierarchyPath(deeper.GetHierarchyPath()));
        Assert.Null(KilnExtensions.FindByHierarchyPath(deeper.GetHierarchyPath(beginsWithSlash: true)));
    }

    [Fact]
    public void EventTriggerListener_calls_its_handlers_in_order_and_can_be_replaced()
    {
        var listener = EventTriggerListener.Get(root);
        Assert.Same(listener, EventTriggerListener.Get(root));
        listener.OnKilnClick += () => told.Add("kiln");
        listener.OnClick += (go, _) => told.Add(go.Name);
        listener.OnDown += (_, _) => told.Add("dropped");
        listener.SetCommonClick((_, _) => told.Add("down"), (_, _) => told.Add("up"));
        listener.OnPointerDown(new PointerEvent());
        listener.OnPointerUp(new PointerEvent());
        listener.OnPointerClick(new PointerEvent());
        Assert.Equal(["down", "up", "root", "kiln"], told);

        EventTriggerListener.Remove(root);
        var next = EventTriggerListener.Get(root);
        Stage.Step(0.02);
        Assert.True(next.Exists() && next != listener);
    }

    [Fact]
    public void Button_is_clicked_only_after_its_release_animation_has_ended()
    {
        root.OnUpClick((_, _) => told.Add("click"));
        var listener = EventTriggerListener.Get(root);
        listener.OnPointerDown(new PointerEvent());
        Step(0.12);
        Assert.Equal(0.8f, root.LocalScale.X, 0.01f);
        listener.OnPointerUp(new PointerEvent());
        Step(0.15);
        Assert.Empty(told);
        Step(0.1);
        Assert.Equal(["click"], told);
        Assert.Equal(1, root.LocalScale.X, 0.001f);
    }

    [Theory]
    [InlineData(-10, 5, -50, 5, "left")]
    [InlineData(10, 10, 50, 10, "right")]
    [InlineData(0, 30, 0, 50, "up")]
    [InlineData(5, -30, 5, -50, "down")]
    public void Floating_graphic_snaps_to_the_nearest_edge(float x, float y, float toX, float toY, string edge)
    {
        root.EnsureRect().Size = new Vector2(100, 100);
        var thing = new StageObject("floating", root).EnsureRect();
        (thing.Size, thing.AnchoredPosition) = (new Vector2(10, 10), new Vector2(x, y));
        var floating = thing.Add<FloatingGraphic>();
        floating.OnAdhereLeft += _ => told.Add("left");
        floating.OnAdhereRight += _ => told.Add("right");
        floating.OnAdhereUp += _ => told.Add("up");
        floating.OnAdhereDown += _ => told.Add("down");
        Step(0.1);
        Assert.Equal(new Vector2(toX, toY), thing.AnchoredPosition);
        Assert.Equal([edge], told);
    }

    [Fact]
    public void Debug_command_is_toggled_by_tapping_the_screen_corners_in_the_right_order()
    {
        var command = RuntimeDebug.CreateRuntimeCommand("debug",
            [CommandPosEnum.LeftTop, CommandPosEnum.RightTop, CommandPosEnum.LeftBottom], on => told.Add($"{on}"));
        Vector2 leftTop = new(0, GameScreen.Height), rightTop = GameScreen.Size, leftBottom = Vector2.Zero, centre = GameScreen.Size / 2;
        Tap(leftTop, centre, rightTop, leftBottom);
        Assert.Empty(told);
        // The second tap is wrong, but counts as the first tap of a new attempt.
        Tap(leftTop, leftTop, rightTop, leftBottom);
        Assert.Equal(["True"], told);
        Tap(leftTop, rightTop, leftBottom);
        Assert.False(command.IsSomethingEnabled);
        command.Object.DestroyNow();
    }

    static void Tap(params ReadOnlySpan<Vector2> points)
    {
        foreach (var point in points)
        {
            Input.BeginFrame();
            Input.Press(point);
            Stage.Step(0.02);
            Input.BeginFrame();
            Input.Release(point);
            Stage.Step(0.02);
            Input.BeginFrame();
        }
    }

    static void Step(double seconds)
    {
        for (; seconds > 0; seconds -= 0.01)
            Stage.Step(0.01);
    }
}
