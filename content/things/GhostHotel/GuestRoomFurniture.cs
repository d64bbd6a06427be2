/*
 * Builds an armchair and a bed as models made of pairs of a surface and one or more shapes, in
 * coordinates where x runs across the item, +y points to the front and z points up. The armchair
 * shapes its ghost from blended blocks and eggs, while the bed takes its four ghosts from
 * CreateGhost, dresses them and puts them at the two ends. Nightcap serves both. AddJoinedHands
 * knows nothing of the ghosts: it gets bare points, so these must be changed whenever a ghost of
 * the bed moves.
 */
using static Casolet.Content.Things.GhostHotel.Ghosts;

namespace Casolet.Content.Things.GhostHotel;

/// <summary>Furniture for the rooms of a hotel for ghosts.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class GuestRoomFurniture
{
    /// <summary>An armchair under a dust sheet, which is a ghost that holds out its arms.</summary>
    public static Model3D SheetArmchair()
    {
        const float wide = 18, deep = 18, x = wide / 2;
        var chair = Model3D.OnFloor(105033, SubTab.Sofa, 18, 18).Sit(x, 12, 10.4);
        Vector3 head = V(x, 4.8, 20.4), radii = V(8.6, 4.4, 7.4);
        var arm = Block(V(.2, 2.4, -1), V(3.8, deep - 1, 13.4), 1.7);
        // Mirrored at x = 0 and moved by wide, the arm from .2 to 3.8 becomes one from 14.2 to
        // 17.8, with the same margin of .2.
        var sheet = Blend(2.4,
            Egg(head, radii), Block(V(1, 1, -1), V(wide - 1, 7.6, 20), 3),
            Block(V(1.2, 1.2, -1), V(wide - 1.2, deep - 1.6, 7.6), 2.4), arm, arm.Mirror().Move(wide, 0, 0));
        static float GetAngle(Vector3 p) => MathF.Atan2(p.Y - deep / 2, p.X - x);
        var folds = Emboss(sheet, .5, static p => .4f * MathF.Cos(GetAngle(p) * 12) * SmoothStep(9, 1, p.Z));
        // The larger of two distances keeps what lies both in the sheet and above the wavy hem.
        // The factor .6 shrinks the height difference, which overstates the distance to a sloping
        // edge. The bounds begin at z = 0 because the blocks reach down to -1.
        chair.Add(Sheet(22), new Shape(
            p => MathF.Max(folds.Distance(p), (.8f + GetHemHeight(GetAngle(p) * 6) - p.Z) * .6f), folds.Low with { Z = 0 }, folds.High));
        chair.AddFace(head + V(0, .9, .8), radii * .84f);
        chair.Put(Nightcap(Berry), head + V(-.6, 0, 5), 1.65);
        var (low, high) = (V(3.4, 5.4, 6.4), V(wide - 3.4, deep + .2, 11));
        chair.Add(Cloth.Spread(Stars, low, high), Block(low, high, 1.9));
        chair.AddBow(V(x, .7, 16), 1);
        return chair;
    }

    /// <summary>A bed whose ends are a family of ghosts who hold hands.</summary>
    public static Model3D HandInHandBed()
    {
        const float wide = 32, x = wide / 2, foot = 38.4f;
        // The light has to stay near the star that is added at the end, at height 15.6.
        var bed = Model3D.OnFloor(105035, SubTab.Bed, 32, 44).Sit(x, 23.5, 12.6).AddLight(x, 12, 15.2, 0xFFC56E, 15);
        bed.Add(Lacquer, Block(V(1, 7.4, 2.6), V(wide - 1, foot, 8.4), 1.2));
        bed.Add(Surfaces.Gold, Block(V(.7, 7.2, 7.2), V(wide - .7, foot + .2, 8.1), .4));
        foreach (var px in new[] { 2.8, wide - 2.8 })
            bed.Add(Surfaces.Gold, Ball(V(px, foot - 2, 1.4), 1.4), Ball(V(px, 13, 1.4), 1.4));
        bed.Add(Cloth.Felt(Moonlight), Block(V(1.6, 7, 7.4), V(wide - 1.6, foot, 12), 1.9));
        foreach (var px in new[] { 9, wide - 9 })
            bed.Add(Cloth.Felt(px < 12 ? 0xFFE3A6u : 0xF8B7C5u), Cushion(V(px, 12.6, 13.2), 5.8, 4.1, 2.2));
        var (low, high) = (V(.4, 19, 6.9), V(wide - .4, foot + .4, 13));
        bed.Add(Cloth.Spread(Stars, low, high),
            Emboss(Block(low, high, 2.1), .3, static p => .2f * MathF.Sin(p.X * .7f) * MathF.Sin(p.Y * .6f)));
        // Tassels hide the corners of the quilt, where its print is distorted.
        foreach (var px in new[] { .9, wide - .9 })
            bed.Add(Cloth.Felt(Sun), Ball(V(px, foot - .2, 9.6), 1), Rod(V(px, foot - .2, 8.6), V(px, foot - .2, 6.2), .6, 1.05));
        bed.Add(Cloth.Felt(Moonlight), Block(V(.2, 17.4, 7), V(wide - .2, 21, 13.5), 2));
        (float X, float Y, float Height, float Scale)[] ghosts =
            [(8, 5.4f, 26, 1.26f), (24, 5.4f, 24.6f, 1.26f), (9.4f, 40.5f, 14, 1.05f), (21.6f, 40.5f, 12.4f, .95f)];
        foreach (var (i, ghost) in ghosts.Index())
        {
            // Put scales the ghost, so its height is divided first: 26 / 1.26 is about 20.6, which
            // becomes 26 again on the bed. The cap is added before that, so it is scaled too.
            var height = ghost.Height / ghost.Scale;
            var sleeper = CreateGhost(height, sleeps: i == 3, flat: .62f, lamplight: 0);
            sleeper.Put(Nightcap(i is 0 or 3 ? 0x4FB3A9 : Berry), V(0, -.2, height - 1.2));
            bed.Put(sleeper, V(ghost.X, ghost.Y, 0), ghost.Scale);
        }
        AddJoinedHands(bed, V(10.4, 6.4, 14.6), V(x, 10, 17.6), V(21.6, 6.4, 13.4), 1.7f);
        AddJoinedHands(bed, V(11.2, 41, 4.4), V(15.7, 42.3, 4.6), V(20.2, 41, 3.8), 1.3f);
        // The parents hold a night light.
        bed.Add(Surfaces.Lampshade(0xFFD878, .4f), Slab(Star(3.5), 2.6, 1.1).Move(x, 12, 15.6));
        return bed;
    }

    static Model3D Nightcap(uint color) => Model3D.Part()
        .Add(Cloth.Striped(0xFFF3DF, color, Vector3.Normalize(V(.5, 0, 1)), 2.15),
            Blend(.8, Drum(Vector3.Zero, 3.1, 1.5, .6), BentRod(V(0, 0, 1), V(1, 0, 5), V(5, .6, 1.6), 2.5, .7)))
        .Add(Cloth.Felt(color), Ball(V(5.2, .6, .8), 1.3));

    /// <summary>Adds two arms that hold hands. Like the hems, the hands are lilac, so that they are visible in front of the bodies.</summary>
    static void AddJoinedHands(Model3D on, Vector3 left, Vector3 hands, Vector3 right, float thick)
    {
        var sleeve = Cloth.Felt(Moonlight) with
        {
            Pattern = p => Vector3.Lerp(Rgb(0xB9A4EA), Rgb(Moonlight), SmoothStep(thick, thick * 3, Vector3.Distance(p, hands))),
        };
        // Each arm stops .6 of its thickness before the meeting point. With thick = 1.7, the ends
        // are 2.04 apart but have a radius of 1.53, so they overlap.
        foreach (var (shoulder, side) in new[] { (left, -1), (right, 1) })
            on.Add(sleeve, Rod(shoulder, hands + V(side * thick * .6, 0, 0), thick, thick * .9));
    }
}
