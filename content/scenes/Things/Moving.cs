using Casolet.Content.Things;

namespace Casolet.Content.Scenes;

/// <summary>3D models of moving boxes and other objects that the characters bring to their new home.</summary>
static class Moving
{
    static readonly Surface card = new(Rgb(0xE9C9A2)) { Grain = p => .02f * MathF.Sin((p.X + p.Y) * 7) };
    static readonly Surface inside = new(Rgb(0xD6AE82));
    static readonly Surface packingTape = new(Rgb(0xFFF3DC)) { Gloss = .5f };

    public static Model3D Carton(float wide, float deep, float tall, uint heart)
    {
        var box = Model3D.Part((int)MathF.Round(wide), (int)MathF.Round(deep));
        box.Add(card, Block(V(0, 0, 0), V(wide, deep, tall), .45f));
        box.Add(packingTape, Block(V(wide / 2 - 1.1f, -.1f, tall * .72f), V(wide / 2 + 1.1f, deep + .1f, tall + .1f), .1f));
        box.Add(Surfaces.Painted(heart) with { Gloss = .1f }, Slab(ShapeHelper.Heart(wide * .13f), .5f, .1f).Move(wide * .5f, deep, tall * .36f));
        return box;
    }

    /// <summary>An open moving box. The flaps of its lid hang down.</summary>
    public static Model3D Open(float wide, float deep, float tall, uint heart)
    {
        var box = Model3D.Part((int)MathF.Round(wide), (int)MathF.Round(deep));
        box.Add(card, Cut(Block(V(0, 0, 0), V(wide, deep, tall), .4f), Block(V(.7f, .7f, 1), V(wide - .7f, deep - .7f, tall + 4), .2f), .15f));
        box.Add(inside, Block(V(.6f, .6f, .4f), V(wide - .6f, deep - .6f, 1.2f), .1f));
        var flap = Block(V(0, -.35f, 0), V(wide - 1, .35f, tall * .36f), .3f);
        box.Add(card, flap.Turn(Vector3.UnitX, 150).Move(.5f, deep + .2f, tall - .3f), flap.Turn(Vector3.UnitX, 28).Move(.5f, .2f, tall - .3f));
        var side = Block(V(-.35f, 0, 0), V(.35f, deep - 1, tall * .42f), .3f);
        box.Add(card, side.Turn(Vector3.UnitY, -62).Move(.2f, .5f, tall - .3f), side.Turn(Vector3.UnitY, 62).Move(wide - .2f, .5f, tall - .3f));
        box.Add(Surfaces.Painted(heart) with { Gloss = .1f }, Slab(ShapeHelper.Heart(wide * .11f), .5f, .1f).Move(wide * .5f, deep, tall * .3f));
        return box;
    }
}
