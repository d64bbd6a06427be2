/*
 * Builds a seat and a lamp in the shape of a toadstool. Both caps are eggs whose lower half is cut
 * off with a block through Both; the seat paints its spots in a pattern, while the lamp adds them
 * as raised shapes.
 */
namespace Casolet.Content.Things.Forest;

public static class Toadstools
{
    public static Model3D ToadstoolSeat()
    {
        var stool = Model3D.OnFloor(103700, SubTab.Stool, 12, 12).Sit(6, 6, 11.4).MarkAsRound();
        stool.Add(Surfaces.Painted(0xFFF2DC), Lathe(V(6, 6, 0), .6, (3.7, 0), (2.7, 3), (2.5, 7)));
        var (red, cream) = (Rgb(0xEE6F68), Rgb(0xFFF6E8));
        var cap = Cloth.Felt(0xEE6F68) with
        {
            Grain = null,
            Pattern = p =>
            {
                var way = Vector3.Normalize(p - V(6, 6, 3.4));
                for (var i = 0; i < 15; i++)
                {
                    // Spreads 15 spots in a spiral from the top down, 2.4 radians apart. At i =
                    // 14, up is .076; it must stay from -1 to 1, or the root gives NaN. The limits
                    // below are cosines of about 14 and 10 degrees, the spots' radii.
                    float up = 1 - i * .066f, turn = i * 2.4f + .5f, flat = MathF.Sqrt(1 - up * up);
                    if (Vector3.Dot(way, V(MathF.Cos(turn) * flat, MathF.Sin(turn) * flat, up)) > (i % 2 == 0 ? .972 : .985))
                        return cream;
                }
                return red;
            },
        };
        stool.Add(cap, Both(Egg(V(6, 6, 6.2), V(6, 6, 5.2)), Block(V(-1, -1, 6), V(13, 13, 14), .3), 1.1));
        stool.Add(Surfaces.Painted(0xFBE3C6), Drum(V(6, 6, 5.7), 4.7, .8, .3));
        return stool;
    }

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D ToadstoolLamp()
    {
        var lamp = Model3D.OnFloor(103701, SubTab.Lamp, 12, 12).AddLight(6, 6, 10).MarkAsRound();
        lamp.Add(Surfaces.Lampshade(0xFFF0D2), Lathe(V(6, 6, 0), .5, (3.3, 0), (2.5, 3), (2.2, 8.6)));
        var roof = Both(Egg(V(6, 6, 7.4), V(6, 6, 6.4)), Block(V(-2, -2, 7.2), V(14, 14, 16), .6), .9);
        lamp.Add(Surfaces.Lampshade(0xF0707C, .4f) with { Gloss = .9f, Roughness = .25f }, roof);
        // Grows the roof by .28 and keeps only where it meets each ball, so the spots follow the
        // curve and stand out by .28.
        var skin = roof.Grow(.28);
        foreach (var (turn, up, size) in new[]
        {
            (70, .42f, 1.25f), (18, .62f, 1.05f), (118, .72f, 1), (64, .86f, 1.1f),
            (160, .36f, 1.1f), (-28, .34f, 1.1f), (250, .6f, 1.1),
        })
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
            var flat = MathF.Sqrt(1 - up * up);
            lamp.Add(Surfaces.Lampshade(0xFFF3DC), Both(skin, Ball(V(6 + cos * flat * 5.9, 6 + sin * flat * 5.9, 7.4 + up * 6.2), size * 1.15), .15));
        }
        return lamp;
    }
}
