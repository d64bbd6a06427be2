using System.Numerics;
using Casolet.Widgets;

namespace Casolet.Library.Tests.Widgets;

public sealed class VertexFrameTests : IDisposable
{
    readonly StageObject thing = new StageObject("frame").EnsureRect();

    public void Dispose() => thing.DestroyNow();

    static VertexFrame CreateSquareFrame(float right, byte alpha = 255, TweenType moves = TweenType.Position, Ease ease = Ease.Linear)
    {
        var frame = VertexFrame.defaultValid with { tweenType = moves, easeType = ease };
        (frame.vertices![2].position, frame.vertices[2].color) = (new(right, .5f, 0), new(255, 255, 255, alpha));
        return frame;
    }

    static void Play(double seconds)
    {
        for (var left = seconds; left > 1e-9; left -= .05)
            Stage.Step(.05);
    }

    [Fact]
    public void Animated_shapes_can_be_added_and_merged_and_color_overflow_wraps_around()
    {
        var one = new FrameVertex(new(1, 2, 3), new(200, 100, 255), new(.25f, .5f));
        var other = new FrameVertex(new(1, 1, 1), new(100, 200, 0), new(.5f, .25f));
        Assert.Equal((new Color32(44, 44, 255, 254), new Vector2(.75f)), ((one + other).color, (one + other).uv));
        Assert.Equal((156, 127), ((one - other).g, (one * .5f).b));
        var merged = VertexFrame.defaultValid.Merge(VertexFrame.defaultValid);
        Assert.Equal([0, 1, 2, 0, 2, 3, 4, 5, 6, 4, 6, 7], merged.indices!.Select(static index => (int)index));
        var problem = Assert.Throws<InvalidOperationException>(() => merged - VertexFrame.defaultValid);
        Assert.Equal("a.Length != b.Length 8!=4", problem.Message);
    }

    [Fact]
    public void Shape_is_distorted_by_its_control_frame_and_a_sliced_shape_keeps_its_corners()
    {
        var mesh = new ShapeMesh();
        var rect = new Rect(-150, -100, 300, 200);
        var middle = new VertexFrame(4) { indices = [0, 1, 2] };
        middle[1] = VertexFrame.defaultValid[2];
        // The upper side is half as long as the lower one.
        var control = VertexFrame.defaultValid;
        (control.vertices![1].position, control.vertices[2].position) = (new(-.25f, .5f, 0), new(.25f, .5f, 0));
        middle.FillToControlShape(control, mesh, new(255, 255, 255), default, rect);
        Assert.Equal(new(75, 100), mesh.Vertices[1].Position, static (a, b) => Vector2.Distance(a, b) < .01f);
        Assert.Equal(100 / 3f, mesh.Vertices[0].Position.Y, .01f);

        var sliced = new VertexFrame(6) { indices = [0, 4, 5] };
        Vector3[] places = [new(-.4f, -.4f, 0), new(-.4f, .4f, 0), new(.4f, .4f, 0), new(.4f, -.4f, 0), new(.45f, .405f, 0), new(.4005f, 0, 0)];
        foreach (var (i, at) in places.Index())
            sliced.vertices![i].position = at;
        mesh.Clear();
        sliced.FillToSlicedShape(mesh, new(255, 255, 255), default, rect, 100);
        Assert.Equal([165, 80, 120],
            [mesh.Vertices[4].Position.X, mesh.Vertices[4].Position.Y, mesh.Vertices[5].Position.X], static (a, b) => Math.Abs(a - b) < .01f);
    }

    [Fact]
    public void Vertex_frame_curve_interpolates_between_its_keys()
    {
        var curve = new VertexFrameCurve();
        Assert.Equal(4, curve.Evaluate(.3f).Length);
        Assert.Equal([0, 0, 1],
            [curve.AddKey(1, CreateSquareFrame(2)), curve.AddKey(0, CreateSquareFrame(0)), curve.AddKey(.495f, CreateSquareFrame(1))]);
        Assert.Equal(-1, curve.AddKey(.5f, CreateSquareFrame(9)));
        Assert.Equal([0, 1, 2, 1.5f],
            new[] { -1, .495f, 3, .7475f }.Select(time => curve.Evaluate(time)[2].x), static (a, b) => Math.Abs(a - b) < 1e-4f);
        Assert.Equal(curve[1].vertices, FrameVertexSerializer.FromJson(FrameVertexSerializer.ToJson(curve[1].vertices))!);
        Assert.Equal([], FrameVertexSerializer.FromJson(FrameVertexSerializer.ToJson([]))!);
        Assert.Null(FrameVertexSerializer.FromJson("{\"items\":"));
    }

    [Fact]
    public void Graphic_moves_to_its_target_frame_and_then_stops()
    {
        var image = thing.Add<UniversalSimpleImage>();
        image.ToFrame(CreateSquareFrame(1.5f), .4f);
        Play(.2);
        Assert.Equal(1, image.frame[2].x, .01f);
        Play(.4);
        Assert.Equal(1.5f, image.frame[2].x);
        Assert.False(image.vertexFrameTweener.IsMoving);
        Assert.Equal(.5f, image.startFrame[2].x);
        image.ToFrame(CreateSquareFrame(3, ease: Ease.OutQuad), .12f);
        Play(.2);
        Assert.Equal(3, image.frame[2].x);
    }

    [Fact]
    public void Frame_tween_changes_only_the_selected_channels_and_never_its_target_frame()
    {
        var image = thing.Add<UniversalSimpleImage>();
        var way = CreateSquareFrame(1, alpha: 7);
        image.TwFrame(way, .1, isRelative: true).With(Ease.Linear).Loops(2, Looping.Growing);
        Play(.25);
        Assert.Equal((2.5f, 255), (image.frame[2].x, image.frame[2].a));
        Assert.Equal((1, 7), (way[2].x, way[2].a));
    }

    [Fact]
    public void Tween_sequence_can_continue_each_loop_from_the_end_value_of_the_previous_one()
    {
        var x = 0f;
        new Sequence().Append(Tween.To(() => x, value => x = value, 10, .1).With(Ease.Linear)).AppendInterval(.1).Loops(3, Looping.Growing);
        Play(.35);
        Assert.Equal(20, x, .01f);
        Play(.3);
        Assert.Equal(30, x, .01f);
    }

    [Fact]
    public void Animation_sequencer_plays_its_steps_and_can_reset_them()
    {
        var image = thing.Add<UniversalShapeImage>();
        var sequencer = thing.Add<AnimationSequencer>();
        sequencer.steps =
        [
            new() { duration = .1f, action = new VertexFrameTweenkit { frame = CreateSquareFrame(2) } },
            new() { duration = .1f, action = new ContrlFrameTweenkit { frame = CreateSquareFrame(3) } },
        ];
        Play(.3);
        Assert.Equal((2, 3), (image.frame[2].x, image.controlFrame[2].x));
        sequencer.ResetToInitialState();
        Assert.Equal((.5f, .5f), (image.frame[2].x, image.controlFrame[2].x));
    }
}
