using static Casolet.Content.Things.Submarine.SubmarineParts;

namespace Casolet.Content.Things.Submarine;

/// <summary>A window and a shelf for the walls of a submarine.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class HullDecorations
{
    /// <summary>A large round window. A whale looks in. At night, it sleeps, and two lantern fish keep watch.</summary>
    public static Model3D WhaleWindow()
    {
        var window = CreateWindow(isNight: false);
        window.AtNight = CreateWindow(isNight: true);
        return window;
    }

    static Model3D CreateWindow(bool isNight)
    {
        const float r = 15.5f;
        var window = Model3D.OnWall(105041, SubTab.Window, 31, 7);
        var middle = V(r, 0, r);
        var (light, deep) = isNight ? (Rgb(0x4A62C0), Rgb(0x27306F)) : (Rgb(0xC4F3EE), Rgb(0x3FA9CF));
        var inside = Disc(middle, 12.8, 8, .1);
        window.Add(new Surface(light) { Emission = .3f, Pattern = p => Vector3.Lerp(deep, light, SmoothStep(3, 27, p.Z)) }, Disc(middle, 13.4, .5, .1));
        window.Add(Copper, Hoop(middle + V(0, 1.4, 0), 13.6, 1.8)).Add(Surfaces.Gold, Bolts(middle + V(0, 3, 0), 13.6, 10, 1));

        var (back, belly) = isNight ? (0x4C63B4u, 0x98A5DEu) : (0x4A80CCu, 0xFFF6E6u);
        var body = Blend(2, Egg(V(13.4, .6, 12), V(8.4, 2.4, 7)), BentRod(V(16, .6, 10), V(25, .6, 8), V(24, .6, 17), 4.6, 1.2));
        var flukes = Blend(.8, Egg(Vector3.Zero, V(3, 1, 1.6)).Turn(Vector3.UnitY, 28).Move(21.6, .8, 18.8),
            Egg(Vector3.Zero, V(3, 1, 1.6)).Turn(Vector3.UnitY, -28).Move(26, .8, 18.8));
        float GetBellyHeight(float x) => 7.6f + .06f * (x - 14) * (x - 14);
        window.Add(Cloth.Felt(back) with
        {
            Fuzz = .3f,
            Emission = .15f,
            Pattern = p => Rgb(p.Z < GetBellyHeight(p.X) ? belly : back),
        }, Both(body, inside, .2), Both(flukes, inside, .2));
        window.Add(Cloth.Felt(isNight ? 0x7D78C4u : 0xF79AA0u), Egg(V(12.8, 2.8, 9.6), V(1.4, .4, .9)));
        window.AddEye(V(10.6, 2.8, 13), 4, isNight);
        return window;
    }

    /// <summary>A shelf on an anchor. A crab holds it up.</summary>
    public static Model3D AnchorShelf()
    {
        const float x = 13;
        var steel = Surfaces.Painted(Navy) with { Gloss = 1.1f };
        var shelf = Model3D.OnWall(105043, SubTab.WallShelf, 26, 8).AddTopSurface(18, 0, 0, 26, 7);
        shelf.Add(Wood.Cherry, Block(V(0, 0, 16), V(26, 7, 18), .7)).Add(Surfaces.Gold, Block(V(.4, 0, 15.4), V(25.6, 6.5, 16.5), .4));
        shelf.Add(steel, Blend(.6, Rod(V(x, 1.7, 15), V(x, 1.7, 1.8), 1.4), BentRod(V(2.6, 1.7, 9), V(x, 1.7, -6), V(23.4, 1.7, 9), 1.5, 1.5)));
        foreach (var side in new[] { -1, 1 })
            shelf.Add(steel, Slab(new(P(-3.4, -2), P(3.4, -2), P(0, 4)), 2.6, .8).Turn(Vector3.UnitY, side * 20).Move(x + side * 10.2, 1.7, 9.4));
        var body = Egg(V(x, 4.2, 8), V(5.4, 3, 3.9));
        var skin = Surfaces.Painted(Coral);
        shelf.Add(skin, body);
        shelf.AddFace(body, V(x, 4.2, 8), 2.8);
        foreach (var side in new[] { -1, 1 })
        {
            shelf.Add(skin, BentRod(V(x + side * 4.4, 4, 8), V(x + side * 9, 4.4, 7), V(x + side * 7.6, 4.4, 12), 1.1, 1),
                Egg(V(x + side * 7.6, 4.4, 13.2), V(2.6, 1.8, 2.4)));
            for (var i = 0; i < 3; i++)
                shelf.Add(skin, BentRod(V(x + side * 3, 4, 5.6), V(x + side * (6 + i), 5, 6 - i), V(x + side * (6.6 - i * 1.6), 4, 2.6 - i * .6), .8, .6));
        }
        return shelf;
    }
}
