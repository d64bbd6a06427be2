using Casolet.State;

namespace Casolet.DressUp;

/// <summary>Marks the saved textures of the player's characters as up to date.</summary>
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

/// <summary>Removes a pet from the list of pets whose textures are outdated.</summary>
/// <param name="wearerId">The pet's value in the enum NpcSaveType.</param>
public sealed class RemoveGpuDynDataPetIdCommand(int wearerId) : Command
{
    protected override void OnExecute()
    {
        var pets = this.GetModel<PetModel>();
        if (pets.dirtyPetDynData?.Remove(wearerId - DressUpSystem.PetIdToSaveTypeOffset) == true)
            pets.Save();
    }
}

/// <summary>Query for the files that contain the saved texture of the player's character, for an upload. Missing files are omitted.</summary>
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
