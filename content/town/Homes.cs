/*
 * Builds each home as a Model3D from solid shapes and returns it, ready for Landscape to render.
 * Every method creates its part first and wraps it in a Mason, which adds walls, roofs and
 * openings to that same model, while special shapes go in directly through home.Add. X runs along
 * the street, y towards it and z up, so fronts lie at the high end of y. Wall planes and wall
 * corners are given separately and must agree, or openings float or sink. The methods share no
 * state, and their Pattern and Grain functions work on points in the coordinates of the model.
 */
using Casolet.Content.Things;

using static Casolet.Content.Town.Mason;

namespace Casolet.Content.Town;

/// <summary>3D models of the town's homes.</summary>
static partial class Homes
{
    /// <summary>A cottage with one floor and a dormer.</summary>
    public static Model3D Cottage(uint walls, uint roof, uint door, uint flowers)
    {
        const float length = 30, deep = 21, tall = 12.5f;
        // The 4 extra units of depth lie in front of the front wall at y = 21, where steps and
        // flower boxes stick out.
        var home = Model3D.Part((int)length, (int)deep + 4);
        var build = new Mason(home);
        // The margins of 1 and 2 units leave room for the plinth and corner boards, which AddWalls
        // puts up to .7 outside these corners.
        var (low, high) = (V(1, 2, 0), V(length - 1, deep, tall));
        // These planes repeat the coordinates of high.Y, high.X and low.X. Change both together.
        var (front, right, left) = (new Wall(deep, Side.Front), new Wall(length - 1, Side.Right), new Wall(1, Side.Left));
        var boards = Boards(walls);
        build.AddWalls(low, high, boards);
        // The gables get the same boards as the walls, because they reach 1.5 below the wall top
        // and would otherwise show a seam.
        build.AddRoof(low, high, 10.5f, roof, boards, alongX: true);
        build.AddDoor(front, 12, door);
        build.AddWindow(front, 3.6f, 4.2f, flowers: flowers);
        build.AddWindow(front, 21, 4.2f, flowers: flowers);
        foreach (var side in new[] { right, left })
        {
            build.AddWindow(side, 8.6f, 4.2f, flowers: flowers);
            // At z = 14 this window is above the walls, which end at 12.5, so it sits in the
            // gable. Its middle, 9.8 + 3.4 / 2 = 11.5, is right below the ridge.
            build.AddWindow(side, 9.8f, 14, 3.4f, 3.6f);
        }
        // Builds the dormer, whose window faces the street.
        build.AddWalls(V(10.6f, 12, 12.4f), V(19.4f, deep - .6f, 17.4f), boards);
        // The ridge runs towards the street at z = 17.4 + 4.6 + .6 = 22.6. The main front slope is
        // that high near y = 12.4, so this roof starts farther back than the dormer's walls, at y
        // = 10, to leave no gap.
        build.AddRoof(V(10.6f, 10, 12.4f), V(19.4f, deep - .6f, 17.4f), 4.6f, roof, boards, alongX: false, eaves: 1.3f);
        build.AddWindow(new(deep - .6f, Side.Front), 12.8f, 13.6f, 4.4f, 3.6f);
        // The foot starts at z = 16, below the slope, which is about 18.6 high at y = 7. A higher
        // foot could hang free over the tiles.
        build.AddChimney(V(23, 7, 16), 11);
        return home;
    }

    /// <summary>A house with two floors. Its gable faces the street.</summary>
    public static Model3D TownHouse(uint walls, uint roof, uint door, uint shutters, uint flowers)
    {
        const float length = 22, deep = 22, tall = 20;
        var home = Model3D.Part((int)length, (int)deep + 4);
        var build = new Mason(home);
        var (low, high) = (V(1, 2, 0), V(length - 1, deep, tall));
        var (front, right, left) = (new Wall(deep, Side.Front), new Wall(length - 1, Side.Right), new Wall(1, Side.Left));
        var plaster = Plaster(walls);
        build.AddWalls(low, high, plaster);
        build.AddRoof(low, high, 11, roof, plaster, alongX: false);
        build.AddDoor(front, 3, door);
        // A width of 7.6 gives 3 bands, as 7.6 / 2.4 rounds to 3. With an odd number, both outer
        // bands have the color of the roof.
        build.AddAwning(front, 2.2f, 7.6f, 12, roof);
        build.AddWindow(front, 12.4f, 3.6f, 5, 6, flowers);
        build.AddWindow(front, 3.6f, 13.6f, 4, 5, shutters: shutters);
        build.AddWindow(front, 13.8f, 13.6f, 4, 5, shutters: shutters);
        // The walls end at z = 20, so this window is in the gable, centered at 9.2 + 1.8 = 11,
        // half the length.
        build.AddWindow(front, 9.2f, 22.4f, 3.6f, 3.8f, flowers);
        // Places two columns and two rows: i % 2 picks the column and the integer division i / 2
        // the floor. For i = 3 the window is at y = 13.6 and z = 13.6. Only the lower row, i < 2,
        // gets flowers.
        foreach (var side in new[] { right, left })
            for (var i = 0; i < 4; i++)
                build.AddWindow(side, 4.6f + i % 2 * 9, 3.6f + i / 2 * 10, 4.4f, 5.4f, i < 2 ? flowers : null);
        build.AddChimney(V(14.4f, 5, 22), 9);
        return home;
    }

