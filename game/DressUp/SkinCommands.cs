using Casolet.Engine;
using Casolet.State;

namespace Casolet.DressUp;

// The files with everybody's dressed skins.

/// <summary>The people's saved skins are of today's kind.</summary>
public sealed class DressUpDynIsCpuCommand : Command
{
    protected override void OnExecute()
    {
        var people = this.GetModel<PlayerModel>();
        if (!people.dirtyDynData)
            return;
        people.dirtyDynData = false;
        people.Save();
    }
}

/// <summary>A pet's saved skin is of today's kind.</summary>
/// <param name="wearerId">The pet's number among those whose skins are kept.</param>
public sealed class RemoveGpuDynDataPetIdCommand(int wearerId) : Command
{
    protected override void OnExecute()
    {
        var pets = this.GetModel<PetModel>();
        if (pets.dirtyPetDynData?.Remove(wearerId - DressUpSystem.FirstPetWearer) == true)
            pets.Save();
    }
}

/// <summary>The player's saved skin, for those who visit. What isn't there is left out.</summary>
public sealed class LoadDressUpDynDataQuery : Query<Dictionary<string, byte[]>>
{
    protected override Dictionary<string, byte[]> OnDo()
    {
        var files = new Dictionary<string, byte[]>();
        Add("", ".bytes");
        Add("_Skin", "_skin.bytes");
        return files;

        void Add(string entry, string file)
        {
            const string player = "PlayerHead";
            if (new FileInfo(Path.Combine(Application.PersistentDataPath, player + file)) is { Exists: true, Length: > 0 } found)
                files[player + entry] = File.ReadAllBytes(found.FullName);
        }
    }
}
