/*
 * Builds eight small models: ornaments, a planter, a lamp and three pieces for the wall. Each
 * method works alone: it creates a Model3D, adds shapes with their surfaces and returns it, and
 * what repeats is made in loops over small tables of positions and colours. Local functions carry
 * a shape from its own origin to its place, so scaling and turning have to come before the move.
 * Patterns and embossing get points in the coordinates of the model, so their centres repeat those
 * of the shapes and must change with them.
 */
namespace Casolet.Content.Things.Gifts;

/// <summary>Small gifts from friends, as thanks for furnishing their rooms.</summary>
[ObtainedBy(WayToObtain.Friend)]
public static class SmallThankYouGifts
{
    /// <summary>
    /// A glass jar full of sewing buttons, with a cloth cover.
    /// </summary>
    public static Model3D ButtonJar()
    {
        var jar = Model3D.OnTables(104323, SubTab.Ornament, 8, 8).MarkAsRound();
        var middle = V(4, 4, 0);
        var buttons = Model3D.Part();
        uint[] colors = [0xF2707C, 0xFFD966, 0x5FC0AE, 0x74A4F0, 0xFFF6E8, 0xF59A55, 0xB59CEC];
        // The 33 buttons form three rings of 11. Each ring starts 19 degrees further, so that
        // buttons do not stand straight above each other. Button 12 is in row 1 at 360 / 11 + 19 =
        // 51.7 degrees.
        for (var i = 0; i < 33; i++)
        {
            // Place the sewing buttons directly behind the glass of the jar.
            var (row, turn) = (i / 11, i % 11 * 360 / 11f + i / 11 * 19);
            // Cut gets its two holes as one shape. The tiny blend of .01 joins the rods almost
            // without rounding.
            var button = Cut(
                Drum(V(0, 0, -.3), 1.05, .6, .2),
                Blend(.01, Rod(V(-.36, 0, -1), V(-.36, 0, 1), .2), Rod(V(.36, 0, -1), V(.36, 0, 1), .2)), .05);
            // A step of 3 through seven colours gives seven neighbours in a row seven different
            // colours. The button is first spun on its own axis, then tipped up and moved out by
            // 2.7. Only then does the turn carry it around the jar, so the move to the middle must
            // come last.
            buttons.Add(Surfaces.Painted(colors[(i * 3 + row) % colors.Length]),
                button.Turn(Vector3.UnitZ, HashNoise(i, 1) * 180).Turn(Vector3.UnitX, -72 + HashNoise(i, 2) * 20)
                    .Move(0, 2.7, 1.5 + row * 1.8 + HashNoise(i, 4) * .4).Turn(Vector3.UnitZ, turn).Move(middle));
        }
        // The buttons are only a thin layer at the glass. This drum fills the space behind them,
        // so one cannot look through the gaps to the other side.
        buttons.Add(Surfaces.Painted(0xE8C79A), Drum(middle + V(0, 0, .6), 2.3, 5.4, .4));
        // The buttons are not added to the jar as shapes: they reach it through the glass surface
        // that is made around them. They have to be complete before this line.
        jar.Add(GlassSurfaces.Around(buttons, 0xC9E8EE), Lathe(middle, .6, (3.2, 0), (3.5, 1), (3.5, 5.8), (2.8, 7)));
        // The jar has a cloth cover with a ribbon, and a large button on top.
        var cap = Lathe(middle + V(0, 0, 6.4), .3, (3.7, 0), (3.1, .9), (2.9, 2), (1, 2.5));
        // The sine makes ten folds around the axis at (4, 4), which is the middle of the jar.
        jar.Add(Cloth.Dotted(0xF08A9C, 0xFFF6EA, Vector3.UnitX, Vector3.UnitY, 2.1, .42),
            Emboss(cap, .3, p => .16f * MathF.Sin(MathF.Atan2(p.Y - 4, p.X - 4) * 10)));
        jar.Add(Surfaces.Painted(0xFFF3DF), Ring(middle + V(0, 0, 7.4), 2.9, .32));
        // The rods run from z = 8 to z = 12 and so go right through the button, which lies between
        // 8.7 and 9.3.
        jar.Add(Surfaces.Gold, Cut(
            Drum(middle + V(0, 0, 8.7), 1.5, .6, .25),
            Blend(.01, Rod(V(3.5, 4, 8), V(3.5, 4, 12), .24), Rod(V(4.5, 4, 8), V(4.5, 4, 12), .24)), .05));
        return jar;
    }

