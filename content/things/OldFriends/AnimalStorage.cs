/*
 * Builds two pieces of furniture out of solid shapes: a wardrobe in a bear's coat and a desk full
 * of drawers. The wardrobe's shell, lining, trim and door come from two shapes, Coat and Doorway,
 * taken at different sizes, so a change to either moves them together. Its model then goes through
 * helpers that add the dresses and the bear. The desk counts its drawers while adding them, which
 * decides their looks, and ends with one sliding part. X runs across, Y from back to front and Z
 * up.
 */
using Casolet.Content.Things.Gifts;

namespace Casolet.Content.Things.OldFriends;

[ObtainedBy(WayToObtain.Level)]
public static class AnimalStorage
{
    /// <summary>A wardrobe in the shape of a bear that holds its breath. One side of its coat is an open door.</summary>
    public static Model3D BearWardrobe()
    {
        var bear = Model3D.OnFloor(105014, SubTab.Cabinet, 28, 17);
        // The coat is about 22 wide. With its axis at 11.4 instead of 14, some 5.6 of the 28 units
        // stay free on the right for the open door.
        var middle = V(11.4, 6.2, 0);
        var cream = Cloth.Felt(0xFBE6C8);
        var coat = Cloth.Checked(0x4E9C95, 0x3B7F80, Vector3.UnitX, Vector3.UnitZ, 4.6);
        // Subtracting Coat(-1.2) leaves a shell. Doorway begins 1 unit in front of the axis, so it
        // opens the front and leaves the back wall whole.
        bear.Add(coat, Cut(Cut(Coat(0), Coat(-1.2), .1), Doorway(0), .4).Move(middle));
        // The trim is a band .9 wide around the opening. It runs from .35 outside the coat to 1
        // inside it, so it covers the cut edge of the shell.
        bear.Add(cream, Both(Cut(Coat(.35), Coat(-1), .1), Cut(Doorway(.9), Doorway(0), .2), .2).Move(middle));
        // The block removes the wood in front of y -3.4 and above z 4.8, which leaves a back panel
        // and a floor. Coat(-1) reaches .2 into the shell, so no gap shows between them.
        bear.Add(Wood.Upright(Wood.Walnut), Cut(Coat(-1), Block(V(-12, -3.4, 4.8), V(12, 12, 30), .4), .3).Move(middle));

        // The door is modelled around its hinge.
        var hinge = V(8.2, 4.6, 0);
        // Moving by -hinge puts the hinge at the part's origin, so the door turns around that edge
        // when it is put at middle + hinge. The hinge's x of 8.2 is the right edge of Doorway(0),
        // 2.6 + 5.6, and has to follow it.
        var door = Model3D.Part().Add(coat, Both(Cut(Coat(.2), Coat(-.6), .1), Doorway(-.5), .3).Move(-hinge))
            .Add(cream, Both(Cut(Coat(-.4), Coat(-1.2), .1), Doorway(0), .3).Move(-hinge))
            .Add(Cloth.Felt(0xF2748C), Slab(Heart(2.6), 1, .3).Move(V(3, 3.9, 13) - hinge));
        bear.Put(door, middle + hinge, 1, -145);
        // The coat gets narrower towards the top, so each button searches forwards from inside for
        // the surface at its own height. The result is relative to the coat's axis, hence the
        // added middle.
        for (var i = 0; i < 3; i++)
            bear.Add(Surfaces.Gold, Ball(Leaves.FindSurfacePoint(Coat(.3), V(-3.8, 0, 8 + i * 5.2), Vector3.UnitY) + middle, 1.1));

        bear.Add(Surfaces.Gold, Rod(middle + V(-7, 2.2, 20.6), middle + V(8, 2.2, 20.6), .45));
        AddDress(bear, middle + V(-3.2, 2.2, 20.6), Cloth.Felt(0xB4DAFF));
        AddDress(bear, middle + V(1.3, 2.2, 20.6), Cloth.Dotted(0xF2748C, 0xFFF3DF, Vector3.UnitX, Vector3.UnitZ, 2.2, .5));
        AddDress(bear, middle + V(5.8, 2.2, 20.6), Cloth.Striped(0xFBD35A, 0xFFF3DF, Vector3.UnitZ, 2.6));
        AddBear(bear, middle, coat, cream);
        return bear;
    }

