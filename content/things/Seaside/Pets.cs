namespace Casolet.Content.Things.Seaside;

public static class Pets
{
    /// <summary>The cat is the pearl.</summary>
    public static Thing ClamBed()
    {
        var bed = Thing.OnFloor(103320, SubTab.PetObj, 17, 17).SitPet(8.5, 10.6, 4.4);
        var shell = Shore.Shell(0x8FD6C6);
        bed.Add(shell, Shore.Clam(13).Move(8.5, 5, 2.6));
        bed.Add(Cloth.Felt(0xFFF6E8), Egg(V(8.5, 10.9, 2.7), V(6, 5.3, 1.9)));
        bed.Add(Cloth.Felt(Shore.Coral), Ball(V(12, 13, 4.7), 1.2));
        return bed;
    }
}