    /// <summary>A lamp in the shape of a hot-air balloon.</summary>
    public static Model3D BalloonistLamp()
    {
        // The light is at z = 14, inside the balloon, which reaches from 10.4 to 19.7.
        var lamp = Model3D.OnTables(104333, SubTab.Lamp, 9, 9).AddLight(4.5, 4.5, 14, reach: 22, shade: LampshadeType.Cloth);
        var middle = V(4.5, 4.5, 0);
        // The balls form a cloud that would reach below the table, for example to .9 - 1.8 = -.9.
        // The block cuts it flat at z = 0.
        lamp.Add(new Surface(Rgb(0xFFFDF8)) { Fuzz = .4f, Emission = .1f }, Blend(.6, Both(
            Blend(.6,
                Ball(middle + V(-1.9, 0, .9), 1.7), Ball(middle + V(1.8, .6, .9), 1.8),
                Ball(middle + V(.2, -1.4, .9), 1.7), Ball(middle + V(0, 1.8, .8), 1.5)),
            Block(V(0, 0, 0), V(9, 9, 5), .1), .3)));
        // The drum starts at 3.6 and ends above the rim, so it opens the basket at the top and
        // leaves a floor from 2.2 to 3.6.
        lamp.Add(Surfaces.Wicker(0xD9A468),
            Cut(Lathe(middle + V(0, 0, 2.2), .4, (1.9, 0), (2.4, 3)), Drum(middle + V(0, 0, 3.6), 1.7, 4, .1), .1),
            Ring(middle + V(0, 0, 5.2), 2.3, .4));
        // The balloon has only three ropes. The fourth one would hide the pilot's face.
        foreach (var (x, y) in new[] { (-2.2, 0.0), (2.2, 0), (0, -2.2) })
            lamp.Add(Surfaces.Paper, Rod(middle + V(x, y, 5), middle + V(x * 1.1, y * 1.1, 11.4), .18));
        uint[] bands = [0xF2707C, 0xFFE3A0, 0x6CC4B4, 0xFFE3A0];
        // The colours are converted once here, and not again for every point of the pattern.
        var paints = Array.ConvertAll(bands, Rgb);
        var ball = Lathe(middle + V(0, 0, 10.4), .5, (2, 0), (3.7, 2.4), (4.4, 4.8), (3.8, 7.4), (1.7, 9), (.2, 9.3));
        // The angle is divided into 12 stripes of 30 degrees. Atan2 can be negative, so 24 is
        // added to keep the index positive; as a multiple of 4 it does not shift the colours. An
        // angle of -90 degrees gives -3 + 24 = 21 and so paints[1]. The bulges have the same 30
        // degrees, which puts their grooves on the borders of the stripes. Twelve is also a
        // multiple of 4, so the colours meet without a break at the back.
        lamp.Add(Surfaces.Lampshade(0xFFE3A0, .6f) with
        {
            Pattern = p => paints[(int)MathF.Floor(MathF.Atan2(p.Y - 4.5f, p.X - 4.5f) / MathF.Tau * 12 + 24) % 4],
        }, Emboss(ball, .2, p => .14f * MathF.Abs(MathF.Sin(MathF.Atan2(p.Y - 4.5f, p.X - 4.5f) * 6))));
        lamp.Add(Surfaces.Gold, Ring(middle + V(0, 0, 10.5), 2.1, .35));
        // The balloon's pilot is a bear.
        var head = Ball(middle + V(0, .3, 7), 1.7);
        lamp.Add(Cloth.Felt(0xC98A58), head, Ball(middle + V(-1.2, .2, 8.4), .65), Ball(middle + V(1.2, .2, 8.4), .65));
        lamp.Add(Cloth.Felt(0xFFE3C0), Egg(middle + V(0, 1.8, 6.6), V(.8, .4, .6)));
        lamp.Add(Surfaces.Ink, Ball(middle + V(0, 2.2, 6.9), .25));
        // Face gets the head and its centre, so this point must match the one in the ball above.
        lamp.Face(head, middle + V(0, .3, 7), .5, .24, .15);
        return lamp;
    }

