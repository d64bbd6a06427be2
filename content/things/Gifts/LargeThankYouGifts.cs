/*
 * Builds large gifts, mostly furniture and toys for the floor, plus a rug. Each method creates its
 * final model first, with its footprint and any seat, pet seat or light, and then adds solids to
 * it in the same coordinates; the seat and light positions are plain numbers that must be kept in
 * step with the shapes. Many surfaces have a pattern or grain, a function of the position that is
 * evaluated for points on the solid, so moving a solid without its pattern shifts its markings.
 * The methods share no state.
 */
namespace Casolet.Content.Things.Gifts;

/// <summary>Large gifts from friends, as thanks for furnishing their rooms.</summary>
[ObtainedBy(WayToObtain.Friend)]
public static class LargeThankYouGifts
{
    public static Model3D PatchworkCushion()
    {
        var cushion = Model3D.OnFloor(104320, SubTab.Chair, 15, 15).Sit(7.5, 7.5, 7);
        uint[] patches = [0xF08A9C, 0x7CC9BC, 0xFFD76E, 0x86AEEA, 0xFFF3DF, 0xF5A468, 0xB9A2E6];
        var paints = Array.ConvertAll(patches, Rgb);
        var (thread, print) = (Rgb(0xFFFDF4), Rgb(0xFFFFFF));
        const float size = 3.4f;
        var body = Cushion(V(7.5, 7.5, 4), 7.3, 7.3, 3.9);
        cushion.Add(Cloth.Felt(0xF08A9C) with
        {
            Pattern = p =>
            {
                // Converts the position into patches of 3.4 units. Adding 10.5 puts the centre of
                // patch 10 at the cushion's middle and keeps u and v positive, so that the casts
                // below round down. The z term lets the rows continue down the sides instead of
                // smearing there.
                float u = (p.X - 7.5f) / size + 10.5f, v = (p.Y - 7.5f + (p.Z - 6) * .5f) / size + 10.5f;
                var (column, row) = ((int)u, (int)v);
                // Within a patch, x and y run from -.5 to .5, and edge is the distance to the
                // nearest seam, 0 on the seam itself.
                float x = u - column - .5f, y = v - row - .5f, edge = .5f - MathF.Max(MathF.Abs(x), MathF.Abs(y));
                // The coordinate that runs along the nearest seam goes into the sine, which breaks
                // the thread into about six stitches per side.
                if (edge < .07f && MathF.Sin((MathF.Abs(x) > MathF.Abs(y) ? y : x) * 40) > -.2f)
                    return thread;
                // A step to the next column adds 3 and a step to the next row adds 5. Neither is a
                // multiple of 7, so patches that share a seam differ in color. The middle patch
                // gives (30 + 50) % 7 = 3, the blue one. Check this again if the number of colors
                // changes.
                var patch = (column * 3 + row * 5) % paints.Length;
                bool dotted = (column + row * 2) % 4 == 0, striped = (column * 2 + row) % 5 == 0;
                // In C# the remainder of a negative number is negative, so 9 is added to keep the
                // fractions between 0 and 1. Since && binds before ||, a patch can have dots and
                // stripes at once.
                return dotted && new Vector2((x * 3 + 9) % 1 - .5f, (y * 3 + 9) % 1 - .5f).Length() < .24f || striped && (x * 4 + 9) % 1 < .4f
                    ? Vector3.Lerp(paints[patch], print, .75f)
                    : paints[patch];
            },
            Grain = p => .07f * Noise(p * 1.3f),
        }, Emboss(body, .5, p => -.5f * MathF.Exp(-((p.X - 7.5f) * (p.X - 7.5f) + (p.Y - 7.5f) * (p.Y - 7.5f)) * .5f)));
        // The cushion's top is at 7.9 and the dent takes .5 off its middle, so the button, from
        // 7.1 to 7.7, sits in the hollow and is partly sunk into the cloth.
        cushion.Add(Surfaces.Painted(0xE8606C), Drum(V(7.5, 7.5, 7.1), 1, .6, .25));
        foreach (var (x, y) in new[] { (.9, .9), (14.1, .9), (.9, 14.1), (14.1, 14.1) })
            cushion.Add(Cloth.Velvet(0xFFE3A0) with { Grain = p => .3f * Noise(p * 4) }, Ball(V(x, y, 3.6), 1.15));
        return cushion;
    }