    /// <summary>A bakery with a giant cupcake on its roof.</summary>
    public static Model3D Bakery()
    {
        const float length = 28, deep = 20, tall = 14;
        // Needs 6 units in front instead of 4, because the awning reaches about 6 units out from
        // the wall.
        var home = Model3D.Part((int)length, (int)deep + 6);
        var build = new Mason(home);
        var (low, high) = (V(1, 2, 0), V(length - 1, deep, tall));
        var (front, right, left) = (new Wall(deep, Side.Front), new Wall(length - 1, Side.Right), new Wall(1, Side.Left));
        build.AddWalls(low, high, Plaster(0xFCE3BE));
        build.AddDoor(front, 18.4f, 0x9ED3C2);
        build.AddWindow(front, 3.6f, 3.8f, 11.4f, 6.6f);
        build.AddAwning(front, 1.6f, 24.8f, 13, 0xF2798B);
        foreach (var side in new[] { right, left })
            build.AddWindow(side, 6, 4, 8, 6.4f, 0xF7A3B4);
        // This slab replaces the gable roof. It starts .6 below the wall top, so no gap shows, and
        // reaches past the walls on all sides.
        home.Add(Surfaces.Painted(0xFFF8EC), Block(V(0, 1, tall - .6f), V(length, deep + 1, tall + 1.6f), .6f));
        // The giant cupcake.
        var centre = V(length / 2, 10.6f, tall + 1.2f);
        // The absolute sine of 10 times the angle makes 20 pleats around the cup. As 10 is a whole
        // number, the pleats also meet where Atan2 jumps from pi to -pi.
        home.Add(new Surface(Rgb(0xE9AE74)) { Grain = p => .7f * MathF.Abs(MathF.Sin(MathF.Atan2(p.Y - 10.6f, p.X - length / 2) * 10)) },
            Lathe(centre, .3f, (7, 0), (9, 7)));
        // Each layer is smaller and starts below the top of the one before. The lowest spans
        // heights 5.2 to 12, so it covers the rim of the cup at 7.
        home.Add(Surfaces.Painted(0xFBB8C4) with { Gloss = .4f }, Blend(1,
            Egg(centre + V(0, 0, 8.6f), V(10.2f, 10.2f, 3.4f)),
            Egg(centre + V(0, 0, 12.2f), V(7.4f, 7.4f, 3)),
            Egg(centre + V(0, 0, 15.4f), V(4.6f, 4.6f, 2.8f))));
        uint[] sprinkles = [0xFFF8EC, 0xF6C455, 0x8FD3C1, 0x8FB8E8];
        for (var i = 0; i < 26; i++)
        {
            // A turn of 2.4 radians, about 137.5 degrees, is close to the golden angle, so the
            // sprinkles spread without forming columns. The radius shrinks from 10 to about 4.6 at
            // i = 25 as they climb the icing.
            float turn = i * 2.4f, up = i / 26f, r = 10 - up * 5.6f;
            // Each sprinkle is a short rod whose far end lies .12 radians farther around and
            // slightly higher, so it follows the curve of the icing.
            home.Add(Surfaces.Painted(sprinkles[i % 4]), Rod(
                centre + V(MathF.Cos(turn) * r, MathF.Sin(turn) * r, 9.4f + up * 5.4f),
                centre + V(MathF.Cos(turn + .12f) * r, MathF.Sin(turn + .12f) * r, 10 + up * 5.6f), .42f));
        }
        home.Add(Surfaces.China(0xEE5561), Ball(centre + V(0, 0, 19.4f), 2.3f));
        home.Add(Surfaces.Leaf(0x6DB36B), BentRod(centre + V(0, 0, 21.4f), centre + V(.4f, 0, 23.4f), centre + V(2, 0, 24.4f), .32f, .25f));
        return home;
    }

