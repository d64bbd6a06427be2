using Casolet.Config;
using Casolet.State;

namespace Casolet.Decor;

/// <summary>Covers a locked room and shows the level that unlocks it.</summary>
public sealed class RoomLockController : UpdatableComponent, IModelAndSystemUser
{
    public string mRoomKey = "";
    public List<Text> mUnlockRoomLevelTexts = [];

    /// <summary>A lock on a room that the player can't unlock yet.</summary>
    public StageObject? mLock;

    /// <summary>A sign on the next room that the player can unlock.</summary>
    public StageObject? mLockBrand;

    protected override void Start()
    {
        // The table contains the last level at which the room is still locked. The text shows the next level, which unlocks it.
        if (UpgradeConfigTemplateByte.Instance?.Lis("").LastOrDefault(row => row.UnlockRoomKey == mRoomKey) is { } level)
            foreach (var text in mUnlockRoomLevelTexts)
                text.Value = $"Lv.{int.Parse(level.key) + 1}";
        this.RegisterEvent<UnlockRoomEvent>(_ => Refresh()).DisposeWith(this);
        this.RegisterEvent<ShownRoomsChangedEvent>(_ => Refresh()).DisposeWith(this);
        Refresh();
    }

    void Refresh()
    {
        if (this.GetSystem<DecorSystem>().FindVisitedRoom(mRoomKey) is { } visited)
        {
            mLockBrand?.SetActive(false);
            mLock?.SetActive(true);
            Object.SetActive(!visited.HasUnlock);
            return;
        }
        var opened = GameConst.DecorModelFileName.Count(this.GetSystem<GameSystem>().IsUnlockedRoom);
        var isNext = int.TryParse(mRoomKey.Replace(GameConst.RoomNamePre, ""), out var number) && number == opened + 2;
        mLockBrand?.SetActive(isNext);
        mLock?.SetActive(!isNext);
        Object.SetActive(!this.GetSystem<GameSystem>().IsUnlockedRoom(mRoomKey));
    }
}
