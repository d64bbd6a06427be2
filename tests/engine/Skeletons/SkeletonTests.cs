using System.Numerics;
using Casolet.Tests;

namespace Casolet.Engine.Tests.Skeletons;

public sealed class SkeletonTests : IDisposable
{
    const string Text = """
        mix 0
        bone hips at=0,100
          arm at=0,200 tip=0,300
        slot torso bone=hips picture=square at=0,150
        slot hand bone=arm picture=square at=0,300 color=#FF0000
          fist picture=tall at=0,300 turn=90
        slot hat bone=hips
        skin winter
          torso picture=tall at=0,150
          hat picture=square at=0,400
        sway sleeve bones=[arm]
        animation wave events=[0.25:rustle]
          arm turn=[0:0 1:-90]
          hand show=[0.5:fist] over=[0.5:none]
          torso over=[0.5:hand] color=[0:#FFFFFF 1:#FFFFFF00]
        animation idle length=0.5
          hips move=[0:10,0]
        animation grasp
          hand show=[0:hand 0.5:fist 1:hand]
        """;

    readonly Func<Type, string, Asset?> source = Assets.Source;
    readonly StageObject root = new("figures");
    readonly SkeletonData data;

    public SkeletonTests()
    {
        Assets.Source = static (_, path) => path == "nowhere.png" ? null : new Sprite(new Texture(20, path == "tall.png" ? 80 : 20)) { Name = path };
        data = SkeletonData.Parse("girl.skeleton", Text);
    }

    public void Dispose()
    {
        root.DestroyNow();
        Assets.Source = source;
    }

    SkeletonRenderer CreateCharacter()
    {
        var figure = new StageObject("girl", root).Add<SkeletonRenderer>();
        figure.Data = data;
        foreach (var sway in figure.Skeleton!.SwayingParts)
            sway.Strength = 0;
        return figure;
    }

    static void Run(double seconds)
    {
        for (var frame = 0; frame < Math.Round(seconds * 20); frame++)
            Stage.Step(0.05);
    }

    /// <summary>Removes all images except the one in the given slot, and returns its center in pixels.</summary>
    static Vector2 Place(SkeletonRenderer figure, string slot)
    {
        foreach (var other in figure.Skeleton!.Slots)
            if (other.Name != slot)
                other.Attachment = null;
        var corners = figure.GetOutline();
        return corners.Aggregate(Vector2.Zero, static (sum, corner) => sum + corner * 100) / corners.Length;
    }

    static void AssertNear(Vector2 expected, Vector2 found) =>
        Assert.True(Vector2.Distance(expected, found) < 0.01f, $"{found} instead of {expected}");

    [Fact]
    public void Attachments_follow_their_bones_and_all_parent_bones()
    {
        var figure = CreateCharacter();
        AssertNear(new(0, 300), Place(figure, "hand"));
        figure.Skeleton!.Animations.Play("wave");
        Run(1);
        AssertNear(new(100, 200), Place(figure, "hand"));
        figure.Skeleton.Animations.Play("idle");
        AssertNear(new(10, 300), Place(figure, "hand"));
        figure.Skeleton.Animations.Clear();
        AssertNear(new(0, 300), Place(figure, "hand"));
    }

    [Fact]
    public void Animations_blend_into_each_other_only_while_the_skeleton_is_visible()
    {
        var camera = new StageObject("camera", root).Add<Camera>();
        var figure = new StageObject("girl", root).Add<SkeletonRenderer>();
        figure.Data = SkeletonData.Parse("girl.skeleton", Text.Replace("mix 0", "mix 0.2").Replace("sway", "// sway"));
        var animations = figure.Skeleton!.Animations;
        animations.Play("wave");
        AssertNear(new(0, 300), Place(figure, "hand"));
        animations.Play("idle", loops: true);
        Run(0.1);
        AssertNear(new(5, 300), Place(figure, "hand"));
        camera.Object.Position = new Vector3(100, 0, 0);
        Run(0.05);
        animations.Play("wave");
        AssertNear(new(0, 300), Place(figure, "hand"));
    }

    [Fact]
    public void Attachment_key_with_held_true_applies_only_outside_of_transitions()
    {
        _ = new StageObject("camera", root).Add<Camera>();
        var figure = new StageObject("girl", root).Add<SkeletonRenderer>();
        figure.Data = SkeletonData.Parse("girl.skeleton", Text.Replace("mix 0", "mix 0.2").Replace("0.5:fist]", "0:fist] held=true"));
        var skeleton = figure.Skeleton!;
        var hand = skeleton.FindSlot("hand")!;
        figure.GetOutline();
        skeleton.Animations.Play("wave");
        Run(0.1);
        figure.GetOutline();
        Assert.Equal("hand", hand.Attachment!.Name);
        Run(0.5);
        figure.GetOutline();
        Assert.Equal("fist", hand.Attachment!.Name);
        skeleton.Animations.Play("idle");
        Assert.Equal("hand", hand.Attachment!.Name);
    }

