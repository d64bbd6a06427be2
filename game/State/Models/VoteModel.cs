using Casolet.Config;

namespace Casolet.State;

/// <summary>Raised when the number of the player's vote tickets has changed.</summary>
public readonly record struct ChangeTicketEvent;

/// <summary>Raised when the player has completed a tutorial step on the vote page, such as opening the first reward box.</summary>
public readonly record struct VoteWeakGuideComplete(int GuideId);

/// <summary>
/// The open contests, and the player's vote tickets, votes and claimed reward boxes. All times are seconds since 1970-01-01 in local time,
/// as in <c>ScheduleSystem.GetTimeSpan</c>.
/// </summary>
public sealed class VoteModel : AdvanceManagedModel<VoteModelSaveData>
{
    /// <summary>The id of vote tickets in analytics events.</summary>
    public const string Ticket = "2";

    int maxTicketNum = 5;
    int ticketRefreshSecond = 300;

    public override string GetModelName() => "vote";

    public int GetTicketNum() => SerializerData.TicketNum;

    /// <summary>Whether the player has so many tickets that no free ones are added over time.</summary>
    public bool IsTicketFull() => SerializerData.TicketNum >= maxTicketNum;

    /// <summary>Returns the seconds until the next free ticket. Only valid while <see cref="IsTicketFull"/> is false.</summary>
    public int GetIncreaseTicketCdTime(int curTotalSeconds) => SerializerData.IncreaseTicketTime + ticketRefreshSecond - curTotalSeconds;

    public int GetVoteNum() => SerializerData.VoteNum;

    public bool IsClaimVoteReward(int rewardId) => SerializerData.RewardIds!.Contains(rewardId);

    public bool IsClaimAllAward() =>
        (ContestVoteConfigTemplateByte.Instance?.Lis("") ?? []).All(row => IsClaimVoteReward(CommunitySettings.Parse(row.key)));

    public int GetWeakGuideId() => SerializerData.WeakGuideId;

    public bool IsSendInitBv() => SerializerData.IsSendInitBv;

    /// <summary>Returns the open contests in display order. A caller that changes the list must save the model.</summary>
    public List<ContestsSaveData> GetContests() => SerializerData.Contests!;

    public ContestsSaveData? GetContest(int contestId) => GetContests().Find(contest => contest.ContestsId == contestId);

    public Dictionary<int, int> GetContestRandomCount() => SerializerData.ContestRandomCount!;

    public Dictionary<int, int> GetContestTypeRandomCount() => SerializerData.ContestTypeRandomCount!;

    /// <summary>Despite the method's name, this adds the vote tickets that the player gets for free at regular intervals.</summary>
    /// <param name="second">The current time, in seconds since 1970-01-01.</param>
    public void RefreshContests(int second)
    {
        if (IsTicketFull())
            return;
        if (SerializerData.IncreaseTicketTime > second)
        {
            // The saved time is in the future, so the clock was wrong. Without a correction, no free ticket would be added until then.
            SerializerData.IncreaseTicketTime = second;
            Save();
        }
        var gained = (second - SerializerData.IncreaseTicketTime) / ticketRefreshSecond;
        if (gained < 1)
            return;
        SerializerData.TicketNum = Math.Min(maxTicketNum, SerializerData.TicketNum + gained);
        SerializerData.IncreaseTicketTime += gained * ticketRefreshSecond;
        ReportGainedTickets(gained, RewardResourceSource.AutoRestore);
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

    /// <summary>Adds a voting ticket for a watched ad, and restarts the countdown to the next free ticket.</summary>
    public void OnAdAwardTicket(int curTotalSeconds)
    {
        SerializerData.TicketNum++;
        SerializerData.IncreaseTicketTime = curTotalSeconds;
        this.SendEvent<ChangeTicketEvent>();
        ReportGainedTickets(1, RewardResourceSource.AdVotingTicket);
        Save();
    }

    /// <summary>Adds tickets without saving the model. The caller must do that.</summary>
    public void AddTicketNum(int ticketNum)
    {
        SerializerData.TicketNum += ticketNum;
        this.SendEvent<ChangeTicketEvent>();
    }

    public void AddVoteNum(int voteNum) => SerializerData.VoteNum += voteNum;

    /// <summary>Marks a reward box as claimed. If it was the last one, closes all boxes again, resets the number of votes and returns true.</summary>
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

    /// <summary>Marks a contest as joined. Does nothing if the contest has ended.</summary>
    public void JoinContest(int contestId)
    {
        if (GetContest(contestId) is not { } contest)
            return;
        contest.IsJoin = true;
        Save();
    }

    public void AddContest(ContestsSaveData contest) => GetContests().Add(contest);

    /// <summary>Replaces an open contest with another one. Returns false if the old one isn't open.</summary>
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

    /// <summary>Counts a shown contest image. Returns how many images of its type have been shown so far.</summary>
    public int GetVoteShowTimes(EPostType postType)
    {
        var times = postType == EPostType.DecorPost ? ++SerializerData.decorVoteShowTimes : ++SerializerData.dressVoteShowTimes;
        Save();
        return times;
    }

    protected override void OnLoaded()
    {
        maxTicketNum = CommunitySettings.Number("10001");
        // Must be at least 1, because RefreshContests divides by it. CommunitySettings.Number returns 0 if the row is missing.
        ticketRefreshSecond = Math.Max(CommunitySettings.Number("10002"), 1);
        if (SerializerData.ContestTypeRandomCount != null)
            return;
        SerializerData.TicketNum = maxTicketNum;
        SerializerData.RewardIds ??= [];
        SerializerData.Contests ??= [];
        SerializerData.ContestRandomCount ??= [];
        SerializerData.ContestTypeRandomCount = [];
    }

    static void Count(Dictionary<int, int> counts, int id) => counts[id] = counts.GetValueOrDefault(id) + 1;

    void ReportGainedTickets(int gained, RewardResourceSource source) =>
        this.Report(GetResourceBvEvent.Of(RewardResourceType.Currency, gained, SerializerData.TicketNum, source, Ticket));
}
