using Casolet.State;

namespace Casolet.DressUp;

public sealed class DressUpPetsIntIdQuery : Query<List<int>>
{
    protected override List<int> OnDo() => [.. this.GetModel<PetModel>().PetsDressUpData.Keys];
}

public sealed class CheckIdIsPetIdQuery(int id) : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DressUpSystem>().dressUpCacheDataModel.petsIntId.Contains(id);
}

/// <summary>Returns the path of a pet's blueprint file, or an empty string if the pet has none.</summary>
public sealed class PetBlueprintPathByIdQuery(int petId) : Query<string>
{
    protected override string OnDo() => this.GetSystem<DressUpSystem>().dressUpCacheDataModel.petAndBlueprintPath.GetValueOrDefault(petId, "");
}

/// <summary>Checks whether a pet's texture must be saved. The result is true only once after each change.</summary>
/// <param name="wearerId">The pet's value in the enum NpcSaveType.</param>
public sealed class CheckPetNeedSaveDynQuery(int wearerId) : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DressUpSystem>().CheckPetIdNeedSaveDyn(wearerId);
}