    [Fact]
    public void Drawing_order_changes_in_the_middle_of_a_transition()
    {
        _ = new StageObject("camera", root).Add<Camera>();
        var figure = new StageObject("girl", root).Add<SkeletonRenderer>();
        figure.Data = SkeletonData.Parse("girl.skeleton", Text.Replace("mix 0", "mix 0.2").Replace("torso over=[0.5:hand]", "torso over=[0:hand]"));
        var animations = figure.Skeleton!.Animations;
        animations.Play("idle");
        Assert.False(IsHandBehind());
        animations.Play("wave");
        Run(0.05);
        Assert.False(IsHandBehind());
        Run(0.1);
        Assert.True(IsHandBehind());
        animations.Play("idle");
        Run(0.05);
        Assert.True(IsHandBehind());
        Run(0.1);
        Assert.False(IsHandBehind());

        // Whether the white torso covers the red hand.
        bool IsHandBehind()
        {
            var list = new DrawList();
            figure.Skeleton.Draw(list, Matrix3x2.Identity, Color.White, null);
            return list.Vertices[0].Color.G == 0;
        }
    }

    [Fact, ExpectsLoggedError]
    public void Completed_event_is_raised_after_each_loop_and_its_handler_can_play_animations()
    {
        var figure = CreateCharacter();
        var animations = figure.Skeleton!.Animations;
        var told = new List<string>();
        animations.EventReached += told.Add;
        animations.Completed += entry =>
        {
            told.Add(entry.Animation.Name);
            if (told.Count != 3)
                return;
            animations.Play("wave");
            animations.Queue("idle", loops: true);
        };
        animations.Completed += _ => throw new InvalidOperationException("a listener that fails harms nobody");
        animations.Play("idle", loops: true);
        Run(3.05);
        Assert.Equal(["idle", "idle", "idle", "rustle", "wave", "idle"], told);
        Assert.Equal(("idle", true), (animations.Current!.Animation.Name, animations.Current!.Loops));
        animations.TimeScale = 0;
        Run(2);
        Assert.Equal(6, told.Count);
    }

    [Fact]
    public void Missing_animation_has_zero_duration_and_completes_once()
    {
        var animations = CreateCharacter().Skeleton!.Animations;
        var ended = 0;
        var entry = animations.Play("dance", loops: true);
        entry.Completed += _ => ended++;
        Assert.Equal(0, entry.Animation.Duration);
        Run(0.5);
        Assert.Equal(1, ended);
        animations.Queue("idle");
        Run(0.1);
        Assert.Equal("idle", animations.Current!.Animation.Name);
    }

    [Fact]
    public void Attachments_and_colors_changed_by_an_animation_are_restored_by_the_next_one()
    {
        var figure = CreateCharacter();
        var skeleton = figure.Skeleton!;
        var (torso, hand) = (skeleton.FindSlot("torso")!, skeleton.FindSlot("hand")!);
        skeleton.Animations.Play("wave");
        Run(0.6);
        figure.GetOutline();
        Assert.Equal("fist", hand.Attachment!.Name);
        hand.Attachment = null;
        Run(0.2);
        figure.GetOutline();
        Assert.Null(hand.Attachment);
        Assert.Equal(0.2f, torso.Tint.A, 2);
        skeleton.Animations.Play("idle");
        Assert.Equal(("hand", 1f), (hand.Attachment!.Name, torso.Tint.A));
    }

