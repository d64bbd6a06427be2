/*
 * Holds the palette and the flower parts that the salon furniture shares. The methods add shapes
 * to the model they get and return nothing. A rose is a single embossed ball, and its spiral of
 * petals comes from one function that drives both the relief and the shading.
 */
namespace Casolet.Content.Things.DarkRose;

/// <summary>Colors, roses and leaves for the furniture of a romantic salon.</summary>
static class Roses
{
    internal const uint Wine = 0x962E48, Claret = 0x7E263F, Blush = 0xF0A3AE, Cream = 0xFFEFDC;

    /// <summary>
    /// Petal uses only the first three colors and AddRose goes round all of them, so the order
    /// matters.
    /// </summary>
    static readonly uint[] blooms = [0xBC3650, Blush, Wine, 0xFBD9CF, 0xDE6478];

    internal static readonly Surface OldGold = Surfaces.Gold with { Color = Rgb(0xD9A348) };
    internal static readonly Surface Rosewood = Wood.Of(0x94503F, 0x783A30);

    /// <summary>Adds a rose in full bloom.</summary>
    /// <param name="to">The direction that the rose faces.</param>
    internal static void AddRose(this Model3D on, Vector3 at, Vector3 to, float size, int color)
    {
        to = Vector3.Normalize(to);
        // The cross product of parallel vectors is zero and can't be normalized, so a rose that
        // faces nearly up or down uses the x axis instead.
        var right = Vector3.Normalize(Vector3.Cross(to, MathF.Abs(to.Z) > .8f ? Vector3.UnitX : Vector3.UnitZ));
        var up = Vector3.Cross(right, to);
        var paint = Rgb(blooms[color % blooms.Length]);
        float Wound(Vector3 p)
        {
            p = (p - at) / size;
            float from = MathF.Acos(Math.Clamp(Vector3.Dot(Vector3.Normalize(p), to), -1, 1)),
                turn = MathF.Atan2(Vector3.Dot(p, up), Vector3.Dot(p, right)) / MathF.Tau;
            // A spiral from 0 to 1: the sum grows with the angle from the front and with the turn
            // around it, and only its fraction is kept. Where turn jumps from .5 to -.5, the
            // fraction stays the same, so there is no seam.
            return from * 1.9f + turn - MathF.Floor(from * 1.9f + turn);
        }
        on.Add(Cloth.Felt(0) with { Fuzz = .3f, Grain = null, Pattern = p => paint * (.62f + .5f * SmoothStep(0, .6f, Wound(p))) },
            Emboss(Ball(at, size), size * .12, p => size * .12f * Wound(p)));
    }

    /// <summary>Adds a pair of leaves behind a rose.</summary>
    internal static void AddRoseLeaves(this Model3D on, Vector3 at, float size, double turn)
    {
        for (var i = 0; i < 2; i++)
            on.Add(Leaves.Greens[i],
                Egg(Vector3.Zero, V(size, size * .25, size * .55)).Move(size * .9, 0, 0).Turn(Vector3.UnitY, turn + i * 150).Move(at));
    }

    /// <summary>Adds a fallen petal.</summary>
    internal static void Petal(this Model3D on, Vector3 at, int i) =>
        on.Add(Cloth.Felt(blooms[i % 3]) with { Grain = null },
            Egg(Vector3.Zero, V(1, .7, .25)).Turn(Vector3.UnitX, 12).Turn(Vector3.UnitZ, i * 77).Move(at));
}