    /// <summary>A house in the shape of a toadstool.</summary>
    public static Model3D Mushroom()
    {
        var home = Model3D.Part(26, 26);
        var centre = V(13, 12, 0);
        home.Add(Plaster(0xFFF3DE), Lathe(centre, 1, (10.4f, 0), (9, 7), (7.4f, 15)));
        // Sets both the width of the cap and the scale of its dots, so the pattern still fits when
        // the cap changes size.
        var r = 14.6f;
        var cap = new Surface(Vector3.One)
        {
            Gloss = .6f,
            Roughness = .3f,
            Pattern = p =>
            {
                var away = p - centre;
                // Polar coordinates as seen from above: flat is 0 in the middle of the cap and 1
                // at its rim.
                float turn = MathF.Atan2(away.Y, away.X), flat = MathF.Sqrt(away.X * away.X + away.Y * away.Y) / r;
                // The roof looks like a toadstool: it has one dot in the middle, and two rings of 6 and 10 dots.
                float ring = MathF.Floor(flat * 3.1f), count = ring switch { 0 => 1, 1 => 6, _ => 10 };
                // Finds the angle and distance of the nearest dot in this ring. The first ring is
                // shifted by half a step: a turn of 50 degrees gives 50 / 360 * 6 + .5 = 1.33,
                // rounded to 1, so its dot is at .5 * 60 = 30 degrees. At the rim ring becomes 3,
                // whose middle of 1.13 is too far out for a dot to show.
                float at = (MathF.Round(turn / MathF.Tau * count + ring * .5f) - ring * .5f) * MathF.Tau / count,
                    middle = ring == 0 ? 0 : (ring + .5f) / 3.1f;
                // Measures the distance in flat x and y, not in angles, so the dots stay round at
                // any distance from the middle.
                float dx = flat * MathF.Cos(turn) - middle * MathF.Cos(at), dy = flat * MathF.Sin(turn) - middle * MathF.Sin(at);
                // The radii .115 and .085 stay below half the width of a ring, .5 / 3.1 = .16.
                // Larger dots would be cut off at the edges of their ring.
                return Rgb(MathF.Sqrt(dx * dx + dy * dy) < (ring == 0 ? .17f : ring == 1 ? .115f : .085f) ? 0xFFF8ECu : 0xEE6F6Bu);
            },
        };
        // The block removes everything below z = 14 and leaves the upper half of the egg. It must
        // be wider than the cap, which spans x from -1.6 to 27.6.
        home.Add(cap, Cut(Egg(centre + V(0, 0, 14), V(r, r, 12)), Block(V(-9, -9, -4), V(40, 40, 14), .1f), 1.4f));
        // Makes 44 gills under the cap. The inner radius of 7 lies inside the stem, so the two
        // join. The numbers 12 and 13 repeat the centre and must move with it.
        home.Add(new Surface(Rgb(0xFBE3CE)) { Grain = p => .4f * MathF.Abs(MathF.Sin(MathF.Atan2(p.Y - 12, p.X - 13) * 22)) },
            Lathe(centre + V(0, 0, 12.4f), .4f, (7, 0), (r - 1.4f, 1.7f)));
        var build = new Mason(home);
        build.AddDoor(new(22.2f, Side.Front), 10, 0x8A6BB8, 6, 9.6f);
        // Mason needs a flat wall, so the window gets a plane 8.4 from the centre. That is the
        // radius of the stem at z = 10, the top of the glass; below it the stem is wider, so no
        // gap opens behind the window.
        build.AddWindow(new(21.4f, Side.Right), 9.4f, 5, 4.6f, 5, 0xF7C866);
        build.AddWindow(new(4.6f, Side.Left), 9.4f, 5, 4.6f, 5, 0xF7C866);
        build.AddChimney(V(16.6f, 5, 19), 9);
        return home;
    }

