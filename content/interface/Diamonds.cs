using Casolet.Content.Things;

namespace Casolet.Content.Interface;

/// <summary>3D models of diamonds: a single one, a basket and a jar. They are about 10 units high, with the origin in their center.</summary>
static class Diamonds
{
    // The first color is for the flat top of the diamond. The others repeat around its sides.
    static readonly Vector3[] pale = ToColorVectors(0xB4EBFF, 0x3FA0EE, 0x86D3FB, 0x6CC3FA, 0x55B2F2),
        deep = ToColorVectors(0x6FCBF7, 0x2C8CEA, 0x55BBF5, 0x46A8F6, 0x339CEA);

    /// <summary>
    /// The planes that cut the diamond. Each has a normal, a distance from the center, and an index in the list of colors.
    /// One plane is the flat top. Below it are eight that face up, and eight that face down.
    /// </summary>
    static readonly (Vector3 Normal, float Far, int Blue)[] planes = [(Vector3.UnitZ, 2.6f, 0), .. Enumerable.Range(0, 8).SelectMany(static i =>
    {
        var (sin, cos) = MathF.SinCos((i + .5f) * MathF.Tau / 8);
        return new[] { (Vector3.Normalize(V(cos, sin, -1)), 3.2f, 1 + i % 2 * 2), (Vector3.Normalize(V(cos, sin, 1)), 3.85f, 2 + i % 2 * 2) };
    })];

    static readonly Shape cut = new(
        static p => planes.Max(plane => Vector3.Dot(p, plane.Normal) - plane.Far),
        V(-5.4f, -5.4f, -4.6f), V(5.4f, 5.4f, 2.7f));

    /// <summary>A single diamond in light blue, for small icons.</summary>
    public static Model3D Gem() =>
        Model3D.Part(10, 10)
            .Add(new Surface(Vector3.One) { Gloss = 1.5f, Roughness = .1f, Emission = .3f, Pattern = static p => pale[FindFacetColorIndex(p)] }, cut);

    /// <summary>A diamond in dark blue, for large icons.</summary>
    public static Model3D Large() => Model3D.Part(10, 10).Add(Glass(Quaternion.Identity), cut);

    static int FindFacetColorIndex(Vector3 p) => planes.MaxBy(plane => Vector3.Dot(p, plane.Normal) - plane.Far).Blue;

    // Creates the surface of a diamond. "back" is the inverse of the diamond's rotation.
    static Surface Glass(Quaternion back) =>
        new(Vector3.One) { Gloss = 1.1f, Roughness = .1f, Emission = .38f, Pattern = p => deep[FindFacetColorIndex(Vector3.Transform(p, back))] };

    static Vector3[] ToColorVectors(params uint[] blues) => Array.ConvertAll(blues, static blue => Rgb(blue));

    /// <summary>A basket of diamonds: the icon for the free diamonds that the player can claim several times a day.</summary>
    public static Model3D Basket()
    {
        var basket = Model3D.Part(10, 10);
        var willow = Surfaces.Rattan(0xDDAE78, V(0, 0, 0));
        basket.Add(willow, Lathe(V(0, 0, -5), .4f, (3.6f, 0), (4.9f, 3.6f), (5.3f, 3.9f), (5.2f, 4.6f), (4.2f, 4.4f), (3.6f, 2)));
        basket.Add(Surfaces.Painted(0xF48FA3), Ring(V(0, 0, -1.9f), 4.7f, .42f));
        basket.Add(Surfaces.Wicker(0xDDAE78),
            BentRod(V(-4.7f, 0, -.8f), V(-5.4f, -.6f, 7.8f), V(0, -.6f, 7.6f), .5f, .5f),
            BentRod(V(4.7f, 0, -.8f), V(5.4f, -.6f, 7.8f), V(0, -.6f, 7.6f), .5f, .5f));
        AddDiamonds(basket,
            (-2.6f, -1, 0, 24), (2.6f, -1.2f, .1f, -22), (0, -1.6f, 1.9f, 4),
            (-1.5f, 1.7f, .3f, -14), (1.9f, 1.6f, .2f, 18), (.1f, 2.6f, -.5f, 3));
        return Model3D.Part(10, 10).Put(basket, V(0, 0, -1.2f), .74f);
    }

    public static Model3D Jar()
    {
        var jar = Model3D.Part(10, 10);
        var glass = new Surface(Rgb(0xCDEBF8)) { Gloss = 2, Roughness = .1f, Emission = .22f };
        jar.Add(glass,
            Lathe(V(0, 0, -5), .5f, (3.4f, 0), (4.3f, 1.6f), (4.3f, 5), (3.3f, 6.4f), (3.7f, 6.7f), (3.6f, 7.3f), (2.7f, 7.2f), (2.6f, 6)));
        jar.Add(Surfaces.Painted(0xFFF6EA), Slab(Rounded(2.7f, 1.7f), .6f, .2f).Move(0, 4.2f, -2));
        jar.Add(Surfaces.Painted(0xF2708A), Slab(Heart(1.05f), .5f, .15f).Move(0, 4.7f, -2));
        AddDiamonds(jar, (-1.5f, 0, 2.4f, 20), (1.5f, -.2f, 2.5f, -18), (0, .9f, 2.6f, 0), (.1f, -.4f, 4.2f, 8));
        return Model3D.Part(10, 10).Put(jar, V(0, 0, -.6f), .82f);
    }

    static void AddDiamonds(Model3D on, params (float X, float Y, float Z, float Lean)[] gems)
    {
        foreach (var (x, y, z, lean) in gems)
            on.Put(
                Model3D.Part().Add(Glass(Quaternion.CreateFromAxisAngle(Vector3.UnitY, -lean * MathF.PI / 180)), cut.Turn(Vector3.UnitY, lean)),
                V(x, y, z), .46f, lean * 2);
    }
}
