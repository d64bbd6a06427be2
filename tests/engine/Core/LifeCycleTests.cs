/*
 * Checks when components receive their callbacks, and how objects behave when they are hidden,
 * moved to another parent, destroyed or resized. Small components either record their callbacks in
 * the shared list told or interfere with the tree from inside a callback. Stage.Step plays one
 * frame, on which Start, Update and the delayed Destroy depend, while DestroyNow acts at once. The
 * list is static so that the nested classes can reach it, and is cleared before each test.
 */
using System.Numerics;

namespace Casolet.Engine.Tests.Core;

public sealed class LifeCycleTests
{
    static readonly List<string> told = [];

    public LifeCycleTests() => told.Clear();

    sealed class CallbackRecorder : UpdatableComponent
    {
        public Action? OnCreated { get; set; }
        protected internal override void Created() { told.Add($"created {Name}"); OnCreated?.Invoke(); }
        protected internal override void Enabled() => told.Add($"enabled {Name}");
        protected internal override void Start() => told.Add($"start {Name}");
        protected internal override void Update() => told.Add($"update {Name}");
        protected internal override void Disabled() => told.Add($"disabled {Name}");
        protected internal override void Destroyed() => told.Add($"destroyed {Name}");
    }

    sealed class ParentDestroyer : Component
    {
        /// <summary>
        /// Calls back into the destruction that is under way: destroying the parent leads to this
        /// child again.
        /// </summary>
        protected internal override void Destroyed() => Object.Parent!.DestroyNow();
    }

    sealed class ChildHider : Component
    {
        /// <summary>
        /// Runs while the parent is being shown, before the child's own components have been
        /// created.
        /// </summary>
        protected internal override void Created() => Object.Children[0].SetActive(false);
    }

    [Fact]
    public void Life_cycle_callbacks_run_in_order_and_Start_waits_for_the_next_frame()
    {
        var parent = new StageObject("a");
        parent.Add<CallbackRecorder>();
        new StageObject("b", parent).Add<CallbackRecorder>();
        // Adding a component to a visible object runs Created and Enabled at once, without a
        // frame.
        Assert.Equal(["created a", "enabled a", "created b", "enabled b"], told);
        told.Clear();
        Stage.Step(0.02);
        // Both Start calls come before the first Update, so an Update can rely on the other
        // component having started.
        Assert.Equal(["start a", "start b", "update a", "update b"], told);
        told.Clear();
        parent.Destroy();
        // Destroy only marks the object. It still gets its Update in the next frame and is taken
        // down after that, parent before child.
        Assert.Empty(told);
        Stage.Step(0.02);
        Assert.Equal(["update a", "update b", "disabled a", "destroyed a", "disabled b", "destroyed b"], told);
        Assert.False(parent.Exists());
    }

    [Fact]
    public void Component_on_a_hidden_child_is_created_only_when_the_child_is_shown()
    {
        var parent = new StageObject("a", isActive: false);
        parent.Add<ChildHider>();
        var child = new StageObject("b", parent);
        child.Add<CallbackRecorder>();
        parent.SetActive(true);
        // ChildHider is created first and hides the child, so showing the parent must not go on to
        // create the child's components from an outdated state.
        Assert.Empty(told);
        child.SetActive(true);
        Assert.Equal(["created b", "enabled b"], told);
        parent.DestroyNow();
    }

    [Fact]
    public void Reparenting_keeps_the_position_rotation_and_scale_in_the_world()
    {
        // The negative x scale mirrors the child. Both parents scale x and y by the same amount,
        // because uneven scales combined with rotation could need a skew that position, rotation
        // and scale cannot express.
        var left = new StageObject("left") { LocalPosition = new(1, 2, 3), LocalScale = new(-2, 2, 1), LocalEuler = new(0, 0, 30) };
        var right = new StageObject("right") { LocalPosition = new(-4, 0, 1), LocalScale = new(.5f, .5f, 1), LocalEuler = new(0, 0, -75) };
        var child = new StageObject("child", left) { LocalPosition = new(3, 1, -1), LocalEuler = new(0, 0, 10) };
        var before = child.WorldMatrix;
        var depth = child.Position.Z;
        child.SetParent(right);
        var after = child.WorldMatrix;
        // Walks through the three rows and two columns of the matrix: i = 5 is row 2, column 1.
        // The matrix is flat, so depth is compared separately.
        for (var i = 0; i < 6; i++)
            Assert.Equal(before[i / 2, i % 2], after[i / 2, i % 2], 4);
        Assert.Equal(depth, child.Position.Z, 4);
        left.DestroyNow();
        right.DestroyNow();
    }

    [Fact]
    public void Child_that_destroys_its_parent_is_destroyed_only_once()
    {
        for (var i = 0; i < 2; i++)
        {
            var child = new StageObject("child", new StageObject("parent"));
            child.Add<ParentDestroyer>();
            child.DestroyNow();
        }
        // If the child had been released twice, two of these new objects would share the same memory.
        var things = Enumerable.Range(0, 6).Select(static i => new StageObject("later") { LocalPosition = new(i, 0, 0) }).ToArray();
        Assert.Equal([0, 1, 2, 3, 4, 5], things.Select(static thing => thing.LocalPosition.X));
        Array.ForEach(things, static thing => thing.DestroyNow());
    }

    [Fact]
    public void Anchored_rectangle_adapts_immediately_when_its_parent_is_resized()
    {
        var canvas = new StageObject("canvas").EnsureRect();
        canvas.SizeDelta = new Vector2(1080, 1920);
        var bar = new StageObject("bar", canvas).EnsureRect();
        bar.AnchorMin = new(0, 1);
        bar.AnchorMax = new(1, 1);
        bar.Pivot = new(.5f, 1);
        bar.SizeDelta = new(-40, 100);
        bar.AnchoredPosition = new(0, -20);
        // The anchors span the full width, so SizeDelta is added to it: 1080 - 40 = 1040.
        // Vertically they coincide, which leaves the height at 100.
        Assert.Equal(new Vector2(1040, 100), bar.Size);
        // The canvas is centred on the origin, so its top is at 1920 / 2 = 960, and the bar's
        // upper edge hangs 20 below.
        Assert.Equal(new Vector3(0, 940, 0), bar.Position);
        canvas.SizeDelta = new Vector2(1080, 2400);
        // No frame is played in between. The new top is 1200, less 20.
        Assert.Equal(new Vector3(0, 1180, 0), bar.Position);
        canvas.DestroyNow();
    }
}
