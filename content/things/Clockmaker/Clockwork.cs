namespace Casolet.Content.Things.Clockmaker;

/// <summary>Materials, gears, dials and mice for the furniture of a clockmaker.</summary>
static class Clockwork
{
    internal const uint Teal = 0x2F7F86, Coral = 0xEB6A58, Cream = 0xFFF2D9, Sun = 0xF7C65E;

    internal static readonly Surface TealLacquer = Surfaces.Painted(Teal) with { Gloss = .9f };
    internal static readonly Surface CoralLacquer = Surfaces.Painted(Coral) with { Gloss = .9f };
    internal static readonly Surface Brass = Surfaces.Gold;

    /// <summary>Creates a disc that faces the front. The origin is the middle of its back.</summary>
    internal static Shape Disc(double radius, double thick, double round) => Drum(Vector3.Zero, radius, thick, round).Turn(Vector3.UnitX, -90);

    /// <summary>Creates a gear that lies flat, with its middle at the origin.</summary>
    /// <param name="radius">The distance between the middle and the tips of the teeth.</param>
    internal static Shape Gear(double radius, int teeth, double thick) => Slab(Curve(a =>
    {
        const float toothHeight = 1.6f;
        var tooth = SmoothStep(-.35f, .35f, MathF.Cos(a * teeth));
        return P(Math.Sin(a), Math.Cos(a)) * (float)(radius - toothHeight * (1 - tooth));
    }, teeth * 12), thick, .4).Turn(Vector3.UnitX, 90);

    /// <summary>Creates the dial of a clock that faces the front. The origin is the middle of its back.</summary>
    internal static Model3D Dial(double radius, Surface rim, Surface plate)
    {
        var (ground, mark, r) = (plate.Color, Rgb(Teal), (float)radius);
        return Model3D.Part().Add(plate with
        {
            Pattern = p =>
            {
                var turn = MathF.Atan2(p.X, p.Z) / MathF.Tau * 12;
                var hour = (int)MathF.Round(turn);
                var (sin, cos) = MathF.SinCos(hour * MathF.Tau / 12);
                return new Vector2(p.X - sin * r * .74f, p.Z - cos * r * .74f).Length() < r * (hour % 3 == 0 ? .11f : .06f) ? mark : ground;
            },
        }, Disc(radius, 1.2, .3)).Add(rim, Ring(V(0, 0, .9), radius, .5 + radius * .08).Turn(Vector3.UnitX, -90));
    }

    /// <summary>Adds a hand to a dial whose middle is at the given position.</summary>
    /// <param name="hour">Where the hand points, from 0 to 12.</param>
    internal static Model3D AddHand(this Model3D on, Vector3 at, double length, double hour, double thick = .5)
    {
        var turn = hour * Math.Tau / 12;
        return on.Add(Surfaces.Ink, Rod(at, at + V(Math.Sin(turn), 0, Math.Cos(turn)) * (float)length, thick * 1.2, thick))
            .Add(Brass, Ball(at, thick * 1.8));
    }

    /// <summary>Creates a mouse that stands at the origin and faces the front. It is 10 units high.</summary>
    internal static Model3D Mouse(uint fur, params Vector3[] hands)
    {
        var mouse = Model3D.Part();
        var (coat, pink) = (Cloth.Felt(fur), Cloth.Felt(0xF9A9A4));
        mouse.Add(coat, Blend(.6, Egg(V(0, 0, 2.6), V(2.7, 2.3, 2.7)), Egg(V(0, .4, 6), V(3, 2.6, 2.6)), Egg(V(0, 2.6, 5.4), V(1.3, 1.2, 1))));
        mouse.Add(Cloth.Felt(Cream), Egg(V(0, 1, 2.5), V(1.9, 1.6, 2)));
        mouse.Add(pink, Ball(V(0, 3.8, 5.7), .55));
        foreach (var side in new[] { -1, 1 })
        {
            mouse.Add(coat, Egg(V(side * 2.7, -.2, 8.2), V(1.9, .8, 1.9))).Add(pink, Egg(V(side * 2.7, .4, 8.2), V(1.3, .5, 1.3)));
            mouse.Add(Surfaces.Ink, Egg(V(side * 1.35, 2.6, 6.6), V(.52, .4, .68))).Add(pink, Egg(V(side * 2.2, 2.2, 5.4), V(.6, .4, .42)));
            mouse.Add(Surfaces.Paper, Ball(V(side * 1.35 - .15, 3, 6.9), .17));
            mouse.Add(pink, Egg(V(side * 1.3, 1.6, .5), V(.8, 1.4, .5)));
        }
        foreach (var hand in hands)
            mouse.Add(coat, Rod(V(Math.Sign(hand.X) * 2, .6, 4), hand, .75, .65));
        return mouse.Add(pink, BentRod(V(0, -2, .8), V(2.6, -4, .4), V(3.6, -1.6, 1.6), .4, .25));
    }
}
