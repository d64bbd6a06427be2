using Casolet.Content.Things;

namespace Casolet.Content.Scenes;

/// <summary>The 3D model of a small, fully loaded moving truck. It faces +x, and the side near the viewer is at y = <see cref="Wide"/>.</summary>
static class Truck
{
    public const float Long = 66, Wide = 24, Bed = 10, SideHeight = 18.5f, CabRearX = 43;

    /// <summary>The edges of the truck's side window, in the order left, bottom, right, top.</summary>
    public static readonly Vector4 Window = new(47, 21, 57.5f, 33);

    static readonly Surface yellow = Surfaces.Painted(0xFAD78C) with { Gloss = .7f };
    static readonly Surface cream = Surfaces.Painted(0xFFF8EA) with { Gloss = .7f };
    static readonly Surface rubber = new(Rgb(0x6E5560)) { Gloss = .3f, Roughness = .6f };
    static readonly Surface chrome = Surfaces.Painted(0xF1ECF2) with { Gloss = 2.4f, Roughness = .15f };

    public static Model3D Loaded()
    {
        var truck = Model3D.Part((int)MathF.Round(Long), (int)MathF.Round(Wide));
        AddCab(truck);
        truck.Add(rubber, Block(V(2, 3, 6), V(60, Wide - 3, 9), .6f));
        truck.Add(Wood.Honey, Block(V(0, .6f, 8.6f), V(CabRearX - 1, Wide - .6f, Bed), .4f));
        AddSideBoards(truck);
        foreach (var x in new[] { 11.5f, 53 })
            foreach (var y in new[] { 1.2f, Wide - 5.2f })
                AddWheel(truck, V(x, y, 6.4f));
        Load(truck);
        return truck;
    }

    static void AddCab(Model3D truck)
    {
        // The bonnet and the cab form one smooth shape, from which the window and the wheel arch are cut.
        var (low, high) = (V(CabRearX, 0, 7), V(59.5f, Wide, 37));
        var hull = Blend(2.5f, Block(low, high, 4.5f), Block(V(50, .4f, 7), V(Long, Wide - .4f, 20.5f), 3.6f));
        var window = Block(V(Window.X, -2, Window.Y), V(Window.Z, Wide + 2, Window.W), 2.2f);
        var screen = Block(V(56, 2.6f, 21.5f), V(64, Wide - 2.6f, 33), 2.2f);
        var arch = Rod(V(53, -4, 6.4f), V(53, Wide + 4, 6.4f), 8);
        truck.Add(yellow, Cut(Cut(Cut(hull, window, .5f), screen, .5f), arch, .5f));
        truck.Add(new Surface(Rgb(0xBFE3F2)) { Emission = .25f, Gloss = .8f }, Block(V(CabRearX + 2, 3.4f, 19), V(57, Wide - 4, 34.5f), 1));
        truck.Add(cream, Block(V(CabRearX - .6f, -.6f, 35), V(60.4f, Wide + .6f, 38.6f), 1.7f));
        truck.Add(cream, Block(V(CabRearX + 1.4f, -.3f, 16.4f), V(Long - 2.4f, Wide + .3f, 17.8f), .5f));
        truck.Add(chrome, Block(V(Long - 1.4f, 1, 6.4f), V(Long + 1, Wide - 1, 9), 1), Rod(V(46, Wide, 15), V(48.4f, Wide, 15), .5f));
        foreach (var y in new[] { 4.6f, Wide - 4.6f })
        {
            truck.Add(chrome, Ball(V(Long - 1, y, 13.8f), 2.5f));
            truck.Add(new Surface(Rgb(0xFFF1B8)) { Emission = .6f, Gloss = 1 }, Ball(V(Long - .2f, y, 13.8f), 2.05f));
        }
    }

    static void AddSideBoards(Model3D truck)
    {
        // The two sides of the truck's loading area, each with two planks, some posts and a painted heart
        foreach (var y in new[] { .6f, Wide - 1.4f })
        {
            truck.Add(Wood.Pale,
                Block(V(0, y, Bed), V(CabRearX - 1, y + .9f, 13.8f), .35f),
                Block(V(0, y, 14.3f), V(CabRearX - 1, y + .9f, SideHeight), .35f));
            for (var i = 0; i < 4; i++)
                truck.Add(Wood.Honey, Block(V(.6f + i * 12.8f, y - .5f, 9.4f), V(2.4f + i * 12.8f, y + 1.4f, SideHeight + .6f), .4f));
        }
        truck.Add(Wood.Pale, Block(V(0, .6f, Bed), V(.9f, Wide - .6f, SideHeight), .35f));
        truck.Add(Surfaces.Painted(0xF0798D) with { Gloss = .3f }, Slab(ShapeHelper.Heart(3.3f), .6f, .2f).Move(20.8f, Wide - .1f, 14));
    }

    static void AddWheel(Model3D truck, Vector3 at)
    {
        Shape Disc(float radius, float wide, float y, float round) =>
            Drum(Vector3.Zero, radius, wide, round).Turn(Vector3.UnitX, -90).Move(at.X, at.Y + y, at.Z);
        truck.Add(rubber, Disc(6.4f, 4, 0, 1.5f));
        truck.Add(cream, Disc(4, 4.5f, -.25f, .5f));
        truck.Add(Surfaces.Painted(0xF0798D), Disc(1.6f, 5.2f, -.6f, .5f));
    }

    static void Load(Model3D truck)
    {
        truck.Put(Content.Things.Cottage.Armchairs.RoseArmchair(), V(26, 3, Bed), .95f);
        truck.Put(Moving.Carton(11, 10, 9, 0x79C7B3), V(2, 3, Bed), 1);
        truck.Put(Moving.Carton(9, 8, 7.5f, 0xF0798D), V(2.6f, 3.4f, Bed + 9), 1);
        truck.Put(Content.Things.Cottage.Lamps.FloorLamp(), V(24, 1, Bed), .95f);
    }
}
