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

/// <summary>The template of a pet on the dress-up page; empty for none.</summary>
public sealed class PetBlueprintPathByIdQuery(int petId) : Query<string>
{
    protected override string OnDo() => this.GetSystem<DressUpSystem>().dressUpCacheDataModel.petAndBlueprintPath.GetValueOrDefault(petId, "");
}

/// <summary>Whether a pet's skin must be saved; it then counts as saved.</summary>
/// <param name="wearerId">The pet's number among those whose skins are kept.</param>
public sealed class CheckPetNeedSaveDynQuery(int wearerId) : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DressUpSystem>().CheckPetIdNeedSaveDyn(wearerId);
}
