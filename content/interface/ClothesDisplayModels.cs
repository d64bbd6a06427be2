using Casolet.Content.Things;

namespace Casolet.Content.Interface;

/// <summary>
/// 3D models for showing clothes without a person: clothes pegs and dressmaker's forms. They are seen from the front, and z points up.
/// </summary>
static class ClothesDisplayModels
{
    static readonly Light evening = Light.Room with { SunDirection = Vector3.Normalize(new(-.5f, .8f, .8f)) };

    /// <summary>A clothes peg. The clothes line runs through the model's origin.</summary>
    public static Model3D Peg(uint color)
    {
        var peg = Model3D.Part();
        var wood = Surfaces.Painted(color) with { Gloss = .4f };
        foreach (var side in new[] { -1f, 1 })
            peg.Add(wood, Block(V(-.5f, -.7f, -3.4f), V(.42f, .7f, 3.2f), .3f).Turn(Vector3.UnitY, side * 5).Move(side * .58f, 0, 0));
        peg.Add(Surfaces.Silver, Ring(Vector3.Zero, .75f, .2f).Turn(Vector3.UnitX, 90).Move(0, .9f, .2f));
        return peg;
    }

    /// <summary>The dressmaker's form for a gown. Its foot is at the origin, and the gown is drawn in front of it.</summary>
    public static Model3D Form(float tall)
    {
        var form = Model3D.Part();
        form.Add(Wood.Upright(Wood.Honey), Lathe(Vector3.Zero, .3f, (5.4f, 0), (5.2f, .9f), (1.6f, 2), (.9f, 3.4f), (.8f, tall - 17)));
        form.Add(Cloth.Linen(0xFFF1E0), Lathe(V(0, 0, tall - 18), .4f,
            (3.4f, 0), (4.4f, 1.6f), (2.7f, 6.5f), (3.9f, 10.5f), (3.3f, 13), (1.5f, 14.8f), (1.5f, 17)));
        form.Add(Wood.Honey, Lathe(V(0, 0, tall - 1.2f), .3f, (1.7f, 0), (1.8f, .5f), (.6f, 1.2f)), Ball(V(0, 0, tall + .9f), .9f));
        return form;
    }

    public static Picture Draw(Model3D thing, float turn, float pixelsPerUnit) =>
        new Renderer(thing.Solids, Camera.FromAngles(turn, 8, pixelsPerUnit), evening, 24).Draw();
}
