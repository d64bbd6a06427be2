namespace Casolet.Content.Things.Seaside;

public static class Bath
{
    /// <summary>It swims, whatever the sea is like.</summary>
    public static Thing RubberDuck()
    {
        var duck = Thing.OnTables(103301, SubTab.Toy, 6, 8);
        var yellow = Stuff.Painted(0xF9CB52);
        duck.Add(yellow, Blend(.6, Egg(V(3, 3.6, 2), V(2.5, 3.4, 2)), Egg(V(3, .9, 3), V(1, 1.2, 1))), Ball(V(3, 5.4, 5), 1.8),
            Egg(V(.8, 3.4, 2.4), V(.6, 2, 1.1)), Egg(V(5.2, 3.4, 2.4), V(.6, 2, 1.1)));
        duck.Add(Stuff.Painted(0xF5894C), Egg(V(3, 7.3, 4.7), V(.9, 1, .42)));
        duck.Add(Stuff.Ink, Ball(V(2, 6.7, 5.6), .34), Ball(V(4, 6.7, 5.6), .34));
        return duck;
    }
}
