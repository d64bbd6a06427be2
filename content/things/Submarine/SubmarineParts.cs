namespace Casolet.Content.Things.Submarine;

/// <summary>Materials and parts that several pieces of the submarine share.</summary>
static class SubmarineParts
{
    internal const uint Sea = 0x2E8C9E, Coral = 0xEE6C55, Cream = 0xFFF3DF, Sun = 0xF7C352, Navy = 0x31549B;

    internal static readonly Surface Copper = new(Rgb(0xD07A55)) { Gloss = 3, Roughness = .24f };
    internal static readonly Surface Lacquer = Surfaces.Painted(Sea) with { Gloss = 1.1f };

    static readonly Surface eye = Surfaces.Ink with { Gloss = 1.6f, Roughness = .12f };
    static readonly Surface glint = Surfaces.Painted(0xFFFDF6) with { Emission = .4f };

    /// <summary>Adds eyes, cheeks and a smile to the front of a head.</summary>
    /// <param name="middle">A point inside the head, at the height of the face.</param>
    /// <param name="size">The height of an eye, in cells.</param>
    /// <param name="apart">How far the eyes are apart. At 1, each of them is 45 degrees from the middle of the face.</param>
    internal static void AddFace(this Model3D on, Shape head, Vector3 middle, double size, double apart = .45, double up = .1, bool sleeps = false)
    {
        Vector3 Skin(double x, double z) => Leaves.FindSurfacePoint(head, middle, Vector3.Normalize(V(x, 1, z)));
        foreach (var side in new[] { -1, 1 })
        {
            on.AddEye(Skin(side * apart, up), size, sleeps);
            on.Add(Cloth.Felt(0xF98F8E), Egg(Skin(side * apart * 1.65, up - .36), V(size * .42, size * .25, size * .27)));
        }
        Vector3 left = Skin(apart * -.28, up - .22), right = Skin(apart * .28, up - .22), low = Skin(0, up - .36 - apart * .1);
        on.Add(eye, BentRod(left, low * 2 - (left + right) / 2 + V(0, .1, 0), right, size * .1, size * .1));
    }

    internal static void AddEye(this Model3D on, Vector3 at, double size, bool sleeps = false)
    {
        var corner = V(size * .45, 0, size * .1);
        if (sleeps)
            on.Add(eye, BentRod(at + corner with { X = -corner.X }, at + V(0, .2, -size * .5), at + corner, size * .11, size * .11));
        else
            on.Add(eye, Egg(at, V(size * .36, size * .26, size * .5)))
                .Add(glint, Ball(at + V(-size * .1, size * .16, size * .3), size * .14));
    }

    /// <summary>Creates a drum whose axis is parallel to y.</summary>
    internal static Shape Disc(Vector3 back, double radius, double thick, double round) =>
        Drum(Vector3.Zero, radius, thick, round).Turn(Vector3.UnitX, -90).Move(back);

    /// <summary>Creates a ring around an axis that is parallel to y.</summary>
    internal static Shape Hoop(Vector3 middle, double radius, double thick) =>
        Ring(Vector3.Zero, radius, thick).Turn(Vector3.UnitX, 90).Move(middle);

    /// <summary>Creates evenly spaced bolts on a hoop.</summary>
    internal static Shape[] Bolts(Vector3 middle, double radius, int count, double size) =>
    [
        .. Enumerable.Range(0, count).Select(i => (i + .5) * Math.Tau / count)
            .Select(angle => Ball(middle + V(Math.Cos(angle) * radius, 0, Math.Sin(angle) * radius), size)),
    ];
}
