using System.Numerics;
using Casolet.Library.Tests.Light;
using Casolet.Widgets;

namespace Casolet.Library.Tests.Widgets;

public sealed class MessageRecorder : Component
{
    public List<string> ReceivedMessages { get; } = [];

    [ReceivesMessage] void OnDown(TouchEvent e) => ReceivedMessages.Add("down");
    [ReceivesMessage] void OnClick(TouchEvent e) => ReceivedMessages.Add("click");
    [ReceivesMessage] void OnClickNone(TouchEvent e) => ReceivedMessages.Add("click on nothing");
    [ReceivesMessage] void OnUp(TouchEvent e) => ReceivedMessages.Add("up");
    [ReceivesMessage] void OnDrop(object dropped) => ReceivedMessages.Add(dropped is StageObject thing ? $"got {thing.Name}" : "dropped");
}

/// <summary>Tests taps and drags on objects in the game world.</summary>
[Collection(nameof(HiddenWindow))]
public sealed class GameViewTests : IDisposable
{
    readonly StageObject world = new("world");
    readonly Camera camera;

    public GameViewTests()
    {
        camera = new StageObject("camera", world).Add<Camera>();
        camera.Size = 9.6f;
    }

    public void Dispose()
    {
        if (Input.TouchCount > 0)
            Release(0);
        Step(3);
        world.DestroyNow();
    }

    StageObject CreateItem(string name, float x, int order = 0)
    {
        var thing = new StageObject(name, world) { LocalPosition = new(x, 0, 0) };
        thing.Add<BoxCollider2D>();
        thing.Add<SpriteRenderer>().OrderInLayer = order;
        thing.Add<MessageRecorder>();
        return thing;
    }

    static void Step(int frames, Action? input = null)
    {
        for (var i = 0; i < frames; i++)
        {
            Input.BeginFrame();
            input?.Invoke();
            Stage.Step(1 / 60.0);
        }
    }

    void Press(float x) => Step(1, () => Input.Press(camera.WorldToScreen(new(x, 0, 0))));
    void Move(float x) => Step(1, () => Input.Move(camera.WorldToScreen(new(x, 0, 0))));
    void Release(float x) => Step(1, () => Input.Release(camera.WorldToScreen(new(x, 0, 0))));

    [Fact]
    public void Touched_object_receives_down_click_and_up_messages()
    {
        var manager = new StageObject("manager", world).Add<GameViewInputManager>();
        var cup = CreateItem("cup", 1).Get<MessageRecorder>()!;
        var clicks = new List<string>();
        ColliderEventTriggerListener.Get(cup.Object).OnDown += _ => clicks.Add("down");
        ColliderEventTriggerListener.Get(cup.Object).OnClick += _ => clicks.Add("click");
        ColliderEventTriggerListener.Get(cup.Object).OnUp += _ => clicks.Add("up");
        Step(1);
        Press(1);
        Move(4);
        Release(4);
        Assert.Equal(["down", "click", "up"], cup.ReceivedMessages);
        Assert.Equal(["click", "down", "up"], clicks);
        manager.messageReceiver = world;
        var all = world.Add<MessageRecorder>();
        Press(-3);
        Step(1);
        Release(-3);
        Assert.Equal(["click on nothing", "up"], all.ReceivedMessages);
        Assert.Equal(3, cup.ReceivedMessages.Count);
    }

    [Fact]
    public void Dragged_object_is_lifted_and_then_dropped_on_the_object_below_it()
    {
        var (cup, table) = (CreateItem("cup", 0, 5), CreateItem("table", 3));
        var drag = cup.Add<SpriteDrag>();
        (drag.dragChangeOrder, drag.dragOffsetZ, drag.dragChangeScale, drag.sendHoverEvent) = (10, -2, 1.5f, true);
        Step(1);
        Press(0);
        Move(1);
        Assert.Equal((15, -2), (cup.Get<SpriteRenderer>()!.OrderInLayer, cup.Position.Z));
        Move(2);
        Assert.InRange(cup.Position.X, .3f, .7f);
        Move(4);
        Step(80);
        // The pointer has moved by 4, but the drag only started after the first unit.
        Assert.Equal(3, cup.Position.X, .01f);
        Assert.Equal(1.5f, cup.LocalScale.X, .01f);
        Release(4);
        Step(30);
        Assert.Equal((5, 0, 1), (cup.Get<SpriteRenderer>()!.OrderInLayer, cup.Position.Z, cup.LocalScale.X));
        Assert.Equal(["got cup"], table.Get<MessageRecorder>()!.ReceivedMessages);
        Assert.Equal(["dropped"], cup.Get<MessageRecorder>()!.ReceivedMessages);
    }

