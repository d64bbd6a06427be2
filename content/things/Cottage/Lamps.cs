/*
 * Builds a floor lamp with three legs and a pleated shade, all around the axis at 5.5, 5.5.
 */
namespace Casolet.Content.Things.Cottage;

public static class Lamps
{
    public static Model3D FloorLamp()
    {
        var lamp = Model3D.OnFloor(103050, SubTab.Lamp, 11, 11).AddLight(5.5, 5.5, 24, shade: LampshadeType.Cloth).MarkAsRound();
        for (var i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3 + .9f);
            lamp.Add(Wood.Pale, Rod(V(5.5 + cos * 4.6, 5.5 + sin * 4.6, .4), V(5.5 + cos * .5, 5.5 + sin * .5, 20), .42, .5));
        }
        lamp.Add(Surfaces.Gold, Ball(V(5.5, 5.5, 19.6), 1), Rod(V(5.5, 5.5, 19), V(5.5, 5.5, 24), .3));
        // The absolute sine gives 36 pleats. The factor must stay whole, or a seam appears where
        // the angle jumps.
        var shade = Surfaces.Lampshade(0xFFE9BF) with { Grain = p => .16f * MathF.Abs(MathF.Sin(MathF.Atan2(p.Y - 5.5f, p.X - 5.5f) * 18)) };
        lamp.Add(shade, Lathe(V(5.5, 5.5, 21), .25, (5.4, 0), (4, 7.6), (3.6, 7.6), (4.9, .4)));
        return lamp;
    }
}
