using System.Numerics;

namespace Casolet.Solids;

/// <summary>
/// Functions that create basic shapes, all with rounded edges. Parameters are doubles so that callers can write numbers without a suffix.
/// </summary>
public static class Shapes
{
    public static Vector3 V(double x, double y, double z) => new((float)x, (float)y, (float)z);

    /// <summary>Creates a corner of an <see cref="Outline"/>.</summary>
    public static Vector2 P(double x, double y) => new((float)x, (float)y);

    public static Shape Block(Vector3 low, Vector3 high, double round)
    {
        var edge = (float)round;
        var centre = (low + high) / 2;
        var half = (high - low) / 2 - new Vector3(edge);
        return new(p =>
        {
            var q = Vector3.Abs(p - centre) - half;
            return Vector3.Max(q, Vector3.Zero).Length() + MathF.Min(MathF.Max(q.X, MathF.Max(q.Y, q.Z)), 0) - edge;
        }, low, high, isConvex: true);
    }

    public static Shape Ball(Vector3 centre, double radius)
    {
        var r = (float)radius;
        return new(p => (p - centre).Length() - r, centre - new Vector3(r), centre + new Vector3(r), isConvex: true);
    }

    public static Shape Egg(Vector3 centre, Vector3 radii) => new(p =>
    {
        p -= centre;
        float k0 = (p / radii).Length(), k1 = (p / (radii * radii)).Length();
        return k1 < 1e-6f ? -MathF.Min(radii.X, MathF.Min(radii.Y, radii.Z)) : k0 * (k0 - 1) / k1;
    }, centre - radii, centre + radii, isConvex: true);

    public static Shape Rod(Vector3 a, Vector3 b, double radius) => Rod(a, b, radius, radius);

    /// <summary>Returns a straight rod from a to b, with a radius for each end.</summary>
    public static Shape Rod(Vector3 a, Vector3 b, double radiusA, double radiusB)
    {
        var (first, last) = ((float)radiusA, (float)radiusB);
        var along = b - a;
        float lengthSquared = along.LengthSquared(), slope = MathF.Abs(first - last) / MathF.Sqrt(lengthSquared);
        var safe = 1 / MathF.Sqrt(1 + slope * slope);
        return new(p =>
        {
            var h = Math.Clamp(Vector3.Dot(p - a, along) / lengthSquared, 0, 1);
            return ((p - a - along * h).Length() - (first + (last - first) * h)) * safe;
        }, Vector3.Min(a - new Vector3(first), b - new Vector3(last)), Vector3.Max(a + new Vector3(first), b + new Vector3(last)), isConvex: true);
    }

    /// <summary>Returns a bent rod: a quadratic Bézier curve from a to c with the control point b, and a radius for each end.</summary>
    public static Shape BentRod(Vector3 a, Vector3 b, Vector3 c, double radiusA, double radiusC)
    {
        // The code below solves a cubic equation to find the distance between a point and the curve.
        var (first, last) = ((float)radiusA, (float)radiusC);
        var rise = b - a;
        var bend = a - 2 * b + c;
        if (bend.LengthSquared() < 1e-5f)
            bend += new Vector3(.004f);
        float scale = 1 / bend.LengthSquared(), kx = scale * Vector3.Dot(rise, bend);
        float slope = (last - first) / ((c - a).Length() + 1e-4f), safe = 1 / MathF.Sqrt(1 + slope * slope);
        float Gap(Vector3 p, float t)
        {
            t = Math.Clamp(t, 0, 1);
            return (a + (2 * rise + bend * t) * t - p).Length() - (first + (last - first) * t);
        }
        var around = new Vector3(MathF.Max(first, last) * 1.15f);
        var middle = (a + 2 * b + c) / 4;
        return new(p =>
        {
            var d = a - p;
            float ky = scale * (2 * rise.LengthSquared() + Vector3.Dot(d, bend)) / 3, kz = scale * Vector3.Dot(d, rise);
            float m = ky - kx * kx, q = kx * (2 * kx * kx - 3 * ky) + kz, h = q * q + 4 * m * m * m;
            if (h >= 0)
            {
                h = MathF.Sqrt(h);
                return Gap(p, MathF.Cbrt((h - q) / 2) + MathF.Cbrt((-h - q) / 2) - kx) * safe;
            }
            float z = MathF.Sqrt(-m), v = MathF.Acos(q / (m * z * 2)) / 3;
            var (sin, cos) = MathF.SinCos(v);
            return MathF.Min(Gap(p, 2 * cos * z - kx), Gap(p, (-sin * 1.7320508f - cos) * z - kx)) * safe;
        }, Vector3.Min(Vector3.Min(a, c), middle) - around, Vector3.Max(Vector3.Max(a, c), middle) + around);
    }

    /// <summary>Returns a solid of revolution: a profile of (radius, height) points, rotated around the z axis.</summary>
    public static Shape Lathe(Vector3 foot, double round, params (double Radius, double Height)[] profile)
    {
        var edge = (float)round;
        double bottom = profile.Min(p => p.Height), top = profile.Max(p => p.Height), widest = profile.Max(p => p.Radius);
        Vector2 Inset((double Radius, double Height) p) => P(Math.Max(p.Radius - round, 0), Math.Clamp(p.Height, bottom + round, top - round));
        // Extend the profile beyond the rotation axis. Otherwise, its edge at the axis would be a surface inside the solid.
        var beyond = (float)(-widest * .3);
        var outline = new Outline([.. profile.Select(Inset), Inset(profile[^1]) with { X = beyond }, Inset(profile[0]) with { X = beyond }]);
        return new(p =>
        {
            p -= foot;
            return outline.Distance(new(MathF.Sqrt(p.X * p.X + p.Y * p.Y), p.Z)) - edge;
        }, foot + V(-widest, -widest, bottom), foot + V(widest, widest, top), isConvex: profile.Length == 2);
    }

