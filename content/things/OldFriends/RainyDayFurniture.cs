/*
 * Builds a pond rug with ducks, an instrument made of pails under a cloud, and a lamp with a
 * firefly below an umbrella. Each public method creates a model and fills it with parts from a
 * private helper: SwimmingDuck, Drop or Firefly. The rug and the pails share the water surface,
 * which they use as it is or copy with changes. Drop is the part that moves, and its times are
 * counted in beats, so that the five drops fall one after the other and repeat together.
 */
using Casolet.Content.Things.Gifts;
using Casolet.Content.Things.Music;

namespace Casolet.Content.Things.OldFriends;

[ObtainedBy(WayToObtain.Level)]
public static class RainyDayFurniture
{
    static readonly Surface water = new(Rgb(0x8FD4F4)) { Gloss = 1.6f, Roughness = .1f, Emission = .12f };

    /// <summary>A rug that shows a pond, on which a duck and her ducklings swim.</summary>
    public static Model3D PuddleRug()
    {
        var rug = Model3D.Rug(105012, 42, 34);
        var middle = P(21, 17);
        var shore = Curve(a => P(19.6 * Math.Cos(a), 16.6 * Math.Sin(a)), 80);
        // The slab is laid flat by the turn, so the pattern undoes turn and move before it asks
        // for the distance to the shore. That distance is negative inside, hence the minus. At
        // (21, 33), the depth is 16.6 - 16 = .6, which gives the dark rim. Depths from 1.2 to 1.9
        // get the same gradient as the middle.
        rug.Add(water with
        {
            Grain = p => .05f * MathF.Sin(Vector2.Distance(new(p.X, p.Y), middle) * 1.6f),
            Pattern = p => -shore.Distance(new(p.X - middle.X, middle.Y - p.Y)) switch
            {
                < 1.2f => Rgb(0x3F86D6),
                > 1.9f and < 2.4f => Rgb(0xFBFEFF),
                _ => Vector3.Lerp(Rgb(0x3F9CE6), Rgb(0x8FD6FA), SmoothStep(2, 32, p.Y)),
            },
        }, Slab(shore, .8, .35).Turn(Vector3.UnitX, 90).Move(middle.X, middle.Y, .4));
        // The size is passed to the duck and not to Put, because Put would scale its height as
        // well.
        rug.Put(SwimmingDuck(2.1f), V(27, 17, 0));
        foreach (var (x, y) in new[] { (7.8, 16.4), (14, 9.6), (13.8, 23.2) })
            rug.Put(SwimmingDuck(.9f), V(x, y, 0));
        return rug;
    }

    /// <summary>A flat duck, seen from above. It swims towards the front.</summary>
    static Model3D SwimmingDuck(float size)
    {
        var duck = Model3D.Part();
        // Cuts a flat disc out of a tall egg, whose sides are almost upright near the floor. The
        // top isn't multiplied by size, so the layers keep their order in height: the eyes at 1.15
        // lie above the head at 1.05, and that above the beak at 1. The block reaches 20 to each
        // side, which limits the size to about 3.2.
        void Add(uint color, double x, double y, double wide, double deep, double top) => duck.Add(Cloth.Felt(color),
            Both(Egg(V(x * size, y * size, 0), V(wide * size, deep * size, 9)), Block(V(-20, -20, .1), V(20, 20, top), .05), .05));
        Add(0xFCD040, 0, -4.6, 1.2, 1.4, .95);
        Add(0xFCD040, 0, -1, 3.8, 3.7, .95);
        Add(0xF3A52C, -2.9, -1.2, 1.2, 2.3, 1);
        Add(0xF3A52C, 2.9, -1.2, 1.2, 2.3, 1);
        Add(0xF6752A, 0, 4.6, 1.7, 1.5, 1);
        Add(0xFFE070, 0, 2.1, 2.7, 2.6, 1.05);
        Add(0x4A2C2A, -1.3, 3, .55, .65, 1.15);
        Add(0x4A2C2A, 1.3, 3, .55, .65, 1.15);
        return duck;
    }

