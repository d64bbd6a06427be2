using Casolet.Config;
using Casolet.Engine;
using Casolet.Platform.Time;

namespace Casolet.State;

/// <summary>The player has more tickets than before, or fewer.</summary>
public readonly record struct ChangeTicketEvent;

/// <summary>The pointing hand of the vote page has been followed.</summary>
public readonly record struct VoteWeakGuideComplete(int GuideId);

/// <summary>The player's part in the contests: tickets, votes, boxes, and the open contests. Its times are seconds of the game's clock.</summary>
public sealed class VoteModel : AdvanceManagedModel<VoteModelSaveData>
{
    /// <summary>What analytics calls a ticket.</summary>
    public const string Ticket = "2";

    int maxTicketNum = 5;
    int ticketRefreshSecond = 300;

    public override string GetModelName() => "vote";

    public int GetTicketNum() => SerializerData.TicketNum;

    /// <summary>No more tickets come by themselves.</summary>
    public bool IsTicketFull() => SerializerData.TicketNum >= maxTicketNum;

    /// <summary>Seconds until the next ticket comes. It means something only while more can come.</summary>
    public int GetIncreaseTicketCdTime(int curTotalSeconds) => SerializerData.IncreaseTicketTime + ticketRefreshSecond - curTotalSeconds;

    public int GetVoteNum() => SerializerData.VoteNum;

    public bool IsClaimVoteReward(int rewardId) => SerializerData.RewardIds!.Contains(rewardId);

    public bool IsClaimAllAward() =>
        (ContestVoteConfigTemplateByte.Instance?.Lis("") ?? []).All(row => int.TryParse(row.key, out var id) && IsClaimVoteReward(id));

    public int GetWeakGuideId() => SerializerData.WeakGuideId;

    public bool IsSendInitBv() => SerializerData.IsSendInitBv;

    /// <summary>Those that are open, as they are shown. Whoever changes them saves.</summary>
    public List<ContestsSaveData> GetContests() => SerializerData.Contests!;

    public ContestsSaveData? GetContest(int contestId) => GetContests().Find(contest => contest.ContestsId == contestId);

    public Dictionary<int, int> GetContestRandomCount() => SerializerData.ContestRandomCount!;

    public Dictionary<int, int> GetContestTypeRandomCount() => SerializerData.ContestTypeRandomCount!;

    /// <summary>Time passes, and tickets come back one by one. What has passed towards the next one isn't lost.</summary>
    public void RefreshContests(int second)
    {
        // As long as the time service may still answer, the device's clock isn't believed.
        if (IsTicketFull() || !ServerTime.IsDateKnown)
            return;
        if (SerializerData.IncreaseTicketTime > second)
        {
            // A clock that was wrong once must not keep all tickets away for years.
            SerializerData.IncreaseTicketTime = second;
            Save();
        }
        var gained = (second - SerializerData.IncreaseTicketTime) / ticketRefreshSecond;
        if (gained < 1)
            return;
        SerializerData.TicketNum = Math.Min(maxTicketNum, SerializerData.TicketNum + gained);
        SerializerData.IncreaseTicketTime += gained * ticketRefreshSecond;
        ReportMore(gained, RewardResourceSource.AutoRestore);
        this.SendEvent<ChangeTicketEvent>();
        Save();
    }

    public void UseTicket(int num, int curTotalSeconds)
    {
        var old = SerializerData.TicketNum;
        if (old >= maxTicketNum && old - num < maxTicketNum)
            SerializerData.IncreaseTicketTime = curTotalSeconds;
        var used = Math.Min(num, old);
        SerializerData.TicketNum -= used;
        SerializerData.VoteNum += used;
        this.SendEvent<ChangeTicketEvent>();
        this.Report(UseResourceBvEvent.Of(RewardResourceType.Currency, num, SerializerData.TicketNum, RewardResourceSource.Voting, Ticket));
        Save();
    }

    /// <summary>A ticket for a video. The next one is counted from now on.</summary>
    public void OnAdAwardTicket(int curTotalSeconds)
    {
        SerializerData.TicketNum++;
        SerializerData.IncreaseTicketTime = curTotalSeconds;
        this.SendEvent<ChangeTicketEvent>();
        ReportMore(1, RewardResourceSource.AdVotingTicket);
        Save();
    }

    /// <summary>Whoever gives them saves.</summary>
    public void AddTicketNum(int ticketNum)
    {
        SerializerData.TicketNum += ticketNum;
        this.SendEvent<ChangeTicketEvent>();
    }

    public void AddVoteNum(int voteNum) => SerializerData.VoteNum += voteNum;

    /// <summary>True when it was the last box: then all are closed again, and votes are counted anew.</summary>
    public bool ClaimVoteReward(int rewardId)
    {
        SerializerData.RewardIds!.Add(rewardId);
        var isLast = IsClaimAllAward();
        if (isLast)
        {
            SerializerData.VoteNum = 0;
            SerializerData.RewardIds.Clear();
        }
        Save();
        return isLast;
    }

    public void SetWeakGuideComplete(int guideId)
    {
        SerializerData.WeakGuideId = guideId;
        this.SendEvent(new VoteWeakGuideComplete(guideId));
        Save();
    }

    public void SetSendInitBv()
    {
        SerializerData.IsSendInitBv = true;
        Save();
    }

    /// <summary>A contest that has ended meanwhile needs no mark.</summary>
    public void JoinContest(int contestId)
    {
        if (GetContest(contestId) is not { } contest)
            return;
        contest.IsJoin = true;
        Save();
    }

    public void AddContest(ContestsSaveData contest) => GetContests().Add(contest);

    /// <summary>Puts another contest in its place. False when it isn't open.</summary>
    public bool ChangeContest(int oldContestId, ContestsSaveData contest)
    {
        var place = GetContests().FindIndex(old => old.ContestsId == oldContestId);
        if (place < 0)
            return false;
        GetContests()[place] = contest;
        return true;
    }

    public void AddContestRandomCount(int contestId) => Count(GetContestRandomCount(), contestId);

    public void AddContestTypeRandomCount(int contestType) => Count(GetContestTypeRandomCount(), contestType);

    /// <summary>How many pictures of that kind have been asked for, with this one.</summary>
    public int GetVoteShowTimes(EPostType postType)
    {
        var times = postType == EPostType.DecorPost ? ++SerializerData.decorVoteShowTimes : ++SerializerData.dressVoteShowTimes;
        Save();
        return times;
    }

    protected override void OnLoaded()
    {
        maxTicketNum = TownRules.Number("10001");
        // Without its row the clock would divide by nothing.
        ticketRefreshSecond = Math.Max(TownRules.Number("10002"), 1);
        if (SerializerData.ContestTypeRandomCount != null)
            return;
        // Somebody new, or from the time before contests, with tickets won already.
        SerializerData.TicketNum = Math.Max(SerializerData.TicketNum, maxTicketNum);
        SerializerData.RewardIds ??= [];
        SerializerData.Contests ??= [];
        SerializerData.ContestRandomCount ??= [];
        SerializerData.ContestTypeRandomCount = [];
    }

    static void Count(Dictionary<int, int> counts, int id) => counts[id] = counts.GetValueOrDefault(id) + 1;

    void ReportMore(int gained, RewardResourceSource source) =>
        this.Report(GetResourceBvEvent.Of(RewardResourceType.Currency, gained, SerializerData.TicketNum, source, Ticket));
}