    [Fact]
    public void Skin_of_one_skeleton_can_be_changed_without_affecting_others()
    {
        var (dressed, other) = (CreateCharacter().Skeleton!, CreateCharacter().Skeleton!);
        Assert.Null(dressed.FindSlot("hat")!.Attachment);
        dressed.Skin = data.FindSkin("winter");
        Assert.Equal(("square.png", "tall.png"),
            (dressed.FindSlot("hat")!.Attachment!.Sprite!.Name, dressed.FindSlot("torso")!.Attachment!.Sprite!.Name));

        var own = new Skin("own");
        own.Add(data.DefaultSkin);
        own.Add(data.FindSkin("winter")!);
        Assert.Equal([(0, "torso"), (1, "hand"), (1, "fist"), (2, "hat")], own.Entries.Select(entry => (entry.Slot, entry.Name)));
        dressed.Skin = own;
        var page = new Texture(256, 256);
        foreach (var (slot, name, attachment) in own.Entries)
            own.Set(slot, name, attachment.With(new Sprite(page, new Rect(8, 8, 30, 40)) { UntrimmedSize = new(50, 60), Offset = new(10, 5) }));
        dressed.ResetToSetupPose();
        var hat = dressed.FindSlot("hat")!.Attachment!;
        Assert.Equal((new Vector2(0, 400), new Vector2(50, 60), new Rect(-15, 375, 30, 40)), (hat.At, hat.Size, hat.TrimmedArea));
        Assert.Equal(("square.png", Color.Parse("#FF0000")), (other.FindSlot("hand")!.Attachment!.Sprite!.Name, dressed.FindSlot("hand")!.Color));
    }

    [Fact]
    public void Animation_shows_its_attachments_again_after_the_skin_was_changed()
    {
        var figure = CreateCharacter();
        var skeleton = figure.Skeleton!;
        skeleton.Animations.Play("wave");
        Run(0.6);
        figure.GetOutline();
        skeleton.Skin = data.FindSkin("winter");
        skeleton.ResetToSetupPose();
        figure.GetOutline();
        Assert.Equal("fist", skeleton.FindSlot("hand")!.Attachment!.Name);
        skeleton.Animations.Play("idle");
        Assert.Equal("hand", skeleton.FindSlot("hand")!.Attachment!.Name);
    }

    [Fact]
    public void Mesh_attachment_bends_between_its_bones_and_keeps_its_size_with_another_sprite()
    {
        var bent = SkeletonData.Parse("lock.skeleton", """
            bone root at=0,0 tip=0,100
              end at=0,100 tip=0,200
            slot lock bone=root picture=tall at=0,100 size=20,200 columns=1 rows=20 bones=[root end]
            """);
        var attachment = bent.DefaultSkin.Find(0, "lock")!.With(new Sprite(new Texture(7, 7)));
        Assert.Equal(new Vector2(20, 200), attachment.Size);
        var vertices = new Vertex[attachment.DeformedMesh!.Count];
        var rotation = Matrix3x2.CreateRotation(-MathF.PI / 2, new Vector2(0, 100));
        attachment.DeformedMesh.Fill(vertices, [Matrix3x2.Identity, rotation], attachment.Sprite!, default);
        Assert.True(Vector2.Distance(vertices[0].Position, new(-10, 0)) < 1, $"the lower end went to {vertices[0].Position}");
        Assert.True(Vector2.Distance(vertices[^1].Position, new(100, 90)) < 3, $"the upper end went to {vertices[^1].Position}");
        for (var i = 2; i < vertices.Length; i++)
            Assert.True(Vector2.Distance(vertices[i].Position, vertices[i - 2].Position) < 20, "the lock is torn");
    }

    [Theory]
    [InlineData(.5f)]
    // In a long frame, a dragged character can get this far.
    [InlineData(4)]
    public void Swaying_bones_lag_behind_and_come_to_rest(float distance)
    {
        _ = new StageObject("camera", root).Add<Camera>();
        var figure = CreateCharacter();
        figure.Skeleton!.SwayingParts[0].Strength = 1;
        figure.Skeleton.Animations.Play("idle", loops: true);
        Run(0.1);
        figure.GetOutline();
        figure.Object.LocalPosition = new Vector3(distance, 0, 0);
        Run(0.1);
        var (behind, rest) = (Place(figure, "hand"), new Vector2(10, 300));
        Assert.True(behind.X < rest.X - 10, $"it is at {behind}");
        for (var i = 0; i < 60; i++)
        {
            Run(0.05);
            figure.GetOutline();
        }
        Assert.True(Vector2.Distance(Place(figure, "hand"), rest) < 0.5f);
    }

    [Fact]
    public void Swaying_bones_stay_within_their_limit_however_fast_the_skeleton_moves()
    {
        _ = new StageObject("camera", root).Add<Camera>();
        var figure = new StageObject("girl", root).Add<SkeletonRenderer>();
        figure.Data = SkeletonData.Parse("girl.skeleton", Text.Replace("bones=[arm]", "bones=[arm] limit=2"));
        figure.Skeleton!.Animations.Play("idle", loops: true);
        Run(0.1);
        figure.GetOutline();
        figure.Object.LocalPosition = new Vector3(1, 0, 0);
        Run(0.05);
        // The arm has rotated by its limit of 2 degrees. The hand is 100 pixels from the shoulder.
        AssertNear(new(10 - 100 * MathF.Sin(2 * MathF.PI / 180), 200 + 100 * MathF.Cos(2 * MathF.PI / 180)), Place(figure, "hand"));
    }