    /// <summary>The outside of the coat, larger by the given distance. It is wider than deep.</summary>
    static Shape Coat(double by)
    {
        // The profile is round. Feeding it the cube root of |x|³ + 6.3|y|³ as the radius flattens
        // it: 6.3 has the cube root 1.85, so a radius of 11 reaches 11 sideways but only about 6
        // forwards.
        var round = Lathe(Vector3.Zero, 1.4, (10.9, 2.4), (11, 5), (10.6, 12), (9.4, 19), (7.4, 24), (4, 27)).Grow(by);
        // The warp stretches distances along Y up to 1.85 times, and .56 scales them back to about
        // their true size. The box has to contain the largest coat in use: Coat(.35) is 11.35 wide
        // on each side, and the box allows 11.4.
        return new(p => round.Distance(new(MathF.Cbrt(MathF.Abs(p.X * p.X * p.X) + 6.3f * MathF.Abs(p.Y * p.Y * p.Y)), 0, p.Z)) * .56f,
            V(-11.4, -6.4, 2), V(11.4, 6.4, 28));
    }

    /// <summary>The opening of the coat, larger by the given distance.</summary>
    static Shape Doorway(double by) => Slab(Rounded(5.6 + by, 9 + by, .3), 12, .6).Move(2.6, 7, 13.6);

    /// <summary>Adds a dress on a hanger, below the given point of a rail.</summary>
    static void AddDress(Model3D to, Vector3 rail, Surface cloth)
    {
        // Heights count down from the rail. With the rail at 20.6 the hem hangs at 6.6, above the
        // wardrobe's floor at 4.8.
        var outline = new Outline(
            P(-1, -2), P(-2.1, -2.8), P(-1.3, -6.4), P(-2.5, -14), P(2.5, -14), P(1.3, -6.4), P(2.1, -2.8), P(1, -2));
        to.Add(cloth, Slab(outline, 1.2, .5).Move(rail));
        to.Add(Wood.Pale, Rod(rail + V(0, 0, -1), rail + V(-2.1, 0, -2.3), .35), Rod(rail + V(0, 0, -1), rail + V(2.1, 0, -2.3), .35),
            Rod(rail + V(0, .3, .4), rail + V(0, 0, -1), .3));
    }

