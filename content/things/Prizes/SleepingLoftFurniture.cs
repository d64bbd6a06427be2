/*
 * Builds bedroom models: a loft bed with a furnished space below it, and a toy with sheep and a
 * fence. Each method starts a floor model, adds shapes and ready-made figures at fixed positions,
 * and returns it. In the bed, most sizes come from three constants, while some heights are plain
 * numbers that have to agree with them.
 */
namespace Casolet.Content.Things.Prizes;

[ObtainedBy(WayToObtain.Level)]
public static class SleepingLoftFurniture
{
    public static Model3D LoftBed()
    {
        // The bed itself is 26 wide, and the rest of the 32 wide footprint is for the ladder. The
        // seat, posts, boards, rails and ladder do not follow the floor constant, so adjust them
        // by hand if it changes.
        const float wide = 26, length = 44, floor = 24;
        var bed = Model3D.OnFloor(104450, SubTab.Bed, 32, 44).Sit(13, 20, 30.4).AddPetSeat(14.6, 11, 2.6);
        // Posts with y below 5 are at the head and rise to 38, the others to 35. Each knob sits
        // one unit higher.
        foreach (var x in new[] { 1.6f, wide - 1.6f })
            foreach (var y in new[] { 1.6f, length - 1.6f })
                bed.Add(Wood.Upright(Wood.Honey), Rod(V(x, y, 1.2), V(x, y, y < 5 ? 38 : 35), 1.2))
                    .Add(Surfaces.Painted(0xF6CB62), Ball(V(x, y, y < 5 ? 39 : 36), 1.7));
        bed.Add(Wood.Honey, Block(V(1, 1, floor), V(wide - 1, length - 1, floor + 2.4), .7));
        bed.Add(Surfaces.Painted(0x8FB8E8),
            Slab(Rounded(11.4, 6, .5), 1.6, .6).Move(wide / 2, 1.6, 33),
            Slab(Rounded(11.4, 3.6, .5), 1.6, .6).Move(wide / 2, length - 1.6, 30.6));
        // The side rails of the bed, which are about as high as the mattress
        bed.Add(Wood.Honey, Rod(V(1.6, 2, 29), V(1.6, length - 2, 29), .75), Rod(V(wide - 1.6, 2, 29), V(wide - 1.6, length - 2, 29), .75));
        bed.Add(Cloth.Felt(0xFFF8EC),
            Block(V(2.4, 2.4, floor + 2), V(wide - 2.4, length - 2.4, floor + 5.4), 1.5),
            Cushion(V(wide / 2, 7.4, floor + 6.2), 7.6, 4.2, 2));
        var stars = SurfacePatterns.Stars(SurfacePatterns.Plain(0x7F9FE0), 0xFFE9A6, 6, 1.7f);
        // The cover starts at y 14, clear of the pillow, and is slightly wider and higher than the
        // mattress so that it hides it.
        bed.Add(Cloth.Spread(stars, V(2, 14, floor), V(wide - 2, length - 2, floor + 6.6)),
            Block(V(2, 14, floor + 2), V(wide - 2, length - 2, floor + 6.6), 1.9));
        // A ladder leans against the side of the bed.
        foreach (var y in new[] { 33f, 41 })
            bed.Add(Wood.Pale, Rod(V(wide + 5, y, .8), V(wide - .4, y, 31), .8));
        // Rungs step .9 towards the bed for every 4.8 of height, which closely follows the lean of
        // the side rods. The fifth is at height 24, level with the bed's floor.
        for (var i = 1; i < 6; i++)
            bed.Add(Wood.Pale, Rod(V(wide + 5 - i * .9, 33, i * 4.8), V(wide + 5 - i * .9, 41, i * 4.8), .7));
        // Add cushions, a lamp and a curtain to the space below the loft bed.
        bed.Add(Cloth.Felt(0xF4A6B4), Cushion(V(12, 14, 1.8), 9.6, 10, 1.8));
        // The second cushion is tilted before it is swivelled. The other order would make it lean
        // in a different direction.
        bed.Add(Cloth.Velvet(0xF6CB62), Cushion(Vector3.Zero, 4, 4, 2).Turn(Vector3.UnitX, 66).Move(9, 6, 6.6))
            .Add(Cloth.Velvet(0x93D2C0), Cushion(Vector3.Zero, 3.6, 3.6, 1.9).Turn(Vector3.UnitX, 66).Turn(Vector3.UnitZ, -20).Move(16, 7, 6));
        bed.AddTeddyBear(V(12, 27, .2));
        var curtain = Cloth.Linen(0xFFF3DF) with { Pattern = p => Rgb(((int)MathF.Floor(p.Y / 1.5f) & 1) == 0 ? 0xFFF6E6u : 0xF9B9C4u) };
        // One wave is about 3 long, the width of two stripes, so the folds keep in step with the
        // stripes.
        bed.Add(curtain, Emboss(Block(V(wide - 2.2, 2.6, 2), V(wide - 1, 12.4, floor + .4), .5), .5, p => .45f * MathF.Sin(p.Y * 2.1f)));
        bed.Add(Surfaces.Lit(0xFFE6A0, .8f), Slab(Star(1.9), 1, .4).Turn(Vector3.UnitZ, 90).Move(wide / 2, 22, 20.4))
            .Add(Surfaces.Gold, Rod(V(wide / 2, 22, 21.6), V(wide / 2, 22, 24.4), .2));
        return bed;
    }

    /// <summary>A toy with three sheep that jump over a fence, like the ones that people count to fall asleep.</summary>
    public static Model3D CountingSheep()
    {
        var sheep = Model3D.OnFloor(104453, SubTab.Toy, 24, 9);
        // The egg would reach down to -3.8, so Both with the block cuts away what lies below the
        // ground.
        sheep.Add(Cloth.Felt(0x9FD08A) with { Grain = p => .2f * Noise(p * 2) }, Block(V(0, 0, 0), V(24, 9, 1.4), .7),
            Both(Egg(V(12.4, 4.5, .8), V(5, 4.4, 4.6)), Block(V(6, 0, .2), V(19, 9, 9), 0), .3));
        foreach (var y in new[] { 1.2f, 7.8f })
            sheep.Add(Wood.Honey, Rod(V(12.4, y, 1), V(12.4, y, 10.4), .7));
        foreach (var z in new[] { 7f, 9.4f })
            sheep.Add(Wood.Honey, Rod(V(12.4, .8, z), V(12.4, 8.2, z), .55));
        sheep.Put(FurnitureAnimals.Sheep(0xFFF8EC), V(3.6, 4.5, 1.2), .85);
        sheep.Put(FurnitureAnimals.Sheep(0xFFF8EC, leaps: true), V(12.4, 4.5, 8.4), .85);
        sheep.Put(FurnitureAnimals.Sheep(0xFFF8EC), V(20, 4.5, 1.2), .85);
        return sheep;
    }
}
