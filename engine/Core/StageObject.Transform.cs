using System.Numerics;
using static Casolet.Engine.TransformStore;

namespace Casolet.Engine;

public sealed partial class StageObject
{
    internal int Slot { get; private set; }

    public Vector3 LocalPosition
    {
        get
        {
            if (IsRect)
                Refresh(this);
            return Local[Slot].Position;
        }
        set
        {
            var before = LocalPosition;
            if (before == value)
                return;
            if (before.Z != value.Z)
                Scene.Reordered(this);
            if (IsRect)
                Rects[Slot].AnchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint(Slot, Parent);
            Local[Slot].Position = value;
            MarkMoved();
        }
    }

    /// <summary>Degrees about each axis, counter-clockwise. Only turns about z show as turns; a half turn about y mirrors.</summary>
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
                Scene.Reordered(this);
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

    /// <summary>The turn about z in the world, in degrees.</summary>
    public float Turn
    {
        get
        {
            var m = World().Matrix;
            // A mirrored object's x axis points the other way; its y axis tells the turn all the same.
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

    /// <summary>The scale in the world, as far as one can tell it of a turned object.</summary>
    public Vector3 LossyScale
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

    /// <summary>From the object's own space to the world.</summary>
    public Matrix3x2 WorldMatrix => World().Matrix;

    /// <summary>Scaled to nothing, in one direction at least: no point of the world lies on it.</summary>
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
        Scene.Moved(this);
        MarkStale();
    }

    // Whoever is stale has only stale children, so the walk can stop there.
    void MarkStale()
    {
        if ((States[Slot] & State.Stale) != 0)
            return;
        States[Slot] |= State.Stale;
        // Most objects that move are leaves; their lists needn't be fetched from memory.
        if ((States[Slot] & State.HasChildren) == 0)
            return;
        foreach (var child in children)
            child.MarkStale();
    }
}
