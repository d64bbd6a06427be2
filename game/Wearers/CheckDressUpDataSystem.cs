using Casolet.State;

namespace Casolet.Wearers;

/// <summary>Repairs the saved images of characters if the game ended while they were being saved.</summary>
public sealed class CheckDressUpDataSystem : AbstractSystem
{
    protected override void OnInit()
    {
        var pets = this.GetModel<PetModel>();
        var pet = pets.onLeaveDressUpScenePetName;
        var files = SkinFiles.Own;
        if (files.End(string.IsNullOrEmpty(pet) ? GameConst.SaveDynId : GameConst.SaveDynId.Append(pet)) || string.IsNullOrEmpty(pet))
            return;
        pets.onLeaveDressUpScenePetName = "";
        pets.Save();
    }
}
