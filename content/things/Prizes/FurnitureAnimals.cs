/*
 * Builds a sleeping cat and a sheep in colors that the caller chooses. Both are parts around their
 * own origin, without a place on the floor, so a caller puts them into a larger model, as the
 * doll's house does with the cat.
 */
namespace Casolet.Content.Things.Prizes;

/// <summary>Models of animals that sit or lie on furniture.</summary>
static class FurnitureAnimals
{
    /// <summary>A sleeping cat, 7 units long.</summary>
    /// <param name="breath">See <see cref="Animals.Breathe"/>.</param>
    public static Model3D SleepingCat(uint fur, uint stripe, double breath = 0)
    {
        var cat = Model3D.Part();
        var head = V(2.2, .9, 1.8);
        // Left of x 1 is the body, striped only above z 1.4. To the right, the test for distance
        // darkens the head's back but not the nearby body, and points from y 1 forward keep the
        // fur color for the face.
        var coat = Cloth.Felt(fur) with
        {
            // The body has stripes, and the back of the head is dark.
            Pattern = p => Rgb((p.X < 1
                ? p.Z > 1.4f && MathF.Sin(p.X * 3.4f + p.Y * .8f) > .55f
                : p.Y < 1 && (p - head).Length() < 1.85f) ? stripe : fur),
        };
        // breath changes only the body's height; the head stays still.
        cat.Add(coat, Blend(.7, Egg(V(-.6, -.3, 1.5), V(3.3, 2.5, 1.9 + breath)), Ball(head, 1.75)));
        foreach (var ear in new[] { V(1.4, .5, 2.8), V(3.1, .6, 2.7) })
            cat.Add(Cloth.Felt(stripe), Slab(new(P(-.9, 0), P(.9, 0), P(0, 1.6)), .6, .25).Move(ear))
                .Add(Cloth.Felt(0xF7A3B4), Slab(new(P(-.5, .2), P(.5, .2), P(0, 1.1)), .3, .1).Move(ear + V(0, .3, 0)));
        // The tail lies around the body. Its tip is dark.
        cat.Add(Cloth.Felt(fur) with { Pattern = p => Rgb(p.X > -.6f ? stripe : fur) },
            BentRod(V(-3.3, .6, .8), V(-2.6, 3.4, .8), V(.7, 2.7, .7), .75, .75));
        cat.Add(Cloth.Felt(0xFFF3DF), Egg(V(2.2, 2.4, 1.4), V(.75, .45, .5)));
        foreach (var x in new[] { 1.45f, 2.95f })
            cat.Add(Surfaces.Ink, BentRod(V(x - .35, 2.45, 2.1), V(x, 2.7, 1.75), V(x + .35, 2.45, 2.1), .12, .12));
        cat.Add(Surfaces.Painted(0xEE7F8C), Ball(V(2.2, 2.85, 1.65), .22));
        return cat;
    }

    /// <summary>A sheep that faces right, about 7 units long.</summary>
    public static Model3D Sheep(uint wool, bool leaps = false)
    {
        var sheep = Model3D.Part();
        var puffs = new Shape[9];
        for (var i = 0; i < 9; i++)
        {
            // Steps of 2.4 radians, about 137.5 degrees, spread the puffs without lining them up.
            // The first five form the wide outline and the other four fill the middle.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            puffs[i] = Ball(V(cos * (i < 5 ? 2 : 1.2), sin * 1.1, 3.4 + i % 3 * .8), 1.5);
        }
        sheep.Add(Cloth.Felt(wool) with { Fuzz = .8f, Grain = p => .2f * Noise(p * 2.4f) }, Blend(.5, puffs));
        var face = Cloth.Felt(0xE9B9A0);
        sheep.Add(face, Egg(V(3.5, 0, 4.4), V(1.3, 1.1, 1.4)), Egg(V(3, 1.4, 4.9), V(.5, 1, .4)), Egg(V(3, -1.4, 4.9), V(.5, 1, .4)));
        sheep.Add(Cloth.Felt(wool), Ball(V(3, 0, 5.9), 1));
        // A leaping sheep's feet move out from x 1.5 to 4.5 and up to z 1.2. Otherwise the legs
        // are straight and end at .45, their own radius, so they just touch the ground.
        foreach (var x in new[] { -1.5f, 1.5f })
            foreach (var y in new[] { -.8f, .8f })
                sheep.Add(face, Rod(leaps ? V(x * 3, y, 1.2) : V(x, y, .45), V(x, y, 2.4), .45));
        foreach (var y in new[] { -.6f, .6f })
            sheep.Add(Surfaces.Ink, Ball(V(4.55, y, 4.6), .2));
        return sheep;
    }
}
