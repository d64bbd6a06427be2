namespace Casolet.Content.Things.Music;

public static class Trinkets
{
    public static Model3D Metronome()
    {
        var clock = Model3D.OnTables(103902, SubTab.Ornament, 4, 4);
        Shape Side(double half, double thick) => Slab(new([P(-half, 0), P(half, 0), P(half * .45, 5.6), P(-half * .45, 5.6)]), thick, .25);
        clock.Add(Surfaces.Painted(0xE9695F), Both(Side(1.9, 4), Side(1.9, 4).Turn(Vector3.UnitZ, 90), .2).Move(2, 2, 0));
        clock.Add(Surfaces.Paper, Side(1.5, .3).Scale(.86).Turn(Vector3.UnitX, 10).Move(2, 3.85, .4));
        var pendulum = Model3D.Part().Add(Surfaces.Ink, Rod(V(2, 3.9, .9), V(2, 3.2, 5.7), .2)).Add(Surfaces.Gold, Ball(V(2, 3.5, 4.1), .65));
        var loop = MovingPart.Settle(MusicalInstruments.SecondsPerBeat * 2, swings: 4, restSeconds: 10);
        clock.Add(MovingPart.Turn(pendulum, V(2, 3.9, .9), V(0, 1, .14), 12, loop));
        return clock;
    }
}