    /// <summary>A long cushion in the shape of a dachshund, which keeps out the draught at a door.</summary>
    public static Model3D DraughtDachshund()
    {
        var dog = Model3D.OnFloor(104322, SubTab.Toy, 30, 9);
        // The second direction lies between y and z, so the checks change across the top as well
        // as down the sides. With y alone, they would become upright streaks on the sides.
        var cloth = Cloth.Checked(0xE98A5E, 0xC9623F, Vector3.UnitX, Vector3.Normalize(V(0, .7, .7)), 3.2);
        var tan = Cloth.Felt(0xFFE0B6);
        dog.Add(cloth, Blend(.8, Rod(V(3.6, 4.2, 2.8), V(23, 4.2, 2.8), 2.7), Rod(V(12, 4.2, 2.9), V(15, 4.2, 2.9), 2.9)));
        var brown = Cloth.Felt(0xB5623E);
        var head = Blend(.8, Ball(V(25, 4.4, 4.4), 2.7), Rod(V(26, 4.5, 3.8), V(28.8, 4.7, 3.2), 1.7, 1.2));
        dog.Add(brown, head, BentRod(V(1.8, 4.2, 3.6), V(-.2, 4, 4.8), V(.4, 4, 7.4), .75, .45));
        // The ears mirror each other about y = 4.4, the middle of the head: both are 2.6 away from
        // it, and their angles have opposite signs.
        dog.Add(Cloth.Felt(0x8E4A34),
            Egg(Vector3.Zero, V(1.7, .7, 2.4)).Turn(Vector3.UnitX, -14).Move(24.4, 7, 3.6),
            Egg(Vector3.Zero, V(1.7, .7, 2.4)).Turn(Vector3.UnitX, 14).Move(24.4, 1.8, 3.6));
        dog.Add(tan,
            Egg(V(6.4, 7, .8), V(1.9, 1.1, .8)), Egg(V(20.6, 7, .8), V(1.9, 1.1, .8)),
            Egg(V(6.4, 1.4, .8), V(1.9, 1.1, .8)), Egg(V(20.6, 1.4, .8), V(1.9, 1.1, .8)));
        dog.Add(Surfaces.Ink, Ball(V(29.5, 4.7, 3.7), .72));
        foreach (var side in new[] { -1, 1 })
            dog.Add(Surfaces.Ink, BentRod(V(26.2, 4.5 + side * 1.7, 5.8), V(26.9, 4.5 + side * 2, 5.2), V(27.3, 4.5 + side * 1.4, 5.5), .17, .17));
        // The collar is at x = 22.3, where the ball of the head begins (25 - 2.7), and hides the
        // change from checked to brown cloth.
        dog.Add(Cloth.Knitted(0x6CC4B4), Ring(Vector3.Zero, 2.3, .7).Turn(Vector3.UnitY, 80).Move(22.3, 4.3, 3.5));
        return dog;
    }

    /// <summary>
    /// The runners are pieces of a ring with radius 11 around a centre at z = 11, so their lowest
    /// point just touches the floor. Change radius and height together, or the cradle floats or
    /// sinks.
    /// </summary>
    public static Model3D WalnutCradle()
    {
        var cradle = Model3D.OnFloor(104329, SubTab.PetObj, 20, 15).AddPetSeat(10, 7.5, 5);
        var middle = V(10, 7.5, 7);
        var (pale, deep) = (Rgb(0xD9A06A), Rgb(0xA8683E));
        var shell = Egg(middle, V(9.6, 7.2, 6.8));
        var walnut = new Surface(Rgb(0xC98A58))
        {
            Gloss = .4f,
            Roughness = .4f,
            Pattern = p => Vector3.Lerp(deep, pale, SmoothStep(.3f, .7f, Noise(p * .9f))),
        };
        // The order matters: the wrinkles are applied to the whole egg, the block then cuts it off
        // at z = 7.4, and the hollow comes last, so the inside stays smooth. The wall is about 1.3
        // thick along x and 1.2 along y.
        cradle.Add(walnut,
            Cut(
                Both(Emboss(shell, .5, p => .45f * Noise(p * .85f)), Block(V(-1, -1, 0), V(21, 16, 7.4), .6), .4),
                Egg(middle + V(0, 0, .6), V(8.3, 6, 5.2)), .3));
        cradle.Add(Cloth.Felt(0xFFF6E8), Cushion(V(10, 7.5, 4.4), 7, 4.8, 1.7));
        // The block keeps just the part of the blanket beyond x = 11, so it covers the foot end
        // and leaves the pillow at 4.8 free.
        cradle.Add(Cloth.Dotted(0x86AEEA, 0xFFF6E8, Vector3.UnitX, Vector3.UnitY, 2.2, .5),
            Both(Egg(V(12.2, 7.5, 5), V(5.8, 5.2, 1.9)), Block(V(11, 0, 0), V(20, 15, 12), .5), .4));
        cradle.Add(Cloth.Felt(0xF08A9C), Cushion(V(4.8, 7.5, 6.2), 2, 3.4, 1.1));
        // The cradle rocks on two curved runners.
        foreach (var x in new[] { 4.5, 15.5 })
            cradle.Add(Wood.Honey, Both(
                Cut(Drum(V(0, 0, -.6), 11, 1.2, .3), Drum(V(0, 0, -2), 9.4, 4, .2), .1).Turn(Vector3.UnitY, 90).Move(x, 7.5, 11),
                Block(V(0, 1, 0), V(20, 14, 3.4), .3), .2));
        return cradle;
    }

