namespace Casolet.Content.Things.Seaside;

public static class Pets
{
    /// <summary>A bed for cats that looks like an open clam.</summary>
    public static Thing ClamBed()
    {
        var bed = Thing.OnFloor(103320, SubTab.PetObj, 17, 17).SitPet(8.5, 10.6, 5.5);
        var shell = Shore.Shell(0x8FD6C6);
        bed.Add(shell, Shore.Clam(12.2).Move(8.5, 5.2, 3.9));
        bed.Add(Cloth.Felt(0xFFF6E8), Egg(V(8.5, 10.7, 3.9), V(5.6, 4.9, 1.8)));
        bed.Add(Cloth.Felt(Shore.Coral), Ball(V(11.8, 12.6, 5.8), 1.2));
        return bed;
    }
}