    /// <summary>
    /// A snail that carries plants in an opening of its shell.
    /// </summary>
    public static Model3D SnailPlanter()
    {
        var snail = Model3D.OnTables(104321, SubTab.Plant, 12, 7);
        var skin = Surfaces.China(0xF9CF9A);
        // The foot has a wavy edge, and becomes narrow towards the tail.
        var foot = Curve(a => P(4.9 + 4.8 * Math.Cos(a), Math.Sin(a) * (2.6 + 1.9 * Math.Cos(a)) * (1 + .07 * Math.Sin(a * 11))), 120);
        // The outline of the foot stands upright at first, and the turn of 90 degrees lays it
        // flat. The move by .55, half its thickness, puts the underside at z = 0. The wide end is
        // at x = 9.7, below the head.
        snail.Add(skin, Blend(.6, Slab(foot, 1.1, .4).Turn(Vector3.UnitX, 90).Move(0, 3.2, .55), Rod(V(8.6, 3.6, 1.2), V(9.7, 4.6, 4), 1.4, 1.4)));
        var (head, middle) = (Ball(V(9.7, 4.8, 5), 2.1), V(9.7, 4.8, 5));
        snail.Add(skin, head, Rod(V(9, 4.8, 6.6), V(8.6, 4.8, 8), .35), Rod(V(10.4, 4.8, 6.6), V(10.8, 4.8, 8), .35));
        snail.Add(Surfaces.China(0xF29AA4), Ball(V(8.6, 4.8, 8.3), .65), Ball(V(10.8, 4.8, 8.3), .65));
        snail.Face(head, middle, .36, .4, .25);
        snail.Add(Surfaces.Ink, BentRod(V(9.35, 6.85, 4.7), V(9.7, 7, 4.2), V(10.05, 6.85, 4.7), .16, .16));
        // The drum is centred along its axis, so after the turn it reaches 2.6 to each side of y =
        // 3. Its lowest point is 4.2 - 3.5 = .7, which sinks it into the foot.
        var shell = Drum(V(0, 0, -2.6), 3.5, 5.2, 1.1).Turn(Vector3.UnitX, 90).Move(5, 3, 4.2);
        var (deep, pale) = (Rgb(0x58B3A6), Rgb(0xD5F1E6));
        snail.Add(Surfaces.China(0x58B3A6) with
        {
            Pattern = p =>
            {
                // The position is measured from the axis of the shell. The value of around goes
                // from -.5 to .5 for a full turn, and far grows by 1 for every 1.5 units of
                // distance.
                float x = p.X - 5, z = p.Z - 4.2f, around = MathF.Atan2(z, x) / MathF.Tau, far = MathF.Sqrt(x * x + z * z) / 1.5f;
                // The sign changes at the middle of the shell, because the two flat sides are seen
                // from opposite directions. This way the spiral winds the same way on both.
                var spiral = far - around * (p.Y > 3 ? 1 : -1);
                // A point is pale where the spiral is near a whole number. At angle 0, a distance
                // of 1.5 gives 1 and is pale, while 2.25 gives 1.5 and is deep. Where the angle
                // jumps by a whole turn the value jumps by 1, which rounding removes, so no seam
                // shows. Beyond 2.1 * 1.5 = 3.15 the edge stays plain.
                return far < 2.1f && MathF.Abs(spiral - MathF.Round(spiral)) < .17f ? pale : deep;
            },
        }, Cut(shell, Drum(V(5, 3, 6.6), 2, 4, .2), .3));
        // The soil starts below the bottom of the opening and is .1 wider, so no gap shows around
        // it. Its top at 7.1 stays below the top of the shell at 7.7.
        snail.Add(Surfaces.Soil, Drum(V(5, 3, 6.2), 2.1, .9, .2));
        // Succulents that look like roses grow in the snail's shell.
        foreach (var (x, y, size, color) in new[] { (4.2, 2.6, 1f, 0x76BC8Eu), (6.2, 3.7, .8f, 0xF29AA4u), (5.9, 1.8, .6f, 0xA7D07Eu) })
            for (var i = 0; i < 11; i++)
                snail.Add(Surfaces.Leaf(color),
                    Egg(V(size * (1 - i * .07), 0, 0), V(.85 * size, .5 * size, .3 * size))
                        .Turn(Vector3.UnitY, -12 - i * 6).Turn(Vector3.UnitZ, i * 137.5).Move(x, y, 7.4 + i * .09 * size));
        return snail;
    }

