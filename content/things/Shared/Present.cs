namespace Casolet.Content.Things.Shared;

/// <summary>The colors of a present in dotted paper with a wide ribbon. Creates models of the present, closed or open.</summary>
/// <param name="RibbonColor">The color of the ribbon and its bow.</param>
public readonly record struct Present(uint Paper, uint LidColor, uint RibbonColor)
{
    const int Side = 10;

    static Shape Bottom => Block(V(-3.9, -3.9, -5), V(3.9, 3.9, 1), .45);

    Surface Dotted => Surfaces.Painted(Paper) with { Emission = .1f, Pattern = Dots(Paper, 0xFFF6EA) };

    Surface Band => Surfaces.Painted(RibbonColor) with { Gloss = .9f, Roughness = .3f };

    public Model3D Closed()
    {
        var present = Model3D.Part(Side, Side).Add(Dotted, Bottom).Add(Surfaces.Painted(LidColor), Block(V(-4.4, -4.4, .5), V(4.4, 4.4, 2.4), .5));
        present.Add(Band,
            Block(V(-1, -4, -5), V(1, 4, 1), .2), Block(V(-4, -1, -5), V(4, 1, 1), .2),
            Block(V(-1.05, -4.55, .4), V(1.05, 4.55, 2.55), .3), Block(V(-4.55, -1.05, .4), V(4.55, 1.05, 2.55), .3));
        foreach (var side in new[] { -1, 1 })
            present.Add(Band,
                Loop().Turn(Vector3.UnitY, side * 38).Move(side * 1.5, .4, 3.7),
                Block(V(-.75, -.16, -1.5), V(.75, .16, 1.5), .14)
                    .Turn(Vector3.UnitX, -58).Turn(Vector3.UnitZ, side * -34).Move(side * 1.1, 1.7, 2.9));
        return present.Add(Band, Egg(V(0, .5, 3.1), V(.85, .85, .75)));
    }

    /// <summary>The open present. The lid leans against the box, which is empty.</summary>
    public Model3D Open() => Model3D.Part(Side, Side)
        .Add(Dotted, Cut(Bottom, Block(V(-3.2, -3.2, -4), V(3.2, 3.2, 4), .2), .1))
        .Add(Band, Block(V(-1, 3.7, -5), V(1, 4, 1), .2), Block(V(3.7, -1, -5), V(4, 1, 1), .2))
        .Add(Surfaces.Painted(LidColor), Block(V(-4.4, -.95, -4.4), V(4.4, .95, 4.4), .5).Turn(Vector3.UnitX, 20).Move(-1, -4.6, -.2));

    /// <summary>One of the two loops of the bow on the gift.</summary>
    static Shape Loop() => new(static p =>
    {
        float away = MathF.Sqrt(p.X * p.X / 1.5f + p.Z * p.Z) - 1.15f, wide = MathF.Abs(p.Y) - .85f;
        return (new Vector2(MathF.Max(MathF.Abs(away) - .1f, 0), MathF.Max(wide, 0)).Length() - .14f) * .8f;
    }, V(-1.8, -1.05, -1.5), V(1.8, 1.05, 1.5));

    static Func<Vector3, Vector3> Dots(uint ground, uint dot)
    {
        var (plain, spot) = (Rgb(ground), Rgb(dot));
        return p =>
        {
            var at = MathF.Abs(p.X) > MathF.Abs(p.Y) ? new Vector2(p.Y, p.Z) : new Vector2(p.X, p.Z);
            var row = (int)MathF.Floor(at.Y / 1.5f);
            var x = at.X / 1.7f + row % 2 * .5f;
            return new Vector2((x - MathF.Floor(x) - .5f) * 1.7f, at.Y - (row + .5f) * 1.5f).Length() < .36 ? spot : plain;
        };
    }
}
