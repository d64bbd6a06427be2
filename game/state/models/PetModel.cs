using Casolet.DressUp;
using Casolet.Engine;

namespace Casolet.State;

/// <summary>What the pets wear.</summary>
public sealed class PetModel : AdvanceManagedModel<PetModelBinaryObject>
{
    Dictionary<int, DressUpData>? outfits;

    /// <summary>By pet; at first their default outfits.</summary>
    public Dictionary<int, DressUpData>? PetsDressUpData
    {
        get => outfits ??= this.SendQuery(new DressUpPetsDressUpQuery());
        set => outfits = value;
    }

    public int currentPetId { get; set; }

    public string? onLeaveDressUpScenePetName { get; set; }

    public bool isDirtyDataInitialize { get; set; }

    public List<int>? dirtyPetDynData { get => SerializerData.dirtyPetDynData; set => SerializerData.dirtyPetDynData = value; }

    public override string GetModelName() => "pet";

    /// <summary>Copies, free to be changed.</summary>
    public Dictionary<int, DressUpData> GetPetsDressUpData() =>
        (PetsDressUpData ?? []).ToDictionary(static entry => entry.Key, static entry => entry.Value.DeepClone());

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
        // An empty map was saved before there were any outfits.
        PetsDressUpData = record.petsDressUpData is { Count: > 0 } known ? known : null;
        currentPetId = record.currentPetId;
        onLeaveDressUpScenePetName = record.onLeaveDressUpScenePetName;
        isDirtyDataInitialize = record.isDirtyDataInitialize;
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
