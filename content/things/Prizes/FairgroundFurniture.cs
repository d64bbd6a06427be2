/*
 * Builds a balloon seat, a duck carousel, a pumpkin coach and a doll's house by joining and
 * subtracting simple solids. A method starts with OnFloor, adds pairs of surface and shape, and
 * returns the finished model; the methods share no state and can be called in any order. In these
 * coordinates x runs across, y toward the front and z up from the floor. Patterns and cutters
 * repeat the measurements of the solids they belong to, so when you move or resize a solid, change
 * them too.
 */
using Casolet.Content.Things.Cottage;

namespace Casolet.Content.Things.Prizes;

/// <summary>Furniture that looks like fairground rides.</summary>
[ObtainedBy(WayToObtain.Contest)]
public static class FairgroundFurniture
{
    /// <summary>A seat in the basket of a hot-air balloon.</summary>
    public static Model3D BalloonSeat()
    {
        var balloon = Model3D.OnFloor(104508, SubTab.Sofa, 24, 24).Sit(12, 12, 7.4).AddLight(12, 12, 25, reach: 22, style: LightStyle.Fire);
        var middle = V(12, 12, 0);
        uint[] gores = [0xF08FA0, 0xFFF3DF, 0xF6C866, 0xFFF3DF, 0x86CDBB, 0xFFF3DF, 0x8FB8E8, 0xFFF3DF];
        // The angle around the balloon's axis becomes a color index. Atan2 divided by Tau lies
        // between -.5 and .5, so adding 1 prevents a negative index, which would throw. Times 16
        // it spans 8 to 24, and % 8 runs through the eight colors twice. At -90 degrees, (-.25 +
        // 1) * 16 = 12, which gives color 4.
        var silk = Cloth.Felt(0xFFF3DF) with
        {
            Fuzz = .25f,
            ShareOfLightFromLamps = .4f,
            Pattern = p => Rgb(gores[(int)MathF.Floor((MathF.Atan2(p.Y - 12, p.X - 12) / MathF.Tau + 1) * 16) % 8]),
        };
        // The sine is zero at multiples of 22.5 degrees, exactly where the silk changes color, so
        // the creases fall on the seams. Change this 8 together with the 16 in the pattern.
        balloon.Add(silk, Emboss(
            Blend(5, Egg(middle + V(0, 0, 37.4), V(11.6, 11.6, 11.4)), Lathe(middle, .6, (3, 24.6), (7, 30))), .4,
            p => .3f * MathF.Abs(MathF.Sin(MathF.Atan2(p.Y - 12, p.X - 12) * 8))));
        balloon.Add(Surfaces.Gold, Ring(middle + V(0, 0, 24.8), 3.2, .6), Ball(middle + V(0, 0, 49.2), 1));
        balloon.Add(Surfaces.Wicker(0xDDAA6E),
            Cut(Block(V(3.4, 3.4, .6), V(20.6, 20.6, 9.4), 2.6), Block(V(4.8, 4.8, 2.4), V(19.2, 19.2, 20), 2), .5));
        // The first cut makes a padded rim, and the second opens its front from x 7 to 17 as an
        // entrance.
        balloon.Add(Cloth.Felt(0xEF9BAA), Cut(
            Cut(Block(V(2.8, 2.8, 8.4), V(21.2, 21.2, 10.6), 1), Block(V(5.2, 5.2, 0), V(18.8, 18.8, 20), 1.6), .4),
            Block(V(7, 16, 7.6), V(17, 30, 20), .6), .4));
        balloon.Add(Cloth.Velvet(0xF9D98C), Cushion(V(12, 12, 5.6), 7, 7, 2.4));
        foreach (var x in new[] { -1, 1 })
            foreach (var y in new[] { -1, 1 })
            {
                balloon.Add(Wood.Honey, Rod(V(12 + x * 7.6, 12 + y * 7.6, 9), V(12 + x * 3, 12 + y * 3, 25), .42));
                balloon.Add(Cloth.Felt(0xC9A27A), Egg(V(12 + x * 9.2, 12 + y * 5, 5), V(1.2, 1.2, 1.9)));
                balloon.Add(Surfaces.Gold, Rod(V(12 + x * 9.2, 12 + y * 5, 6.6), V(12 + x * 8.6, 12 + y * 5, 9), .25));
            }
        balloon.Add(Surfaces.Silver, Drum(middle + V(0, 0, 22), 1.5, 1.6, .4))
            .Add(Surfaces.Lampshade(0xFFC56A), Lathe(middle + V(0, 0, 23.2), .3, (1.1, 0), (1.3, 1), (.2, 3)));
        return balloon;
    }

