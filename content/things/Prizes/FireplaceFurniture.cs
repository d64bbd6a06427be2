/*
 * Builds a brick fireplace with a burning fire and a wing chair with a blanket, cocoa and
 * slippers. The two methods are independent and return a finished model. Shapes are often made
 * once and reused, by moving, scaling or growing them, so a change to one of them shows in several
 * places.
 */
namespace Casolet.Content.Things.Prizes;

[ObtainedBy(WayToObtain.Level)]
public static class FireplaceFurniture
{
    /// <summary>A fireplace with four Christmas stockings.</summary>
    public static Model3D StockingHearth()
    {
        // The surface for other things lies at the mantelpiece's top, z 26.4. It ends at y 9,
        // while the wood reaches 11, which leaves the front edge to the garland.
        var hearth = Model3D.OnFloor(104455, SubTab.Ornament, 34, 14).AddTopSurface(26.4, 2, 0, 32, 9)
            .AddLight(17, 10, 8, 0xFFB870, 30, style: LightStyle.Fire).AddEffect("Sparks", 17, 8.4, 6.6);
        var brick = Surfaces.Painted(0xE9967C) with
        {
            Gloss = .15f,
            Pattern = p =>
            {
                // Bricks are 5 long and 2.4 high, and odd rows shift by half a brick. Using x + y
                // continues the rows around the corners, where only y changes. At x 10, y 0 in row
                // 3, along is 2.5: the middle of a brick, not a joint.
                float row = MathF.Floor(p.Z / 2.4f), along = (p.X + p.Y) / 5 + row % 2 * .5f;
                var joint = p.Z / 2.4f - row < .13f || along - MathF.Floor(along) < .07f;
                return joint ? Rgb(0xF9DCC4) : Vector3.Lerp(Rgb(0xEFA088), Rgb(0xDB8268), HashNoise((int)MathF.Floor(along), (int)row));
            },
        };
        // The block is 16 wide and the rod's radius is 8, so the straight sides run smoothly into
        // the arch. Starting at y 2.4 keeps the back wall, which the dark plate then covers.
        var mouth = Both(
            Blend(0, Block(V(9, 2.4, 1.6), V(25, 30, 11), .6), Rod(V(17, 2.4, 10), V(17, 30, 10), 8)),
            Block(V(5, 2.4, 1.4), V(29, 30, 19), .3), .3);
        hearth.Add(brick, Cut(Block(V(2, 0, 0), V(32, 9.6, 25), .7), mouth, .4));
        hearth.Add(new Surface(Rgb(0x7A4A40)), Block(V(8, 1.4, 1.4), V(26, 2.6, 19), .2));
        hearth.Add(Wood.Honey, Block(V(0, 0, 24), V(34, 11, 26.4), .8));
        hearth.Add(Surfaces.Painted(0xF3E0CC), Block(V(1, 0, 0), V(33, 14, 1.6), .7));
        hearth.Add(Wood.Walnut,
            Rod(V(11.4, 6.4, 3), V(22.6, 7.4, 3), 1.4),
            Rod(V(12.4, 8.4, 2.9), V(22, 5, 3.6), 1.3),
            Rod(V(13, 6, 5), V(21.6, 7.6, 5), 1.2));
        hearth.Add(Flames.Create(V(17, 6, 5)));
        (float X, uint Wool)[] stockings = [(4.6f, 0xE85F66), (9.6f, 0x6FBF94), (24.4f, 0xE85F66), (29.4f, 0x6FA8DC)];
        foreach (var (x, wool) in stockings)
        {
            // Only the last stocking, at x 29.4, is larger. Scaling comes before the move, so it
            // grows around its cuff and not away from the mantelpiece.
            var size = x > 29 ? 1.3 : 1;
            hearth.Add(Cloth.Knitted(wool),
                Blend(.5, Rod(V(0, 0, 0), V(0, 0, -3.8), 1.2, 1.1), Rod(V(0, 0, -4), V(1.7, 0, -4.6), 1.15, 1)).Scale(size).Move(x, 11.2, 22.4));
            hearth.Add(Cloth.Felt(0xFFF8EC), Drum(V(0, 0, -.4), 1.6, 1.7, .6).Scale(size).Move(x, 11.2, 22.4));
        }
        hearth.AddFoliage([.. Enumerable.Range(0, 9).Select(i => V(3 + i * 3.5, 10.2, 27 - .5 * (i % 2)))], 1.6f, 0x5FA86A, 0xEE5A66);
        return hearth;
    }