    /// <summary>
    /// Takes the foot of the coat's axis as middle. The head's center is 32 above it, and the head
    /// reaches down to about 25, into the top of the coat at 27.
    /// </summary>
    static void AddBear(Model3D bear, Vector3 middle, Surface coat, Surface cream)
    {
        var at = middle + V(0, .6, 32);
        var fur = Cloth.Velvet(0xC98B5C) with { Grain = p => .14f * Noise(p * 2.6f) };
        // The cheeks are full of air.
        var head = Blend(3, Egg(at, V(7.6, 6.4, 6.8)), Egg(at + V(-4, 1.6, -2.4), V(4.4, 4, 3.8)), Egg(at + V(4, 1.6, -2.4), V(4.4, 4, 3.8)));
        bear.Add(fur with
        {
            Pattern = p =>
            {
                // The absolute value mirrors x, so one spot serves both cheeks. The blush is full
                // up to 1.2 from the spot and gone at 3.
                var cheek = V(MathF.Abs(p.X - at.X) - 5.6, p.Y - at.Y - 5, p.Z - at.Z + 2.4).Length();
                return Vector3.Lerp(Rgb(0xF28A78), Rgb(0xC98B5C), SmoothStep(1.2f, 3, cheek));
            },
        }, head);
        foreach (var side in new[] { -1, 1 })
        {
            bear.Add(fur, Ball(at + V(side * 6, -1, 6), 2.7)).Add(cream, Egg(at + V(side * 6, 1, 6), V(1.6, 1.1, 1.6)));
            // The search starts in the center of the head, so the eyes stay on the surface even if
            // the cheeks change its form.
            bear.Add(Surfaces.Ink, Egg(Leaves.FindSurfacePoint(head, at, Vector3.Normalize(V(side * .5, 1, .2))), V(.95, .6, 1.2)));
            bear.Add(fur, Egg(middle + V(side * 5.6, 3.6, 2), V(4.2, 5.6, 2.4)));
        }
        bear.Add(cream, Egg(at + V(0, 6, -1.4), V(2.9, 2, 2.2)))
            .Add(Surfaces.Ink, Egg(at + V(0, 7.8, -.4), V(1.3, .8, .9)), Ball(at + V(0, 7.9, -2.4), .5));
        bear.Add(coat, BentRod(middle + V(-7.6, 0, 21.6), middle + V(-11.4, 1, 17), middle + V(-9, 4.2, 11.6), 2.6, 2.2));
        bear.Add(cream, Ball(middle + V(-9, 4.4, 11), 2.3)).Add(fur, Ball(middle + V(-8.8, 5, 9.4), 2.3));
        // The other paw holds the door open.
        bear.Add(coat, BentRod(middle + V(7.6, -.6, 21.6), middle + V(14, -1, 24), middle + V(13.8, 5.4, 23.6), 2.6, 2.2));
        // The height of 22.6 is the upper edge of Doorway(0), 13.6 + 9. A change to the doorway's
        // height or the door's angle needs a new place for this arm and paw.
        bear.Add(cream, Ball(middle + V(13.8, 6, 23.5), 2.3)).Add(fur, Ball(middle + V(13.8, 7.8, 22.6), 2.3));
    }

    /// <summary>A desk with many small drawers. A mouse sleeps in one of them.</summary>
    public static Model3D DrawerDesk()
    {
        // The free surface starts at y 8 because the upper drawers and their fronts take up the
        // depth behind it.
        var desk = Model3D.OnFloor(105015, SubTab.Desk, 32, 18).AddTopSurface(15, 0, 8, 32, 18);
        desk.IsAlwaysOn = true;
        var paint = Surfaces.Painted(0xFFEFD6);
        desk.Add(Wood.Honey,
            Block(V(0, 0, 13.4), V(32, 18, 15), .7),
            Slab(new(P(-16, 0), P(16, 0), P(16, 1.8), P(9, 2.6), P(5.6, 6), P(-5.6, 6), P(-9, 2.6), P(-16, 1.8)), 7, .7).Move(16, 3.7, 25.6));
        desk.Add(paint, Block(V(.6, .4, 14), V(31.4, 6.9, 26.4), .6));
        foreach (var x in new[] { 1f, 21.4f })
            desk.Add(paint, Block(V(x, 1, 1.4), V(x + 9.6, 16.4, 14), .6)).Add(Wood.Honey, Block(V(x - .4, .8, 0), V(x + 10, 16.8, 1.8), .5));
        // The back is a panel with a painted heart.
        desk.Add(Surfaces.Painted(0x86C7B5), Block(V(2.4, .1, 16.4), V(29.6, 1, 24.6), .3))
            .Add(Surfaces.Painted(0xFFF3DF), Slab(Heart(3), .9, .2).Move(16, .2, 20.6));

        uint[] colors = [0xEF8A9C, 0xF7C866, 0x8FD3C1, 0x8FB8E8, 0xC4B0EC, 0xF59A6B, 0xFFF0D8];
        var count = 0;
        // Adds a front with a knob in its middle; y is where the front meets the furniture. Each
        // call raises count, so the order of the calls decides colors and knobs.
        void AddDrawer(double x, double y, double z, double wide, double high)
        {
            // Steps of 3 through 7 colors give 0, 3, 6, 2, 5, 1, 4, so all of them appear before
            // one repeats.
            var color = count * 3 % 7;
            desk.Add(Surfaces.Painted(colors[color]), Block(V(x, y - .8, z), V(x + wide, y + .6, z + high), .45));
            var knob = V(x + wide / 2, y + 1, z + high / 2);
            // The knob's color is that of the next drawer. Count is read for the surface before
            // count++ raises it, and the switch still gets the old value: drawer 1 has color 3 and
            // a china heart in color 6.
            desk.Add(count % 2 == 0 ? Surfaces.Gold : Surfaces.China(colors[(color + 3) % 7]), (count++ % 4) switch
            {
                0 => Ball(knob, .95),
                1 => Slab(Heart(1.15), 1, .3).Move(knob),
                2 => Slab(Star(1.35), 1, .3).Move(knob),
                _ => Egg(knob, V(1.4, .8, .7)),
            });
        }
        for (var row = 0; row < 3; row++)
            foreach (var x in new[] { 1.7f, 6, 22.1f, 26.4f })
                AddDrawer(x, 16.4, 2.4 + row * 3.7, 4, 3.4);
        for (var row = 0; row < 2; row++)
            foreach (var x in new[] { 1.2f, 6.2f, 21.2f, 26.2f })
                AddDrawer(x, 7, 15.4 + row * 5.2, 4.6, 4.8);
        // The wide drawer ends at 20.2, just below the mouse's drawer, which starts at 20.6.
        AddDrawer(11.2, 7, 15.4, 9.6, 4.8);
        desk.Add(Surfaces.Ink, Block(V(11.4, 5.4, 20.8), V(20.6, 7.1, 29.4), 1.6));
        // Each pair is a time and a share of the offset: out by .8 until 1.4, still until 4.4,
        // back at 5.8, then at rest until 13. Equal first and last shares avoid a jump on
        // repeating.
        desk.Add(MovingPart.Slide(DrawerWithMouse(), V(0, .8, 0), (0, 0), (1.4, 1), (4.4, 1), (5.8, 0), (13, 0)));
        return desk;
    }

