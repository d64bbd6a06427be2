/*
 * Builds luggage and furniture for a train journey: a stack of suitcases, a dining table, a
 * station clock and a kitchen shaped like a steam engine. Each method creates a model, adds
 * surfaces with their shapes, and returns it. Colours, lacquer, suitcases and emblem come from
 * SleepingCarFurniture, so the two sets match. Several patterns repeat the centre of their shape
 * as plain numbers, and these have to be changed whenever the shape moves.
 */
using static Casolet.Content.Things.NightTrain.SleepingCarFurniture;

namespace Casolet.Content.Things.NightTrain;

/// <summary>Furniture and luggage for a train journey.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class TrainTravelFurniture
{
    /// <summary>A stack of suitcases with a hatbox and a teddy bear.</summary>
    public static Model3D SuitcaseTower()
    {
        var tower = Model3D.OnFloor(104963, SubTab.Cabinet, 24, 15);
        // Each case starts where the straps of the one below end, .2 above its height: 0 + 8.6 +
        // .2 gives 8.8, then 8.8 + 7.2 + .2 gives 16.2, and the hatbox follows at 22.6.
        tower.AddSuitcase(V(.6, 1, 0), 22.6, 12.4, 8.6, Leather);
        tower.AddSuitcase(V(2.6, 1.8, 8.8), 18.6, 11, 7.2, Green);
        tower.AddSuitcase(V(1.8, 2.4, 16.2), 16.4, 9.8, 6.2, Sun);
        // The suitcases have stickers.
        tower.Add(Surfaces.Painted(Wine), Drum(Vector3.Zero, 2, .5, .15).Turn(Vector3.UnitX, -90).Move(11.8, 13.2, 2.7))
            .Add(Surfaces.Painted(Cream), Slab(Star(1.3), .3, .1).Move(11.8, 13.9, 2.7));
        tower.Add(Surfaces.Painted(Night), Slab(Heart(1.9), .5, .15).Move(12, 12.9, 11.2));
        var box = V(8.4, 7.2, 22.6);
        var (wine, cream) = (Rgb(Wine), Rgb(Cream));
        // Nine waves around the box give nine wine and nine cream stripes of 20 degrees each. The
        // numbers 8.4 and 7.2 repeat the middle of the box.
        tower.Add(Cloth.Felt(Wine) with { Fuzz = .2f, Pattern = p => MathF.Sin(MathF.Atan2(p.Y - 7.2f, p.X - 8.4f) * 9) > 0 ? wine : cream },
            Drum(box, 4.9, 6.2, .5));
        tower.Add(Surfaces.Painted(Wine), Drum(box + V(0, 0, 5.4), 5.4, 2.1, .6)).Add(Surfaces.Gold, Ring(box + V(0, 0, 5.6), 5.3, .35));
        tower.Add(Cloth.Felt(Cream), Egg(box + V(-1.5, 0, 8.1), V(1.7, .8, 1)), Egg(box + V(1.5, 0, 8.1), V(1.7, .8, 1)), Ball(box + V(0, 0, 8), .7));
        tower.AddTeddyBear(V(16.2, 8.4, 22.4));
        return tower;
    }

    public static Model3D DiningCarTable()
    {
        // The area for other things starts at X 9 and so keeps clear of the lamp, whose shade
        // reaches from X 5 to 8.9.
        var table = Model3D.OnFloor(104964, SubTab.Table, 28, 20).AddTopSurface(15.4, 9, 1, 27, 19)
            .AddLight(5, 10, 22, reach: 22, shade: LampshadeType.Cloth);
        var cloth = Cloth.Linen(0xFFFAF0);
        table.Add(Lacquer, Lathe(V(14, 10, 0), .5, (7, 0), (6.4, 1.4), (1.8, 3), (1.5, 8), (2.6, 14)))
            .Add(Surfaces.Gold, Ring(V(14, 10, 1.6), 6.3, .45), Ring(V(14, 10, 8), 1.7, .6));
        table.Add(cloth, new Shape(static p =>
        {
            // The tablecloth hangs down in folds on all sides.
            float x = MathF.Abs(p.X - 14), y = MathF.Abs(p.Y - 10), fold = .35f * MathF.Sin((p.X + p.Y) * 1.5f) * Math.Clamp((15 - p.Z) / 5, 0, 1);
            // The folds start at height 15 and reach full depth at height 10, so the table top
            // stays flat. The hem waves between 9.1 and 10.1.
            float outer = MathF.Max(x - 13.4f, y - 9.4f) - fold, hem = 9.6f + .5f * MathF.Cos((p.X - p.Y) * .9f);
            // The inner Min makes the cloth hollow: a point belongs to it if it is within .9 of
            // the outer side or above 14.4. A point 2 inside the edge at height 12 gives 1.1 and
            // 2.4, both above zero, and so is empty space.
            return MathF.Max(MathF.Max(outer, p.Z - 15.4f), MathF.Max(hem - p.Z, MathF.Min(-outer - .9f, 14.4f - p.Z))) * .7f;
        }, V(0, 0, 8.8), V(28, 20, 15.5)));
        table.Add(Cloth.Felt(Wine), Block(V(11.4, -.1, 10.4), V(16.6, 20.1, 15.7), .3));
        // A small lamp with a fringe stands on the table.
        var lamp = V(5, 10, 15.4);
        table.Add(Surfaces.Gold, Lathe(lamp, .25, (2.1, 0), (1.7, .8), (.5, 1.6), (.45, 6)));
        // The 16 pleats run around X 5 and Y 10, the middle of the lamp. A static lambda can't
        // read the variable lamp, so the numbers are repeated here.
        table.Add(Surfaces.Lampshade(0xF58A94) with { Grain = static p => .12f * MathF.Sin(MathF.Atan2(p.Y - 10, p.X - 5) * 16) },
            Lathe(lamp + V(0, 0, 5), .35, (3.9, 0), (2.2, 4.4)));
        // The twelve beads hang at height 20.2, just below the edge of the shade at 20.4.
        for (var i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
            table.Add(Surfaces.Gold, Ball(lamp + V(cos * 3.6, sin * 3.6, 4.8), .42));
        }
        return table;
    }

    public static Model3D PlatformClock()
    {
        var clock = Model3D.OnFloor(104965, SubTab.Lamp, 14, 10).AddLight(7, 5, 35, 0xFFE8B4, 30);
        var foot = V(7, 5, 0);
        clock.Add(Lacquer, Lathe(foot, .5, (4.6, 0), (4, 2), (2, 3.6), (1.5, 6), (1.15, 26), (1.9, 28)));
        clock.Add(Surfaces.Gold, Ring(foot + V(0, 0, 2.4), 3.7, .5), Ring(foot + V(0, 0, 6.4), 1.5, .55), Ring(foot + V(0, 0, 26.6), 1.4, .55));
        foreach (var side in new[] { -1, 1 })
            clock.Add(Surfaces.Gold, BentRod(V(7 + side * 1.2, 5, 22), V(7 + side * 4.4, 5, 23), V(7 + side * 3.4, 5, 28.6), .5, .4));
        // Builds round parts around the Z axis, then tips them to face along Y and moves them to
        // the middle of the dial. The light and the pattern below use the same point, 7, 5, 35.
        Shape Facing(Shape shape) => shape.Turn(Vector3.UnitX, -90).Move(7, 5, 35);
        clock.Add(Lacquer, Facing(Drum(V(0, 0, -2.3), 7, 4.6, .9)))
            .Add(Surfaces.Gold, Facing(Ring(V(0, 0, 2.4), 6.3, .65)), Facing(Ring(V(0, 0, -2.4), 6.3, .65)), Ball(V(7, 5, 43), 1.3));
        var face = Surfaces.Lampshade(0xFFF8E4, .95f) with
        {
            Emission = .3f,
            Pattern = static p =>
            {
                var off = new Vector2(p.X - 7, p.Z - 35);
                // The angle counts from the top in twelfths of a turn, so a point straight towards
                // larger X gives 3. The variable near tells how far that is from the next full
                // hour, and values below .09 become a mark.
                float hour = MathF.Atan2(off.X, off.Y) / MathF.Tau * 12, near = MathF.Abs(hour - MathF.Round(hour));
                return Rgb(off.Length() is > 4.2f and < 5.1f && near < .09f ? 0x6A4A5Eu : 0xFFF8E4u);
            },
        };
        // The drum is 5.2 thick and the case 4.6, so it stands out .3 on both sides and one shape
        // makes both dials.
        clock.Add(face, Facing(Drum(V(0, 0, -2.6), 5.7, 5.2, .2)));
        // The hands change direction in X together with the side they are on, so both dials show
        // the same time to someone in front of them.
        foreach (var side in new[] { -1, 1 })
            clock
                .Add(Surfaces.Ink,
                    Rod(V(7, 5 + side * 2.9, 35), V(7 - side * 1.4, 5 + side * 2.9, 39), .4, .3),
                    Rod(V(7, 5 + side * 2.9, 35), V(7 + side * 2.4, 5 + side * 2.9, 36.2), .45, .35))
                .Add(Surfaces.Painted(Wine), Ball(V(7, 5 + side * 3, 35), .7));
        // A sign on the clock's post, with a star and a bar that looks like text
        clock.Add(Surfaces.Painted(Cream), Block(V(1, 4.2, 16), V(13, 5.8, 19.8), .6))
            .Add(Surfaces.Painted(Night), Slab(Star(1.2), 2.2, .15).Move(4.2, 5, 17.9), Block(V(6.4, 4, 17.3), V(11.2, 6, 18.4), .2));
        return clock;
    }

    /// <summary>A small kitchen for making tea, in the shape of a steam engine.</summary>
    public static Model3D TeaEngine()
    {
        // The puffs start .2 above the chimney, whose top is at 17.4 + 7.2 = 24.6.
        var engine = Model3D.OnFloor(104966, SubTab.Kitchen, 32, 16).AddEffect("Puffs", 5.6, 8, 24.8, size: 1.8);
        var wine = Surfaces.Painted(Wine) with { Gloss = 1.2f };
        engine.Add(Lacquer, Block(V(1.6, 3, 4.4), V(30.4, 13, 7), .7)).Add(Surfaces.Gold, Block(V(1.4, 2.8, 6.2), V(30.6, 13.2, 7), .35));
        foreach (double y in new[] { 2, 14 })
        {
            // The height of each wheel's middle equals r, which puts the small wheels and the
            // large one on the same ground.
            foreach (var (x, r) in new[] { (7.0, 3.4), (15, 3.4), (25, 4.6) })
            {
                engine.Add(wine,
                    Ring(Vector3.Zero, r - .6, .75).Turn(Vector3.UnitX, 90).Move(x, y, r),
                    Drum(V(0, 0, -.6), 1, 1.2, .3).Turn(Vector3.UnitX, 90).Move(x, y, r));
                // Three rods through the hub, 60 degrees apart, make six spokes.
                for (var i = 0; i < 3; i++)
                {
                    var (sin, cos) = MathF.SinCos(i * MathF.PI / 3);
                    engine.Add(wine, Rod(V(x - cos * (r - .8), y, r - sin * (r - .8)), V(x + cos * (r - .8), y, r + sin * (r - .8)), .35));
                }
            }
            engine.Add(Surfaces.Gold, Rod(V(7, y < 8 ? y - .9 : y + .9, 3), V(25, y < 8 ? y - .9 : y + .9, 3.6), .55));
        }
        // This kitchen looks like a steam locomotive. The boiler is a kettle with a smiling face.
        engine.Add(Lacquer, Drum(Vector3.Zero, 5.6, 18, .9).Turn(Vector3.UnitY, 90).Move(2.4, 8, 12.4));
        foreach (var x in new[] { 3.6, 9.6, 15.8 })
            engine.Add(Surfaces.Gold, Ring(Vector3.Zero, 5.5, .5).Turn(Vector3.UnitY, 90).Move(x, 8, 12.4));
        engine.Add(Surfaces.Painted(Cream), Drum(Vector3.Zero, 4.4, .8, .3).Turn(Vector3.UnitY, 90).Move(1.8, 8, 12.4))
            .Add(Surfaces.Gold,
                Lathe(V(5.6, 8, 17.4), .4, (1.7, 0), (1.5, 3), (2.9, 6.4), (2.6, 7.2)),
                Lathe(V(12.6, 8, 17.4), .4, (2.2, 0), (2.2, 1.4), (.8, 3)),
                Ball(V(12.6, 8, 20.8), .8));
        engine.Add(Surfaces.Ink,
            Egg(V(1.6, 6.3, 13.6), V(.35, .6, .8)), Egg(V(1.6, 9.7, 13.6), V(.35, .6, .8)),
            BentRod(V(1.65, 6.6, 11.2), V(1.5, 8, 10), V(1.65, 9.4, 11.2), .28, .28));
        engine.Add(Surfaces.Painted(0xF7A5A4), Egg(V(1.65, 5.2, 11.9), V(.25, .75, .55)), Egg(V(1.65, 10.8, 11.9), V(.25, .75, .55)));
        // A tap for hot water
        engine.Add(Surfaces.Gold,
            Rod(V(12.6, 13, 11), V(12.6, 15.4, 11), .65),
            Rod(V(12.6, 15.2, 11), V(12.6, 15.2, 9.4), .55),
            Rod(V(11.4, 14.6, 12.2), V(13.8, 14.6, 12.2), .4));
        // This kitchen looks like a steam locomotive. The driver's cab is a cupboard.
        var cab = Cut(Block(V(19.6, 2.4, 6.6), V(30.4, 13.6, 24), .8), Block(V(21.4, 4, 13.6), V(28.6, 20, 21.6), 1.2), .3);
        engine.Add(wine, cab).Add(Surfaces.Painted(Cream), Block(V(21, 3.6, 13.2), V(29, 4.4, 22), .2));
        // The rod rounds off the roof: 26.2 high along the middle and about 23.6 at the sides. It
        // is longer than the block at both ends, so only its curve shapes the result.
        engine.Add(Lacquer, Both(Block(V(18.2, 1, 22.6), V(31.8, 15, 30), .9), Rod(V(0, 8, 15.6), V(40, 8, 15.6), 10.6), .5))
            .Add(Surfaces.Gold, Block(V(19.2, 2, 12.6), V(30.8, 14, 13.6), .35));
        foreach (var (x, color) in new[] { (23.2, Night), (27, Sun) })
            engine.Add(Surfaces.China(color),
                Lathe(V(x, 10.6, 13.6), .2, (1.1, 0), (1.6, 2.4), (1.3, 2.4), (1.2, 1.6)),
                Ring(Vector3.Zero, .7, .25).Turn(Vector3.UnitX, 90).Move(x + 1.7, 10.6, 15));
        engine.AddRailwayEmblem(V(25, 13.9, 9.8), 1.1);
        return engine;
    }
}