    public static Model3D DuckCarousel()
    {
        var ride = Model3D.OnFloor(104509, SubTab.Toy, 28, 28).AddLight(14, 14, 24, reach: 28).MarkAsRound();
        var middle = V(14, 14, 0);
        ride.Add(Surfaces.Painted(0xFFF3DF), Drum(middle, 13.6, 2, .7))
            .Add(Surfaces.China(0x9ADAEC) with { Gloss = 1.2f, Grain = p => .1f * MathF.Sin((p - V(14, 14, p.Z)).Length() * 3) },
                Drum(middle + V(0, 0, 1.6), 12.4, 1.2, .4));
        ride.Add(Surfaces.Gold, Lathe(middle, .5, (3, 2), (2, 4), (1.7, 24), (2.6, 27)), Ring(middle + V(0, 0, 2), 13.2, .45));
        var roof = Cloth.Felt(0xF08FA0) with
        {
            Fuzz = .2f,
            ShareOfLightFromLamps = .25f,
            Pattern = p => Rgb(((int)MathF.Floor((MathF.Atan2(p.Y - 14, p.X - 14) / MathF.Tau + 1) * 16) & 1) == 0 ? 0xF08FA0u : 0xFFF3DFu),
        };
        ride.Add(roof, Lathe(middle, .6, (13.4, 24), (13.6, 26.4), (7, 30.4), (1.4, 36)));
        for (var i = 0; i < 16; i++)
        {
            // The half step puts a scallop below the middle of a roof stripe. Because the roof
            // also has 16 stripes, even scallops hang under pink stripes and odd ones under cream.
            var (sin, cos) = MathF.SinCos((i + .5f) * MathF.Tau / 16);
            ride.Add(Cloth.Felt(i % 2 == 0 ? 0xF6C866u : 0x86CDBBu), Egg(middle + V(cos * 13, sin * 13, 24), V(2.3, 2.3, 1.7)));
            ride.Add(Surfaces.Lampshade(0xFFE9A6), Ball(middle + V(cos * 13.7, sin * 13.7, 26.4), .8));
        }
        for (var i = 0; i < 5; i++)
        {
            // i * 2 % 5 gives 0, 2, 4, 1, 3, so the heights are 5, 7.6, 10.2, 6.3 and 8.9: no two
            // ducks are level, and neighbors differ clearly.
            float turn = i * MathF.Tau / 5 + .5f, high = 5 + i * 2 % 5 * 1.3f;
            var (sin, cos) = MathF.SinCos(turn);
            var at = middle + V(cos * 9, sin * 9, 0);
            ride.Add(Surfaces.Gold, Rod(at + V(0, 0, 2), at + V(0, 0, 25), .42));
            // Each duck faces the next one on the carousel.
            var way = turn * 180 / MathF.PI;
            // Put works from the duck's origin, not from its middle. The subtracted vector is the
            // duck's point (2.8, 3.6), turned and scaled like the duck itself, so that this point
            // lands on the pole. If you change the scale, change both values of .95.
            ride.Put(Seaside.Bath.RubberDuck(), at + V(0, 0, high) - V(cos * 2.8 - sin * 3.6, sin * 2.8 + cos * 3.6, 0) * .95f, .95, way);
        }
        ride.Add(Surfaces.Gold, Ball(middle + V(0, 0, 36.6), 1.2))
            .Add(Cloth.Felt(0x8FB8E8), Slab(new(P(0, 0), P(5, 1.4), P(0, 3)), .6, .25).Move(14.2, 14, 37.4))
            .Add(Surfaces.Gold, Rod(middle + V(0, 0, 36), middle + V(0, 0, 41), .35));
        return ride;
    }

