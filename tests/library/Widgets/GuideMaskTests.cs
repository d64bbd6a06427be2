using System.Numerics;
using Casolet.Widgets;

namespace Casolet.Library.Tests.Widgets;

public sealed class GuideMaskTests : IDisposable
{
    readonly StageObject screen = new StageObject("screen").EnsureRect();
    readonly StageObject target;
    readonly GuideMask2DScript mask;

    public GuideMaskTests()
    {
        screen.Add<Canvas>().ReferenceResolution = new(1000, 2000);
        target = new StageObject("target", screen).EnsureRect();
        var dark = new StageObject("mask", screen);
        dark.Fill();
        mask = dark.Add<GuideMask2DScript>();
        mask.Shape = new Sprite(new Texture(90, 90, new byte[90 * 90 * 4])) { Border = new Vector4(30) };
        (mask.UseBorder, mask.Target) = (true, target);
    }

    public void Dispose() => screen.DestroyNow();

    [Theory]
    [InlineData(200, 100, 1)]
    [InlineData(200, 100, 50)]
    [InlineData(40, 40, 1)]
    [InlineData(0, 100, 1)]
    [InlineData(0, 0, 9)]
    public void Corners_of_the_guide_mask_never_cross_for_any_target_size(float width, float height, float size)
    {
        (target.Size, mask.Size) = (new Vector2(width, height), size);
        var corners = new Vertex[20];
        var count = mask.BuildVertices(corners);
        Assert.All(corners[..count], static corner => Assert.True(float.IsFinite(corner.Position.X + corner.Position.Y + corner.Uv.X + corner.Uv.Y)));
        Assert.True(corners[4].Position.X <= corners[5].Position.X && corners[4].Position.Y >= corners[7].Position.Y);
        if (count > 8)
            Assert.True(corners[4].Position.X <= corners[8].Position.X && corners[8].Position.X <= corners[9].Position.X
                && corners[9].Position.X <= corners[5].Position.X);
    }

    [Fact]
    public void Hole_of_the_guide_mask_grows_only_to_the_farthest_edge_of_the_screen()
    {
        Assert.Equal((1000, false), (MathF.Round(mask.MaskWidth), mask.IsValid));
        target.Size = new Vector2(200, 100);
        mask.Size = 50;
        Assert.Equal(20, mask.Size, 3);
    }

    [Fact]
    public void Taps_pass_through_the_guide_mask_only_in_its_hole()
    {
        (target.Size, target.LocalPosition) = (new Vector2(200, 100), new Vector3(50, 300, 0));
        Assert.False(mask.Contains(new(149, 349)));
        Assert.True(mask.Contains(new(151, 300)));
        Assert.True(mask.Contains(new(50, 351)));
        mask.clickThrough = false;
        Assert.True(mask.Contains(new(50, 300)));
        (mask.clickThrough, mask.Target) = (true, null);
        Assert.True(mask.Contains(default));
    }

    [Fact]
    public void Hole_of_the_guide_mask_shrinks_to_its_target()
    {
        target.Size = new Vector2(200, 100);
        mask.StartZoomIn(.3);
        Stage.Step(.1);
        Assert.InRange(mask.Size, 2, 20);
        RunFrames(10);
        Assert.Equal(1, mask.Size);
    }

    [Fact]
    public void Hole_of_the_guide_mask_moves_to_a_new_target_and_follows_it()
    {
        target.Size = new Vector2(100, 100);
        var other = new StageObject("other", screen).EnsureRect();
        (other.Size, other.LocalPosition) = (new Vector2(100, 100), new Vector3(300, 0, 0));
        mask.ChangeTargetAnimated(.4, other);
        Assert.Equal(0, Middle(), 1);
        Stage.Step(.1);
        Stage.Step(.1);
        Assert.InRange(Middle(), 20, 280);
        RunFrames(10);
        Assert.Equal(300, Middle(), 1);
        other.LocalPosition = new Vector3(-200, 0, 0);
        Assert.Equal(-200, Middle(), 1);

        float Middle()
        {
            var corners = new Vertex[20];
            mask.BuildVertices(corners);
            return (corners[4].Position.X + corners[5].Position.X) / 2;
        }
    }

    static void RunFrames(int count)
    {
        for (var i = 0; i < count; i++)
            Stage.Step(.1);
    }
}
