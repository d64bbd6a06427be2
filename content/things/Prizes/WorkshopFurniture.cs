namespace Casolet.Content.Things.Prizes;

[ObtainedBy(WayToObtain.Level)]
public static class WorkshopFurniture
{
    public static Model3D Workbench()
    {
        var bench = Model3D.OnFloor(104445, SubTab.Desk, 36, 16).AddTopSurface(15.4, 1, 1, 9, 15);
        bench.AddLegs(Wood.Honey, 3, 31, 3, 13, 13.6, 1.7);
        bench.Add(Wood.Pale, Block(V(0, 0, 13), V(34, 16, 15.4), .7));
        bench.Add(Wood.Honey, Block(V(2, 2, 3.4), V(32, 14, 4.6), .4), Block(V(3, 13.4, 9.4), V(31, 15, 13.4), .5));
        foreach (var x in new[] { 10f, 21 })
            bench.Add(Surfaces.Painted(0x7FB4E4), Block(V(x - 4.4, 14.4, 10), V(x + 4.4, 15.6, 13), .45))
                .Add(Surfaces.Gold, Ball(V(x, 15.9, 11.5), .6));
        // The workbench has a vice. A toolbox and a tin of paint stand on the board below.
        bench.Add(Surfaces.Painted(0xEE7F72), Block(V(29, 10, 12), V(33.2, 17.4, 16.4), .7), Block(V(34.2, 10, 12), V(36, 17, 16.4), .6))
            .Add(Surfaces.Silver, Rod(V(33, 13.4, 13.6), V(37.6, 13.4, 13.6), .6), Rod(V(37.2, 10.8, 13.6), V(37.2, 16, 13.6), .35));
        bench.Add(Surfaces.Painted(0xEE7F72), Block(V(6, 4, 4.6), V(17, 11, 8.8), .7))
            .Add(Surfaces.Gold, BentRod(V(8, 7.5, 8.4), V(11.5, 7.5, 13), V(15, 7.5, 8.4), .5, .5));
        bench.Add(Surfaces.Silver, Drum(V(25, 7.6, 4.6), 2.8, 4.6, .3)).Add(Surfaces.Painted(0xF6C455), Drum(V(25, 7.6, 6), 2.95, 2, .2));
        // A new birdhouse with a round door stands on the workbench.
        var house = new Outline(P(-3.8, 0), P(3.8, 0), P(3.8, 5.4), P(0, 9.4), P(-3.8, 5.4));
        bench.Add(Wood.Honey, Slab(house, 5.6, .4).Move(15.6, 6.6, 15.4));
        foreach (var side in new[] { -1, 1 })
            bench.Add(Surfaces.Painted(0x86C7B5),
                Block(V(-.5, -3.9, -.5), V(6.6, 3.9, .6), .4).Turn(Vector3.UnitY, side < 0 ? 133 : 47).Move(15.6, 6.6, 25.2));
        bench.Add(Surfaces.Ink, Drum(Vector3.Zero, 1.6, .5, .2).Turn(Vector3.UnitX, -90).Move(15.6, 9.1, 20.4));
        bench.Add(Wood.Walnut, Rod(V(15.6, 9, 17.6), V(15.6, 11.4, 17.6), .4));
        var bird = Model3D.Part();
        bird.AddBird(Vector3.Zero, 0x7FB4E4);
        bench.Put(bird, V(15.6, 10.4, 17.9), .8);
        bench.Add(Wood.Walnut, Rod(V(22, 11.4, 15.9), V(28, 9, 15.9), .6))
            .Add(Surfaces.Silver, Block(V(-1, -2, 0), V(1, 2, 1.7), .5).Turn(Vector3.UnitZ, -22).Move(22, 11.4, 15.4));
        for (var i = 0; i < 5; i++)
            bench.Add(Wood.Pale,
                Ring(Vector3.Zero, .8, .3).Turn(Vector3.UnitX, 70 + i * 20).Turn(Vector3.UnitZ, i * 50).Move(21 + i * 1.9, 4 + i * 3 % 4, 16.1));
        return bench;
    }

    /// <summary>A wall panel with tools. A heart is painted on it below the brush.</summary>
    public static Model3D ToolWall()
    {
        var wall = Model3D.OnWall(104448, SubTab.WallOrnament, 34, 3);
        wall.Add(Surfaces.Painted(0xF9D98C) with
        {
            Gloss = .2f,
            Pattern = p => Rgb(new Vector2(p.X % 2 - 1, p.Z % 2 - 1).Length() < .24f && p.Z is > 1 and < 19 ? 0xDDB05Au : 0xF9D98Cu),
        }, Block(V(.4, 0, .4), V(33.6, .9, 19.6), .3));
        wall.Add(Wood.Honey, Cut(Block(V(0, 0, 0), V(34, 1.5, 20), .6), Block(V(1.2, -1, 1.2), V(32.8, 4, 18.8), .4), .2));
        // Hammer
        wall.Add(Wood.Cherry, Rod(V(5, 1.7, 3), V(5, 1.7, 14), .65))
            .Add(Surfaces.Silver, Block(V(2.2, .9, 13.4), V(7.4, 2.7, 16.2), .6), Rod(V(7, 1.8, 14.8), V(9, 1.8, 14), .75, .3));
        // Saw
        wall.Add(Surfaces.Silver, Slab(new(P(0, 0), P(12, 1.6), P(12, 3), P(0, 4.8)), .5, .2).Move(14.6, 1.4, 3))
            .Add(Surfaces.Painted(0xEE7F72), Cut(Slab(Rounded(2.3, 2.9), 1.3, .5), Slab(Rounded(.9, 1.4), 4, .1), .2).Move(13, 1.6, 5.4));
        // Spanner
        wall.Add(Surfaces.Painted(0x6FA8DC), Blend(.6,
            Rod(V(13, 1.7, 10.6), V(13, 1.7, 14.6), .8),
            Cut(Drum(Vector3.Zero, 1.9, 1.2, .4).Turn(Vector3.UnitX, -90).Move(13, 1.1, 16.2), Block(V(12.1, -1, 16.2), V(13.9, 5, 20), .2), .2)));
        // Screwdrivers
        for (var i = 0; i < 3; i++)
            wall
                .Add(Surfaces.Painted(i == 0 ? 0xEE7F72u : i == 1 ? 0x86C7B5u : 0x6FA8DCu),
                    Rod(V(18.6 + i * 2.6, 1.7, 14.6), V(18.6 + i * 2.6, 1.7, 16.8), .85))
                .Add(Surfaces.Silver, Rod(V(18.6 + i * 2.6, 1.7, 14), V(18.6 + i * 2.6, 1.7, 11 + i * .6), .35));
        // Brush
        wall.Add(Surfaces.Painted(0x86C7B5), Rod(V(29.2, 1.7, 17), V(29.2, 1.7, 12), .9, .65))
            .Add(Surfaces.Silver, Block(V(27.2, .9, 10.6), V(31.2, 2.7, 12.6), .4))
            .Add(Surfaces.Painted(0xFFF3DF), Block(V(27.3, 1, 8), V(31.1, 2.6, 11), .4))
            .Add(Surfaces.Painted(0xEE7F8C), Block(V(27.2, .9, 7), V(31.2, 2.7, 8.8), .5), Slab(Heart(1.7), .3, .1).Move(29.2, 1, 4));
        return wall;
    }
}
