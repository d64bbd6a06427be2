/*
 * Builds a stove with three singing kettles and a stool made of pancakes, by adding shapes with
 * surfaces to a model. KettleChoir hands its stove to helpers: AddOvenDoor and AddBurner add
 * shapes straight to it, in its own coordinates, while Kettle builds a separate part around the
 * origin and then puts it onto the stove. PancakeStool does all its work itself. In both models, z
 * is the height and a higher y is nearer the front.
 */
using Casolet.Content.Things.Gifts;

namespace Casolet.Content.Things.OldFriends;

[ObtainedBy(WayToObtain.Level)]
public static class KettlesAndPancakes
{
    /// <summary>
    /// Knobs and kettles use these in the same order from left to right, so that each knob matches
    /// its kettle.
    /// </summary>
    const uint Red = 0xE9656B, Yellow = 0xF3C65B, Blue = 0x6FA6E2;

    /// <summary>A stove with three kettles that look like singers.</summary>
    public static Model3D KettleChoir()
    {
        // The steam is placed by hand near the mouth of the red kettle. If that kettle moves or
        // changes its size, these numbers have to follow.
        var stove = Model3D.OnFloor(105001, SubTab.Kitchen, 27, 13).AddEffect("Steam", 6.2, 12.5, 22.4, size: 1.4);
        var (enamel, iron) = (Surfaces.China(0x86C7B5) with { Gloss = 1, Roughness = .2f }, Surfaces.Painted(0x5B4160) with { Gloss = .8f });
        foreach (var x in new[] { 3.4, 23.6 })
            foreach (var y in new[] { 3, 9.6f })
                stove.Add(Surfaces.Gold, Lathe(V(x, y, 0), .4, (1.5, 0), (1, 1.4), (1.5, 3.4)));
        stove.Add(enamel, Block(V(.9, .8, 2.4), V(26.1, 11.6, 14), 1.3)).Add(iron, Block(V(.2, .2, 13.4), V(26.8, 12.4, 14.9), .6));
        AddOvenDoor(stove, V(13.5, 11.4, 6.6));
        foreach (var (x, color) in new[] { (6.5, Red), (13.5, Yellow), (20.5, Blue) })
            stove.Add(Surfaces.China(color), Ball(V(x, 11.8, 12), 1.1));
        // A towel hangs on a rail at the back.
        stove.Add(Surfaces.Gold, Rod(V(5, .5, 11.4), V(22, .5, 11.4), .5))
            .Add(Cloth.Checked(0xFFF3DF, Red, Vector3.UnitX, Vector3.UnitZ, 3), Block(V(9, -.2, 4.4), V(18, .9, 11.6), .4));
        // Burner and kettle get the same x, y and size, so that the ring of flames fits the kettle
        // above it.
        foreach (var (x, y, size, color) in new[] { (6.2, 5.8, 1.2, Red), (15.9, 5.9, .96, Yellow), (23, 6.3, .74, Blue) })
        {
            AddBurner(stove, V(x, y, 14.8), (float)size);
            Kettle(stove, V(x, y, 16.6), size, color);
        }
        return stove;
    }

    /// <summary>Adds a door with a window, behind which a fire burns.</summary>
    static void AddOvenDoor(Model3D on, Vector3 middle)
    {
        var (red, yellow) = (Rgb(0xD9482B), Rgb(0xFFB13D));
        // Yellow arches rise in front of red. Their border lies between middle.Z - 1.5 and
        // middle.Z + .5, so for a door at height 6.6 between 5.1 and 7.1, with a peak about every
        // 3.5 along x.
        var fire = Surfaces.Lit(0xFFFFFF, .3f) with
        {
            Pattern = p => p.Z < middle.Z - 1.5f + 2f * MathF.Abs(MathF.Sin(p.X * .9f)) ? yellow : red,
        };
        // The layers are equally thick, so each one is moved further to the front than the last,
        // by .3 and then .2. Otherwise, it would be hidden inside.
        on.Add(Surfaces.Painted(0xFFF3DF), Slab(Rounded(9.6, 3.7, .3), 1, .3).Move(middle))
            .Add(Surfaces.Painted(0x5B4160), Slab(Rounded(7.8, 2.6, .3), 1, .2).Move(middle + V(0, .3, -.5)))
            .Add(fire, Slab(Rounded(7, 1.9, .3), 1, .2).Move(middle + V(0, .5, -.5)))
            .Add(Surfaces.Gold, Rod(middle + V(-7, 1, 2.9), middle + V(7, 1, 2.9), .6));
    }