    /// <summary>
    /// Modelled in the desk's own coordinates, so it needs no placing. The back of the head is at y
    /// 7.3, in front of the dark opening, which ends at 7.1.
    /// </summary>
    static Model3D DrawerWithMouse()
    {
        var drawer = Model3D.Part();
        // The inner block rises above the rim at 24, which leaves the drawer open at the top.
        drawer.Add(Surfaces.Painted(0x8FB8E8), Cut(
            Block(V(11.2, 2, 20.6), V(20.8, 13, 24), .5), Block(V(12, 2.6, 21.4), V(20, 12.2, 28), .3), .2));
        drawer.Add(Surfaces.Gold, Ball(V(16, 13.5, 22), .95));
        var fur = Cloth.Velvet(0xB7A3CF);
        var at = V(16, 10.2, 26);
        var head = Egg(at, V(3.3, 2.9, 2.7));
        drawer.Add(fur, head);
        drawer.Face(head, at, apart: .42, eye: .55, up: .16, asleep: true);
        drawer.Add(Surfaces.Painted(0xE9506E), Ball(at + V(0, 3, -.2), .65));
        foreach (var side in new[] { -1, 1 })
        {
            drawer.Add(fur, Egg(at + V(side * 3, -.8, 2.8), V(2.2, .8, 2.2)))
                .Add(Cloth.Felt(0xF9B5BE), Egg(at + V(side * 3, -.2, 2.8), V(1.5, .5, 1.5)));
            drawer.Add(fur, Egg(V(16 + side * 2.6, 12.9, 24.2), V(.95, .9, .8)));
        }
        drawer.Add(Cloth.Dotted(0xE8606C, 0xFFF3DF, Vector3.UnitX, Vector3.UnitY, 1.8, .5), Egg(V(16, 7, 23.8), V(3.9, 2.6, 2.4)));
        return drawer;
    }
}
