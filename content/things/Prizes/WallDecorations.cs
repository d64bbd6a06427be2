/*
 * Builds wall models in which x runs along the wall, z upwards and y out into the room. The mirror
 * and the portrait are layered reliefs, with larger y values for parts nearer the viewer. The
 * window is built twice by one helper, once for day and once for night, and its picture is not
 * made of shapes: a pattern function works out the pane and its colour for each point of a single
 * sheet of glass.
 */
namespace Casolet.Content.Things.Prizes;

[ObtainedBy(WayToObtain.Contest)]
public static class WallDecorations
{
    /// <summary>A mirror that looks like a sleeping sun.</summary>
    public static Model3D SunMirror()
    {
        var mirror = Model3D.OnWall(104518, SubTab.WallOrnament, 30, 4);
        // Drums are built standing along z. This turns them to point out of the wall and centres
        // them on the mirror, with y as the distance of their back from the wall.
        Shape Facing(Shape shape, double y) => shape.Turn(Vector3.UnitX, -90).Move(15, y, 15);
        for (var i = 0; i < 16; i++)
        {
            var large = i % 2 == 0;
            var ray = large ? Rod(V(0, 0, 8.6), V(0, 0, 13.6), 1.8, .9) : Rod(V(0, 0, 8.6), V(0, 0, 11.6), 1.3, .8);
            // The with applies to the painted surface alone, since it binds more tightly than the
            // conditional; gold keeps its own gloss. Sixteen steps of 22.5 degrees close the
            // circle.
            mirror.Add(large ? Surfaces.Gold : Surfaces.Painted(0xF79F5C) with { Gloss = .8f }, ray.Turn(Vector3.UnitY, i * 22.5).Move(15, 1.7, 15));
        }
        mirror.Add(Surfaces.Gold, Facing(Drum(Vector3.Zero, 9.4, 2.4, .9), .2));
        // The pattern draws a wide and a narrow slanting streak, repeated every 16 units of x + z.
        // At x + z = 27, 67 % 16 is 3, which is in the wide streak; at 30 it is 6, which is plain
        // glass.
        mirror.Add(new Surface(Rgb(0xCBEBF6))
        {
            Gloss = 2,
            Roughness = .06f,
            Emission = .14f,
            Pattern = p => Rgb((p.X + p.Z + 40) % 16 is > 2 and < 4.2f or > 5 and < 5.8f ? 0xE9F8FCu : 0xC4E8F5u),
        }, Facing(Drum(Vector3.Zero, 7, .6, .2), 2.3));
        // The sun has a sleeping face.
        foreach (var side in new[] { -1, 1 })
            mirror.Add(Surfaces.Ink,
                    BentRod(V(15 + side * 2.9 - 1.3, 3, 16.4), V(15 + side * 2.9, 3, 14.6), V(15 + side * 2.9 + 1.3, 3, 16.4), .34, .34))
                .Add(Surfaces.Painted(0xF79A8C), Egg(V(15 + side * 4.5, 2.9, 13.2), V(1.1, .35, .75)));
        mirror.Add(Surfaces.Ink, BentRod(V(13.8, 3, 12.9), V(15, 3, 11.3), V(16.2, 3, 12.9), .32, .32));
        return mirror;
    }

