using Casolet.Engine;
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

/// <summary>Returns the path of a pet's blueprint for the dress-up page, or an empty string if there is none.</summary>
public sealed class PetBlueprintPathByIdQuery(int petId) : Query<string>
{
    protected override string OnDo() => this.GetSystem<DressUpSystem>().dressUpCacheDataModel.petAndBlueprintPath.GetValueOrDefault(petId, "");
}

/// <summary>Whether the texture of a pet has to be saved. This query also marks it as saved.</summary>
/// <param name="wearerId">Number of the pet's saved texture (NpcSaveType).</param>
public sealed class CheckPetNeedSaveDynQuery(int wearerId) : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DressUpSystem>().CheckPetIdNeedSaveDyn(wearerId);
}