    /// <summary>Adds a ring of flames below a kettle of the given size.</summary>
    static void AddBurner(Model3D on, Vector3 middle, float size)
    {
        on.Add(Surfaces.Gold, Drum(middle, size * 2.4, 2, .2));
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos((i + .5f) * MathF.Tau / 9);
            // The vector outward already contains the size, but the heights below must still be
            // multiplied by it. The small yellow flame starts further out, because the thicker
            // orange one would swallow it otherwise.
            var (outward, foot) = (V(cos, sin, 0) * size, middle + V(cos * 3.3, sin * 3.3, .7) * size);
            on.Add(Surfaces.Lit(0xFF7A2B, .4f), Rod(foot, foot + outward * .8f + V(0, 0, size * 1.9), size * .95, size * .25))
                .Add(Surfaces.Lit(0xFFD95E, .4f), Rod(foot + outward * .6f, foot + outward * .9f + V(0, 0, size * .8), size * .55, size * .2));
        }
    }

    /// <summary>
    /// Builds the kettle at size 1, standing on the origin. Put does the scaling, so no length in
    /// here may be multiplied by the size.
    /// </summary>
    static void Kettle(Model3D on, Vector3 at, double size, uint color)
    {
        var enamel = Surfaces.China(color);
        var kettle = Model3D.Part();
        // The drum gives the egg a flat bottom. Face needs this same shape again, to lay the face
        // on it.
        var body = Blend(1, Egg(V(0, 0, 3.6), V(4.3, 4.3, 3.9)), Drum(Vector3.Zero, 3.5, 2, .7));
        kettle.Add(enamel, body, Lathe(V(0, 0, 6.6), .4, (2.6, 0), (2, 1.1), (.8, 1.5)));
        kettle.Add(Surfaces.Gold, Ball(V(0, 0, 8.8), .9));
        kettle.Add(Wood.Walnut, BentRod(V(-3.7, 0, 5), V(0, 0, 16.4), V(3.7, 0, 5), .55, .55));
        // The spout is the open mouth of the singer.
        Shape Singing(Shape shape) => shape.Turn(Vector3.UnitX, -66).Move(0, 3.3, 2.5);
        // The cavity begins 1 above the foot of the spout and ends at 4, past the rim at 3. So it
        // opens the mouth but leaves a floor, which the dark disc then covers.
        kettle.Add(enamel, Singing(Cut(Lathe(Vector3.Zero, .3, (1.5, 0), (1.3, 1.4), (2, 3)), Lathe(V(0, 0, 1), 0, (.9, 0), (1.7, 3)), .3)));
        kettle.Add(new Surface(Rgb(0x8A3440)), Singing(Drum(V(0, 0, .9), 1.2, .6, .1)));
        kettle.Face(body, V(0, 0, 4), apart: .44, eye: .6, up: .3, asleep: true);
        on.Put(kettle, at, size);
    }

    /// <summary>A stool made of pancakes, with a pat of butter as its cushion. One of the pancakes has a bite out of it.</summary>
    public static Model3D PancakeStool()
    {
        const int count = 4;
        // The top is at .8 + 4 * 2.35 = 10.2. Syrup and butter follow it, but the sitting height
        // of 11.4 is a separate number.
        const float thick = 2.35f, top = .8f + count * thick;
        var stool = Model3D.OnFloor(105008, SubTab.Stool, 14, 14).Sit(7, 6, 11.4);
        stool.Add(Surfaces.China(0x7FA9E0), Lathe(V(7, 7, 0), .3, (4.4, 0), (6.9, 1), (6.9, 1.5), (4, .9)));
        var (brown, pale) = (Rgb(0xD98B3C), Rgb(0xFBDDA0));
        static Shape ToothMark(double x, double y) => Drum(V(x, y, 0), 1.9, 14, 0);
        // The block clears everything in front of the teeth, so that no slivers remain between
        // their marks.
        var bite = Blend(.1, ToothMark(4, 12.9), ToothMark(7, 11.7), ToothMark(10, 12.9), Block(V(3.4, 11.6, 0), V(10.6, 20, 14), .2));
        for (var i = 0; i < count; i++)
        {
            // The third pancake stands out at the front, so that the bite is visible.
            var middle = V(7 + (HashNoise(i, 3) - .5) * .7, i == 2 ? 7.9 : i == 3 ? 5.6 : 6.3, .8 + i * thick);
            // The extra .1 makes neighboring pancakes overlap, so that no gap shows between them.
            var cake = Drum(middle, i == 3 ? 4.9 : 5.9, thick + .1, 1.1);
            if (i == 2)
                cake = Cut(cake, bite, .2);
            // The color depends on the distance from half the pancake's height: pale up to about
            // .5, brown from about .9, with noise to make the border uneven. The variable middle
            // is declared inside the loop, so each pattern keeps its own.
            stool.Add(new Surface(brown)
            {
                Gloss = .15f,
                Grain = static p => .06f * Noise(p * 3),
                Pattern = p => Vector3.Lerp(pale, brown, SmoothStep(.5f, .9f, MathF.Abs(p.Z - middle.Z - thick / 2) + .2f * Noise(p * .9f) - .05f)),
            }, cake);
        }
        var syrup = new Surface(Rgb(0xB4561E)) { Gloss = 2, Roughness = .1f };
        var drips = new List<Shape> { Egg(V(7, 5.6, top), V(4.2, 4.2, .6)) };
        // Turns are in degrees, with 90 at the front. The drips at 50 and 130 are short because
        // the third pancake stands out below them.
        foreach (var (turn, length) in new[] { (0, 5.2), (50, .8), (130, 1), (178, 4.6), (222, 2.4), (264, 5.6), (315, 3) })
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
            var edge = V(7 + cos * 5, 5.6 + sin * 5, top - .6);
            drips.Add(BentRod(V(7 + cos * 3.2, 5.6 + sin * 3.2, top), edge + V(0, 0, .8), edge - V(0, 0, length), .7, .8));
        }
        stool.Add(syrup, Blend(.8, [.. drips]));
        // The butter is centered on the origin, so it has to be turned before it is moved.
        stool.Add(Cloth.Velvet(0xFFE27A), Block(V(-3, -3, 0), V(3, 3, 1.9), .9).Turn(Vector3.UnitZ, 12).Move(7, 5.6, top + .2));
        return stool;
    }
}
