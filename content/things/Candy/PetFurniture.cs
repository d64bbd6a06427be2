namespace Casolet.Content.Things.Candy;

public static class PetFurniture
{
    /// <summary>A bed for cats that looks like a doughnut.</summary>
    public static Model3D DoughnutNest()
    {
        var nest = Model3D.OnFloor(103540, SubTab.PetObj, 17, 17).AddPetSeat(8.5, 8.5, 4.1).MarkAsRound();
        var middle = V(8.5, 8.5, 2.5);
        var ring = Ring(middle, 5.9, 2.45);
        nest.Add(Cloth.Felt(0xEBB777), ring);
        nest.Add(Bakery.Sprinkled(Bakery.Mint, 2) with { Gloss = .3f, Roughness = .5f, Fuzz = .3f },
            Bakery.CreateDrippingGlaze(ring, middle, 3.4, 1.8, 16, .35));
        nest.Add(Cloth.Felt(0xFFF8EC), Egg(V(8.5, 8.5, 2.2), V(4.6, 4.6, 1.9)));
        return nest;
    }
}