    /// <summary>
    /// Four leaning teacups on top of each other, with a small animal in the highest one.
    /// </summary>
    public static Model3D TowerOfTeacups()
    {
        var tower = Model3D.OnTables(104328, SubTab.Ornament, 8, 8);
        (double X, double Z, double Lean, double Size, uint Color, uint Rim)[] cups =
        [
            (4, .4, 0, 1.2, 0x7CC9BC, 0xFFF3DF), (4.3, 4.3, 7, 1.05, 0xFFF3DF, 0xF2707C),
            (3.7, 7.7, -8, .95, 0xF5A0B0, 0xFFF3DF), (4.1, 10.8, 5, .9, 0xFFD76E, 0xFFF3DF),
        ];
        // The parts of the tuple are taken by position, so their order must match the table of
        // cups. The index only sets the direction of the handle.
        foreach (var (i, (x, z, lean, size, color, rim)) in cups.Index())
        {
            // Each cup is designed upright at the origin. The lean comes after the turn of i * 100
            // degrees, so cups tip along x wherever their handles point. The move is last, or the
            // scale would change the position too.
            Shape Lay(Shape part) => part.Scale(size).Turn(Vector3.UnitZ, i * 100).Turn(Vector3.UnitY, lean).Move(x, 4, z);
            tower.Add(Surfaces.China(rim), Lay(Lathe(V(0, 0, -.2), .15, (1.4, 0), (2.9, .5), (2.9, .75), (1.4, .4))));
            // The inner shape starts 1 above the outer one and ends higher, which leaves a thick
            // bottom and an open top.
            tower.Add(Surfaces.China(color),
                Lay(Cut(Lathe(V(0, 0, .2), .3, (1.2, 0), (2, 1), (2.3, 2.9)), Lathe(V(0, 0, 1.2), .2, (1.1, 0), (1.9, 2.4)), .15)),
                Lay(Ring(Vector3.Zero, .75, .26).Turn(Vector3.UnitX, 90).Move(2.7, 0, 1.8)));
            tower.Add(Surfaces.China(rim), Lay(Ring(V(0, 0, 2.95), 2.15, .22)));
        }
        // The animal is placed relative to this point, the centre of its head. Change it when the
        // height of the top cup changes.
        var at = V(4.2, 4, 14.2);
        var head = Blend(.3, Ball(at, 1.2), Ball(at + V(0, 1, -.25), .6));
        tower.Add(Cloth.Felt(0xC9B6E8), head,
            Egg(at + V(0, 0, -1.5), V(1.2, 1.2, 1.2)),
            Egg(at + V(-1.1, -.1, 1.1), V(.8, .3, .8)), Egg(at + V(1.1, -.1, 1.1), V(.8, .3, .8)),
            Ball(at + V(-.9, 1.5, -1.2), .38), Ball(at + V(.9, 1.5, -1.2), .38));
        tower.Add(Cloth.Felt(0xF9B4BC),
            Egg(at + V(-1.1, .15, 1.1), V(.5, .22, .5)), Egg(at + V(1.1, .15, 1.1), V(.5, .22, .5)),
            Ball(at + V(0, 1.65, -.1), .24));
        tower.Add(Surfaces.Ink, Ball(at + V(-.55, 1, .3), .2), Ball(at + V(.55, 1, .3), .2));
        return tower;
    }

