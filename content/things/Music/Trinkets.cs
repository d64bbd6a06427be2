namespace Casolet.Content.Things.Music;

public static class Trinkets
{
    public static Model3D Metronome()
    {
        var clock = Model3D.OnTables(103902, SubTab.Ornament, 4, 4);
        Shape Side(double half, double thick) => Slab(new([P(-half, 0), P(half, 0), P(half * .5, 5.5), P(-half * .5, 5.5)]), thick, .25);
        clock.Add(Surfaces.Painted(0xE9695F), Both(Side(2, 4), Side(2, 4).Turn(Vector3.UnitZ, 90), .2).Move(2, 2, 0));
        clock.Add(Surfaces.Paper, Side(1.95, .5).Scale(.9).Turn(Vector3.UnitX, 10).Move(2, 3.95, .3));
        var pendulum = Model3D.Part().Add(Surfaces.Ink, Rod(V(2, 4.2, .9), V(2, 3.4, 5.6), .24))
            .Add(Surfaces.Painted(0x3FA79B), Ball(V(2, 3.8, 3.7), .8));
        var loop = MovingPart.Settle(MusicalInstruments.SecondsPerBeat * 2, swings: 4, restSeconds: 10);
        clock.Add(MovingPart.Turn(pendulum, V(2, 4.2, .9), V(0, 1, .14), 14, loop));
        return clock;
    }
}