    public static Shape Drum(Vector3 foot, double radius, double height, double round) =>
        Lathe(foot, round, (radius, 0), (radius, height));

    /// <summary>Returns a ring (torus) around the z axis.</summary>
    public static Shape Ring(Vector3 centre, double radius, double thick)
    {
        var (middle, wire) = ((float)radius, (float)thick);
        var reach = new Vector3(middle + wire, middle + wire, wire);
        return new(p =>
        {
            p -= centre;
            var away = MathF.Sqrt(p.X * p.X + p.Y * p.Y) - middle;
            return MathF.Sqrt(away * away + p.Z * p.Z) - wire;
        }, centre - reach, centre + reach);
    }

    /// <summary>Returns a cushion that lies flat. It is thick in the middle and thin at the corners.</summary>
    public static Shape Cushion(Vector3 centre, double halfLength, double halfWidth, double halfHeight)
    {
        var half = V(halfLength, halfWidth, halfHeight);
        // A cushion is a lens (the overlap of two large balls) that is cut to a rectangle with round corners.
        var reach = MathF.Max(half.X, half.Y) * 1.22f;
        var ball = (reach * reach + half.Z * half.Z) / (2 * half.Z);
        float corner = MathF.Min(half.X, half.Y) * .35f, soft = half.Z * .7f;
        return new(p =>
        {
            p -= centre;
            var above = (p with { Z = MathF.Abs(p.Z) + ball - half.Z }).Length() - ball;
            float qx = MathF.Abs(p.X) - half.X + corner, qy = MathF.Abs(p.Y) - half.Y + corner;
            return SoftMax(above, Rounded(qx, qy) - corner, soft);
        }, centre - half, centre + half, isConvex: true);
    }

    /// <summary>Returns a flat shape, such as a sign, a star, a leaf or a letter. The outline is in x and z, the thickness along y.</summary>
    public static Shape Slab(Outline outline, double thick, double round)
    {
        var (half, edge) = ((float)thick / 2, (float)round);
        return new(p => Rounded(outline.Distance(new(p.X, p.Z)) + edge, MathF.Abs(p.Y) - half + edge) - edge,
            new(outline.Low.X, -half, outline.Low.Y), new(outline.High.X, half, outline.High.Y));
    }

    /// <summary>Joins shapes with smooth transitions. <paramref name="over"/> is the width of a transition.</summary>
    public static Shape Blend(double over, params Shape[] parts)
    {
        var width = (float)over;
        var spare = new Vector3(width * .25f);
        return new(p =>
        {
            var all = float.MaxValue;
            foreach (var part in parts)
            {
                var box = part.GetMinDistance(p);
                if (box >= all + width)
                    continue;
                // Far from a shape, the distance to its bounding box is precise enough.
                if (box > width + .6f)
                    all = MathF.Min(all, box);
                else
                    all = all == float.MaxValue ? part.Distance(p) : -SoftMax(-all, -part.Distance(p), width);
            }
            return all;
        }, parts.Select(s => s.Low).Aggregate(Vector3.Min) - spare, parts.Select(s => s.High).Aggregate(Vector3.Max) + spare);
    }

    /// <summary>Subtracts the second shape from the first. <paramref name="soft"/> is the width of the rounded edge.</summary>
    public static Shape Cut(Shape body, Shape away, double soft)
    {
        var rim = (float)soft;
        return new(p => SoftMax(body.Distance(p), -away.Distance(p), rim), body.Low, body.High);
    }

    /// <summary>Returns the intersection of two shapes. <paramref name="soft"/> is the width of the rounded edge.</summary>
    public static Shape Both(Shape one, Shape other, double soft)
    {
        var rim = (float)soft;
        return new(p => SoftMax(one.Distance(p), other.Distance(p), rim), Vector3.Max(one.Low, other.Low), Vector3.Min(one.High, other.High));
    }

    /// <summary>Displaces the surface by a height of at most <paramref name="most"/>, for example for folds, dents and fur.</summary>
    public static Shape Emboss(Shape shape, double most, Func<Vector3, float> height)
    {
        var spare = new Vector3((float)most);
        return new(p => (shape.Distance(p) - height(p)) * .8f, shape.Low - spare, shape.High + spare);
    }

    /// <summary>
    /// Returns the distance to the edge where two surfaces meet at a right angle, given the distances to both surfaces.
    /// Subtract a radius from the result to get a rounded edge.
    /// </summary>
    static float Rounded(float a, float b) =>
        MathF.Min(MathF.Max(a, b), 0) + MathF.Sqrt(MathF.Max(a, 0) * MathF.Max(a, 0) + MathF.Max(b, 0) * MathF.Max(b, 0));

    static float SoftMax(float a, float b, float over)
    {
        if (over <= 0)
            return MathF.Max(a, b);
        var h = MathF.Max(over - MathF.Abs(a - b), 0) / over;
        return MathF.Max(a, b) + h * h * over * .25f;
    }
}
