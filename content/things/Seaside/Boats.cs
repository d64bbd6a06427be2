namespace Casolet.Content.Things.Seaside;

/// <summary>Furniture made from boats.</summary>
public static class Boats
{
    public static Model3D BoatBed()
    {
        const float wide = 28, length = 45;
        var bed = Model3D.OnFloor(103220, SubTab.Bed, 28, 45).Sit(14, 19, 11.4);
        var boat = new Boat(wide, length, 9, 5);
        Shape Aboard(Shape shape) => Both(shape, boat.CreateInnerShape().Move(wide / 2, 0, 0), .8);
        bed.Add(Boat.Planks(SeasideParts.Sea, 6, p => p.Z), boat.Hull.Move(wide / 2, 0, 0));
        boat.AddRopeRail(bed, rail => rail.Move(wide / 2, 0, 0), p => p.Y - MathF.Abs(p.X - wide / 2), .75);
        bed.Add(Cloth.Felt(0xFFFAF0), Aboard(Block(V(0, 0, 3), V(wide, length, 9.6), 1)));
        foreach (float x in new[] { 8.8, 19.2 })
            bed.Add(Cloth.Felt(x < 10 ? 0xFFF3E2u : 0xF9BFB3u), Cushion(V(x, 6.8, 10.8), 4.9, 3.8, 1.9));
        var (low, high) = (V(0, 15.2, 4), V(wide, length, 11.4));
        bed.Add(Cloth.Spread(GetWavePatternColor, low, high),
            Emboss(Aboard(Block(low, high, 1.7)), .3, p => .25f * MathF.Sin(p.X * .6f + MathF.Sin(p.Y * .4f) * 2)));
        bed.Add(Cloth.Felt(SeasideParts.Foam), Aboard(Block(V(0, 12.4, 6), V(wide, 16.4, 12), 1.4)));
        bed.Add(Wood.Honey, Rod(V(wide / 2, 1.2, 2), V(wide / 2, 1.2, 45), .8, .6));
        var canvas = Cloth.Linen(0xFFF9EE) with { Pattern = p => Rgb(p.Z is > 22 and < 25.4f ? SeasideParts.Coral : 0xFFF9EEu) };
        bed.Add(canvas,
            Sail(P(.9, 13), P(13.6, 14), P(.9, 43)).Move(wide / 2, 1.4, 0),
            Sail(P(-.9, 13), P(-13.4, 14), P(-.9, 38)).Move(wide / 2, 1.4, 0));
        bed.Add(Surfaces.Painted(0xF7C866), SeasideParts.Starfish(2).Turn(Vector3.UnitY, 12).Move(wide / 2 + 4.4, 3, 18.4));
        bed.Add(Surfaces.Painted(SeasideParts.Coral), Slab(new(P(.4, 0), P(6, -1.6), P(.4, -3.4)), .5, .2).Move(wide / 2, 1.2, 45.4));
        return bed;
    }

    /// <summary>Creates a triangular sail that is slightly filled by the wind.</summary>
    static Shape Sail(Vector2 foot, Vector2 clew, Vector2 head)
    {
        var cloth = Slab(new(foot, clew, head), .5, .2);
        var middle = (foot + clew + head) / 3;
        return new(
            p => cloth.Distance(p with { Y = p.Y - 1.6f * MathF.Max(1 - (new Vector2(p.X, p.Z) - middle).Length() / 13, 0) }) * .85f,
            cloth.Low, cloth.High + V(0, 1.6, 0));
    }

    static Vector3 GetWavePatternColor(float x, float y)
    {
        // The quilt has rows of waves in two shades of blue, with white crests.
        var row = y / 4.2f + .22f * MathF.Abs(MathF.Sin(x * .52f + MathF.Floor(y / 4.2f) % 2 * 1.57f));
        var up = row - MathF.Floor(row);
        return Rgb(up < .17f ? 0xFDF8ECu : ((int)MathF.Floor(row) & 1) == 0 ? 0x6FB5E4u : 0x8CC8EEu);
    }

    /// <summary>A shelf made of an upright rowing boat.</summary>
    public static Model3D BoatShelf()
    {
        const float wide = 19, tall = 46, deep = 9;
        var shelf = Model3D.OnFloor(103230, SubTab.Shelf, 19, 10);
        var boat = new Boat(wide, tall, deep, .6f);
        Shape Upright(Shape shape) => shape.Turn(Vector3.UnitX, 90).Turn(Vector3.UnitZ, 180).Move(wide / 2, 0, 0);
        shelf.Add(Boat.Planks(SeasideParts.Coral, 4.6f, p => p.Y), Upright(boat.Hull));
        shelf.Add(Surfaces.Painted(SeasideParts.Foam), Rod(V(wide / 2, .5, 1), V(wide / 2, .5, 34), .6));
        boat.AddRopeRail(shelf, Upright, p => p.Z - MathF.Abs(p.X - wide / 2), .7);
        float[] boards = [2, 11.6f, 21.4f, 31];
        var hold = Upright(boat.CreateInnerShape(deep));
        foreach (var z in boards)
            shelf.Add(Wood.Honey, Both(Block(V(0, 1, z - 1.2), V(wide, deep, z), .3), hold.Grow(.3), .2));
        shelf.AddBooks(3.4f, 10.4f, boards[0], 5);
        shelf.Add(Surfaces.China(0x8FD3C1), Lathe(V(13.4, 5, boards[0]), .3, (1.5, 0), (2.2, 2.4), (1, 4.8), (1.3, 5.8)));
        shelf.Add(SeasideParts.Shell(0xF9B7AB), SeasideParts.Scallop(5.4).Turn(Vector3.UnitX, 10).Move(5.6, 3.8, boards[1]));
        shelf.AddBooks(9.6f, 16.6f, boards[1], 9);
        shelf.AddBookPile(V(12.4, 5, boards[2]), 2);
        shelf.Add(SeasideParts.Shell(0xFFE3C4), SeasideParts.Whelk(3).Turn(Vector3.UnitZ, 25).Move(12.6, 5, boards[2] + 2.6));
        shelf.Add(Surfaces.Painted(SeasideParts.Sea), Lathe(V(5.4, 5, boards[2]), .25, (1.7, 0), (2.2, 4), (1.8, 4), (1.6, 3)));
        shelf.Add(Surfaces.Painted(0xF7C866),
            Rod(V(5.8, 5, boards[2] + 2), V(6.8, 5, boards[2] + 7), .35),
            Egg(V(7, 5, boards[2] + 7.4), V(1, .4, 1.2)));
        shelf.Add(Surfaces.Painted(0xF7C866), SeasideParts.Starfish(2.6).Turn(Vector3.UnitX, 12).Move(wide / 2, 3.8, boards[3] + 2.2));
        return shelf;
    }
}