    [Fact]
    public void Swaying_bones_keep_their_pose_while_the_skeleton_moves_at_a_constant_speed()
    {
        _ = new StageObject("camera", root).Add<Camera>();
        var figure = CreateCharacter();
        figure.Skeleton!.SwayingParts[0].Strength = 1;
        figure.Skeleton.Animations.Play("idle", loops: true);
        for (var i = 0; i < 60; i++)
        {
            figure.Object.LocalPosition += new Vector3(0.05f, 0, 0);
            Run(0.05);
            figure.GetOutline();
        }
        AssertNear(new(10, 300), Place(figure, "hand"));
    }

    [Fact]
    public void Swaying_bones_do_not_lag_behind_when_the_skeleton_is_scaled()
    {
        _ = new StageObject("camera", root).Add<Camera>();
        var figure = CreateCharacter();
        figure.Skeleton!.SwayingParts[0].Strength = 1;
        figure.Skeleton.Animations.Play("idle", loops: true);
        // The skeleton grows, as in a popup that opens.
        for (var size = .4f; size < 1; size += .1f)
        {
            (figure.Object.LocalScale, figure.Object.LocalPosition) = (new(size, size, 1), new(0, -3 * size, 0));
            Run(.05);
            figure.GetOutline();
        }
        AssertNear(new(10, 300), Place(figure, "hand"));
    }

    [Fact]
    public void Skeleton_is_not_redrawn_while_it_is_out_of_view_or_at_rest()
    {
        var camera = new StageObject("camera", root).Add<Camera>();
        var figure = CreateCharacter();
        figure.Skeleton!.Animations.Play("wave");
        Assert.True(Changes(0.2));
        camera.Object.Position = new Vector3(50, 0, 0);
        Run(0.05);
        Assert.False(Changes(0.2));
        camera.Object.Position = default;
        Run(1);
        Assert.False(Changes(0.2));
        // An animation that only replaces images rests between two of them.
        figure.Skeleton.Animations.Play("grasp", loops: true);
        figure.GetOutline();
        Assert.False(Changes(0.4));
        Assert.True(Changes(0.2));
        figure.GetOutline();
        Assert.False(Changes(0.3));

        static bool Changes(double seconds)
        {
            var before = Scene.Version;
            Run(seconds);
            return Scene.Version != before;
        }
    }

    [Theory]
    [InlineData("bone a at=0,0\nbones b", 2, "\"bones\" is unknown")]
    [InlineData("bone a at=0,0\nslot s bone=b", 2, "no bone \"b\"")]
    [InlineData("bone a\nslot s bone=a picture=nowhere", 2, "no picture at \"nowhere.png\"")]
    [InlineData("bone a\nslot s bone=a picture=x columns=2 rows=2", 2, "bones=[")]
    [InlineData("bone a\nanimation x\n  a turn=[0:0 1:2\n  ", 3, "has no closing")]
    [InlineData("bone a\nanimation x\n  a turn=[0:0 0:2]", 3, "must have a later time than")]
    [InlineData("bone a\nanimation x\n  a turn=[0:0 1:b]", 3, "not a number")]
    [InlineData("bone a\nanimation x\n  a twist=[0:0 1:b]", 3, "no field \"twist\"")]
    public void Mistakes_in_skeleton_data_are_reported_with_their_line(string text, int line, string problem)
    {
        var told = Assert.Throws<DataTextException>(() => SkeletonData.Parse("x.skeleton", text));
        Assert.Equal(line, told.Line);
        Assert.Contains(problem, told.Message);
    }

    [Fact]
    public void Keyframe_curve_is_smooth_and_does_not_overshoot()
    {
        var ring = new KeyframeCurve([0, 1, 2, 4], [new(0), new(10), new(-10), new(0)]);
        var rise = (ring.At(0.01f) - ring.At(0)).X / 0.01f;
        var fall = (ring.At(4) - ring.At(3.99f)).X / 0.01f;
        Assert.Equal(rise, fall, 0.3f);
        Assert.True(rise > 1, "it stops where it is repeated");
        for (var time = 0f; time < 4; time += 0.01f)
            Assert.InRange(ring.At(time).X, -10.001f, 10.001f);
        Assert.Equal(90, new KeyframeCurve([0, 2], [new(0), new(360)]).At(0.5f).X, 3);
    }
}
