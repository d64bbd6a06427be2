namespace Casolet.State;

/// <summary>What the pets wear.</summary>
public sealed partial class PetModel : AdvanceManagedModel<PetModelBinaryObject>
{
    bool hasAllPets;

    /// <summary>By pet: all that there are, also those that have come since it was saved.</summary>
    public Dictionary<int, DressUpData> PetsDressUpData
    {
        get
        {
            var outfits = petsDressUpData ??= [];
            // Only now, for the tables' own numbers aren't known yet when the model is loaded.
            if (!hasAllPets)
                foreach (var pet in BaseOutfit.Pets())
                    outfits.TryAdd(pet, new());
            hasAllPets = true;
            return outfits;
        }
        set => (petsDressUpData, hasAllPets) = (value, true);
    }

    public override string GetModelName() => "pet";

    /// <summary>Copies, free to be changed.</summary>
    public Dictionary<int, DressUpData> GetPetsDressUpData() =>
        PetsDressUpData.ToDictionary(static entry => entry.Key, static entry => entry.Value.DeepClone());

    /// <summary>What nobody has changed yet is saved too.</summary>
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

    /// <summary>What another player's record shows.</summary>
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
