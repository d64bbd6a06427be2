/*
 * Builds a reception desk with a ghost behind it and a table that is a ghost with a tray. BellDesk
 * gets its wall, rims and counter from Horseshoe, which repeats one outline in different sizes and
 * heights, and places the bell, the guest book and the ghost's hands relative to the height top.
 * The ghost itself is a moving part that a callback builds anew for each position. WaitingTray is
 * independent and builds its ghost from plain shapes.
 */
using static Casolet.Content.Things.GhostHotel.Ghosts;

namespace Casolet.Content.Things.GhostHotel;

/// <summary>Furniture for the lobby of a hotel for ghosts.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class LobbyFurniture
{
    /// <summary>A reception desk. The receptionist hides behind it and ducks now and then.</summary>
    public static Model3D BellDesk()
    {
        const float top = 14.4f;
        var desk = Model3D.OnFloor(105032, SubTab.Desk, 28, 16);
        desk.Add(Cloth.Velvet(Plum), Emboss(Horseshoe(12.8, 14.4, 3, 1, 12.6), .4,
            static p => .5f * MathF.Sqrt(MathF.Abs(MathF.Cos(MathF.Atan2(p.Y, p.X - 14) * 9))) - .3f));
        desk.Add(Surfaces.Gold, Horseshoe(13.4, 15, 4, 0, 1.7), Horseshoe(13.3, 14.9, 3.8, 11.8, 13));
        desk.Add(Wood.Cherry, Horseshoe(14, 15.8, 5.2, 12.8, top));
        desk.Add(Surfaces.Gold, Moon(3.3).Move(14, 15, 6.8));
        var bell = V(24.2, 5, top);
        desk.Add(Wood.Walnut, Drum(bell, 3.7, .9, .3));
        desk.Add(Surfaces.Gold,
            Lathe(bell + V(0, 0, 1.1), .4, (3.4, 0), (3.2, 1.2), (2.2, 2.7), (.6, 3.3), (.5, 3.9)), Ball(bell + V(0, 0, 5.2), .8));
        AddGuestBook(desk, V(8.2, 13.1, top));
        var middle = V(13, 5.4, 0);
        foreach (var side in new[] { -1, 1 })
            desk.Add(Cloth.Felt(Moonlight), Rod(middle + V(side * 2.2, 1.4, top - 2.8), middle + V(side * 4.6, 5.5, top + .9), 1.5, 1.35));
        return desk.Add(MovingPart.Change(position =>
        {
            // The ghost gets shorter, from 21.6 to 18.8, instead of moving down, so it stays above
            // the counter at 14.4 while the hands, which are fixed, keep hold. The travel of 2.8
            // is the same distance.
            var height = 21.6 - 2.8 * position;
            var ghost = CreateGhost(height);
            ghost.AddCap(height);
            return Model3D.Part().Put(ghost, middle);
        }, travel: 2.8, (0, 0), (.5, 1), (2.4, 1), (4.4, 0), (12, 0)));
    }

    /// <summary>Creates a part of the desk: a wall with round corners that is open at the back.</summary>
    static Shape Horseshoe(double halfWide, double deep, double thick, double low, double high)
    {
        // The slab is made upright, so the turn lays it flat, and its thickness becomes the height
        // around the middle of low and high.
        Shape Fill(double less, double height) =>
            Slab(Rounded(halfWide - less, deep - less, .42), height, .4).Turn(Vector3.UnitX, 90).Move(14, 0, (low + high) / 2);
        // The inner filling is 40 high so that it cuts right through. The block opens the back at
        // 14 - halfWide: at 1.2 for the velvet, but at 0 for the counter, which thus overhangs by
        // 1.2 there as at the sides.
        return Both(Cut(Fill(0, high - low), Fill(thick, 40), .4), Block(V(0, 14 - halfWide, low), V(28, 16, high), .4), .3);
    }

    static void AddGuestBook(Model3D on, Vector3 at)
    {
        var lines = Surfaces.Paper with { Pattern = static p => Rgb(MathF.Abs(p.Y) < 2 && MathF.Sin(p.Y * 5) > .5f ? 0xB9A5D8u : 0xFFF8EAu) };
        foreach (var side in new[] { -1, 1 })
            on.Put(Model3D.Part()
                .Add(Cloth.Felt(Berry), Block(V(-2.4, -3, -.7), V(2.4, 3, -.2), .2).Turn(Vector3.UnitY, side * -9))
                .Add(lines, Block(V(-2.2, -2.7, -.4), V(2.2, 2.7, .5), .4).Turn(Vector3.UnitY, side * -9)), at + V(side * 1.8, 0, .8), .84);
    }

    /// <summary>A small table: a ghost that holds a tray above its head.</summary>
    public static Model3D WaitingTray()
    {
        var table = Model3D.OnFloor(105034, SubTab.Table, 18, 14).AddTopSurface(13.9, 4, 2, 14, 10);
        var (head, radii) = (V(9, 7.4, 8.2), V(4.9, 4.9, 4.6));
        var sheet = Blend(2, Egg(head, radii), Both(Rod(V(9, 7.4, -1), head, 6.3, 4), Block(V(0, 0, 0), V(18, 14, 14), 0), .8));
        table.Add(Sheet(13), Emboss(sheet, .4,
            p => .4f * MathF.Cos(MathF.Atan2(p.Y - head.Y, p.X - head.X) * 8) * SmoothStep(5, 0, p.Z)));
        table.AddFace(head + V(0, .5, -.2), radii);
        table.AddBow(head - V(0, 5.1, 3.4), .65);
        Shape Flat(double x, double y, double z, double thick) =>
            Slab(Rounded(x, y, .8), thick, thick * .45).Turn(Vector3.UnitX, 90).Move(9, 6.1, z);
        // The cutter starts at 14.5 - .8 = 13.7 and leaves a floor and a rim up to 14.2. The wood
        // ends at 13.85, just below the top surface at 13.9.
        table.Add(Surfaces.Gold, Cut(Flat(8, 5.6, 13.4, 1.6), Flat(7, 4.6, 14.5, 1.6), .3));
        table.Add(Wood.Cherry, Flat(6.9, 4.5, 13.6, .5));
        foreach (var side in new[] { -1, 1 })
            table.Add(Cloth.Felt(Moonlight),
                BentRod(head + V(side * 3.6, 0, -1.4), head + V(side * 8.6, 0, 0), head + V(side * 7.4, 0, 5.8), 1.4, 1.2));
        return table;
    }
}