    [Fact]
    public void SpriteDrag_reports_the_end_of_a_drag_even_after_the_shortest_tap()
    {
        var ended = new List<StageObject?>();
        var cup = CreateItem("cup", 0);
        cup.Add<SpriteDrag>().OnEndDragAction += drag => ended.Add(drag.dragTarget);
        Step(1);
        Press(0);
        Release(0);
        Assert.Equal([cup], ended);
    }

    [Fact]
    public void Dragged_object_does_not_move_under_two_fingers_and_is_put_down_on_release()
    {
        var cup = CreateItem("cup", 0, 5);
        cup.Add<SpriteDrag>().dragChangeOrder = 10;
        new StageObject("manager", world).Add<GameViewInputManager>();
        Step(1);
        Press(0);
        Move(1);
        Step(1, static () =>
        {
            Input.PressFinger(1, default);
            Input.PressFinger(2, default);
        });
        var there = cup.Position;
        Move(3);
        Step(3);
        Assert.Equal((there, 15), (cup.Position, cup.Get<SpriteRenderer>()!.OrderInLayer));
        Release(3);
        Input.EndAllTouches();
        Step(1);
        Assert.Equal((there, 5), (cup.Position, cup.Get<SpriteRenderer>()!.OrderInLayer));
        Assert.Equal(["down"], cup.Get<MessageRecorder>()!.ReceivedMessages);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Interrupted_drag_restores_the_order_scale_and_rotation_of_the_object(bool isDisabled)
    {
        var cup = CreateItem("cup", 0, 5);
        var drag = cup.Add<SpriteDrag>();
        (drag.dragChangeOrder, drag.dragOffsetZ, drag.dragChangeScale, drag.dragChangeRotate) = (10, -2, 1.5f, 20);
        Step(1);
        for (var i = 0; i < 2; i++)
        {
            Press(cup.Position.X);
            Move(cup.Position.X);
            Step(6);
            if (isDisabled)
                drag.IsEnabled = false;
            else
                drag.canDrag = false;
            Step(30);
            Release(cup.Position.X);
            drag.IsEnabled = true;
            Assert.Equal((5, 0, 1, 0), (cup.Get<SpriteRenderer>()!.OrderInLayer, cup.Position.Z, cup.LocalScale.X, cup.LocalEuler.Z));
        }
    }

    [Theory]
    [InlineData(DragBackEffect.Immediately, true)]
    [InlineData(DragBackEffect.TweenPosition, true)]
    [InlineData(DragBackEffect.TweenScale, true)]
    [InlineData(DragBackEffect.ScaleDestroy, false)]
    [InlineData(DragBackEffect.FadeOutDestroy, false)]
    [InlineData(DragBackEffect.Destroy, false)]
    public void Released_object_returns_or_is_destroyed_depending_on_its_DragBackEffect(DragBackEffect effect, bool stays)
    {
        var cup = CreateItem("cup", 0, 5);
        var drag = cup.Add<SpriteDrag>();
        (drag.dragChangeOrder, drag.dragOffsetZ, drag.dragChangeScale, drag.releaseAutoBack, drag.backEffect) = (10, -2, 1.5f, true, effect);
        Step(1);
        Press(0);
        Step(10);
        Move(3);
        Step(20);
        Release(3);
        Step(10);
        if (effect == DragBackEffect.FadeOutDestroy)
            Assert.InRange(cup.Get<SpriteRenderer>()!.Color.A, .5f, .8f);
        Step(30);
        Assert.Equal(stays, cup.Exists());
        if (stays)
            Assert.Equal((true, 5, Vector3.Zero, 1), (drag.IsEnabled, cup.Get<SpriteRenderer>()!.OrderInLayer, cup.Position, cup.LocalScale.X));
    }
}
