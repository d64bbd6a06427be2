namespace Casolet.Content.Things.Cottage;

/// <summary>What one carries into a new home, and back out of it when all is in its place.</summary>
public static class Moving
{
    static readonly Surface Card = new(Rgb(0xE9C9A2)) { Grain = p => .02f * MathF.Sin((p.X + p.Y) * 7) };
    static readonly Surface Tape = new(Rgb(0xFFF3DC)) { Gloss = .5f };

    /// <summary>A new player learns to clear away with this one.</summary>
    public static Thing MovingBox() => Carton(103002, 13, 11, 9, 0xF2788C);

    public static Thing TallMovingBox() => Carton(103010, 11, 11, 15, 0x7CCBB5);

    static Thing Carton(int key, int wide, int deep, int tall, uint heart)
    {
        var box = Thing.OnFloor(key, SubTab.Cabinet, wide, deep).Carry(tall);
        box.Add(Card, Block(V(0, 0, 0), V(wide, deep, tall), .45));
        box.Add(Tape, Block(V(wide / 2d - 1.1, -.1, tall * .72), V(wide / 2d + 1.1, deep + .1, tall + .1), .1));
        box.Add(Stuff.Painted(heart) with { Gloss = .1f }, Slab(Heart(wide * .13), .5, .1).Move(wide / 2d, deep, tall * .36));
        return box;
    }
}