    /// <summary>An observatory with an open dome and a telescope.</summary>
    public static Model3D Observatory()
    {
        const float length = 25, deep = 21, tall = 13;
        var home = Model3D.Part((int)length, (int)deep + 4);
        var build = new Mason(home);
        var (front, right, left) = (new Wall(deep, Side.Front), new Wall(length - 1, Side.Right), new Wall(1, Side.Left));
        build.AddWalls(V(1, 2, 0), V(length - 1, deep, tall), Plaster(0xE4DBF7));
        build.AddDoor(front, 9.4f, 0x6F7FD0);
        build.AddWindow(front, 3, 4.6f, 4, 5.4f, 0xF7C866);
        build.AddWindow(front, 18, 4.6f, 4, 5.4f, 0xF7C866);
        foreach (var side in new[] { right, left })
            build.AddWindow(side, 8, 4.4f, 6, 5.8f, 0xF7C866);
        // The cornice hides the wall top, and the drum carries the dome. Both overlap what is
        // below them.
        home.Add(Surfaces.Painted(0xFFF8EC),
            Block(V(0, 1, tall - .8f), V(length, deep + 1, tall + 1.4f), .6f),
            Drum(V(12.5f, 11.5f, tall + .6f), 10.4f, 3.4f, .5f));
        var dome = V(12.5f, 11.5f, tall + 3.4f);
        // The slit starts at the middle of the dome and runs out past its front, so only the half
        // that faces the street is open.
        var slit = Block(V(10, 11.5f, tall + 4), V(15, 30, tall + 20), .6f);
        // The angle times 2.55 covers about 16 units in a full turn, which gives about 16 ribs.
        // The remainder keeps the sign of the angle, so Abs is needed for ribs on the side with
        // negative angles.
        var ribs = Surfaces.Painted(0x8390E0) with
        {
            Gloss = .9f,
            Grain = p => .35f * SmoothStep(.42f, .5f, MathF.Abs(MathF.Atan2(p.Y - 11.5f, p.X - 12.5f) * 2.55f % 1)),
        };
        // The inner cut removes the part below z = 16, and the outer one opens the slit. The lower
        // edge is hidden in the drum, which reaches up to z = 17.
        home.Add(ribs, Cut(Cut(Egg(dome, V(9.8f, 9.8f, 10)), Block(V(-9, -9, 0), V(40, 40, tall + 3), .1f), .3f), slit, .5f));
        // This dark egg is 1 unit smaller than the shell and fills it, so the slit shows a dark
        // inside instead of the house below.
        home.Add(new Surface(Rgb(0x4B4F8C)), Egg(dome, V(8.8f, 8.8f, 9)));
        home.Add(Surfaces.Painted(0xFFF8EC), Rod(dome + V(0, 5, 4.4f), dome + V(0, 12.6f, 9.6f), 1.7f, 2.1f));
        // Shapes turn around the origin, so the ring is turned first and moved afterwards. The
        // telescope rises 5.2 over 7.6 units, about 34 degrees, and 90 - 56 = 34 makes the ring
        // face along it.
        home.Add(Surfaces.Gold,
            Ring(Vector3.Zero, 2, .6f).Turn(Vector3.UnitX, -56).Move(dome.X, dome.Y + 12.8f, dome.Z + 9.7f),
            Slab(Star(2.6f), 1, .3f).Move(dome.X, dome.Y, dome.Z + 13),
            Rod(dome + V(0, 0, 9), dome + V(0, 0, 11), .4f));
        home.Add(new Surface(Rgb(0xBFE6FA)) { Gloss = 1.5f, Roughness = .1f, Emission = .2f }, Ball(dome + V(0, 11.9f, 9.1f), 1.8f));
        return home;
    }

