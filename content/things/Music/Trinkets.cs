/*
 * Builds a metronome whose pendulum is a separate part, so that it can swing while the wooden case
 * stays still.
 */
namespace Casolet.Content.Things.Music;

public static class Trinkets
{
    public static Model3D Metronome()
    {
        var clock = Model3D.OnTables(103902, SubTab.Ornament, 4, 4);
        Shape Side(double half, double thick) => Slab(new([P(-half, 0), P(half, 0), P(half * .35, 5.5), P(-half * .35, 5.5)]), thick, .25);
        // Both keeps only what the two crossed slabs share, so the case tapers on all four sides.
        clock.Add(Wood.Cherry, Both(Side(2, 4), Side(2, 4).Turn(Vector3.UnitZ, 90), .2).Move(2, 2, 0));
        var (cream, line) = (Rgb(0xFFF3DF), Rgb(0xC08A5C));
        clock.Add(Surfaces.Paper with { Pattern = p => Math.Abs(p.X - 2) < .6 && p.Z > 1.2f && p.Z % .9f < .35f ? line : cream },
            Side(2, .5).Scale(.9).Turn(Vector3.UnitX, 13).Move(2, 3.85, .4));
        // The hand rests at an angle, so that still pictures also show that it swings.
        var pendulum = Model3D.Part().Add(Surfaces.Ink, Rod(V(2, 4.2, .9), V(3.2, 3.3, 5.6), .26))
            .Add(Surfaces.Painted(0x2FA79B), Block(V(2, 3.1, 3.4), V(3.6, 4.3, 4.7), .3));
        const double beat = MusicalInstruments.SecondsPerBeat;
        // The keys alternate between 0 and 1 on each beat and are back at 0 on beat 8, which makes
        // four swings; the last key holds 0 for another 10.
        clock.Add(MovingPart.Turn(pendulum, V(2, 4.2, .9), V(0, 1, .2), -28,
            [.. Enumerable.Range(0, 9).Select(i => (i * beat, i % 2d)), (8 * beat + 10, 0)]));
        return clock;
    }
}
