using System.Collections;
using System.Numerics;
using Casolet.Engine;
using Casolet.Ui;

namespace Casolet.Progression;

public sealed class PopupNextLevelAward : BasePopup
{
    public StageObject? light;
    public Blueprint? mAwardItemPref;
    public Text? mLevelLabel;
    public LevelRewards? rewards;

    /// <summary>Shown if the next level unlocks a room.</summary>
    public StageObject? room;

    List<GetItemData> _itemList = [];

    public void SetItemList(List<GetItemData> itemDatas) => _itemList = itemDatas;

    public void RefreshLevel(int level) => LevelRewards.ShowLevel(mLevelLabel, level);

    protected override IEnumerator? Start()
    {
        var number = 0;
        var opensRoom = _itemList.Exists(static item => item.AssetType == "Room");
        room?.SetActive(opensRoom);
        if (opensRoom && room.Exists())
        {
            container!.Size += new Vector2(0, room.Size.Y);
            rewards?.itemScroll?.Object.AnchoredPosition -= new Vector2(0, room.Size.Y);
        }
        rewards?.Show(_itemList.FindAll(static item => item.AssetType != "Room"), container!,
            (item, parent) => RewardCellFactory.Create(mAwardItemPref, item, parent, number++));
        EffectUtil.RotateLightRays(light);
        return null;
    }
}