    /// <summary>A house whose roof is an open book.</summary>
    public static Model3D BookHouse()
    {
        const float length = 27, deep = 20, tall = 13;
        var home = Model3D.Part((int)length, (int)deep + 4);
        var build = new Mason(home);
        var (low, high) = (V(1, 2, 0), V(length - 1, deep, tall));
        var (front, right, left) = (new Wall(deep, Side.Front), new Wall(length - 1, Side.Right), new Wall(1, Side.Left));
        var boards = Boards(0xBFDDF2);
        build.AddWalls(low, high, boards);
        build.AddDoor(front, 10.4f, 0xF2917F);
        build.AddWindow(front, 3.2f, 4.4f, 4.6f, 5.8f, 0xFFB4C0);
        build.AddWindow(front, 19.2f, 4.4f, 4.6f, 5.8f, 0xFFB4C0);
        foreach (var side in new[] { right, left })
        {
            build.AddWindow(side, 8, 4.4f, 5.6f, 5.8f, 0xFFB4C0);
            build.AddWindow(side, 9, 14.6f, 3.6f, 3.4f);
        }
        const float rise = 9.4f, half = (deep - 2) / 2, steep = rise / half;
        // The factor cos turns a height above the slope into the distance at right angles to it.
        // The ridge is at y = 11, midway between the walls at 2 and 20.
        float cos = 1 / MathF.Sqrt(1 + steep * steep), middle = deep / 2 + 1;
        // Negative values are inside, so Max keeps only what is below both slopes, between the end
        // walls and above tall - 1. That last unit overlaps the walls. The two corners must
        // enclose the shape.
        home.Add(boards, new Shape(
            p => MathF.Max(
                (p.Z - tall - rise + .6f + steep * MathF.Abs(p.Y - middle)) * cos,
                MathF.Max(MathF.Abs(p.X - length / 2) - length / 2 + 1, tall - 1 - p.Z)),
            V(1, 2, tall - 1), V(length - 1, deep, tall + rise)));
        // Creates the pages or the cover of the open book that forms the roof.
        Shape Leaves(float up, float thick, float overhang, float ends) => new(p =>
        {
            // The sheet bulges by up to .5 halfway between spine and edge. Min stops the sine at
            // the edge, since beyond it the bulge would turn into a dent.
            float across = MathF.Abs(p.Y - middle), sag = .5f * MathF.Sin(MathF.Min(across / (half + overhang), 1) * MathF.PI);
            // Takes the distance to the middle of the sheet and subtracts half the thickness, so
            // thick is measured across the sheet, while up is a vertical shift.
            var sheet = MathF.Abs((p.Z - tall - rise - up - sag + steep * across) * cos) - thick / 2;
            // The bulge makes the slope steeper than cos allows for, and the value could grow
            // about 1.07 per unit. The factor .8 keeps it below the true distance, so that it
            // can't overshoot the thin sheet.
            return MathF.Max(sheet, MathF.Max(across - half - overhang, MathF.Abs(p.X - length / 2) - length / 2 - ends)) * .8f;
        }, V(-ends, middle - half - overhang, tall - steep * overhang - 2), V(length + ends, middle + half + overhang, tall + rise + up + thick + 1));
        // The grain depends only on the height above the slope, so its lines run parallel to the
        // sheet and look like the edges of stacked pages.
        home.Add(Surfaces.Paper with { Grain = p => .18f * MathF.Sin((p.Z + steep * MathF.Abs(p.Y - middle)) * 9) }, Leaves(.6f, 2, 2.6f, 1));
        var cover = Surfaces.Painted(0xE8646F) with
        {
            Gloss = .3f,
            Pattern = p =>
            {
                // Both values are distances from the middle, so the two halves of the cover get
                // the same decoration.
                float across = MathF.Abs(p.Y - middle), x = MathF.Abs(p.X - length / 2);
                var rim = x is > 12 and < 12.7f && across is > 2.4f and < 10 || (across is > 2.2f and < 2.9f or > 9.6f and < 10.3f) && x < 12.7f;
                // Puts the heart's center 6.2 from the spine at a scale of 2. V grows towards the
                // spine, so the lobes point up and the tip points to the eaves, at across = 8.2.
                float u = (p.X - length / 2) / 2, v = (6.2f - across) / 2;
                // The base is negative inside the unit circle. Pow accepts that because the
                // exponent is a whole number.
                var heart = MathF.Pow(u * u + v * v - 1, 3) < u * u * v * v * v;
                return Rgb(rim || heart ? 0xFFDF94u : 0xE8646Fu);
            },
        };
        // The cover sinks about .4 into the pages, so no gap shows, and sticks out 1 unit farther
        // than they do on all edges.
        home.Add(cover, Leaves(2.3f, 1.1f, 3.6f, 2));
        // The spine hides the joint of both halves and is as long as the cover, 2 units past each
        // end.
        home.Add(Surfaces.Painted(0xD3525F), Rod(V(-2, middle, tall + rise + 2.6f), V(length + 2, middle, tall + rise + 2.6f), 1.3f));
        // The roof is a large open book with a bookmark.
        home.Add(Cloth.Felt(0xF7C866), Block(V(20.6f, deep + 2, tall - 6), V(22.6f, deep + 2.6f, tall - 1.6f), .2f));
        return home;
    }