    /// <summary>
    /// Two owls on a branch, wrapped in the same scarf.
    /// </summary>
    public static Model3D OwlsInOneScarf()
    {
        var owls = Model3D.OnTables(104324, SubTab.Ornament, 11, 7);
        // The rod would reach to .9 - 1.3 = -.4, so the block flattens the branch at z = 0.
        owls.Add(Wood.Honey, Both(Rod(V(.8, 3.5, .9), V(10.2, 3.5, .9), 1.3), Block(V(0, 0, 0), V(11, 7, 4), .2), .2));
        foreach (var (x, size, coat, belly) in new[] { (3.3, 1.0, 0x8E7CCCu, 0xE9DDFBu), (7.7, .86, 0xEF9A6Au, 0xFFEBCFu) })
        {
            var at = V(x, 3.4, 2);
            // Offsets are multiplied by the size of the owl and start at its feet, so one set of
            // numbers builds both owls. The radii do not pass through here and need their own
            // factor.
            Vector3 Up(double side, double front, double up) => at + V(side, front, up) * (float)size;
            var body = Blend(.6, Egg(Up(0, 0, 2.8), V(2.4, 2.1, 2.9) * (float)size), Ball(Up(0, 0, 6.3), 2.3 * size));
            // Each owl has one wing, on its outer side: the owl at x = 3.3 gets -2.2 and the one
            // at 7.7 gets 2.2. The inner sides stay free where the owls sit close together.
            owls.Add(Cloth.Felt(coat), body,
                Rod(Up(-1.4, 0, 7.7), Up(-2, 0, 9.4), .7 * size, .2),
                Rod(Up(1.4, 0, 7.7), Up(2, 0, 9.4), .7 * size, .2),
                Egg(Up(x < 5 ? -2.2 : 2.2, .1, 2.8), V(.6, 1.4, 2) * (float)size));
            owls.Add(Cloth.Felt(belly),
                Egg(Up(0, 1.2, 2.4), V(1.6, 1.2, 2) * (float)size),
                Egg(Up(-.95, 1.5, 6.5), V(1.15, .95, 1.2) * (float)size),
                Egg(Up(.95, 1.5, 6.5), V(1.15, .95, 1.2) * (float)size));
            owls.Add(Surfaces.Ink, Ball(Up(-.85, 2.3, 6.6), .5 * size), Ball(Up(.85, 2.3, 6.6), .5 * size));
            owls.Add(Surfaces.Painted(0xF7B84C),
                Rod(Up(0, 2.3, 6), Up(0, 2.8, 5.4), .42 * size, .12),
                Egg(Up(-.8, 1.9, .1), V(.6, .7, .35)), Egg(Up(.8, 1.9, .1), V(.6, .7, .35)));
        }
        var wool = Cloth.Striped(0xF06878, 0xFFF3DF, Vector3.UnitX, 2.2) with { Grain = Cloth.Stitches };
        // A ring around each neck and a rod in front are blended into one piece, so the scarf has
        // no visible joints. The heights 6.3 and 5.8 follow the necks of the larger and the
        // smaller owl.
        owls.Add(wool, Blend(.4, Ring(V(3.3, 3.5, 6.3), 2, .72), Ring(V(7.7, 3.5, 5.8), 1.75, .7), Rod(V(3.8, 5.3, 6.2), V(7.2, 5.2, 5.7), .72)));
        // The hanging end needs a surface of its own, because its stripes follow z instead of x.
        owls.Add(Cloth.Striped(0xF06878, 0xFFF3DF, Vector3.UnitZ, 1.6) with { Grain = Cloth.Stitches },
            Block(V(8.1, 5, 2.6), V(9.6, 5.7, 6), .3).Turn(Vector3.UnitX, -4));
        return owls;
    }

