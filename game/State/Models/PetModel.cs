namespace Casolet.State;

/// <summary>The pets' outfits.</summary>
public sealed partial class PetModel : AdvanceManagedModel<PetModelBinaryObject>
{
    bool hasAllPets;

    /// <summary>The outfits of all pets, by pet id. Pets that are missing in the save have an empty outfit.</summary>
    public Dictionary<int, DressUpData> PetsDressUpData
    {
        get
        {
            var outfits = petsDressUpData ??= [];
            // Add missing pets now, because the game's data tables may not be loaded earlier.
            if (!hasAllPets)
                foreach (var pet in DefaultOutfits.Pets())
                    outfits.TryAdd(pet, new());
            hasAllPets = true;
            return outfits;
        }
        set => (petsDressUpData, hasAllPets) = (value, true);
    }

    public override string GetModelName() => "pet";

    /// <summary>Returns copies of all outfits, which the caller may change.</summary>
    public Dictionary<int, DressUpData> GetPetsDressUpData() =>
        PetsDressUpData.ToDictionary(static entry => entry.Key, static entry => entry.Value.DeepClone());

    /// <summary>Converts the outfits of all pets to bytes. Pets that wear nothing are included with an empty outfit.</summary>
    public override byte[] ToBytes()
    {
        _ = PetsDressUpData;
        return base.ToBytes();
    }

    public override void FromBytes(byte[] bytes)
    {
        hasAllPets = false;
        base.FromBytes(bytes);
    }

    /// <summary>Reads another player's record. Leaves out the fields about outdated skin files, which only matter on that player's device.</summary>
    public PetModelBinaryObject FromBytesData(byte[] bytes)
    {
        var record = bytes.DeserializeToPetModelBinaryObject();
        return new()
        {
            petsDressUpData = record.petsDressUpData,
            currentPetId = record.currentPetId,
            onLeaveDressUpScenePetName = record.onLeaveDressUpScenePetName,
        };
    }
}
