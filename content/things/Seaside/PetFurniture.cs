namespace Casolet.Content.Things.Seaside;

public static class PetFurniture
{
    /// <summary>A bed for cats that looks like an open clam.</summary>
    public static Model3D ClamBed()
    {
        var bed = Model3D.OnFloor(103320, SubTab.PetObj, 17, 17).AddPetSeat(8.5, 10.6, 5.5);
        var shell = SeasideParts.Shell(0x8FD6C6);
        bed.Add(shell, SeasideParts.Clam(12.2).Move(8.5, 5.2, 3.9));
        bed.Add(Cloth.Felt(0xFFF6E8), Egg(V(8.5, 10.7, 3.9), V(5.6, 4.9, 1.8)));
        bed.Add(Cloth.Felt(SeasideParts.Coral), Ball(V(11.8, 12.6, 5.8), 1.2));
        return bed;
    }
}
