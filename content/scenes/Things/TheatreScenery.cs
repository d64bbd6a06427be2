using Casolet.Content.Things;

namespace Casolet.Content.Scenes;

/// <summary>The 3D model of a toy theatre. Its middle is at x = 0, and the floor of its stage at z = 0.</summary>
static class TheatreScenery
{
    /// <summary>Half the distance between the outer edges of the two curtains, and the height of the curtains.</summary>
    public const float Half = 60, CurtainHeight = 150;

    const float CurtainTieHeight = 50;

    static readonly Surface velvet = Cloth.Felt(0xF49DB6) with { Fuzz = .3f, Grain = p => .05f * Noise(p * 2) };
    static readonly Surface gold = Surfaces.Painted(0xFBD483) with { Gloss = 1.2f };

    public static Model3D House()
    {
        var house = Model3D.Part();
        foreach (var side in new[] { -1f, 1 })
        {
            var drape = Drape();
            house.Add(velvet, side < 0 ? drape.Move(-Half - 2, 0, 0) : drape.Mirror().Move(Half + 2, 0, 0));
            house.Add(gold,
                Ring(Vector3.Zero, 5.6f, .9f).Turn(Vector3.UnitX, 14).Move(side * (Half - 3.4f), 5, CurtainTieHeight),
                Ball(V(side * (Half - 8), 10.4f, CurtainTieHeight - 3), 1.7f));
        }
        AddValance(house);
        AddStage(house);
        return house;
    }

    /// <summary>Returns the width of a curtain at height z. The curtain is narrowest where it is tied back.</summary>
    static float Edge(float z) => z > CurtainTieHeight
        ? 11 + 19 * MathF.Pow((z - CurtainTieHeight) / (CurtainHeight - CurtainTieHeight), 1.5f)
        : 11 + 6 * SmoothStep(CurtainTieHeight, 0, z);

    static Shape Drape() => new(p =>
    {
        float edge = Edge(p.Z), fold = MathF.Sin(p.X / edge * 21) * MathF.Min(1.6f, edge * .09f);
        var thick = MathF.Abs(p.Y - 5 - fold) - 1;
        var side = MathF.Max(MathF.Abs(p.X - edge / 2) - edge / 2, MathF.Max(p.Z - CurtainHeight, .4f - p.Z));
        return MathF.Max(thick * .45f, side * .6f);
    }, V(-.5f, 2, .4f), V(34, 8, CurtainHeight));

    /// <summary>Adds the valance: a cloth with a fringe, draped above the stage in five arcs. Only tall screens show its upper half.</summary>
    static void AddValance(Model3D house)
    {
        const float wide = Half * 2 / 5;
        float Hem(float x) => CurtainHeight - 8 - 8 * MathF.Sqrt(MathF.Max(1 - MathF.Pow((x / wide - MathF.Floor(x / wide)) * 2 - 1, 2), 0));
        var swags = new Shape(p =>
        {
            float x = p.X + Half, at = x / wide - MathF.Floor(x / wide) - .5f;
            var fold = .9f * MathF.Sin((CurtainHeight + 14 - p.Z + at * at * 46) * .85f);
            return MathF.Max((MathF.Abs(p.Y - 11 - fold) - 1.1f) * .5f, (Hem(x) - p.Z) * .5f);
        }, V(-Half, 8.6f, CurtainHeight - 20), V(Half, 13.6f, CurtainHeight + 80));
        house.Add(Cloth.Felt(0xF8B0C6) with { Fuzz = .25f, Grain = null }, swags);
        for (var x = .75f; x < Half * 2; x += 1.5f)
            house.Add(gold with { Gloss = .4f }, Rod(V(x - Half, 12.4f, Hem(x) + .6f), V(x - Half, 12.4f, Hem(x) - 2.2f), .62f));
        for (var i = 0; i <= 5; i++)
            house.Add(gold, Ball(V(i * wide - Half, 14, CurtainHeight - 6), 2.3f));
    }

    static void AddStage(Model3D house)
    {
        house.Add(Wood.Pale with { Gloss = .5f }, Block(V(-Half - 6, -34, -3), V(Half + 6, 30, 0), .8f));
        // The front of the stage consists of narrow boards below a rail.
        var lilac = Surfaces.Painted(0xCDBDEE) with { Gloss = .25f };
        for (var x = -Half - 4; x < Half + 4; x += 8)
            house.Add(lilac, Block(V(x + .12f, 25, -70), V(x + 7.88f, 27, -4), .7f));
        house.Add(Surfaces.Painted(0xFFF6E9) with { Gloss = .4f }, Block(V(-Half - 6, 25, -7.4f), V(Half + 6, 30.5f, -2.2f), 1.2f));
        for (var i = -3; i <= 3; i++)
            house.Add(gold, Slab(Parts.Star(1.5f), .8f, .25f).Move(i * 18, 30.8f, -4.8f));
    }

    /// <summary>A magician's top hat, upside down.</summary>
    public static Model3D Hat()
    {
        var hat = Model3D.Part();
        var silk = Surfaces.Painted(0x6E5BA8) with { Gloss = 1.1f, Roughness = .3f };
        hat.Add(silk, Lathe(Vector3.Zero, .5f, (9.4f, 0), (10.2f, 9), (11.2f, 15), (16.6f, 16.4f), (16.6f, 17.8f), (10.6f, 17), (9.8f, 14)));
        hat.Add(Cloth.Felt(0xF59CC0), Lathe(V(0, 0, 9.6f), .4f, (10.8f, 0), (11.6f, 4.4f)));
        return hat;
    }

    public static Model3D Star(uint color) => Model3D.Part().Add(Cloth.Felt(color) with { Emission = .2f }, Slab(Parts.Star(5), 2, .9f));

    public static Model3D Moon(uint color)
    {
        // The crescent is the area between two circles, one of which is shifted.
        var edge = new List<Vector2>();
        for (var i = 0; i <= 20; i++)
            edge.Add(On(10, 88.7f + i * 12.5f, Vector2.Zero));
        for (var i = 19; i > 0; i--)
            edge.Add(On(8.2f, 121.4f + i * 9.23f, new(4.5f, 3)));
        return Model3D.Part().Add(Cloth.Felt(color) with { Emission = .2f }, Slab(new([.. edge]), 3, 1.2f));

        static Vector2 On(float radius, float degrees, Vector2 middle)
        {
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
            return middle + new Vector2(cos, sin) * radius;
        }
    }
}
