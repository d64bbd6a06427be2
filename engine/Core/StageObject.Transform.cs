using System.Numerics;
using System.Runtime.CompilerServices;
using static Casolet.Engine.TransformStore;

namespace Casolet.Engine;

public sealed partial class StageObject
{
    internal int Slot { get; private set; }

    public Vector3 LocalPosition
    {
        get
        {
            if (HasRect)
                Refresh(this);
            return Local[Slot].Position;
        }
        set
        {
            if (HasRect)
                Refresh(this);
            ref var position = ref Local[Slot].Position;
            if (position == value)
                return;
            var isSameDepth = position.Z == value.Z;
            position = value;
            if (!isSameDepth)
                Scene.OnOrderChanged(this);
            if (HasRect)
                Rects[Slot].AnchoredPosition = new Vector2(position.X, position.Y) - GetAnchorPoint(Slot, Parent);
            MarkMoved();
        }
    }

    /// <summary>Rotation in degrees around each axis, counter-clockwise. Rotations around x and y only flatten or mirror the object.</summary>
    public Vector3 LocalEuler
    {
        get => Local[Slot].Euler;
        set
        {
            if (Local[Slot].Euler == value)
                return;
            Local[Slot].Euler = value;
            MarkMoved();
        }
    }

    public Vector3 LocalScale
    {
        get => Local[Slot].Scale;
        set
        {
            var before = Local[Slot].Scale;
            if (before == value)
                return;
            if (before.Z != value.Z)
                Scene.OnOrderChanged(this);
            Local[Slot].Scale = value;
            MarkMoved();
        }
    }

    public Vector3 Position
    {
        get
        {
            var world = World();
            return new Vector3(world.Matrix.M31, world.Matrix.M32, world.Z);
        }
        set
        {
            if (Parent == null)
            {
                LocalPosition = value;
                return;
            }
            var above = Parent.World();
            var local = Matrix3x2.Invert(above.Matrix, out var back) ? Vector2.Transform(new Vector2(value.X, value.Y), back) : default;
            var depth = above.ScaleZ == 0 ? 0 : (value.Z - above.Z) / above.ScaleZ;
            LocalPosition = new Vector3(local, depth);
        }
    }

    /// <summary>Rotation around the z axis in world coordinates, in degrees.</summary>
    public float Turn
    {
        get
        {
            var m = World().Matrix;
            // Mirroring reverses the x axis, so the angle of a mirrored object is taken from its y axis.
            return m.GetDeterminant() < 0
                ? MathF.Atan2(-m.M21, m.M22) * (180 / MathF.PI)
                : MathF.Atan2(m.M12, m.M11) * (180 / MathF.PI);
        }
        set
        {
            var above = Parent?.World().Matrix.GetDeterminant() < 0 ? -1 : 1;
            LocalEuler = LocalEuler with { Z = above * (value - (Parent?.Turn ?? 0)) };
        }
    }

    /// <summary>Scale in world coordinates. Only approximate if a rotated object has an ancestor with different x and y scales.</summary>
    public Vector3 WorldScale
    {
        get
        {
            var world = World();
            var m = world.Matrix;
            var x = MathF.Sqrt(m.M11 * m.M11 + m.M12 * m.M12);
            var y = MathF.Sqrt(m.M21 * m.M21 + m.M22 * m.M22);
            return new Vector3(m.GetDeterminant() < 0 ? -x : x, y, world.ScaleZ);
        }
    }

    /// <summary>Transforms local coordinates to world coordinates.</summary>
    public Matrix3x2 WorldMatrix => World().Matrix;

    /// <summary>Whether the object is scaled to 0 in at least one direction, so that it covers no area and can't be hit.</summary>
    public bool IsFlat => WorldMatrix.GetDeterminant() == 0;

    public Vector3 ToWorld(Vector3 local)
    {
        var world = World();
        return new Vector3(Vector2.Transform(new Vector2(local.X, local.Y), world.Matrix), world.Z + local.Z * world.ScaleZ);
    }

    public Vector3 ToLocal(Vector3 point)
    {
        var world = World();
        var flat = Matrix3x2.Invert(world.Matrix, out var back) ? Vector2.Transform(new Vector2(point.X, point.Y), back) : default;
        return new Vector3(flat, world.ScaleZ == 0 ? 0 : (point.Z - world.Z) / world.ScaleZ);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal ref readonly WorldPose World()
    {
        if ((States[Slot] & State.Stale) != 0)
            Refresh(this);
        return ref TransformStore.World[Slot];
    }

    internal void MarkMoved()
    {
        if ((States[Slot] & State.Stale) != 0)
            return;
        Scene.OnObjectMoved(this);
        MarkStale();
    }

    // Marks the world transforms of this object and its descendants as outdated. If it is already marked, its descendants are, too.
    void MarkStale()
    {
        if ((States[Slot] & State.Stale) != 0)
            return;
        States[Slot] |= State.Stale;
        // Most moving objects have no children. Checking this flag is faster than reading the empty list.
        if ((States[Slot] & State.HasChildren) == 0)
            return;
        foreach (var child in children)
            child.MarkStale();
    }
}
