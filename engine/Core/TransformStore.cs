using System.Numerics;
using System.Runtime.CompilerServices;

namespace Casolet.Engine;

/// <summary>Position, rotation in degrees and scale of an object relative to its parent.</summary>
struct LocalPose
{
    public Vector3 Position, Euler, Scale;
}

/// <summary>An object's transform in world coordinates. It is two-dimensional; z only affects the drawing order.</summary>
struct WorldPose
{
    public Matrix3x2 Matrix;
    public float Z, ScaleZ;
}

/// <summary>The layout of a UI object's rectangle, relative to its parent's rectangle.</summary>
struct RectPose
{
    public Vector2 AnchorMin, AnchorMax, Pivot, AnchoredPosition, SizeDelta, Size;
}

/// <summary>The transforms of all objects, in arrays for fast sequential access. <see cref="StageObject.Slot"/> is the index.</summary>
static class TransformStore
{
    [Flags]
    public enum State : byte { None = 0, Stale = 1, HasRect = 2, HasChildren = 4 }

    public static LocalPose[] Local = new LocalPose[1024];
    public static WorldPose[] World = new WorldPose[1024];
    public static RectPose[] Rects = new RectPose[1024];
    public static State[] States = new State[1024];
    public static StageObject?[] Owners = new StageObject?[1024];

    /// <summary>All destroyed objects share this index in the arrays of transforms.</summary>
    public const int DestroyedSlot = 0;

    static readonly Stack<int> free = new();
    static int used = 1;

    public static int Take(StageObject owner)
    {
        if (!free.TryPop(out var slot))
        {
            slot = used++;
            if (slot == Local.Length)
            {
                Array.Resize(ref Local, slot * 2);
                Array.Resize(ref World, slot * 2);
                Array.Resize(ref Rects, slot * 2);
                Array.Resize(ref States, slot * 2);
                Array.Resize(ref Owners, slot * 2);
            }
        }
        Local[slot] = new LocalPose { Scale = Vector3.One };
        States[slot] = State.Stale;
        Owners[slot] = owner;
        return slot;
    }

    public static void Give(int slot)
    {
        Owners[slot] = null;
        free.Push(slot);
    }

    /// <summary>Updates the world transforms of an object and its ancestors if they are outdated.</summary>
    public static void Refresh(StageObject thing)
    {
        var slot = thing.Slot;
        if ((States[slot] & State.Stale) == 0)
            return;
        var parent = thing.Parent;
        if (parent != null)
            Refresh(parent);
        if ((States[slot] & State.HasRect) != 0)
            UpdateRect(slot, parent);

        ref var local = ref Local[slot];
        ref var world = ref World[slot];
        var own = ToMatrix(local);
        if (parent == null)
        {
            world.Matrix = own;
            world.Z = local.Position.Z;
            world.ScaleZ = local.Scale.Z;
        }
        else
        {
            ref var above = ref World[parent.Slot];
            world.Matrix = own * above.Matrix;
            world.Z = above.Z + local.Position.Z * above.ScaleZ;
            world.ScaleZ = above.ScaleZ * local.Scale.Z;
        }
        States[slot] &= ~State.Stale;
    }

    /// <summary>Returns the position of an object's anchor, in the local coordinates of its parent.</summary>
    /// <param name="slot">The object's index in the arrays of this class.</param>
    public static Vector2 GetAnchorPoint(int slot, StageObject? parent)
    {
        ref var rect = ref Rects[slot];
        if (parent is not { HasRect: true })
            return default;
        ref var above = ref Rects[parent.Slot];
        var at = rect.AnchorMin + (rect.AnchorMax - rect.AnchorMin) * rect.Pivot;
        return (at - above.Pivot) * above.Size;
    }

    static void UpdateRect(int slot, StageObject? parent)
    {
        ref var rect = ref Rects[slot];
        var room = parent is { HasRect: true } ? Rects[parent.Slot].Size : default;
        rect.Size = (rect.AnchorMax - rect.AnchorMin) * room + rect.SizeDelta;
        var at = GetAnchorPoint(slot, parent) + rect.AnchoredPosition;
        ref var position = ref Local[slot].Position;
        position.X = at.X;
        position.Y = at.Y;
    }

    // The matrix is two-dimensional, so rotations around the x and y axes only scale the object.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Matrix3x2 ToMatrix(in LocalPose pose)
    {
        var x = pose.Scale.X;
        var y = pose.Scale.Y;
        if (pose.Euler.Y != 0)
            x *= Cos(pose.Euler.Y);
        if (pose.Euler.X != 0)
            y *= Cos(pose.Euler.X);
        if (pose.Euler.Z == 0)
            return new Matrix3x2(x, 0, 0, y, pose.Position.X, pose.Position.Y);
        var (sin, cos) = MathF.SinCos(pose.Euler.Z * (MathF.PI / 180));
        return new Matrix3x2(x * cos, x * sin, -y * sin, y * cos, pose.Position.X, pose.Position.Y);
    }

    static float Cos(float degrees) => (degrees % 360) switch
    {
        0 => 1,
        180 or -180 => -1,
        var other => MathF.Cos(other * (MathF.PI / 180)),
    };
}