    public static Model3D LadybirdPouf()
    {
        var pouf = Model3D.OnFloor(104325, SubTab.Chair, 14, 15).Sit(7, 6.6, 9);
        var middle = V(7, 6.6, 0);
        var (red, dot) = (Rgb(0xEE5F66), Rgb(0x54345A));
        // These are offsets from the pouf's middle at (7, 6.6). The pattern compares x and y but
        // not z, so each dot goes straight down through the wings and stretches where they get
        // steep.
        Vector2[] dots = [P(-3.4, 1.6), P(3.4, 1.6), P(-2.6, -3), P(2.6, -3), P(-5.2, -1.2), P(5.2, -1.2)];
        // The wings are cut off at z = 2.2. The legs reach up to 3.2, so they end inside the
        // wings.
        var wings = Both(Egg(middle + V(0, 0, 3), V(6.6, 6.4, 6.6)), Block(V(-1, -1, 2.2), V(15, 15, 12), .8), .6);
        pouf.Add(Cloth.Velvet(0xEE5F66) with
        {
            Pattern = p => MathF.Abs(p.X - 7) < .3f || dots.Any(at => new Vector2(p.X - 7 - at.X, p.Y - 6.6f - at.Y).Length() < 1.25f) ? dot : red,
        }, wings);
        var dark = Cloth.Felt(0x5E3C64);
        var head = Ball(V(7, 11.6, 4), 2.9);
        pouf.Add(dark, head,
            BentRod(V(5.8, 12, 6.4), V(5, 12.4, 8.6), V(3.8, 13, 8.8), .3, .26),
            BentRod(V(8.2, 12, 6.4), V(9, 12.4, 8.6), V(10.2, 13, 8.8), .3, .26),
            Ball(V(3.7, 13, 8.8), .6), Ball(V(10.3, 13, 8.8), .6));
        foreach (var (x, y) in new[] { (2.2, 2.6), (11.8, 2.6), (1.6, 7), (12.4, 7), (2.8, 10.8), (11.2, 10.8) })
            pouf.Add(dark, Lathe(V(x, y, 0), .4, (1.2, 0), (1, 3.2)));
        foreach (var side in new[] { -1, 1 })
        {
            pouf.Add(Surfaces.Painted(0xFFFBF2), Egg(V(7 + side * 1.15, 14, 4.7), V(.85, .55, 1)));
            pouf.Add(Surfaces.Ink, Ball(V(7 + side * 1.05, 14.4, 4.6), .45));
            pouf.Add(Cloth.Felt(0xF59CA4), Egg(V(7 + side * 2, 13.7, 3.3), V(.6, .4, .4)));
        }
        pouf.Add(Surfaces.Painted(0xF9B4BC), BentRod(V(6.4, 14.3, 3.2), V(7, 14.7, 2.7), V(7.6, 14.3, 3.2), .17, .17));
        return pouf;
    }

