/*
 * Works out, from the game's own tables, how fast a player gains levels, diamonds and packs. Live
 * plays one day: it collects gifts, then simulates rooms, contests, votes and daily tasks, and
 * spends the savings at the end. Items pass through Take, which remembers what is owned, while
 * diamonds and experience pass through AddDiamonds and AddExperience. State carries over from day
 * to day, so days must be played in order on the same object. The tables must be loaded before
 * Packs is first read.
 */
using Casolet.Config;
using Casolet.Core;

namespace Casolet.Benchmarks.Progression;

/// <param name="ItemPrices">The ids of the pack's items, with the price of each item when it is sold alone.</param>
/// <param name="Price">The price of the whole pack, in diamonds or watched videos.</param>
sealed record Pack(string Name, bool IsForDiamonds, IReadOnlyDictionary<int, int> ItemPrices, int Price, int Order);

/// <param name="Diamonds">The diamonds earned on this day.</param>
readonly record struct Day(int Level, int Diamonds, int Saved, string News);

/// <summary>Simulates a player who plays half an hour a day, collects every reward, and buys each pack as soon as possible.</summary>
sealed class Player(bool watchesVideos)
{
    const int Tasks = 5, Rooms = 3, Contests = 2, Votes = 11, VideosForPacks = 2;

    /// <summary>Kinds of rewards in the table MatchTask.</summary>
    const int Experience = 1, Diamonds = 2;

    /// <summary>
    /// Holds furniture keys and clothes ids together, so the two kinds of number must not overlap:
    /// an equal number would count as owned for both.
    /// </summary>
    readonly HashSet<int> owned = [];
    readonly HashSet<Pack> bought = [];
    readonly Dictionary<string, int> gains = [];
    readonly List<string> news = [];
    /// <summary>
    /// The diamonds and videos are balances that BuyPacks spends. The orders and contests only grow
    /// and choose the next table row, while votes starts again after the last box.
    /// </summary>
    int level = 1, experience, diamonds, votes, orders, contests, videos;

    public static IReadOnlyList<Pack> Packs { get; } = FindPacks();

    public int EarnedDiamonds { get; private set; }

    public Day Live(int day)
    {
        var before = EarnedDiamonds;
        news.Clear();
        gains.Clear();
        Take("gifts from neighbours", Furniture(WayToObtain.Visitor), 6);
        Take("from the gift box", Clothes(WayToObtain.GiftBox).Concat(Furniture(WayToObtain.GiftBox)), 2);
        // The second item a day is limited to days 1 to 6 and to the player who watches videos.
        Take("for signing in", Clothes(WayToObtain.SignIn), watchesVideos && day < 7 ? 2 : 1);
        if (watchesVideos)
            Take("from balloons", Furniture(WayToObtain.Video).Concat(Clothes(WayToObtain.Video)), 5);
        // Must run before the rooms are furnished, which raises orders. With 8 rows, the first
        // three days show 3, 3 and 2 new rooms, and later days none.
        if (MatchTaskTemplateByte.Instance!.Lis().Count - orders is > 0 and var unseen)
            gains["new friends' rooms"] = Math.Min(unseen, Rooms);
        for (var room = 0; room < Rooms; room++)
            Furnish();
        for (var contest = 0; contest < Contests; contest++)
            EnterContest();
        for (var vote = 0; vote < (watchesVideos ? 2 * Votes : Votes); vote++)
            Vote();
        var basket = IapStoreTemplateByte.Instance!.Lis()[0];
        AddDiamonds(basket.RechargeAward * (watchesVideos ? basket.freeCount : 1));
        var (tasks, box) = (DailyTaskRewardConfigTemplateByte.Instance!.Lis(), DailyTaskEndRewardBoxConfigTemplateByte.Instance!.Lis()[0]);
        // The cast drops the fraction: an average of 12.5 over 5 tasks gives 62 experience.
        AddExperience((int)(Tasks * tasks.Where(static row => row.difficulty <= 3).Average(static row => row.experience)));
        AddDiamonds(box.diamondCount);
        AddExperience(box.experienceCount);
        // Comes after all income, so that today's diamonds can be spent today. The day's earnings
        // are unaffected, because EarnedDiamonds is not reduced by buying.
        BuyPacks();
        var received = gains.Select(static gain => $"{gain.Value} {gain.Key}");
        return new(level, EarnedDiamonds - before, diamonds, string.Join(", ", [.. received, .. news]));
    }

    static IEnumerable<int> Furniture(int way) => PutItemTemplateByte.Instance!.Lis()
        .Where(row => row.getType == way).OrderBy(static row => row.RewardOrder).Select(static row => row.useKey);

    static IEnumerable<int> Clothes(int way) => DressAssetsTemplateByte.Instance!.Lis()
        .Where(row => row.getType == way).OrderBy(static row => row.RewardOrder).Select(static row => row.id);

