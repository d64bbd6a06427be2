using System.Numerics;

namespace Casolet.Engine;

/// <summary>Where an object is below its parent.</summary>
struct LocalPose
{
    public Vector3 Position, Euler, Scale;
}

/// <summary>Where an object is in the world: flat, with a depth that only orders drawing.</summary>
struct WorldPose
{
    public Matrix3x2 Matrix;
    public float Z, ScaleZ;
}

/// <summary>The rectangle of an interface object, relative to its parent's.</summary>
struct RectPose
{
    public Vector2 AnchorMin, AnchorMax, Pivot, AnchoredPosition, SizeDelta, Size;
}

/// <summary>The transforms of all objects, in arrays: moving and drawing many objects walks memory in order.</summary>
static class TransformStore
{
    [Flags]
    public enum State : byte { None = 0, Stale = 1, IsRect = 2, HasChildren = 4 }

    public static LocalPose[] Local = new LocalPose[1024];
    public static WorldPose[] World = new WorldPose[1024];
    public static RectPose[] Rects = new RectPose[1024];
    public static State[] States = new State[1024];
    public static StageObject?[] Owners = new StageObject?[1024];

    /// <summary>The place of destroyed objects: using one of them changes nothing that matters.</summary>
    public const int Nowhere = 0;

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

    /// <summary>Brings the object's place in the world, and that of all above it, up to date.</summary>
    public static void Refresh(StageObject thing)
    {
        var slot = thing.Slot;
        if ((States[slot] & State.Stale) == 0)
            return;
        var parent = thing.Parent;
        if (parent != null)
            Refresh(parent);
        if ((States[slot] & State.IsRect) != 0)
            PlaceRect(slot, parent);

        ref var local = ref Local[slot];
        ref var world = ref World[slot];
        var own = Flat(local);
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

    /// <summary>The point of the parent's rectangle from which the anchored position counts.</summary>
    public static Vector2 AnchorPoint(int slot, StageObject? parent)
    {
        ref var rect = ref Rects[slot];
        if (parent is not { IsRect: true })
            return default;
        ref var above = ref Rects[parent.Slot];
        var at = rect.AnchorMin + (rect.AnchorMax - rect.AnchorMin) * rect.Pivot;
        return (at - above.Pivot) * above.Size;
    }

    static void PlaceRect(int slot, StageObject? parent)
    {
        ref var rect = ref Rects[slot];
        var room = parent is { IsRect: true } ? Rects[parent.Slot].Size : default;
        rect.Size = (rect.AnchorMax - rect.AnchorMin) * room + rect.SizeDelta;
        var at = AnchorPoint(slot, parent) + rect.AnchoredPosition;
        ref var position = ref Local[slot].Position;
        position.X = at.X;
        position.Y = at.Y;
    }

    // Turns about the x and y axes show as the flattening of the picture; a half turn mirrors it.
    static Matrix3x2 Flat(in LocalPose pose)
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

    // Exact at half turns, so that a mirrored picture keeps its width to the last pixel.
    static float Cos(float degrees) => (degrees % 360) switch
    {
        0 => 1,
        180 or -180 => -1,
        var other => MathF.Cos(other * (MathF.PI / 180)),
    };
}
