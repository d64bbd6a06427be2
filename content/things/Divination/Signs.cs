/*
 * Builds three models for a fortune teller's tent: a curtained window, a lamp of candles and a
 * folding screen. Their pictures are functions rather than images: a surface's Pattern passes a
 * point to Night or to one of the card color methods, which returns the color of the first figure
 * that contains it. The order of the tests there thus decides what lies in front. CardScreen
 * places three results of Panel, which picks the picture for each card.
 */
using static Casolet.Content.Things.Divination.FortuneTellerFurniture;

namespace Casolet.Content.Things.Divination;

/// <summary>Decoration for a fortune teller's tent, with stars, moons and cards.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class Signs
{
    static readonly Surface wax = new(Rgb(0xFFE6BE)) { Gloss = .4f, Translucency = .6f, Emission = .08f };

    /// <summary>A window with curtains and a night sky behind it.</summary>
    public static Model3D StarCurtains()
    {
        const float wide = 36, tall = 32;
        var window = Model3D.OnWall(104641, SubTab.Window, 36, 6);
        window.Add(new Surface(Vector3.One) { Emission = .42f, Pattern = p => Night(p.X - wide / 2, p.Z) },
            Block(V(4, 0, 1), V(wide - 4, .3, tall - 1), .1));
        window.Add(Surfaces.Gold, Block(V(3, 0, -.4), V(wide - 3, 1.6, 1.2), .4));
        // The curtain's width at height z: 5 at 11, where a gold ring gathers it, 7.6 at 0 and 5 +
        // 8.4 + 1.6 = 15 at the top. It must stay below 16, the bound of the curtain's shape.
        static float Edge(float z) => z > 11
            ? 5 + 8.4f * SmoothStep(11, tall - 1, z) * SmoothStep(11, tall - 1, z) + 1.6f * SmoothStep(11, 20, z)
            : 5 + 2.6f * SmoothStep(11, 0, z);
        var curtain = new Shape(p =>
        {
            // Dividing by the width keeps about three folds across the curtain at each height (19
            // / τ ≈ 3), so they crowd together at the ring.
            float edge = Edge(p.Z), fold = MathF.Sin(p.X / edge * 19) * .6f;
            var side = MathF.Max(MathF.Abs(p.X - edge / 2) - edge / 2, MathF.Max(p.Z - tall, -1.4f - p.Z));
            return MathF.Max((MathF.Abs(p.Y - 3 - fold) - .32f) * .5f, side * .62f);
        }, V(0, 1.8, -1.4), V(16, 4.2, tall));
        var print = SurfacePatterns.Stars(SurfacePatterns.Plain(Violet), 0xFBD978, 3.6f, .85f);
        // The print is stretched to the curtain's width: across is the distance from the outer
        // edge, and halfway across gives 4.5 both at the top and at the ring. The stars are
        // therefore squeezed where the cloth is gathered.
        Surface Cloth(Func<float, float> across) =>
            Shared.Cloth.Linen(Violet) with
            {
                Translucency = .35f,
                Fuzz = .4f,
                Emission = .06f,
                Pattern = p => print(across(p.X) / Edge(p.Z) * 9, p.Z),
            };
        // Patterns get points of the whole window, not of the mirrored shape, so the right curtain
        // needs wide - x: its outer edge at 36 becomes 0.
        window.Add(Cloth(static x => x), curtain).Add(Cloth(static x => wide - x), curtain.Mirror().Move(wide, 0, 0));
        // A valance with pompoms hangs above the curtains.
        for (var i = 0; i < 5; i++)
            window.Add(Shared.Cloth.Velvet(i % 2 == 0 ? Rose : 0xF3A9C6),
                Both(Egg(V(3.6 + i * 7.2, 3.4, tall + 1.6), V(4.3, 1.9, 5.4)), Block(V(-1, 0, 0), V(wide + 1, 8, tall + 1.4), .5), .5));
        for (var i = 0; i < 6; i++)
            window.Add(Surfaces.Gold, Ball(V(Math.Clamp(i * 7.2, .5, wide - .5), 4.6, tall - 2.4), .8));
        window.Add(Surfaces.Gold, Rod(V(0, 3.4, tall + 1.5), V(wide, 3.4, tall + 1.5), .7));
        foreach (var x in new[] { 2.8f, wide - 2.8f })
            window.Add(Surfaces.Gold, Ring(Vector3.Zero, 2.5, .5).Turn(Vector3.UnitX, 10).Move(x, 3, 11));
        return window;
    }

    /// <summary>Returns the color of the night sky at a point. The sky has a sleeping moon and a shooting star.</summary>
    static Vector3 Night(float x, float z)
    {
        bool Disc(float cx, float cz, float r) => (x - cx) * (x - cx) + (z - cz) * (z - cz) < r * r;
        // The moon is a disc of radius 6 without a shifted disc of radius 5, which leaves a
        // crescent about 4.3 thick. Points in the bite go on to the tests below, so the star at
        // (3.6, 19.6) shows there.
        if (Disc(.6f, 18, 6) && !Disc(3.6f, 19.4f, 5))
        {
            var lid = MathF.Abs(new Vector2(x + 2.6f, z - 18.6f).Length() - 1) < .24f && z < 18.6f;
            return Rgb(lid ? 0xC98F4Cu : Disc(-2.6f, 16.2f, .6f) ? 0xF9B98Cu : 0xFFEDB0u);
        }
        // Turns the axes: tail runs from the shooting star's head along the direction (.8, .6),
        // off runs across it. Half the tail's width is .3 at tail 2 and nothing at 5.
        float tail = (x - 5) * .8f + (z - 23.4f) * .6f, off = (z - 23.4f) * .8f - (x - 5) * .6f;
        if (Disc(5, 23.4f, .75f) || tail is > 0 and < 5 && MathF.Abs(off) < .5f - tail * .1f)
            return Rgb(0xFFF8DC);
        foreach (var (cx, cz, r) in new[]
        {
            (-5.4f, 25f, .45f), (3.6f, 19.6f, .6f), (7, 15, .4f), (-8.6f, 17, .45f),
            (-6, 11.4f, .4f), (1.6f, 26.6f, .4f), (5.6f, 10.4f, .45f),
        })
            if (Disc(cx, cz, r))
                return Rgb(0xFFF3C8);
        if (z < 5 + 1.3f * MathF.Sin(x * .35f + 1))
            return Rgb(0x5D56AC);
        if (z < 8 + 1.5f * MathF.Sin(x * .28f + 3))
            return Rgb(0x7E6CC4);
        return Vector3.Lerp(Rgb(0xE7A5D8), Rgb(0x4A52B4), SmoothStep(6, 25, z));
    }

    /// <summary>Five candles on a cloud, in front of a rainbow.</summary>
    public static Model3D FloatingCandles()
    {
        var lamp = Model3D.OnWall(104644, SubTab.Lamp, 30, 9).AddLight(15, 5, 14, reach: 30, style: LightStyle.Fire);
        var (rose, sun, sky) = (Rgb(0xF08A9A), Rgb(0xFAD27A), Rgb(0x8FC8E8));
        var ring = Cut(Drum(Vector3.Zero, 14.2, 3, 1), Drum(V(0, 0, -2), 8.8, 12, 0), .8).Turn(Vector3.UnitX, 90).Move(15, 3.6, 10);
        // The distance is taken from the middle of the ring, (15, 10), and has to follow its Move.
        // The bands are then 1.8 wide each, from 8.8 to 14.2.
        lamp.Add(Surfaces.Painted(0xF08A9A) with
        {
            Pattern = p => new Vector2(p.X - 15, p.Z - 10).Length() switch { > 12.4f => rose, > 10.6f => sun, _ => sky },
        }, Both(ring, Block(V(0, 0, 3), V(30, 9, 25), .3), .5));
        // The block cuts the cloud flat at z 5, so that the candles, whose feet are at 4.8, stand
        // slightly sunk into it.
        lamp.Add(Cloth.Felt(0xFFFAF2), Both(
            Blend(1.2, [.. Enumerable.Range(0, 5).Select(i => Egg(V(4.4 + i * 5.3, 4.8, 3), V(4.2, 4, i % 2 == 0 ? 3 : 3.6)))]),
            Block(V(0, .4, -1), V(30, 9, 5), .4), .5));
        foreach (var (x, tall) in new[] { (5, 4.4), (10, 5.8), (15, 7.2), (20, 5.8), (25, 4.4) })
        {
            const double y = 5.6, z = 4.8;
            var foot = V(x, y, z);
            lamp.Add(wax, Drum(foot, 1.7, tall, .6));
            // The gradient starts at the top of the candle. Each pass of the loop has its own
            // tall, so the lambda keeps the right height even if it runs later.
            var flame = Model3D.Part().Add(Surfaces.Lampshade(0xFFC24E, 1) with
            {
                Emission = .75f,
                Pattern = p => Vector3.Lerp(Rgb(0xFFE680), Rgb(0xFB9A3C), SmoothStep(.8f, 3.6f, p.Z - (float)(z + tall))),
            }, Lathe(foot + V(0, 0, tall), .3, (.6, 0), (1.4, .9), (1.5, 1.8), (.9, 3.2), (.2, 4.7)));
            // The flame stays still, but as a moving part, it is hidden while the candles are off.
            lamp.Add(MovingPart.Change(_ => flame, travel: 0, (0, 0), (1, 0)) with { CastsShadow = false });
        }
        return lamp;
    }

    /// <summary>A folding screen that looks like three cards of a fortune teller: moon, sun and cat.</summary>
    public static Model3D CardScreen()
    {
        var screen = Model3D.OnFloor(104645, SubTab.Ornament, 38, 9);
        // Neighbors turn opposite ways to form a zigzag. A panel 12.8 wide covers 12.8 * cos 20° ≈
        // 12.03, so at a spacing of 12.1 they almost touch.
        for (var i = 0; i < 3; i++)
            screen.Put(Panel(i), V(6.9 + i * 12.1, 4.5, 0), 1, i % 2 == 0 ? 20 : -20);
        return screen;
    }

    /// <summary>
    /// Built around x 0 and y 0, so that CardScreen can turn the panel about its own middle. The
    /// picture is the moon for 0, the sun for 1 and the cat for any other number.
    /// </summary>
    static Model3D Panel(int which)
    {
        var panel = Model3D.Part();
        panel.Add(Surfaces.Gold, Block(V(-6.4, -.8, 1), V(6.4, .8, 35), .7), Ball(V(-5, 0, .9), .9), Ball(V(5, 0, .9), .9));
        var print = SurfacePatterns.Stars(SurfacePatterns.Plain(Violet), 0xE9B0D8, 4, .9f);
        panel.Add(Surfaces.Painted(0xFFF3DF) with
        {
            Pattern = p => p.Y < 0 ? MathF.Abs(p.X) > 4.6f || MathF.Abs(p.Z - 18) > 15.2f ? Rgb(0xFFF3DF) : print(p.X, p.Z)
                : MathF.Abs(p.X) > 4.8f || MathF.Abs(p.Z - 18) > 15.4f ? Rgb(0xFFF3DF)
                : which switch { 0 => GetMoonTarotColor(p.X, p.Z - 19), 1 => GetSunTarotColor(p.X, p.Z - 19), _ => GetCatTarotColor(p.X, p.Z - 13) },
        }, Block(V(-5.7, -1, 1.8), V(5.7, 1, 34.2), .3));
        return panel;
    }

    static bool In(float x, float z, float cx, float cz, float r) => (x - cx) * (x - cx) + (z - cz) * (z - cz) < r * r;

    /// <summary>
    /// The square roots give stars four points and hollow sides. Size 1.6 reaches 1.6 along the
    /// axes, but on the diagonal only a quarter of that, .4, in each direction. Without stars, the
    /// result is false.
    /// </summary>
    static bool IsInStar(float x, float z, params (float X, float Z, float Size)[] stars)
    {
        foreach (var (cx, cz, size) in stars)
            if (MathF.Sqrt(MathF.Abs(x - cx)) + MathF.Sqrt(MathF.Abs(z - cz)) < MathF.Sqrt(size))
                return true;
        return false;
    }

    static Vector3 GetMoonTarotColor(float x, float z)
    {
        if (In(x, z, -.2f, 0, 4) && !In(x, z, 1.8f, 1, 3.3f))
            return Rgb(MathF.Abs(new Vector2(x + 2.3f, z - .5f).Length() - .7f) < .2f && z < .5f ? 0xB9793Cu
                : In(x, z, -2, -1.4f, .5f) ? 0xF7B08Cu
                : 0xFCE08Fu);
        if (IsInStar(x, z, (2, 1.4f, 1.6f), (-2.6f, 8, 1.9f), (2.6f, 10.6f, 1.5f), (2.4f, -7.6f, 1.9f), (-2.4f, -10.4f, 1.5f), (0, 6, 1)))
            return Rgb(0xFFF3C8);
        return Vector3.Lerp(Rgb(0x7F78D2), Rgb(0x4F55AE), SmoothStep(-14, 12, z));
    }

    static Vector3 GetSunTarotColor(float x, float z)
    {
        var (away, turn) = (new Vector2(x, z).Length(), MathF.Atan2(x, z));
        if (away < 2.8f)
        {
            bool lid = MathF.Abs(new Vector2(MathF.Abs(x) - 1.1f, z - .5f).Length() - .55f) < .17f && z < .5f,
                smile = MathF.Abs(new Vector2(x, z + .5f).Length() - .8f) < .17f && z < -.7f;
            return Rgb(lid || smile ? 0xB8643Cu : In(MathF.Abs(x), z, 1.7f, -.7f, .42f) ? 0xF58E6Cu : 0xFFE08Au);
        }
        // The absolute cosine peaks twelve times per round, which gives twelve rays. Sky shows
        // between 2.8 and 3.2, and the limit of 4.7 keeps the rays within the picture, which ends
        // at 4.8.
        if (away is > 3.2f and < 4.7f && away < 3.4f + 1.4f * MathF.Abs(MathF.Cos(turn * 6)))
            return Rgb(0xFFD978);
        if (IsInStar(x, z, (-2.4f, 9, 1.7f), (2.4f, 10.6f, 1.3f), (-2.6f, -10.6f, 1.3f), (2.4f, -9, 1.7f)))
            return Rgb(0xFFF3C8);
        return Vector3.Lerp(Rgb(0xF7AE78), Rgb(0xEA7F96), SmoothStep(-14, 14, z));
    }

    /// <summary>Returns the color at a point of a fortune teller's card. The card shows a cat from behind.</summary>
    static Vector3 GetCatTarotColor(float x, float z)
    {
        bool body = x * x / 7.2f + (z + 2.4f) * (z + 2.4f) / 17 < 1, head = x * x / 4.4f + (z - 3) * (z - 3) / 3.2f < 1;
        var ear = z is > 3 and < 6 && MathF.Abs(MathF.Abs(x) - 1.25f) < (6 - z) * .34f;
        var tail = MathF.Abs(new Vector2(x - 2.6f, z + 4).Length() - 1.7f) < .5f && x > 2.4f;
        // The four parts make one dark silhouette. The yellow eyes and the pink nose are painted
        // only inside it, so the cat faces the viewer.
        if (body || head || ear || tail)
            return Rgb(MathF.Abs(MathF.Abs(x) - .9f) < .42f && MathF.Abs(z - 3) < .5f ? 0xFFE08Au : In(x, z, 0, 2.1f, .3f) ? 0xF5A3B8u : 0x55407Cu);
        if (In(x, z, 0, 12, 2.8f) && !In(x, z, 1.3f, 12.8f, 2.3f))
            return Rgb(0xFCE08F);
        if (IsInStar(x, z, (-3, 8, 1.4f), (3, 8.6f, 1.7f), (1.2f, 12.6f, 1.2f), (-3.4f, 15, 1.2f), (3.2f, 15, 1.2f)))
            return Rgb(0xFFF8E0);
        return z < -6 ? Rgb(0xE99AC0) : Vector3.Lerp(Rgb(0xF3B4CE), Rgb(0xB79AE6), SmoothStep(-6, 16, z));
    }
}