    static List<Pack> FindPacks()
    {
        var furniture = PutItemTemplateByte.Instance!.Lis().ToDictionary(static row => row.useKey, static row => row.price);
        var clothes = DressAssetsTemplateByte.Instance!.Lis().ToDictionary(static row => row.id, static row => row.price);
        return
        [
            .. from row in DecorStoreConfigTemplateByte.Instance!.Lis()
               select Pack(row.key!, row.getType, row.rewards, furniture, row.price, row.discount, row.order),
            .. from row in DressUpStoreConfigTemplateByte.Instance!.Lis()
               select Pack($"the outfit {row.key}", row.getType, row.rewards, clothes, row.price, row.discount, row.order),
        ];

        static Pack Pack(string name, int way, int[] rewards, Dictionary<int, int> prices, int videos, float discount, int order)
        {
            var pieces = rewards.ToDictionary(static id => id, id => prices[id]);
            // The discount is the share that is paid, not the share taken off: items for 100, 150
            // and 80 at 0.75 cost 247.5, rounded to 248. Packs for videos use the price in the
            // table instead.
            var price = way == WayToObtain.Diamonds ? (int)MathF.Round(pieces.Values.Sum() * discount, MidpointRounding.AwayFromZero) : videos;
            return new(name, way == WayToObtain.Diamonds, pieces, price, order);
        }
    }

    /// <returns>The number of new items.</returns>
    int Take(string from, IEnumerable<int> gifts, int most)
    {
        // Picks the first unowned gifts in the given order, so callers sort by priority. The list
        // is complete before anything is added: for gifts 5, 5, 8 and at most 2, both places go to
        // 5, and the count is 1.
        var count = gifts.Where(gift => !owned.Contains(gift)).Take(most).ToList().Count(owned.Add);
        if (count > 0)
            gains[from] = gains.GetValueOrDefault(from) + count;
        return count;
    }

    void Furnish()
    {
        var rows = MatchTaskTemplateByte.Instance!.Lis();
        // Starts again at the first row once all have been used.
        var row = rows[orders++ % rows.Count];
        var isGiven = Take("as thanks", Furniture(WayToObtain.Friend), 1) > 0;
        // A piece of furniture given as thanks replaces the awards after the first two. An award
        // such as "1:30" means 30 experience; kinds other than the two constants are ignored.
        foreach (var award in isGiven ? row.award[..2] : row.award)
            if (award.Split(':') is [var kind, var count])
                switch (int.Parse(kind))
                {
                    case Experience:
                        AddExperience(int.Parse(count));
                        break;
                    case Diamonds:
                        AddDiamonds(int.Parse(count) * (watchesVideos ? 2 : 1));
                        break;
                }
    }

    void EnterContest()
    {
        var rows = ContestConfigTemplateByte.Instance!.Lis();
        var row = rows[contests++ % rows.Count];
        // If the prize is already owned, the contest still gives its diamonds and experience.
        Take("won", [row.rewardId1], 1);
        AddDiamonds(row.DiamondNum);
        AddExperience(row.Exp);
    }

    void Vote()
    {
        votes++;
        var boxes = ContestVoteConfigTemplateByte.Instance!.Lis();
        foreach (var box in boxes.Where(box => box.voteCount == votes))
        {
            AddDiamonds(box.DiamondNum);
            AddExperience(box.Exp);
        }
        // Relies on the last row having the highest count. If that is 20, a day of 22 votes from
        // zero ends with votes at 2.
        if (votes == boxes[^1].voteCount)
            votes = 0;
    }

    void AddDiamonds(int count) => (diamonds, EarnedDiamonds) = (diamonds + count, EarnedDiamonds + count);

    void AddExperience(int count)
    {
        var levels = UpgradeConfigTemplateByte.Instance!.Lis();
        experience += count;
        // Each row holds what is needed to leave its level, and the rest carries over. If levels 1
        // and 2 need 100 and 150, then 290 experience at level 1 leads to level 3 with 40 left. At
        // the last level, experience just piles up.
        while (level < levels.Count && experience >= levels[level - 1].Experience)
        {
            var left = levels[level - 1];
            experience -= left.Experience;
            level++;
            if (left.UnlockRoomKey.Length > 0)
                news.Add($"{left.UnlockRoomKey} opens");
            // A level gives either its items or its diamonds. Its label names the level just
            // reached, because level has already been raised.
            if (left.Rewards.Length > 0)
                Take($"for level {level}", left.Rewards.Select(static key => PutItemTemplateByte.Instance!.Tem(key)!.useKey), int.MaxValue);
            else
                AddDiamonds(left.DiamondNum);
        }
    }

    void BuyPacks()
    {
        if (watchesVideos)
            videos += VideosForPacks;
        foreach (var pack in Packs.OrderBy(static pack => pack.Price).Where(pack => !bought.Contains(pack)))
        {
            // A reference to the field itself, so the subtraction below changes the real balance.
            ref var purse = ref pack.IsForDiamonds ? ref diamonds : ref videos;
            // Goes on instead of stopping, because a dearer pack may be paid from the other
            // balance.
            if (purse < pack.Price)
                continue;
            purse -= pack.Price;
            bought.Add(pack);
            news.Add($"buys {pack.Name}");
        }
        var prices = Packs.Where(static pack => pack.IsForDiamonds).SelectMany(static pack => pack.ItemPrices.Values);
        // Until the first pack is bought, tells how many items the savings could buy one at a
        // time. An item in two packs counts twice.
        if (bought.Count == 0 && prices.Count(price => price <= diamonds) is > 0 and var affordable)
            news.Add($"{affordable} single items affordable");
    }
}