    /// <summary>Five pails of different sizes. The drops that fall into them from a cloud play a tune.</summary>
    public static Model3D FivePails()
    {
        var pails = Model3D.OnFloor(105013, SubTab.Instrument, 32, 13);
        pails.Sound = "SFX_P108Rain_Pails";
        foreach (var x in new[] { 1.6f, 30.4f })
            pails.Add(Wood.Honey, Block(V(x - 1.4, .6, 0), V(x + 1.4, 9.4, 1.7), .7), Rod(V(x, 4, 1), V(x, 4, 20), 1));
        var cloud = Blend(2,
            Ball(V(4.2, 4.4, 20), 3.8), Ball(V(9.4, 4.6, 22.4), 4.5), Ball(V(16, 4.8, 23.6), 5.4),
            Ball(V(22.6, 4.6, 22), 4.4), Ball(V(27.8, 4.4, 20), 3.6), Ball(V(12.6, 5.2, 20.4), 4.2), Ball(V(19.6, 5.2, 20.2), 4.2));
        pails.Add(Cloth.Felt(0xBFD3F4) with { Grain = p => .12f * Noise(p * 1.2f) }, cloud);
        pails.Face(cloud, V(16, 4.8, 21.6), apart: .5, eye: .95, up: .14, asleep: true);
        // The mouth is placed on the blended surface by a search from the middle of the cloud, so
        // it follows when the balls change.
        pails.Add(Surfaces.Painted(0xD9415E), Egg(Leaves.FindSurfacePoint(cloud, V(16, 4.8, 21.6), V(0, .97, -.25)), V(1.1, .7, 1.4)));
        uint[] colors = [0xE8606C, 0xF59A55, 0xF7C04E, 0x62B58A, 0x8B7FD6];
        // Must have as many entries as the colors. The gaps shrink from 7.1 to 4.3, as the pails
        // do.
        double[] middles = [5.8, 12.9, 19.1, 24.3, 28.6];
        for (var i = 0; i < 5; i++)
        {
            // Pails shrink from radius 3.5 and height 7.4 to radius 1.9 and height 3.6.
            var (r, high, foot) = (3.5 - i * .4, 7.4 - i * .95, V(middles[i] - .4, 8.8, 0));
            // The inner shape starts .8 higher and is as tall as the pail, so it leaves a floor of
            // .8 and passes through the rim.
            pails.Add(Surfaces.Painted(colors[i]) with { Gloss = 1.3f, Roughness = .15f }, Cut(
                Lathe(foot, .3, (r * .76, 0), (r * .95, high - .8), (r * 1.1, high - .8), (r * 1.1, high)),
                Lathe(foot + V(0, 0, .8), .2, (r * .62, 0), (r * .9, high)), .2));
            // The water is slightly wider than the inside of the pail at this height, so it
            // reaches into the wall and leaves no gap.
            pails.Add(water, Drum(foot + V(0, 0, high - 2), r * .84, .8, .1));
            pails.Add(Surfaces.Gold, BentRod(foot + V(-r, .3, high - .9), foot + V(0, r * 2.1, high - 4.4), foot + V(r, .3, high - .9), .3, .3));
            pails.Add(Drop(foot + V(0, 0, high * .4), i));
        }
        return pails;
    }

    /// <summary>Creates a drop that falls into a pail. Then the next one appears below the cloud.</summary>
    /// <param name="end">The place in the pail where the drop disappears.</param>
    /// <param name="beat">The beat on which the drop begins to fall.</param>
    static MovingPart Drop(Vector3 end, int beat)
    {
        const double height = 14, fallen = .8;
        // The drop waits until .1 after its beat, falls for .5, and takes 1 more to appear again.
        // All drops repeat after 8 beats, so start + 1.6 has to come before that.
        var start = beat * MusicalInstruments.SecondsPerBeat;
        return MovingPart.Change(position =>
        {
            // Until .8, the drop falls from 14 to the end. Then it jumps to 17 and sinks back to
            // 14, where position 0 begins, so the repetition shows no jump. For an end at 2.96,
            // position .4 gives a height of 8.48.
            var z = position < fallen ? height + (end.Z - height) * position / fallen : height + 3 * (1 - position) / (1 - fallen);
            return Model3D.Part().Add(Surfaces.China(0x4FA3E6), Blend(.3,
                Ball(V(end.X, end.Y - .8, z), 1.15), Rod(V(end.X, end.Y - .8, z + .6), V(end.X, end.Y - .8, z + 2.3), .85, .15)));
        }, travel: 2, (0, 0), (start + .1, 0), (start + .6, fallen), (start + 1.6, 1), (MusicalInstruments.SecondsPerBeat * 8, 1)) with
        { CastsShadow = false };
    }