    /// <summary>A gardener's home in a greenhouse.</summary>
    public static Model3D GlassHouse()
    {
        const float length = 29, deep = 19, tall = 12;
        var home = Model3D.Part((int)length, (int)deep + 4);
        var build = new Mason(home);
        var front = new Wall(deep, Side.Front);
        var frame = Surfaces.Painted(0xFFFBF2);
        // The plants inside aren't modelled. They are painted on the glass.
        var glass = new Surface(Rgb(0xC8ECE6))
        {
            Gloss = 1.4f,
            Roughness = .08f,
            Emission = .18f,
            Pattern = p =>
            {
                var leaves = Noise(p * .5f + V(4, 2, 9)) + .4f * Noise(p * 1.3f);
                var sky = Rgb((p.X + p.Y + p.Z) % 9 < 2 ? 0xF1FBFAu : 0xC4E9EAu);
                // The threshold falls towards the ground, so leaves get denser there: it is .86 at
                // z = 12 but .75 at z = 3. Max stops its rise at z = 14, so some leaves also
                // appear near the ridge.
                return leaves > .86f - .012f * MathF.Max(12 - p.Z, -2) ? Rgb(leaves > .97f ? 0x7FC088u : 0x9BD39Au) : sky;
            },
        };
        // The base reaches z = 3.4 and the glass starts at 3, so the two overlap.
        home.Add(new Surface(Rgb(0xE9B7A0)) { Grain = p => .12f * Noise(p * 2) }, Block(V(.4f, 1.4f, 0), V(length - .4f, deep + .4f, 3.4f), .5f));
        home.Add(glass, Block(V(1, 2, 3), V(length - 1, deep, tall), .2f));
        const float rise = 9;
        float half = (deep - 2) / 2f, middle = deep / 2f + 1, steep = rise / half, cos = 1 / MathF.Sqrt(1 + steep * steep);
        home.Add(glass, new Shape(
            p => MathF.Max(
                (p.Z - tall - rise + steep * MathF.Abs(p.Y - middle)) * cos,
                MathF.Max(MathF.Abs(p.X - length / 2) - length / 2 + .8f, tall - 1 - p.Z)),
            V(1, 1.6f, tall - 1), V(length - 1, deep + .4f, tall + rise)));
        // Six bays need seven frames, 27 / 6 = 4.5 apart, from x = 1 to x = 28. Each has a front
        // post and a rafter on both slopes.
        for (var i = 0; i <= 6; i++)
        {
            var x = 1 + i * (length - 2) / 6;
            home.Add(frame,
                Rod(V(x, deep + .1f, 3), V(x, deep + .1f, tall), .42f),
                Rod(V(x, deep + .1f, tall), V(x, middle, tall + rise), .42f),
                Rod(V(x, 2, tall), V(x, middle, tall + rise), .42f));
        }
        // The posts of the end walls stop at the slope: they are 16.5, 21 and 16.5 high. Dividing
        // by 2f matters, as an integer division would give 0 and make all three 21 high.
        foreach (var x in new[] { 1f, length - 1 })
            for (var i = 1; i < 4; i++)
                home.Add(frame, Rod(V(x, 2 + i * (deep - 2) / 4, 3), V(x, 2 + i * (deep - 2) / 4, tall + rise * (1 - MathF.Abs(i - 2) / 2f)), .4f));
        home.Add(frame,
            Rod(V(.6f, middle, tall + rise), V(length - .6f, middle, tall + rise), .75f),
            Rod(V(1, deep + .2f, tall), V(length - 1, deep + .2f, tall), .6f),
            Rod(V(length - 1, 2, tall), V(length - 1, deep, tall), .55f),
            Rod(V(1, 2, tall), V(1, deep, tall), .55f));
        build.AddDoor(front, 11.4f, 0x6DB08A, 6.2f, 9.6f);
        foreach (var (x, pot) in new[] { (3.4f, 0xF2917Fu), (7.4f, 0xF7C866u), (21.4f, 0x8FB8E8u), (25.4f, 0xF2917Fu) })
        {
            // Leaves is a type here, not the local function of that name in BookHouse.
            home.Add(Surfaces.China(pot), Leaves.Pot(V(x, deep + 2.6f, 0), 1.2f, 1.7f, 2.8f));
            home.Add(Surfaces.Leaf(0x6DB36B), Ball(V(x, deep + 2.6f, 4), 1.7f), Ball(V(x + .8f, deep + 3, 5), 1.1f));
            home.Add(Cloth.Felt(0xFFC3CC),
                Ball(V(x - .6f, deep + 3.8f, 4.8f), .6f), Ball(V(x + .8f, deep + 4, 4), .6f), Ball(V(x + .2f, deep + 3.4f, 5.7f), .6f));
        }
        return home;
    }