    /// <summary>A board on which spare keys hang.</summary>
    public static Model3D SpareKeys()
    {
        var board = Model3D.OnWall(104332, SubTab.WallOrnament, 14, 3);
        board.Add(Surfaces.Painted(0x8CC9E8), Slab(new(P(-5.6, 0), P(5.6, 0), P(5.6, 8), P(0, 13), P(-5.6, 8)), 1.2, .4).Move(7, .7, 4));
        // Both halves of the roof start at the ridge above x = 7. An angle of 139 is 180 - 41, so
        // the left half falls as steeply as the right one. The block is equally thick on both
        // sides of its axis, so turning it over does not change its height.
        foreach (var side in new[] { -1, 1 })
            board.Add(Surfaces.Painted(0xF0707C),
                Block(V(0, 0, -.7), V(9, 2, .7), .4).Turn(Vector3.UnitY, side > 0 ? 41 : 139).Move(7, 0, 17.6));
        board.Add(Surfaces.Painted(0xFFF6E8), Slab(Heart(1.9), .6, .2).Move(7, 1.5, 12.2));
        board.Add(Wood.Honey, Block(V(1.8, .8, 7), V(12.2, 1.9, 8.8), .35));
        uint[] tags = [0xFFD25C, 0xF59A55, 0x62C0A4];
        for (var i = 0; i < 3; i++)
        {
            // The keys are at x = 3.7, 7 and 10.3. The middle one hangs 1 lower: low is subtracted
            // from the ring, the shaft, the bit and the tag, but not from the hook.
            double x = 3.7 + i * 3.3, low = i == 1 ? 1 : 0;
            board.Add(Surfaces.Gold,
                Rod(V(x, 1.6, 7.8), V(x, 2.6, 8), .28),
                Ring(Vector3.Zero, 1, .32).Turn(Vector3.UnitX, 90).Move(x, 2.3, 6.8 - low),
                Rod(V(x, 2.3, 5.8 - low), V(x, 2.3, 1.8 - low), .34),
                Block(V(x, 2, 1.8 - low), V(x + 1.3, 2.6, 2.4 - low), .1),
                Block(V(x, 2, 3 - low), V(x + 1, 2.6, 3.6 - low), .1));
            board.Add(Surfaces.Painted(tags[i]), Slab(Rounded(.9, 1.2), .4, .15).Turn(Vector3.UnitY, 20).Move(x - 1.1, 2, 5.2 - low));
        }
        return board;
    }

    /// <summary>A chain of paper dolls.</summary>
    public static Model3D HandInHand()
    {
        const int wide = 30;
        var chain = Model3D.Part();
        // The cord returns its height at a given x, and the dolls use it to follow the sag. The
        // same width goes to the cord and to the finished model.
        var cord = chain.AddCordAndGetHeightFunction(wide, sag: 2.4f);
        uint[] papers = [0xF2808E, 0xFFD25C, 0x6CC4B4, 0x7FAAF0, 0xF7A35E];
        // Five dolls stand 5 apart, at x = 5 to 25, which leaves 5 free at both ends of the width
        // of 30.
        for (var i = 0; i < papers.Length; i++)
        {
            // Neighbouring dolls hold hands on the cord.
            float x = 5 + i * 5, z = cord(x) - 1.2f;
            var paper = Surfaces.Painted(papers[i]) with { Gloss = .2f };
            // Head, dress, legs and heart are drawn around the doll's own origin and moved here.
            // The arms do not use it, because their hands must end at heights on the cord.
            Shape Flat(Shape shape) => shape.Move(x, .8, z);
            // The hands reach 2.5 to each side, half the distance between dolls. The first doll's
            // right hand and the second doll's left hand both end at x = 7.5 and at the height
            // cord(7.5), so they meet.
            chain.Add(paper,
                Flat(Slab(Rounded(1.6, 1.6, 1), .5, .15).Move(0, 0, 1.9)),
                Flat(Slab(new(P(-.9, .6), P(.9, .6), P(2.1, -4), P(-2.1, -4)), .5, .15)),
                Flat(Block(V(-1.4, -.25, -6), V(-.4, .25, -3.8), .15)),
                Flat(Block(V(.4, -.25, -6), V(1.4, .25, -3.8), .15)),
                Rod(V(x - .6, .8, z - .1), V(x - 2.5, .8, cord(x - 2.5f)), .5),
                Rod(V(x + .6, .8, z - .1), V(x + 2.5, .8, cord(x + 2.5f)), .5));
            chain.Add(Surfaces.Paper, Flat(Slab(Heart(.75), .3, .1).Move(0, .3, -1.9)));
            chain.Add(Surfaces.Ink,
                Ball(V(x - .6, 1.1, z + 2.2), .18),
                Ball(V(x + .6, 1.1, z + 2.2), .18),
                BentRod(V(x - .7, 1.1, z + 1.6), V(x, 1.15, z + .7), V(x + .7, 1.1, z + 1.6), .1, .1));
        }
        // The feet hang 1.2 + 6 = 7.2 below the cord, so the whole chain is raised by 7 when it is
        // put into the model.
        return Model3D.OnWall(104330, SubTab.WallOrnament, wide, 2).Put(chain, V(0, 0, 7));
    }