    public static Model3D GiraffeLamp()
    {
        // The light has to stay inside the shade, which stands around the same x and y and reaches
        // from z = 33.4 to 38.2.
        var lamp = Model3D.OnFloor(104327, SubTab.Lamp, 14, 14).AddLight(7, 8, 35.6, shade: LampshadeType.Cloth);
        var (coat, patch) = (Rgb(0xFFD98A), Rgb(0xD98A4A));
        var hide = Surfaces.Painted(0xFFD98A) with
        {
            Pattern = p =>
            {
                // The offset selects another area of the noise, so changing it rearranges the
                // spots. A higher threshold than .55 gives fewer and smaller ones. As body, legs
                // and head use the same function of position, the spots continue across their
                // joints.
                var spots = Noise(p * .62f + V(4, 8, 2));
                return spots > .55f ? patch : coat;
            },
        };
        lamp.Add(hide, Blend(.9, Egg(V(7, 5.4, 10), V(2.9, 4.4, 2.8)), Rod(V(7, 8, 11), V(7, 8.4, 27), 1.7, 1.05)));
        foreach (var (x, y) in new[] { (5.2, 2.6), (8.8, 2.6), (5.2, 8), (8.8, 8) })
            lamp.Add(hide, Rod(V(x, y, 1), V(x, y, 9), .8, 1)).Add(Surfaces.Ink, Lathe(V(x, y, 0), .25, (1.1, 0), (.9, 1.5)));
        // The mane is a rod that lies mostly within the neck and follows its slant, so just a
        // narrow ridge shows at the back. If the neck moves or gets thicker, the mane can vanish
        // inside it.
        lamp.Add(Surfaces.Painted(0xB5653C),
            BentRod(V(7, 1.2, 11), V(7, -.2, 10), V(7, .4, 6.4), .3, .25),
            Ball(V(7, .5, 5.8), .75),
            Rod(V(7, 7, 13.4), V(7, 7.6, 27), .75, .6));
        var head = Blend(.6, Ball(V(7, 8.6, 28), 1.8), Rod(V(7, 9, 27.6), V(7, 11.4, 26.8), 1.3, 1.1));
        lamp.Add(hide, head, Egg(V(4.9, 8, 28.8), V(1.2, .5, .6)), Egg(V(9.1, 8, 28.8), V(1.2, .5, .6)));
        lamp.Add(Surfaces.Painted(0xFFEFD2), Egg(V(7, 12.1, 26.5), V(1.15, .9, .95)));
        lamp.Add(Surfaces.Ink,
            Ball(V(5.6, 9.7, 28.4), .36), Ball(V(8.4, 9.7, 28.4), .36), Ball(V(6.6, 12.9, 26.8), .16), Ball(V(7.4, 12.9, 26.8), .16));
        // The lampshade is the giraffe's hat.
        lamp.Add(Surfaces.Gold, Rod(V(7, 8, 29), V(7, 8, 35), .4));
        lamp.Add(Surfaces.Lampshade(0xF58F9C), Lathe(V(7, 8, 33.4), .4, (4.9, 0), (2.7, 4.8)));
        // The rings trim the shade's edges, and their radii follow its slope: 4.6 above its lower
        // edge the shade has narrowed from 4.9 to about 2.8.
        lamp.Add(Surfaces.Painted(0xFFF3DF), Ring(V(7, 8, 33.7), 4.8, .38), Ring(V(7, 8, 38), 2.8, .34));
        lamp.Add(Cloth.Knitted(0x5FB8C8), Ring(V(7, 8.2, 16), 1.6, .8), Block(V(7.8, 9, 11.4), V(9.2, 9.8, 16), .3));
        return lamp;
    }

    /// <summary>A rug in the shape of a friendly bear.</summary>
    public static Model3D BearHugRug()
    {
        var rug = Model3D.Rug(104331, 34, 32);
        var fur = Cloth.Velvet(0xC99066) with { Grain = p => .16f * Noise(p * 2.6f) };
        // The egg's centre is just above the floor, so the visible part is a low mound. With the
        // default height it rises to .1 + .42 = .52.
        Shape Flat(double x, double y, double wide, double deep, double high = .42) => Egg(V(x, y, .1), V(wide, deep, high));
        // Keeps what lies above the floor and within the rug's 34 by 32 area. Without it, the
        // lower halves of the eggs would reach below the floor.
        Shape Over(Shape shape) => Both(shape, Block(V(0, 0, 0), V(34, 32, 2), .05), .05);
        rug.Add(fur, Over(Blend(.5,
            Flat(17, 17, 9.6, 11.4),
            Flat(5.8, 12.6, 5.4, 3.4), Flat(28.2, 12.6, 5.4, 3.4),
            Flat(9.4, 27.6, 4, 4), Flat(24.6, 27.6, 4, 4),
            Flat(17, 6.6, 7.4, 6),
            Flat(11.2, 2.6, 2.5, 2.4), Flat(22.8, 2.6, 2.5, 2.4))));
        // Adds flat patches to the bear, such as its face and paws. Higher patches cover lower ones.
        void Lay(uint color, double high, params Shape[] parts) => rug.Add(Cloth.Felt(color), [.. parts.Select(part => Over(part.Move(0, 0, high)))]);
        // The second argument is the lift that decides what covers what: these patches peak at
        // .72, above the fur's .52, followed by the cheeks at .97 and the eyes at 1.02. A new
        // patch needs a lift above whatever it lies on.
        Lay(0xFBE3C2, .2,
            Flat(17, 18.4, 6, 7.4),
            Flat(17, 8.6, 3.6, 3),
            Flat(11.2, 2.7, 1.4, 1.3), Flat(22.8, 2.7, 1.4, 1.3),
            Flat(9.2, 28.2, 2, 1.9), Flat(24.8, 28.2, 2, 1.9),
            Flat(3.4, 12, 1.6, 1.5), Flat(30.6, 12, 1.6, 1.5));
        // A slab stands upright in x and z, so the heart is turned by 90 degrees to lie flat.
        Lay(0xF2808E, .45, Flat(12.3, 8.4, 1.3, .9), Flat(21.7, 8.4, 1.3, .9), Slab(Heart(2.6), .5, .15).Turn(Vector3.UnitX, -90).Move(17, 17.8, .2));
        Lay(0x4A2C2A, .5,
            Flat(14, 5.9, .75, .8), Flat(20, 5.9, .75, .8),
            Flat(17, 7.2, 1, .7),
            BentRod(V(15.4, 9, .1), V(17, 10.8, .1), V(18.6, 9, .1), .22, .22));
        return rug;
    }