    /// <summary>A round tower with a pointed roof, beside a low house.</summary>
    public static Model3D Tower(uint walls, uint roof)
    {
        const float length = 30, deep = 20, tall = 12;
        var home = Model3D.Part((int)length, (int)deep + 4);
        var build = new Mason(home);
        var plaster = Plaster(walls);
        // The house starts at x = 9, inside the tower, which hides its left wall. That is why only
        // the front and the right get windows.
        var (low, high) = (V(9, 3, 0), V(length - 1, deep - 1, tall));
        build.AddWalls(low, high, plaster);
        build.AddRoof(low, high, 8, roof, plaster, alongX: true);
        var (front, right) = (new Wall(deep - 1, Side.Front), new Wall(length - 1, Side.Right));
        build.AddWindow(front, 20.4f, 4.2f, 5, 5.6f, 0xF7A3B4);
        build.AddWindow(right, 8, 4.2f, 5.4f, 5.6f, 0xF7A3B4);
        var foot = V(8.6f, 12.4f, 0);
        home.Add(plaster, Lathe(foot, .6f, (8.4f, 0), (7.8f, 26)));
        home.Add(Surfaces.Painted(0xFFF8EC),
            Lathe(foot + V(0, 0, 15), .3f, (8.6f, 0), (8.6f, 1.2f)),
            Lathe(foot + V(0, 0, 24.6f), .3f, (8.4f, 0), (9, 1.6f)));
        // The roof drops about 1.2 units along its slope for each unit of height, so the factor
        // keeps tile rows at their normal length. The angle times 9 is the arc at radius 9; nearer
        // the tip the same tiles get narrower.
        home.Add(Tiles(roof, p => ((41 - p.Z) * 1.2f, MathF.Atan2(p.Y - foot.Y, p.X - foot.X) * 9)),
            Lathe(foot + V(0, 0, 25.4f), .4f, (10.8f, 0), (6.4f, 7), (.8f, 17)));
        home.Add(Surfaces.Gold, Ball(foot + V(0, 0, 43), 1.1f));
        // The outline's second coordinate is the height. The flag's straight edge stands at the
        // pole and spans z from 44.4 to 47.8, below the pole's tip at 48.4.
        home.Add(Cloth.Felt(0xF2788C), Slab(new(new(0, 0), new(0, 3.4f), new(5.4f, 1.7f)), .4f, .1f).Move(foot.X, foot.Y, 44.4f));
        home.Add(Surfaces.Gold, Rod(foot + V(0, 0, 43), foot + V(0, 0, 48.4f), .25f));
        // The plane is 7.4 from the axis although the tower's radius is about 8.2, because the
        // curve recedes: at the door's edges, 3 units aside, it is only about 7.6 away. The door
        // starts at 5.6, so its middle is at foot.X.
        build.AddDoor(new(foot.Y + 7.4f, Side.Front), 5.6f, 0x7E9BD8, 6, 9.6f);
        build.AddWindow(new(foot.Y + 7, Side.Front), 6.8f, 17.6f, 3.6f, 4.6f, 0xF7A3B4);
        build.AddWindow(new(foot.X + 7, Side.Right), foot.Y - 1.8f, 17.6f, 3.6f, 4.6f);
        build.AddWindow(new(foot.X - 7, Side.Left), foot.Y - 1.8f, 17.6f, 3.6f, 4.6f);
        return home;
    }

    /// <summary>A windmill with a balcony around it.</summary>
    public static Model3D Windmill()
    {
        var home = Model3D.Part(24, 25);
        var foot = V(12, 11, 0);
        var build = new Mason(home);
        home.Add(new Surface(Rgb(0xD9CBBF)) { Grain = p => .12f * Noise(p * 1.6f) }, Lathe(foot, .4f, (10, 0), (9.8f, 1.6f)));
        home.Add(Plaster(0xFFF4E2), Lathe(foot, .5f, (9.4f, 1), (6.4f, 25)));
        // The band sticks out about .45, as the tower's radius is 9.4 - 3 * 12.4 / 24 = 7.85 at
        // this height.
        home.Add(Surfaces.Painted(0xF2917F), Lathe(foot + V(0, 0, 13.4f), .3f, (8.3f, 0), (8.1f, 1.4f)));
        home.Add(Tiles(0x6FB3D8, p => ((35 - p.Z) * 1.3f, MathF.Atan2(p.Y - foot.Y, p.X - foot.X) * 8)),
            Lathe(foot + V(0, 0, 24), .5f, (8.2f, 0), (6.6f, 4.6f), (3, 8.4f), (.6f, 9.4f)));
        build.AddDoor(new(19.2f, Side.Front), 9, 0xF2917F, 6, 9.6f);
        // The tower narrows upwards, so this plane is 7.2 from the axis and that of the door 8.2.
        build.AddWindow(new(18.2f, Side.Front), 10.2f, 16.6f, 3.6f, 4.4f, 0xF7C866);
        build.AddWindow(new(20.2f, Side.Right), 9, 5, 4, 5, 0xF7A3B4);
        build.AddWindow(new(3.8f, Side.Left), 9, 5, 4, 5, 0xF7A3B4);
        // The sails turn at y = 19.6, just in front of the eaves, which reach y = 11 + 8.2 = 19.2.
        // A hub farther back would push them into the roof.
        var hub = V(12, 19.6f, 27.6f);
        home.Add(Wood.Walnut, Rod(foot + V(0, 0, 27.6f), hub, 1));
        home.Add(Surfaces.Gold, Ball(hub + V(0, .8f, 0), 1.7f));
        for (var i = 0; i < 4; i++)
        {
            // A sail is built upright at the origin, since Turn rotates around it. Only then does
            // it move to the hub.
            Shape Sail(Shape shape) => shape.Turn(Vector3.UnitY, 24 + i * 90).Move(hub.X, hub.Y, hub.Z);
            home.Add(Wood.Honey, Sail(Rod(V(0, 0, 0), V(0, 0, 17), .5f)));
            home.Add(Cloth.Felt(i % 2 == 0 ? 0xFFF9EEu : 0xFBC3CBu) with { Grain = p => .1f * MathF.Sin((p.X + p.Z) * 3) },
                Sail(Block(V(.4f, -.2f, 4), V(5, .3f, 16.6f), .2f)));
            // The bars are at heights 4.2 to 16.2 on the cloth. With a radius of .3 around y = .2
            // they stick out of its front at .3.
            for (var j = 0; j < 4; j++)
                home.Add(Wood.Honey, Sail(Rod(V(0, .2f, 4.2f + j * 4), V(5.2f, .2f, 4.2f + j * 4), .3f)));
        }
        return home;
    }

