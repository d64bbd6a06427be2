namespace Casolet.Content.Things.Seaside;

/// <summary>The shape of an open boat. The stern is at y = 0, the bow towards +y. The sides get higher towards the bow.</summary>
sealed class Boat
{
    const float HullThickness = 1.1f;

    readonly float wide, length, high, rise;
    readonly Outline plan;

    public Boat(float wide, float length, float high, float rise)
    {
        (this.wide, this.length, this.high, this.rise) = (wide, length, high, rise);
        var right = Enumerable.Range(0, 17).Select(i => new Vector2(wide / 2 * GetHalfWidthFactor(i / 16f), i / 16f * length)).ToList();
        plan = new([.. right, .. right.AsEnumerable().Reverse().Select(p => p with { X = -p.X })]);
    }

    public Shape Hull => new(p =>
    {
        float rim = GetRimHeight(p.Y), side = Side(p, rim), shell = MathF.Max(MathF.Abs(side + HullThickness / 2) - HullThickness / 2, p.Z - rim);
        var floor = MathF.Max(side, MathF.Abs(p.Z - HullThickness) - HullThickness / 2);
        return MathF.Max(MathF.Min(shell, floor), -p.Z) * .8f;
    }, V(-wide / 2, 0, 0), V(wide / 2, length, high + rise));

    /// <summary>Creates the space inside the boat, up to the given height. Items in the boat are cut to this shape, so that they fit.</summary>
    public Shape CreateInnerShape(double high = 40) => new(p =>
    {
        var rim = GetRimHeight(p.Y);
        return MathF.Max(Side(p with { Z = MathF.Min(p.Z, rim) }, rim) + HullThickness, -p.Z) * .8f;
    }, V(-wide / 2, 0, 0), V(wide / 2, length, high));

    /// <summary>Adds a rope along the upper edge of the boat.</summary>
    /// <param name="place">Moves the rope to the boat's position in the model.</param>
    /// <param name="along">Returns how far along the rope a point is.</param>
    public void AddRopeRail(Model3D on, Func<Shape, Shape> place, Func<Vector3, float> along, double thick)
    {
        var rope = (float)thick;
        var rail = new Shape(p => (new Vector2(plan.Distance(new(p.X, p.Y)) + HullThickness / 2, p.Z - GetRimHeight(p.Y)).Length() - rope) * .8f,
            V(-wide / 2 - rope, -rope, high - rope), V(wide / 2 + rope, length + rope, high + rise + rope));
        on.Add(SeasideParts.CreateRopeSurface(along, thick), place(rail));
    }

    /// <summary>Creates the surface of a boat's planks, which are painted at the bottom and white above.</summary>
    /// <param name="white">The height at which the white part begins.</param>
    /// <param name="up">Returns the height of a point above the bottom of the boat.</param>
    public static Surface Planks(uint paint, float white, Func<Vector3, float> up)
    {
        var (below, above) = (Rgb(paint), Rgb(SeasideParts.Foam));
        return Surfaces.Painted(paint) with
        {
            Pattern = p =>
            {
                var plank = up(p) / 2.4f;
                return (up(p) < white ? below : above) * (plank - MathF.Floor(plank) < .13f ? .8f : 1);
            },
        };
    }

    static float GetHalfWidthFactor(float along) => along < .45f
        ? .84f + .16f * MathF.Sin(along / .45f * MathF.PI / 2)
        : MathF.Pow(MathF.Max(MathF.Cos((along - .45f) / .55f * MathF.PI / 2), 0), .62f);

    float GetRimHeight(float y)
    {
        var along = Math.Clamp(y / length, 0, 1);
        return high + rise * along * along * MathF.Sqrt(along);
    }

    /// <summary>Returns the distance of a point from the outside of the hull, negative inside it. The hull is narrower at the bottom.</summary>
    float Side(Vector3 p, float rim) => plan.Distance(new(p.X, p.Y)) + .24f * (rim - p.Z);
}
