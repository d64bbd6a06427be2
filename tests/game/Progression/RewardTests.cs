using Casolet.Core;
using Casolet.Game.Tests.Content;
using Casolet.Game.Tests.State;
using Casolet.Progression;
using Casolet.State;
using Casolet.Tabs;
using Casolet.Ui;
using Casolet.Widgets;
using static Casolet.Core.GetItemData;

namespace Casolet.Game.Tests.Progression;

public sealed class RewardTests : IClassFixture<GameFixture>, IDisposable
{
    readonly StageObject page = new StageObject("Canvas").EnsureRect();

    public RewardTests(GameFixture home)
    {
        _ = home;
        page.Size = new(1080, 1920);
        page.Add<Canvas>();
        new StageObject("PopupUI", page).EnsureRect();
        (Progress.Level.Value, Progress.Diamond.Value) = (1, 100);
        Progress.Experience.SetWithoutEvent(90);
        Progress.Save();
    }

    static Architecture Game => Architecture.Current;

    static GameModel Progress => Game.GetModel<GameModel>();

    public void Dispose()
    {
        Game.SendCommand(new PopupStackClearCommand());
        page.DestroyNow();
        Step(.1);
    }

    [Theory]
    [InlineData(1, "150 200, 150 200 | 2 3")]
    [InlineData(30, "150 200, 150 200 | 2 3")]
    public void Each_reward_popup_counts_up_its_own_diamonds_and_each_new_level_has_a_popup(int framesToLook, string expected)
    {
        var closed = 0;
        Give(() => closed++, Diamonds(50), Experience(170));
        Assert.Equal((3, 10, 200), (Progress.Level.Value, Progress.Experience.Value, Progress.Diamond.Value));
        var (ways, levels) = (new List<string>(), new List<string>());
        while (Game.GetSystem<PopupSystem>().HasPopup<BasePopup>())
        {
            for (var i = 0; i < framesToLook; i++)
                Step(.02);
            Assert.Equal(0, closed);
            if (Game.GetSystem<PopupSystem>().Top is PopupUpgradeCongratulationGet level)
                levels.Add(level.mLevelLabel!.Value[^1..]);
            // The second press of the back key must not close the next popup.
            Game.SendCommand(new PopupBackKeyCommand());
            Game.SendCommand(new PopupBackKeyCommand());
            if (FormatFirstAndLastDiamondCount() is { Length: > 0 } way)
                ways.Add(way);
        }
        Assert.Equal((expected, 1), ($"{string.Join(", ", ways)} | {string.Join(' ', levels)}", closed));
    }

    [Fact]
    public void New_level_is_shown_once_if_more_rewards_are_given_while_earlier_ones_are_shown()
    {
        Give(null, Diamonds(50), Experience(40));
        Give(null, Diamonds(20), Experience(5));
        var levels = new List<string>();
        while (Game.GetSystem<PopupSystem>().HasPopup<BasePopup>())
        {
            Step(.02);
            Step(.02);
            if (Game.GetSystem<PopupSystem>().Top is PopupUpgradeCongratulationGet level)
                levels.Add(level.mLevelLabel!.Value);
            Game.SendCommand(new PopupBackKeyCommand());
            FormatFirstAndLastDiamondCount();
        }
        Assert.Equal(["Lv.2"], levels);
    }

    [Fact]
    public void Every_level_reward_has_a_picture()
    {
        var levels = Game.GetSystem<UpgradeSystem>();
        var picture = new StageObject("Picture", page).Add<DynamicTextureHolder>();
        Assert.All(levels.UpgradeConfigTemplates.SelectMany(levels.GetFurnitureRewards), gift =>
        {
            var icon = Game.SendQuery(new DecorAssetGetImageIconAndBgPathQuery(gift.BelongTab, gift.AssetId));
            Assert.True(picture.LoadDynamicTexture(icon.imagePath, icon.imageName));
        });
    }

    [Fact]
    public void Reused_reward_cell_shows_nothing_of_its_previous_reward()
    {
        var cells = new StageObject("Row", page).EnsureRect().Add<AwardLayoutController>();
        cells.itemBlueprint = ResourceUtil.LoadAsset<Blueprint>("Blueprints/Rewards/Cell.blueprint");
        var diamonds = new AwardItemData(2, "Atlas/Common/AwardIconAtlas.dyn", "Icon_Common_Diamond01");
        var mirrored = diamonds with { AwardType = 3, BelongTab = DecorTabs.LeftWallpapers, Des = "Rare" };
        var looks = new[] { diamonds, mirrored, mirrored, diamonds }.Select(award =>
        {
            cells.CreatAwardItem([award]);
            var cell = cells.Object.GetInChildren<PopupAwardItem>()!;
            var words = cell.awardNum!.Object.IsActive ? cell.awardNum.Get<Text>()!.Value : "";
            return (cell.GetAwardIcon!.LocalScale.X > 0, cell.desBg!.IsActive, words);
        }).ToArray();
        Assert.Equal((looks[0], looks[1]), (looks[3], looks[2]));
        Assert.False(looks[1].Item1);
    }

    [Fact]
    public void Claimed_rewards_are_saved_completely_or_not_at_all_if_the_game_crashes() => CrashSimulator.AssertAllOrNothingSaved(() =>
    {
        using (ArchiveManager.BeginCombinedSave())
        {
            Progress.SignDays.Value++;
            Progress.Save();
            Give(null, Diamonds(50), Experience(170), Tickets(2), new("", 104405, 20001, "Decor", 0, 0));
        }
    }, DescribeSavedProgress);

    static string DescribeSavedProgress(string saveFolder)
    {
        var progress = File.ReadAllBytes(saveFolder + "game.dat").DeserializeToGameModelBinaryObject();
        var owned = File.ReadAllBytes(saveFolder + "unlocked_item.dat").DeserializeToUnlockedItemModelBinaryObject();
        var votes = File.ReadAllBytes(saveFolder + "vote.dat").DeserializeToVoteModelSaveData();
        return $"signed {progress.SignDays}, level {progress.Level} {progress.Experience}, {progress.Diamond} diamonds, {votes.TicketNum} tickets, "
            + $"bench {owned.UnlockedHomeDecorItem.Contains(104405)}, rooms {string.Join(' ', progress.WillShowUnlockRoomKey)}";
    }

    static void Give(Action? closed, params List<GetItemData> rewards) => Game.SendCommand(new PopupShowGetItemListCommand(rewards, closed));

    /// <summary>Returns the first and last number that the diamond counter shows while it counts up.</summary>
    string FormatFirstAndLastDiamondCount()
    {
        var window = Game.GetSystem<PopupSystem>().Top!.Object;
        var numbers = new List<int>();
        for (var i = 0; i < 500 && window.Exists(); i++)
        {
            if (window.GetInChildren<ResourceLayer>() is { diamondLayer.IsActive: true, diamondText: { } text })
                numbers.Add(int.Parse(text.Value));
            Step(.02);
        }
        Assert.Equal(numbers.Order(), numbers);
        return numbers.Count == 0 ? "" : $"{numbers[0]} {numbers[^1]}";
    }

    static void Step(double seconds) => Stage.Step(seconds);
}
