using Casolet.Ui;

namespace Casolet.Progression;

public sealed class PopupNextLevelAward : BasePopup
{
    public StageObject? light;
    public Blueprint? mAwardItemPref;
    public Text? mLevelLabel;
    public LevelRewards? rewards;

    List<GetItemData> _itemList = [];

    public void SetItemList(List<GetItemData> itemDatas) => _itemList = itemDatas;

    public void RefreshLevel(int level) => LevelRewards.ShowLevel(mLevelLabel, level);

    protected override void Start()
    {
        rewards?.Show(_itemList, container!, (item, parent) => RewardCellFactory.Create(mAwardItemPref, item, parent));
        EffectUtil.RotateLightRays(light);
    }
}