    /// <summary>A small public bookcase in the shape of a house.</summary>
    public static Model3D LittleLibrary()
    {
        var library = Model3D.OnFloor(104334, SubTab.Shelf, 18, 12);
        library.Add(Wood.Upright(Wood.Honey), Block(V(7.6, 4, 0), V(10.4, 6.8, 14), .5));
        library.Add(Surfaces.Painted(0x62B58A), Lathe(V(9, 5.4, 0), .5, (4.6, 0), (4, 1.2), (1.8, 1.8)));
        var paint = Surfaces.Painted(0x5FAFC4);
        // The cutter ends at y = 14, well past the front at 10, so the case is open there and
        // keeps a back and sides 1.4 thick.
        library.Add(paint, Cut(Block(V(1.6, 1, 13), V(16.4, 10, 26), .5), Block(V(3, 2.4, 14.4), V(15, 14, 24.8), .3), .1));
        // The shelf is wider than the opening, 2.6 to 15.4 against 3 to 15, so its ends are held
        // in the walls.
        library.Add(Wood.Pale, Block(V(2.6, 2, 18.9), V(15.4, 9.4, 19.7), .2));
        var books = Model3D.Part();
        books.AddBooks(0, 7.6f, 0, 4);
        // This row goes on the shelf: 14.4 + 5.3 * .98 is about 19.6, just below the shelf's top
        // at 19.7. The lower row ends near x = 10.7, which leaves room for the flowers.
        books.AddBooks(1.6f, 11.8f, 5.3f, 9);
        library.Put(books, V(3.2, 1.8, 14.4), .98);
        library.Put(Leaves.Posy(0xFFD76E, 0xF2808E, 5), V(10.9, 4.6, 14.4), .78);
        // The bookcase has a roof with a chimney, and a heart in its gable.
        library.Add(paint, Slab(new(P(-7, 0), P(7, 0), P(0, 5.6)), 8.4, .3).Move(9, 5.5, 25.6));
        var tiles = Surfaces.Painted(0xF2707C);
        // The angle follows the gable, which rises 5.6 over 7 units, or about 38.7 degrees. If the
        // gable's shape changes, this has to change too.
        var eave = Block(V(0, -.2, 0), V(10.6, 11.6, 1.1), .4).Turn(Vector3.UnitY, 38.5);
        // The right half starts at 8.8 and the mirrored one at 9.2, so they overlap by .4 and
        // close the ridge above x = 9.
        library.Add(tiles, eave.Move(8.8, 0, 32), eave.Mirror().Move(9.2, 0, 32));
        library.Add(Surfaces.Painted(0xFFF3DF), Slab(Heart(1.3), .6, .2).Move(9, 9.8, 27.8), Block(V(3, 10, 12), V(15, 10.8, 13.8), .3));
        // The chimney starts at z = 29, just below the top of the tiles at its outer side, so no
        // gap shows under it.
        library.Add(Surfaces.Painted(0xFFD76E), Block(V(12.2, 3, 29), V(14.2, 5, 34), .3));
        return library;
    }
}
