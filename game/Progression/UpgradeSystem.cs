using Casolet.Config;
using Casolet.State;

namespace Casolet.Progression;

/// <summary>Turns the player's experience into levels, and grants the rewards of each level.</summary>
public sealed class UpgradeSystem : AbstractSystem
{
    const RewardResourceSource Source = RewardResourceSource.LevelUpRewards;
    const int FirstLevelWithFurniture = 2;

    /// <summary>The experience needed to complete each level, and the rewards for it. The first row is for level 1.</summary>
    public List<UpgradeConfigTemplate> UpgradeConfigTemplates { get; private set; } = [];

    public int mMaxLevel => UpgradeConfigTemplates.Count;

    GameModel Progress => this.GetModel<GameModel>();

    public bool IsMaxLevel() => Progress.Level >= mMaxLevel;

    /// <summary>Returns the experience needed to complete the current level, or -1 at the highest level.</summary>
    public int NextLevelRequiredExp() => IsMaxLevel() ? -1 : GetUpgradeConfigTemplate(Progress.Level).Experience;

    public UpgradeConfigTemplate GetUpgradeConfigTemplate(int level) => UpgradeConfigTemplates[level - 1];

    /// <summary>Grants any furniture from earlier levels that the player is missing.</summary>
    public void CheckUpgrade()
    {
        for (var level = FirstLevelWithFurniture; level < Progress.Level; level++)
            UnlockUpgradeItem(level);
    }

    /// <summary>Whether the player was already at the highest level before the given experience was added. Call this after adding it.</summary>
    public bool IsMaxLevelBeforeAddExp(int addNum) => IsMaxLevel() && Progress.Experience >= addNum;

    /// <summary>Returns the player's level and experience before the given amount was added.</summary>
    public (int Level, int Experience) GetOriginalLevelAndExp(int addNum)
    {
        var rest = addNum - Progress.Experience;
        if (rest <= 0)
            return (Progress.Level, -rest);
        for (var level = Progress.Level - 1; level >= 1; level--)
        {
            if (UpgradeConfigTemplateByte.Instance?.Tem($"{level}") is not { } row)
                return (level, rest);
            if (row.Experience >= rest)
                return (level, row.Experience - rest);
            rest -= row.Experience;
        }
        return (1, rest);
    }

    /// <summary>Returns the furniture among a level's rewards, including items that the player already owns.</summary>
    public IEnumerable<GetItemData> GetFurnitureRewards(UpgradeConfigTemplate level) =>
        from key in level.Rewards
        let row = PutItemTemplateByte.Instance?.Tem(key)
        where row != null
        select row.ToItem();

    protected override void OnInit()
    {
        UpgradeConfigTemplates = UpgradeConfigTemplateByte.Instance?.Lis() ?? [];
        Progress.Experience.Register(OnExperienceChanged);
    }

    void OnExperienceChanged(int currentExperience)
    {
        if (!IsMaxLevel() && currentExperience >= NextLevelRequiredExp())
            ProcessLevelUp(NextLevelRequiredExp());
    }

    // Setting Experience calls this method again if the player has enough for another level.
    void ProcessLevelUp(int nextLevelRequiredExp)
    {
        SaveUpgradeAward(Progress.Level);
        Progress.Level.Value++;
        Progress.Experience.Value -= nextLevelRequiredExp;
        this.Report(new LevelUpBvEvent(GameTime: this.SendQuery(new GamePlayTimeQuery()), CurrentDiamondCount: Progress.Diamond));
    }

    void SaveUpgradeAward(int level)
    {
        var row = GetUpgradeConfigTemplate(level);
        if (row.Rewards.Length > 0)
            UnlockUpgradeItem(level);
        else if (row.DiamondNum > 0)
        {
            this.SendCommand(new DiamondAddCommand(row.DiamondNum));
            this.Report(GetResourceBvEvent.Of(RewardResourceType.Currency, row.DiamondNum, Progress.Diamond, Source));
        }
        if (row.UnlockRoomKey != "")
            this.SendCommand(new WillShowUnlockRoomKeyAddCommand(row.UnlockRoomKey));
    }

    void UnlockUpgradeItem(int level)
    {
        var owned = this.GetModel<UnlockedItemModel>().UnlockedHomeDecorItem;
        var row = UpgradeConfigTemplates.ElementAtOrDefault(level - 1);
        List<GetItemData> items = row == null ? [] : [.. GetFurnitureRewards(row).Where(item => !owned.Contains(item.AssetId))];
        if (items.Count > 0)
            this.SendCommand(new UnlockDecorItemsCommand(items));
        foreach (var item in items)
            this.Report(GetResourceBvEvent.Of(item, Source));
    }
}