    public static Model3D PumpkinCoach()
    {
        var coach = Model3D.OnFloor(104522, SubTab.Sofa, 34, 28).Sit(17, 15, 11);
        var middle = V(17, 13, 15);
        var ribs = new Shape[10];
        for (var i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10 + .31f);
            ribs[i] = Egg(middle + V(cos * 6.2, sin * 5.6, 0), V(6, 5.8, 10.4));
        }
        // The hollow is an egg plus two thick rods that run forward to y 33, well past the shell,
        // and so open the front. The rods lie 2.8 apart in height, which makes the doorway taller
        // than it is wide: about 17 by 14 units.
        var inside = Blend(2,
            Egg(middle + V(0, 1, -1), V(9, 8.6, 8)),
            Rod(middle + V(0, 0, 1.4), middle + V(0, 20, 1.4), 7.2),
            Rod(middle + V(0, 0, -1.4), middle + V(0, 20, -1.4), 7.2));
        coach.Add(Surfaces.Painted(0xF6A04C) with { Gloss = .6f }, Cut(Blend(.8, [.. ribs, Egg(middle, V(8.4, 8.4, 10))]), inside, .8));
        coach.Add(Cloth.Velvet(0xE77C92), Block(V(9.4, 7, 6.4), V(24.6, 19.4, 10.8), 2), Block(V(9.8, 5.4, 8), V(24.2, 8.8, 19), 1.7));
        for (var i = 0; i < 5; i++)
            coach.Add(Surfaces.Gold, Ball(V(12 + i * 2.5, 8.9, 14 + i % 2 * 2), .45));
        coach.Add(Leaves.Greens[0], BentRod(middle + V(0, 0, 9), middle + V(0, 0, 14), middle + V(4, 1, 14.4), 1.7, 1))
            .Add(Leaves.Greens[1], Leaves.NotchedLeaf(6).Turn(Vector3.UnitY, -12).Turn(Vector3.UnitZ, 200).Move(16.4, 12.4, 26));
        foreach (var x in new[] { -1, 1 })
        {
            coach.Add(Surfaces.Gold,
                BentRod(V(17 + x * 8, 1.6, 9), V(17 + x * 9.4, 13, -1), V(17 + x * 8, 24.6, 9), .8, .8),
                BentRod(V(17 + x * 8, 24.6, 9), V(17 + x * 8, 28, 12.4), V(17 + x * 10.6, 25.4, 12), .7, .45));
            foreach (var y in new[] { 5f, 21 })
            {
                // Rings and drums are built flat around the z axis. The quarter turn must come
                // before the move, because it turns around the origin; afterwards the wheel's axis
                // lies along x, in line with the axles added below.
                Shape Upright(Shape shape) => shape.Turn(Vector3.UnitY, 90).Move(17 + x * 12, y, 5.4);
                coach.Add(Surfaces.Gold, Upright(Ring(Vector3.Zero, 4.6, .85)), Upright(Drum(V(0, 0, -.9), 1.3, 1.8, .5)));
                for (var i = 0; i < 3; i++)
                {
                    // A rod crosses the whole wheel and counts as two spokes, so three rods 60
                    // degrees apart give six even spokes.
                    var (sin, cos) = MathF.SinCos(i * MathF.PI / 3 + .3f);
                    coach.Add(Surfaces.Gold,
                        Rod(V(17 + x * 12, y + cos * 4.4, 5.4 + sin * 4.4), V(17 + x * 12, y - cos * 4.4, 5.4 - sin * 4.4), .45));
                }
            }
        }
        foreach (var y in new[] { 5f, 21 })
            coach.Add(Wood.Walnut, Rod(V(5, y, 5.4), V(29, y, 5.4), .8));
        coach.Add(Surfaces.Gold, Rod(V(13, 20, 5.4), V(13, 25, 3.4), .5), Rod(V(21, 20, 5.4), V(21, 25, 3.4), .5))
            .Add(Surfaces.Painted(0xFFF3DF), Block(V(11, 22.6, 2.6), V(23, 27.4, 4.4), .7));
        return coach;
    }

    /// <summary>A large doll's house with four furnished rooms and an attic.</summary>
    public static Model3D GrandDollhouse()
    {
        const float wide = 32, deep = 14, eaves = 25;
        var house = Model3D.OnFloor(104510, SubTab.Toy, 32, 16);
        var gable = new Outline(P(.6, 1.4), P(wide - .6, 1.4), P(wide - .6, eaves), P(wide / 2, eaves + 12), P(.6, eaves));
        // The cutters start at y 2 and run to y 30, past the front at 14, so the back wall stays
        // and the rooms are open in front. The gaps between them leave inner walls and floors 1.2
        // thick. For the attic, a square turned by 45 degrees trims a block into a room with a
        // sloping ceiling that stays below the roof.
        var rooms = Blend(0,
            Block(V(1.8, 2, 2.6), V(15.4, 30, 12.8), .3),
            Block(V(16.6, 2, 2.6), V(wide - 1.8, 30, 12.8), .3),
            Block(V(1.8, 2, 14), V(15.4, 30, 24.2), .3),
            Block(V(16.6, 2, 14), V(wide - 1.8, 30, 24.2), .3),
            Both(
                Block(V(7.4, 2, 25.6), V(24.6, 30, 33), .3),
                Block(V(-9, -20, -9), V(9, 40, 9), .2).Turn(Vector3.UnitY, 45).Move(wide / 2, 0, 21.6), .2));
        uint[] papers = [0xFBD9DF, 0xFFF0C9, 0xCDEBE1, 0xD3E2F8];
        // The outside is tested first: rooms begin at x 1.8 and y 2, so the limit of 1.7 separates
        // outer faces from wallpaper. Right adds 1 and upstairs adds 2 to the paper index, so a
        // point at x 20, z 18 gets paper 3. The last factor darkens half of each .83 unit stripe.
        var walls = Surfaces.Painted(0xF4A6B4) with
        {
            Gloss = .2f,
            Emission = .12f,
            Pattern = p => p.Y > deep - .9f || p.Y < 1.7f || p.X < 1.7f || p.X > wide - 1.7f ? Rgb(0xF4A6B4)
                : p.Z > 25 ? Rgb(0xFFF3DF) : Rgb(papers[(p.X > wide / 2 ? 1 : 0) + (p.Z > 13.4f ? 2 : 0)]) * ((p.X * 1.2f % 1) < .5f ? 1 : .93f),
        };
        house.Add(walls, Cut(Slab(gable, deep, .5).Move(0, deep / 2, 0), rooms, .15));
        house.Add(Surfaces.Painted(0x9ED08C), Block(V(0, 0, 0), V(wide, 16, 1.8), .7));
        foreach (var z in new[] { 2.5f, 13.9f })
            house.Add(Wood.Honey, Block(V(1.4, 1.8, z - .3), V(wide - 1.4, deep - .2, z + .25), .1));
        // The slab starts at the left eaves and rises along the gable. Its far end, 20.6 units up
        // the slope, comes to about x 15.9, z 37.2, next to the gable's top at (16, 37). The
        // mirrored copy meets it there.
        var half = Block(V(-1, -.4, -.7), V(20.6, deep + .8, .9), .6).Turn(Vector3.UnitY, -37.6).Move(-.4, 0, eaves - .4);
        var tile = Surfaces.Painted(0x7CC4B3) with
        {
            Gloss = .3f,
            Pattern = p => Rgb(((int)MathF.Floor(p.Z / 1.7f) & 1) == 0 ? 0x86CDBBu : 0x73BBAAu),
        };
        house.Add(tile, half, half.Mirror().Move(wide, 0, 0));
        house.Add(Surfaces.Painted(0xFFF3DF), Block(V(23, 5, 30), V(26.4, 8.4, 38.6), .4))
            .Add(Surfaces.Painted(0xEE7F72), Block(V(22.6, 4.6, 37.8), V(26.8, 8.8, 39.2), .5));
        // The doll's house has windows at the back and at the sides.
        void Pane(Vector3 at, double turn)
        {
            // The window is built around the origin and turned before it is moved, so one shape
            // serves the back and the side walls.
            house.Add(Surfaces.Painted(0xFFF3DF), Block(V(-2.4, -.5, 0), V(2.4, .5, 6.4), .4).Turn(Vector3.UnitZ, turn).Move(at));
            foreach (var side in new[] { -1, 1 })
                house.Add(Surfaces.China(0xA9DDF2), Block(V(side * 1 - .75, -.7, 1), V(side * 1 + .75, .7, 5.4), .2)
                    .Turn(Vector3.UnitZ, turn).Move(at));
        }
        foreach (var z in new[] { 5.4f, 16.4f })
        {
            Pane(V(8.6, .3, z), 0);
            Pane(V(23.4, .3, z), 0);
            Pane(V(.7, 8, z), 90);
            Pane(V(wide - .7, 8, z), 90);
        }
        // Downstairs are a living room and a kitchen, upstairs a bedroom and a bathroom. A cat sleeps in the attic.
        house.Put(Seats.Sofa(), V(2.8, 4, 2.7), .3);
        house.Put(Tables.LowTable(), V(6, 9.6, 2.7), .2);
        house.Put(Kitchen.Fridge(), V(17.4, 3.6, 2.7), .27);
        house.Put(Kitchen.DiningTable(), V(22.6, 5.4, 2.7), .32);
        // The quarter turn points the bed's depth toward lower x, so it is placed by its right
        // side, near the wall at 15.4.
        house.Put(Candy.Beds.GingerbreadBed(), V(14.9, 4.4, 14.1), .28, 90);
        house.Put(Seaside.Bath.ShellTub(), V(18, 4.8, 14.1), .34);
        house.Put(FurnitureAnimals.SleepingCat(0xF6B877, 0xE08F48), V(16, 9, 25.7), .9);
        return house;
    }
}