    /// <summary>A tree house with a ladder and a swing.</summary>
    public static Model3D TreeHouse()
    {
        var home = Model3D.Part(26, 26);
        var foot = V(13, 10, 0);
        var bark = Wood.Upright(Wood.Honey);
        home.Add(bark, Blend(2,
            Lathe(foot, .8f, (5.6f, 0), (3.6f, 5), (3.4f, 22)),
            BentRod(foot + V(0, 0, 8), foot + V(6, 2, 11), foot + V(9, 3, 16), 1.4f, .9f),
            BentRod(foot + V(0, 0, 8), foot + V(-6, 2, 11), foot + V(-9, 3, 16), 1.4f, .9f)));
        home.Add(Wood.Pale, Block(V(2.4f, 3, 12.4f), V(23.6f, 23, 14), .5f));
        var build = new Mason(home);
        var boards = Boards(0xF9D9A8);
        // The walls start at z = 13, inside the platform, which spans 12.4 to 14.
        build.AddWalls(V(5, 6, 13), V(21, 18, 23), boards);
        build.AddRoof(V(5, 6, 13), V(21, 18, 23), 8, 0x7CC2A6, boards, alongX: false, eaves: 2);
        // The door's height of 13.8 is above 3, so AddDoor leaves out the steps, which would stand
        // on the ground.
        build.AddDoor(new(18, Side.Front), 6.8f, 0xF2798B, 4.8f, 7.6f, 13.8f);
        build.AddWindow(new(18, Side.Front), 14, 16.6f, 4, 4.4f, 0xF7C866);
        build.AddWindow(new(21, Side.Right), 9.4f, 16.6f, 4.4f, 4.4f, 0xF7A3B4);
        build.AddWindow(new(5, Side.Left), 9.4f, 16.6f, 4.4f, 4.4f, 0xF7A3B4);
        for (var i = 0; i < 5; i++)
            home.Add(Wood.Honey, Rod(V(3 + i * 5, 22.4f, 13.6f), V(3 + i * 5, 22.4f, 18), .4f));
        home.Add(Wood.Honey, Rod(V(2.6f, 22.4f, 18), V(23.4f, 22.4f, 18), .45f));
        foreach (var x in new[] { 16.4f, 20f })
            home.Add(Wood.Honey, Rod(V(x, 25, .4f), V(x, 22.8f, 14), .4f));
        // The rungs move back .45 for each 2.6 of height, to follow the slant of the rails, which
        // lean from y = 25 to 22.8.
        for (var i = 0; i < 5; i++)
            home.Add(Wood.Honey, Rod(V(16.2f, 24.7f - i * .45f, 2 + i * 2.6f), V(20.2f, 24.7f - i * .45f, 2 + i * 2.6f), .35f));
        var leaves = Surfaces.Leaf(0x86C983) with { Gloss = .15f, Grain = p => .5f * Noise(p * 1.1f) };
        // The large balls have their centers at y = 4 or less, behind the front wall at y = 18, so
        // the crown leaves the door and the front window in view.
        home.Add(leaves, Blend(1.6f,
            Ball(V(4, 4, 22), 6.4f), Ball(V(13, 1, 30), 7), Ball(V(22, 4, 23), 6.2f),
            Ball(V(5, 2, 30), 5.4f), Ball(V(21, 2, 30), 5.4f), Ball(V(1.6f, 9, 17.6f), 4)));
        return home;
    }
}