    /// <summary>A lamp: a firefly in rubber boots stands below an umbrella, although it isn't raining. Its body shines.</summary>
    public static Model3D DryFireflies()
    {
        var lamp = Model3D.OnFloor(105016, SubTab.Lamp, 21, 20)
            .AddLight(10.5, 12, 4, 0xFFC95A, 14, style: LightStyle.Stars).AddEffect("Twinkle", 10.5, 17, 7, 1.1);
        lamp.Add(Surfaces.Painted(0x6DB68A), Drum(V(10.5, 10.5, 0), 8, 1.4, .6));
        lamp.Add(Wood.Upright(Wood.Walnut), Rod(V(10.5, 4.4, 1), V(10.5, 9.6, 36), .9));
        lamp.Add(Surfaces.Gold, Ball(V(10.5, 10, 37), 1.3));
        var top = V(10.5, 10, 29.6);
        // Counts eighths of a turn around the umbrella, from -4 to 4. Edge and colors both use it,
        // so that the tips of the edge lie where two panels meet.
        float GetTurn(Vector3 p) => MathF.Atan2(p.Y - top.Y, p.X - top.X) / MathF.Tau * 8;
        // Contains everything above a wavy border, which is at 29.6 between the panels and 1.5
        // higher in their middle. The factor lowers the value, since a difference in height
        // overstates the distance to a slope.
        var scallops = new Shape(p => (top.Z + 1.5f * MathF.Abs(MathF.Sin(GetTurn(p) * MathF.PI)) - p.Z) * .6f, V(0, 0, top.Z), V(21, 20, 40));
        // The inner egg is smaller and lower, so the shell is thicker at the top than at the
        // sides. The lower half is removed by the scallops.
        var dome = Cut(Egg(top, V(10, 10, 6.8)), Egg(top - V(0, 0, .9), V(9.5, 9.5, 6.6)), .1);
        // The umbrella doesn't shine. Otherwise, the middle of the light would be on the face.
        lamp.Add(Cloth.Felt(0x4F80D0) with { Pattern = p => Rgb((int)MathF.Floor(GetTurn(p) + 8) % 2 == 0 ? 0x4F80D0u : 0xFFF0CFu) },
            Both(dome, scallops, .3));
        return lamp.Put(Firefly(), V(10.5, 11.6, 1.2), .94);
    }

    /// <summary>A standing firefly that faces the front, 19 high.</summary>
    static Model3D Firefly()
    {
        var fly = Model3D.Part();
        var coat = Cloth.Velvet(0x9272D2);
        // The pale glow is centered near the front of the belly, not in its middle, so that it is
        // seen from the front.
        fly.Add(Surfaces.Lampshade(0xFFD02E, 1) with
        {
            Emission = .12f,
            Pattern = static p => Vector3.Lerp(Rgb(0xFFF6A8), Rgb(0xFFC92A), SmoothStep(1, 5.4f, (p - V(0, 4.6, 6.4)).Length())),
        }, Egg(V(0, 0, 6.8), V(5.4, 5, 5)));
        var at = V(0, .4, 14);
        var head = Egg(at, V(5, 4.5, 4.3));
        fly.Add(coat, head, Egg(V(0, 0, 10.6), V(4, 3.7, 2)));
        fly.Face(head, at, apart: .44, eye: .8, up: .28);
        // The ends of the mouth lie on the surface of the head. When the head's radii change,
        // these offsets must follow.
        fly.Add(Surfaces.Ink, BentRod(at + V(-.8, 4.4, -.6), at + V(0, 4.6, -1.9), at + V(.8, 4.4, -.6), .24, .24));
        foreach (var side in new[] { -1, 1 })
        {
            fly.Add(Surfaces.China(0xE9506E),
                Blend(.8, Rod(V(side * 2.7, 0, 1.6), V(side * 2.7, 0, 3.4), 1.8), Egg(V(side * 2.8, 1.8, 1.3), V(2.1, 3.2, 1.5))));
            fly.Add(coat, BentRod(V(side * 3.6, .6, 10), V(side * 6.4, 1.6, 8.6), V(side * 5, 3.8, 7.4), 1.1, 1),
                BentRod(at + V(side * 1.4, -.6, 3.6), at + V(side * 1.5, -.8, 6.4), at + V(side * 2.8, -.8, 7.6), .6, .5), Ball(at + V(side * 2.8, -.8, 7.6), 1.1));
            // The turn takes the sign of the side, like the position, so that the wings mirror
            // each other.
            fly.Add(Surfaces.Lit(0xDDF3FF, .2f), Egg(Vector3.Zero, V(2.6, .6, 4.8)).Turn(Vector3.UnitY, side * 48).Move(side * 5, -4, 11.4));
        }
        return fly;
    }
}
