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
        window.Weather = WeatherView.None;
        return window;
    }

    static Model3D CreateWindow(bool isNight)
    {
        const float r = 15.5f;
        var window = Model3D.OnWall(105041, SubTab.Window, 31, 5).AddEffect("AirBubbles", 9, 1.2, 18);
        var middle = V(r, 0, r);
        var (light, deep) = isNight ? (Rgb(0x3A4FB0), Rgb(0x202A6C)) : (Rgb(0xC4F3EE), Rgb(0x3FA9CF));
        var inside = Disc(middle, 12.8, 8, .1);
        var water = new Surface(light)
        {
            Emission = .3f,
            Pattern = p => AddLanternLight(Vector3.Lerp(deep, light, SmoothStep(3, 27, p.Z)), p, isNight),
        };
        window.Add(water, Disc(middle, 13.4, .5, .1));
        window.Add(Copper, Hoop(middle + V(0, 1.4, 0), 13.6, 1.8))
            .Add(Surfaces.Gold, Bolts(middle + V(0, 3, 0), 13.6, 10, 1)).Add(Surfaces.Gold, Hoop(middle + V(0, 2.2, 0), 12, .55));

        AddWhale(window, r, inside, isNight);
        if (isNight)
            window.Put(LanternFish(1), V(9.3, 2, 20), 1.4).Put(LanternFish(-1), V(21.7, 2, 20), 1.4);
        return window;
    }

    /// <summary>Adds the light of the lanterns at night to a color. It is orange, because the evening would turn pale yellow into gray.</summary>
    static Vector3 AddLanternLight(Vector3 color, Vector3 at, bool isNight)
    {
        // The lanterns are at the same distance from the middle of the window.
        var distance = P(MathF.Abs(at.X - 15.5f) - 2.3f, at.Z - 22.4f).Length();
        return isNight ? Vector3.Lerp(color, Rgb(0xFFA030), .75f * SmoothStep(6, 1, distance)) : color;
    }

    /// <summary>Adds a whale that looks through a window.</summary>
    /// <param name="glass">The space in which the whale is visible.</param>
    static void AddWhale(Model3D on, float x, Shape glass, bool sleeps)
    {
        var (back, belly, groove) = sleeps ? (0x4358A8u, 0x98A5DEu, 0x7F8BCCu) : (0x4A80CCu, 0xFFF6E6u, 0xE3D3C4u);
        var skin = Cloth.Felt(back) with { Fuzz = .3f, Emission = .15f };
        var head = Egg(V(x, 0, 10.6), V(10, 4, 8.2));
        var tail = Blend(.8, BentRod(V(19, .4, 14), V(23, .4, 17), V(19.4, .4, 21), 3, 1.1),
            Egg(Vector3.Zero, V(2.8, .9, 1.5)).Turn(Vector3.UnitY, 12).Move(17.2, .7, 22.2),
            Egg(Vector3.Zero, V(2.8, .9, 1.5)).Turn(Vector3.UnitY, -46).Move(21, .7, 22.9));
        float GetBellyHeight(float px) => 7.4f + .045f * (px - x) * (px - x);
        if (!sleeps)
            on.Add(skin, Both(tail, glass, .2));
        on.Add(skin with
        {
            Pattern = p => p.Z > GetBellyHeight(p.X)
                ? AddLanternLight(Rgb(back), p, sleeps)
                : Rgb(MathF.Abs(MathF.Sin((p.X - x) * 1.1f)) < .2f ? groove : belly),
        }, Both(head, glass, .2));
        on.AddFace(head, V(x, 0, 11), 3.4, .95, .3, sleeps);
    }

    /// <summary>Creates a fish with a lantern on its forehead.</summary>
    /// <param name="side">1 if the fish faces right, -1 if it faces left.</param>
    static Model3D LanternFish(int side)
    {
        var fish = Model3D.Part().Add(Surfaces.Painted(0xFF7B42) with { Emission = .5f },
            Egg(Vector3.Zero, V(1.9, 1, 1.7)), Egg(V(side * -2.1, 0, .2), V(.7, .4, 1.3)));
        fish.Add(Surfaces.Gold, BentRod(V(side * .4, .3, 1.2), V(side * 1.2, .4, 3.8), V(side * 2.8, .4, 2.2), .25, .25));
        fish.Add(Surfaces.Lit(0xFF9F44, .9f), Ball(V(side * 2.8, .4, 1.7), 1.05));
        fish.AddEye(V(side * .7, .9, .2), 1.3);
        return fish;
    }

    /// <summary>A shelf on an anchor. A crab holds it up.</summary>
    public static Model3D AnchorShelf()
    {
        const float x = 13;
        var steel = Surfaces.Painted(Navy) with { Gloss = 1.1f };
        var shelf = Model3D.OnWall(105043, SubTab.WallShelf, 26, 8).AddTopSurface(18, 0, 0, 26, 7);
        shelf.Add(Wood.Cherry, Block(V(0, 0, 16), V(26, 7, 18), .7)).Add(Surfaces.Gold, Block(V(.4, 0, 15.4), V(25.6, 6.5, 16.5), .4));
        foreach (var px in new[] { 3, 23 })
            shelf.Add(Cloth.Striped(Cream, 0xE2BE93, V(.5, .6, .6), 1), Block(V(px - 1.1, 0, 15.1), V(px + 1.1, 7.4, 18.2), .8));
        shelf.Add(steel, Blend(.6, Rod(V(x, 2.6, 15), V(x, 2.6, 1.8), 1.4), BentRod(V(3, 2.6, 5), V(x, 2.6, -2.2), V(23, 2.6, 5), 1.4, 1.4)));
        foreach (var side in new[] { -1, 1 })
            shelf.Add(steel, Slab(new(P(-2.6, 0), P(2.6, 0), P(0, 5.6)), 2.6, .7).Turn(Vector3.UnitY, side * 8).Move(x + side * 9.9, 2.6, 4.2));
        AddCrab(shelf, V(x, 4.4, 9));
        return shelf;
    }

    /// <summary>Adds a crab that lifts its claws.</summary>
    static void AddCrab(Model3D on, Vector3 at)
    {
        var body = Egg(at, V(5.2, 3, 3.7));
        Shape[] limbs =
        [
            BentRod(V(4.2, -.2, 0), V(8.6, .2, -.6), V(7.2, .2, 3), 1.1, 1), Egg(V(7.2, .2, 4.4), V(2.6, 1.8, 2.2)),
            BentRod(V(3.4, 0, -2), V(7.6, 1.2, -2.4), V(7, .4, -5.6), .8, .5), BentRod(V(3.4, 0, -3), V(5.6, 1.2, -3.4), V(4.6, .4, -6.6), .8, .5),
        ];
        on.Add(Surfaces.Painted(Coral), [body, .. limbs.Select(limb => limb.Move(at)), .. limbs.Select(limb => limb.Mirror().Move(at))]);
        on.AddFace(body, at, 2.8);
    }
}
