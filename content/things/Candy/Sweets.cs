/*
 * Builds an ice cream cart for the floor and two wrapped presents for tables. These models are
 * assembled from a separate part that is put into a placed model with an offset and, where needed,
 * a scale. The cart can therefore be drawn in its own small coordinates, and the two presents
 * differ only in colours, size and footprint.
 */
namespace Casolet.Content.Things.Candy;

public static class Sweets
{
    /// <summary>
    /// The cart is enlarged 1.55 times and then shifted by 1. Its push bar at X 14.5 ends up at
    /// about 23.5, within the footprint of 24.
    /// </summary>
    public static Model3D IceCart() => Model3D.OnFloor(103520, SubTab.Kitchen, 24, 15).Put(Cart(), V(1, 1, 0), 1.55);

    static Model3D Cart()
    {
        var cart = Model3D.Part();
        cart.Add(Surfaces.Painted(0xFFF8EC), Block(V(1, 1, 3.4), V(13, 8, 9.4), .7));
        for (var i = 0; i < 4; i++)
            cart.Add(Surfaces.Painted(0xF59AA8), Block(V(2 + i * 2.9, 7.6, 4), V(3.4 + i * 2.9, 8.3, 8.6), .2));
        cart.Add(Wood.Honey, Block(V(.4, .4, 9), V(13.6, 8.6, 10.2), .4), Rod(V(7, 4, 9), V(7, 4, 20), .4));
        // The cart has two wheels, two legs, and a bar for pushing it.
        foreach (var y in new[] { .2f, 8.1f })
        {
            // Wheel parts are drawn flat around the origin and stood up here. The rim reaches 2.95
            // from a hub at height 3, so it almost touches the floor.
            Shape Upright(Shape shape) => shape.Turn(Vector3.UnitX, -90).Move(4, y, 3);
            cart.Add(Surfaces.Painted(0xF6C455), Upright(Ring(V(0, 0, .4), 2.5, .45)), Upright(Drum(Vector3.Zero, .8, .9, .25)));
            // Three rods through the hub, 60 degrees apart, make six spokes. They are turned while
            // still flat, before Upright.
            for (var i = 0; i < 3; i++)
                cart.Add(Surfaces.Painted(0xFFF8EC), Upright(Rod(V(0, -2.3, .4), V(0, 2.3, .4), .2).Turn(Vector3.UnitZ, i * 60)));
            cart.Add(Wood.Honey, Rod(V(11.6, y + .4, 4), V(11.6, y + .4, .5), .5, .42), Rod(V(12.6, y + .4, 8), V(14.5, y + .4, 8.8), .32));
        }
        cart.Add(Wood.Honey, Rod(V(14.5, .3, 8.8), V(14.5, 8.8, 8.8), .42));
        // The canopy has ten segments. An even number keeps the two colours alternating all the
        // way round, and adding 20 keeps the value positive before % 2.
        var silk = Cloth.Felt(0x8FD3C1) with
        {
            Pattern = p => Rgb((int)MathF.Floor(MathF.Atan2(p.Y - 4, p.X - 7) / MathF.Tau * 10 + 20) % 2 == 0 ? 0xFFF8ECu : 0x7CCBB5u),
        };
        // Cutting away everything below 18 leaves the upper half of the egg as a dome. The pole
        // ends at 20, inside it.
        cart.Add(silk, Cut(Egg(V(7, 4, 18), V(9.6, 9.6, 5)), Block(V(-9, -9, 8), V(24, 24, 18), .1), .3));
        uint[] scoops = [0xF7A3B4, 0xFFF3D8, 0xA9DECF];
        for (var i = 0; i < 3; i++)
            cart.Add(Surfaces.Silver, Ring(V(2.8 + i * 3.1, 6, 10.4), 1.35, .25))
                .Add(Surfaces.Painted(scoops[i]) with { Gloss = .2f, Grain = p => .12f * Noise(p * 3) },
                    Egg(V(2.8 + i * 3.1, 6, 10.6), V(1.3, 1.3, 1.2)));
        cart.Add(Surfaces.Wicker(0xE3AC66), Rod(V(12, 6, 10.4), V(12, 6, 12.6), .25, .85))
            .Add(Surfaces.Painted(0xF7A3B4), Ball(V(12, 6, 13.4), 1.05))
            .Add(Surfaces.Painted(0xE8505B), Ball(V(12, 6, 14.6), .4));
        return cart;
    }

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D RosePresent() =>
        Model3D.OnTables(103521, SubTab.Ornament, 9, 9).Put(new Present(0xF59AA8, 0xF7B3BE, 0xFFF3D6).Closed(), V(4.5, 4.5, 5));

    /// <summary>
    /// The height offset shrinks with the scale, 5 * .75 = 3.75, so this present rests at the same
    /// level as the larger one.
    /// </summary>
    public static Model3D MintPresent() =>
        Model3D.OnTables(103522, SubTab.Ornament, 7, 7).Put(new Present(0x8FD3C1, 0xA6DECF, 0xF7C866).Closed(), V(3.5, 3.5, 3.75), .75);
}