    /// <summary>A small house with two figures. One is outside in good weather, the other in bad weather.</summary>
    public static Model3D WeatherHouse()
    {
        var house = Model3D.OnWall(104326, SubTab.WallOrnament, 14, 5);
        house.Add(Wood.Honey, Slab(new(P(-4.6, 0), P(4.6, 0), P(4.6, 7.3), P(0, 11.5), P(-4.6, 7.3)), 2.4, .3).Move(7, 1.2, 3));
        // The left half is built like the right one at x = -7, and Mirror then brings it to x = 7
        // with the opposite slope.
        house.Add(Surfaces.Painted(0x5FB39C),
            Block(V(0, 0, 0), V(8.6, 3.6, 1.1), .4).Turn(Vector3.UnitY, 42).Move(7, 0, 14.2),
            Block(V(0, 0, 0), V(8.6, 3.6, 1.1), .4).Turn(Vector3.UnitY, 42).Move(-7, 0, 14.2).Mirror());
        foreach (var side in new[] { -1, 1 })
        {
            var x = 7 + side * 2.3;
            // The block cuts off the rounded lower end of the doorway at z = 3.6, just above the
            // ledge.
            house.Add(Surfaces.Ink, Both(Slab(Rounded(1.65, 2.6, .9), .6, .1).Move(x, 2.3, 5.4), Block(V(0, 0, 3.6), V(14, 5, 12), .1), .1));
        }
        house.Add(Wood.Walnut, Block(V(1.2, .6, 2.2), V(12.8, 5, 3.3), .4));
        house.Add(Surfaces.Gold, Slab(Star(1.5, 8), .5, .15).Move(7, 2.6, 10.6), Ball(V(7, 2.9, 10.6), .6));
        // One figure is in front of the house, the other in its doorway.
        foreach (var (x, y, coat) in new[] { (9.8, 3.6, 0xF2707Cu), (4.2, 3, 0x5A7CD0u) })
        {
            // The coat starts at z = 3.2, slightly inside the ledge, whose top is at 3.3.
            house.Add(Surfaces.Painted(coat), Lathe(V(x, y, 3.2), .15, (1.5, 0), (.8, 2.6)));
            house.Add(Surfaces.Painted(0xFFCFA8), Ball(V(x, y, 6.7), 1.4));
            house.Add(Surfaces.Ink, Ball(V(x - .5, y + 1.25, 6.7), .24), Ball(V(x + .5, y + 1.25, 6.7), .24));
        }
        // Hat and umbrella are placed with fixed numbers outside the loop, so they do not follow
        // when a figure moves. The turn of 30 degrees tips the hat back, away from the face.
        house.Add(Surfaces.Painted(0xFFD25C),
            Lathe(Vector3.Zero, .12, (2, 0), (1.9, .25), (1.1, .4), (.9, 1.2)).Turn(Vector3.UnitX, 30).Move(9.8, 3.1, 7.5));
        house.Add(Surfaces.Painted(0x8FB8E8),
            Lathe(Vector3.Zero, .12, (2.4, 0), (1.8, .9), (.3, 1.6), (.2, 2.3)).Turn(Vector3.UnitX, 30).Move(4.4, 2.6, 8.4))
            .Add(Wood.Honey, Rod(V(2.4, 3.9, 4.4), V(4.2, 2.4, 9), .25));
        return house;
    }
}
