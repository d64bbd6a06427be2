/*
 * Stores the pets' outfits and a few states of the pages, and completes the outfits late.
 * FromBytes only sets the loaded dictionary aside; the first read of PetsDressUpData sends a query
 * for the pets, adds the missing ones and keeps the result for later reads. ToBytes goes through
 * the same property, so saving triggers that step if nothing has read it yet.
 */
using Casolet.DressUp;
using Casolet.Engine;

namespace Casolet.State;

/// <summary>What the pets wear.</summary>
public sealed class PetModel : AdvanceManagedModel<PetModelBinaryObject>
{
    Dictionary<int, DressUpData>? saved;
    Dictionary<int, DressUpData>? outfits;

    /// <summary>By pet: all that there are, also those that have come since it was saved.</summary>
    public Dictionary<int, DressUpData> PetsDressUpData
    {
        get => outfits ??= WithAllPets(saved ?? []);
        // A dictionary set here is taken as it is, with no missing pets added.
        set => outfits = value;
    }

    public int currentPetId { get; set; }

    public string? onLeaveDressUpScenePetName { get; set; }

    public bool isDirtyDataInitialize { get; set; }

    /// <summary>
    /// Lives directly in the record, so ToBytes has no line for it.
    /// </summary>
    public List<int>? dirtyPetDynData { get => SerializerData.dirtyPetDynData; set => SerializerData.dirtyPetDynData = value; }

    public override string GetModelName() => "pet";

    /// <summary>Copies, free to be changed.</summary>
    public Dictionary<int, DressUpData> GetPetsDressUpData() =>
        PetsDressUpData.ToDictionary(static entry => entry.Key, static entry => entry.Value.DeepClone());

    public override byte[] ToBytes()
    {
        var record = SerializerData;
        record.petsDressUpData = PetsDressUpData;
        record.currentPetId = currentPetId;
        record.onLeaveDressUpScenePetName = onLeaveDressUpScenePetName;
        record.isDirtyDataInitialize = isDirtyDataInitialize;
        return record.SerializeFast();
    }

    public override void FromBytes(byte[] bytes)
    {
        var record = serializer = bytes.DeserializeToPetModelBinaryObject();
        (saved, outfits) = (record.petsDressUpData, null);
        currentPetId = record.currentPetId;
        onLeaveDressUpScenePetName = record.onLeaveDressUpScenePetName;
        isDirtyDataInitialize = record.isDirtyDataInitialize;
    }

    // Only now, for the tables' own numbers aren't known yet when the model is loaded.
    Dictionary<int, DressUpData> WithAllPets(Dictionary<int, DressUpData> known)
    {
        // TryAdd leaves a saved outfit alone: with pet 1 saved and pets 1 and 2 answered, only 2
        // is added. The loaded dictionary itself is changed.
        foreach (var (pet, nothing) in this.SendQuery(new DressUpPetsDressUpQuery()))
            known.TryAdd(pet, nothing);
        return known;
    }

    /// <summary>What another player's record shows.</summary>
    public PetModelBinaryObject FromBytesData(byte[] bytes)
    {
        var record = bytes.DeserializeToPetModelBinaryObject();
        // Leaves out the flag and the list of dirty data; this model's own state stays untouched.
        return new()
        {
            petsDressUpData = record.petsDressUpData,
            currentPetId = record.currentPetId,
            onLeaveDressUpScenePetName = record.onLeaveDressUpScenePetName,
        };
    }
}
