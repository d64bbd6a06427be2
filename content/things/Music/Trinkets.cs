namespace Casolet.Content.Things.Music;

public static class Trinkets
{
    public static Model3D Metronome()
    {
        var clock = Model3D.OnTables(103902, SubTab.Ornament, 4, 4);
        clock.Add(Wood.Walnut, Lathe(V(2, 2, 0), .25, (1.8, 0), (.8, 5.4)));
        clock.Add(Surfaces.Gold, Rod(V(2.1, 3.6, 1), V(3, 3, 5.2), .14), Ball(V(2.7, 3.3, 3.9), .42));
        return clock;
    }
}