    public static Model3D RoyalCatPortrait()
    {
        const float wide = 26, tall = 32;
        var picture = Model3D.OnWall(104519, SubTab.Picture, 26, 4);
        // The opening is cut from y 1 forwards, so the frame keeps a back plate.
        var frame = Cut(Block(V(.6, 0, .6), V(wide - .6, 2.4, tall - .6), .9), Block(V(3.4, 1, 3.4), V(wide - 3.4, 9, tall - 3.4), .6), .5);
        picture.Add(Surfaces.Gold with { Grain = p => .12f * MathF.Sin(p.X * 2.4f) * MathF.Sin(p.Z * 2.4f) }, frame);
        foreach (var x in new[] { 2.2f, wide - 2.2f })
            foreach (var z in new[] { 2.2f, tall - 2.2f })
                picture.Add(Surfaces.Gold, Blend(.4,
                    Ball(V(x, 1.6, z), 2),
                    Ball(V(x + (x < 9 ? 2.4 : -2.4), 1.8, z), 1.1),
                    Ball(V(x, 1.8, z + (z < 9 ? 2.4 : -2.4)), 1.1)));
        picture.Add(Surfaces.Gold, Slab(Heart(2.4), 1.6, .6).Move(wide / 2, 2, tall - 1.6));
        picture.Add(new Surface(Rgb(0x4F8F92))
        {
            Pattern = p => Vector3.Lerp(Rgb(0x7CBFB4), Rgb(0x47868E), SmoothStep(2, 11, V(p.X - 13, 0, p.Z - 18).Length())),
        }, Block(V(3, .4, 3), V(wide - 3, 1.2, tall - 3), .1));
        // The portrait is a relief of a cat with a crown, a robe and a fur collar.
        var inside = Block(V(3.4, 0, 3.4), V(wide - 3.4, 9, tall - 3.4), .3);
        picture.Add(Cloth.Velvet(0xC9495E), Both(Egg(V(13, 1, 4.4), V(9.2, 1.9, 9)), inside, .2));
        // Spots lie in columns 2.6 wide, and every other column is shifted by 1.2, half the
        // spacing in z. At x 13 and z 10.8, column 20 is not shifted and the distance to the
        // spot's middle is .3, below .42, so the point is dark.
        picture.Add(Cloth.Felt(0xFFF8EC) with
        {
            Pattern = p => Rgb(
                new Vector2((p.X + 40) % 2.6f - 1.3f, (p.Z + MathF.Floor((p.X + 40) / 2.6f) % 2 * 1.2f) % 2.4f - 1.2f).Length() < .42f
                    ? 0x5A3B36u : 0xFFF8ECu),
        }, Both(Cut(Egg(V(13, 1.6, 10.4), V(6.8, 2, 3.6)), Egg(V(13, 2, 13.4), V(5, 5, 2.6)), .3), inside, .2));
        var fur = Cloth.Felt(0xF6B877);
        picture.Add(fur, Blend(.7,
            Egg(V(13, 2, 16.6), V(5.6, 2.1, 4.8)),
            Rod(V(9.2, 1.8, 19), V(8.4, 1.8, 22.6), 1.5, .5),
            Rod(V(16.8, 1.8, 19), V(17.6, 1.8, 22.6), 1.5, .5)));
        picture.Add(Cloth.Felt(0xFFF3E2), Egg(V(11.7, 3.7, 14.8), V(1.6, .8, 1.2)), Egg(V(14.3, 3.7, 14.8), V(1.6, .8, 1.2)));
        picture.Add(Surfaces.Painted(0xEE7F8C), Egg(V(13, 4.5, 15.8), V(.65, .4, .45)));
        foreach (var side in new[] { -1, 1 })
        {
            // The highlight is offset by -.25 in both eyes, not mirrored, as if lit from one side.
            picture.Add(Surfaces.Ink, Egg(V(13 + side * 2.6, 3.8, 17.4), V(.75, .5, .95)))
                .Add(Surfaces.Paper, Ball(V(13 + side * 2.6 - .25, 4.25, 17.8), .25));
            picture.Add(Cloth.Felt(0xE08F48),
                Rod(V(13 + side * 4.4, 3.3, 16), V(13 + side * 5.4, 2.7, 16.3), .3),
                Rod(V(13 + side * 4.4, 3.2, 14.9), V(13 + side * 5.4, 2.7, 14.8), .3));
        }
        // The block trims the back of the crown, which would otherwise pass through the wall to y
        // -.8.
        picture
            .Add(Surfaces.Gold,
                Both(Lathe(V(13, 2.2, 20.4), .3, (2.6, 0), (3, 2)), Block(V(0, 0, 0), V(26, 5.4, 40), 0), .2),
                Rod(V(10.6, 3, 22), V(10.2, 3, 24.4), .7, .35),
                Rod(V(13, 4, 22), V(13, 4, 25), .7, .35),
                Rod(V(15.4, 3, 22), V(15.8, 3, 24.4), .7, .35))
            .Add(Surfaces.China(0xEE5A6C), Ball(V(13, 4.9, 21.4), .7));
        picture.Add(Surfaces.Gold, Ball(V(13, 3.4, 8.4), 1.3));
        return picture;
    }

    /// <summary>A stained-glass window with a sunrise.</summary>
    public static Model3D SunriseGlass()
    {
        var window = CreateStainedGlassWindow(.42f, 1);
        window.AtNight = CreateStainedGlassWindow(.12f, .5f);
        window.Weather = WeatherView.Light;
        return window;
    }

