namespace Casolet.Content.Things.Music;

public static class Trinkets
{
    public static Model3D Metronome()
    {
        var clock = Model3D.OnTables(103902, SubTab.Ornament, 4, 4);
        clock.Add(Wood.Walnut, Lathe(V(2, 2, 0), .25, (1.8, 0), (.8, 5.4)));
        var pendulum = Model3D.Part().Add(Surfaces.Gold, Rod(V(2, 3.8, .9), V(2, 3.1, 5.8), .16), Ball(V(2, 3.35, 4.3), .5));
        var loop = MovingPart.Settle(MusicalInstruments.SecondsPerBeat * 2, swings: 4, restSeconds: 10);
        clock.Add(MovingPart.Turn(pendulum, V(2, 3.8, .9), V(0, 1, .14), 12, loop));
        return clock;
    }
}
