using Casolet.Catalogue;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>The rooms of the open page. None can be seen yet.</summary>
public sealed class DecorSystem : BaseUpTabSystem
{
    /// <summary>What stands and hangs in them, each as often as it is used.</summary>
    public List<int> UseInts { get; } = [];

    public void ClearLastSceneData() => UseInts.Clear();

    public override void InitializationCacheData()
    {
        tabsData = this.SendQuery(new DecorTabSystemCachePlayerTabDataQuery(false));
        assetsDic = this.SendQuery(new DecorUpTabSystemAssetsCacheQuery());
        tabIdDic = this.SendQuery(new DecorSubTabBelongDicQuery());
        gameAssetType = "Decor";
    }

    /// <summary>Gives the player all furniture.</summary>
    public void UnLockAllData()
    {
        tabsData = this.SendQuery(new DecorTabSystemCachePlayerTabDataQuery(true));
        BuildCache(tabsData);
    }
}

/// <summary>Lies on what stands for a room where rooms can be chosen.</summary>
public sealed class SelectRoomController : Component, IArchitectureMember
{
    public string RoomKey { get; private set; } = "";

    public void SetRoomKey(string key) => RoomKey = key;

    public void OnSelectRoom() => this.LogInformation($"{RoomKey} was chosen");
}