    /// <summary>
    /// Brightness sets the glow of the glass. Daylight works as a switch: any value below 1 gives
    /// the panes the same bluish tint, while the lead keeps its colour.
    /// </summary>
    static Model3D CreateStainedGlassWindow(float brightness, float daylight)
    {
        const float wide = 30, tall = 34, middle = wide / 2;
        var window = Model3D.OnWall(104520, SubTab.Window, 30, 4);
        // A block and a rod of the same width form the round-topped arch, and the second block
        // slices it to a depth of 2.6. The hole repeats the form 2.2 further in.
        var arch = Both(
            Blend(0, Block(V(1, -9, 1), V(wide - 1, 9, 20), .3), Rod(V(middle, -9, 19.4), V(middle, 9, 19.4), 14)),
            Block(V(0, 0, 0), V(wide, 2.6, tall), .4), .3);
        var hole = Blend(0, Block(V(3.2, -20, 3.2), V(wide - 3.2, 20, 20), .3), Rod(V(middle, -20, 19.4), V(middle, 20, 19.4), 11.8));
        window.Add(Surfaces.Painted(0xFFF6E8), Cut(arch, hole, .3), Block(V(0, 0, -.6), V(wide, 4, 1.6), .6));
        var lead = Rgb(0x6B5470);
        uint[] sky = [0xA9DDF2, 0xC8E9F4, 0xF9DCE4, 0xFBE9C2];
        var glass = new Surface(Vector3.One)
        {
            Emission = brightness,
            Gloss = 1.2f,
            Roughness = .12f,
            Grain = p => .04f * Noise(p * 1.6f),
            Pattern = p =>
            {
                // Measures from the middle of the sun at the horizon. Turn is 0 straight up and .5
                // at the right-hand horizon.
                float x = p.X - middle, z = p.Z - 9, away = MathF.Sqrt(x * x + z * z), turn = MathF.Atan2(x, z) / MathF.PI;
                Vector3 Pane(uint color, float edge) => edge < .22f ? lead : Rgb(color) * (daylight < 1 ? new Vector3(.45f, .5f, .8f) : Vector3.One);
                // The glass shows half of the sun above the sea. Rays and rings divide the sky into panes.
                if (z < 0)
                {
                    // Rows of water are 2.2 high with wavy borders. Multiplying by 2.2 turns the
                    // fraction of a row back into a distance for the lead line.
                    float wave = (p.Z + .6f * MathF.Sin(p.X * .7f)) / 2.2f, row = MathF.Floor(wave);
                    return Pane((int)row % 2 == 0 ? 0x5FB4C9u : 0x86CDBBu, MathF.Min(MathF.Min(wave - row, 1 - wave + row) * 2.2f, -z));
                }
                if (away < 5)
                    return Pane(0xF9C64F, MathF.Min(5 - away, z));
                // Nine rays of 20 degrees fill the sky, and the .5 centres one of them straight
                // up. Side is the distance along the arc to the nearest ray border, so the lead
                // stays equally wide further out.
                float rays = turn * 9 + .5f, ray = MathF.Floor(rays), side = MathF.Min(rays - ray, 1 - rays + ray) * MathF.PI / 9 * away;
                float ring = away < 11.4f ? 0 : away < 17.4f ? 1 : 2,
                    edge = MathF.Min(away - 5, MathF.Min(MathF.Abs(away - 11.4f), MathF.Abs(away - 17.4f)));
                // Rays left of the middle are negative, and adding 40 keeps the index into sky
                // valid: ray -3 becomes 37, which picks colour 1.
                var which = (int)ray + 40;
                var color = ring == 0 ? which % 2 == 0 ? 0xF79A6Cu : 0xF9D98Cu : ring == 1 ? which % 2 == 0 ? 0xF3A3B8u : 0xC9B3EEu : sky[which % 4];
                return Pane(color, MathF.Min(side, MathF.Min(edge, z)));
            },
        };
        // The glass is grown by .4 so that its edge lies inside the frame and leaves no gap.
        window.Add(glass, Both(hole.Grow(.4), Block(V(0, .2, 0), V(wide, 1, tall), .1), .1));
        window.Put(Leaves.Posy(0xF2A2B0, 0xFFF2C8, 2), V(4, .4, 1.4), .8);
        return window;
    }
}