    public static Model3D WingChair()
    {
        var chair = Model3D.OnFloor(104458, SubTab.Sofa, 21, 20).Sit(10.5, 12, 10.8);
        var cloth = Cloth.Velvet(0xD9646C);
        chair.Add(cloth,
            Block(V(1, 1, 2.8), V(20, 17.6, 8), 1.6),
            Blend(1.2,
                Block(V(2.4, .6, 6), V(18.6, 6, 25), 2.6),
                Block(V(1, 2, 11), V(5, 11, 23.4), 1.9), Block(V(16, 2, 11), V(20, 11, 23.4), 1.9)));
        var arm = Block(V(0, 3, 3), V(4.8, 18, 12.6), 2.3);
        chair.Add(cloth, arm, arm.Move(16.2, 0, 0));
        chair.Add(Cloth.Velvet(0xE67F84), Block(V(4.6, 5, 7), V(16.4, 18.6, 10.9), 1.7));
        // The first three buttons form the upper row, at x 7, 10.5 and 14. The last two sit lower,
        // at 8.75 and 12.25, between them.
        for (var i = 0; i < 5; i++)
            chair.Add(Surfaces.Gold, Ball(V(7 + i % 3 * 3.5 + (i > 2 ? 1.75 : 0), 6, i > 2 ? 17.4 : 20.8), .5));
        chair.AddLegs(Wood.Walnut, 3, 18, 3.2, 16, 3.2, 1.2);
        // Growing the arm by .5 and keeping a section of it gives a blanket that follows the
        // armrest's shape closely.
        var throwOver = Both(arm.Grow(.5), Block(V(-3, 7, 4.4), V(8, 15.4, 15), .3), .3);
        chair.Add(Cloth.Striped(0xFFF6E6, 0x6FBF94, Vector3.UnitY, 2.8) with { Grain = Cloth.Stitches }, throwOver);
        // A cup of cocoa with marshmallows stands on the armrest.
        chair.Add(Surfaces.China(0xFFF6E8),
            Lathe(V(18.6, 13, 12.4), .3, (1.3, 0), (1.7, .8), (1.7, 3.4), (1.3, 3.4), (1.2, 2.6)),
            Ring(Vector3.Zero, .95, .3).Turn(Vector3.UnitX, 90).Move(20.4, 13, 14.2));
        // The cocoa's top at z 15.3 stays below the cup's rim at 15.8, and the marshmallows start
        // at 15.1, so they float partly sunk.
        chair.Add(new Surface(Rgb(0x94583E)) { Gloss = .6f }, Drum(V(18.6, 13, 14.6), 1.4, .7, .2))
            .Add(new Surface(Rgb(0xFFF6F0)),
                Block(V(17.9, 12.4, 15.1), V(18.8, 13.3, 15.9), .25),
                Block(V(18.8, 13, 15.1), V(19.6, 13.8, 15.8), .25));
        chair.Add(Cloth.Knitted(0xFFF3DF), Pillow(V(10.6, 8.4, 14.2), 4.2, 8));
        foreach (var x in new[] { 8.4f, 12 })
            chair.Add(Cloth.Felt(0x8FB8E8), Blend(.4, Egg(V(x, 18.6, .8), V(1.2, 1.7, .75)), Ring(V(x, 17.8, 1.2), .7, .5)))
                .Add(Cloth.Felt(0xFFF8EC), Ball(V(x, 19.4, 1.7), .55));
        return chair;
    }
}
