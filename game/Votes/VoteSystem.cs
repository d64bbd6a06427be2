using Casolet.Config;
using Casolet.Progression;
using Casolet.State;

namespace Casolet.Votes;

/// <summary>Raised when the player has voted, so that the progress towards the reward boxes is updated.</summary>
public readonly record struct VoteEvent;

public readonly record struct VoteReqFailEvent;

/// <summary>Raised when the player has opened a reward box.</summary>
/// <param name="IsClaimAllAward">Whether the player has now opened all boxes.</param>
public readonly record struct ClaimVoteAwardEvent(int AwardId, bool IsClaimAllAward);

/// <summary>Raised after the player has received the reward from the last box. All boxes are then closed and can be earned again.</summary>
public readonly record struct ClaimAllAwardEvent;

/// <summary>The content of a reward box, and the number of votes that it needs.</summary>
public sealed record VoteAwardData(int AwardId, int VoteCount, int DiamondCount, int ExpCount, List<int> AwardList);

/// <summary>
/// Manages the contests: opens them, replaces them when they end, and handles the player's votes and the reward boxes. All of this is only
/// stored on this computer.
/// </summary>
public sealed class VoteSystem : AbstractSystem
{
    /// <summary>If no contest is open after exactly this many visits to the main page, preset contests open instead of random ones.</summary>
    const int VisitsBeforePresetContests = 5;

    /// <summary>How long a new contest is open if the list of durations is empty.</summary>
    const int FallbackDurationSeconds = 300;

    const int HomeContestType = 1, Outfits = 2;

    VoteModel _model = null!;

    /// <summary>ID of the contest that the player is entering. 0 for none.</summary>
    public int JoinContestId { get; set; }

    /// <summary>ID of the contest whose entries the player votes on.</summary>
    public int VoteContestId { get; set; }

    /// <summary>How the player opened the page with the contests, for analytics: 1 from the main page, 2 from a daily task.</summary>
    public int EnterSource { get; set; }

    int Now => (int)this.GetSystem<ScheduleSystem>().GetTimeSpan().TotalSeconds;

    public static ContestConfigTemplate? GetConfig(int contestId) => ContestConfigTemplateByte.Instance?.Tem($"{contestId}");

    protected override void OnInit()
    {
        _model = this.GetModel<VoteModel>();
        this.GetSystem<NormalRedDotSystem>().Check(ENormalRedDotType.VoteTicket, _ => GetVoteAwards().Exists(CanClaim));
        this.RegisterEvent<ChangeTicketEvent>(_ => this.SendEvent(new NormalRedDotRefreshEvent(ENormalRedDotType.VoteTicket, 0)));
    }

    /// <summary>Returns the open contests. Before that, replaces contests that have ended with new ones.</summary>
    public List<ContestsSaveData> GetOpenContestIds()
    {
        var (now, open, durations) = (Now, _model.GetContests(), CommunitySettings.Numbers("10005"));
        if (open.Count == 0 && this.GetModel<GameModel>().BackMainSceneCount == VisitsBeforePresetContests)
        {
            var i = 0;
            foreach (var id in CommunitySettings.Numbers("10023"))
                if (GetConfig(id) is { } config)
                    Open(id, now, durations[i++ % durations.Count] * 60, config.type);
            _model.Save();
            return open;
        }
        open.RemoveAll(contest => GetConfig(contest.ContestsId) == null || GetRemainingSeconds(contest, now) < 0);
        var (homes, outfits) = (CommunitySettings.Number("10003"), CommunitySettings.Number("10004"));
        if (open.Count >= homes + outfits || !(Refill(HomeContestType, homes, durations) | Refill(Outfits, outfits, durations)))
            return open;
        AlternateRoomsAndOutfits(open);
        _model.Save();
        return open;
    }

    /// <summary>Returns how much longer a contest is open. Negative if it has ended.</summary>
    public static int GetRemainingSeconds(ContestsSaveData contest, int now)
    {
        // If the clock was set back, the start can be in the future, and the contest would stay open too long.
        contest.ContestsStartTime = Math.Min(contest.ContestsStartTime, now);
        return contest.ContestsStartTime + contest.ContestsOpenTime - now;
    }

    /// <summary>Opens contests for rooms or outfits, preferably those that have been opened least often. Returns false if none are left.</summary>
    /// <param name="openTimes">Durations of the new contests, in minutes.</param>
    public bool SelectContests(int selectType, int selectCount, List<int> ignoreTypes, List<int> ignoreIds, List<int> openTimes)
    {
        var (now, found) = (Now, 0);
        foreach (var style in Common.SelectItemByWeight(selectCount, GetContestStyles(selectType), _model.GetContestTypeRandomCount(), ignoreTypes))
        {
            var chosen = Common.SelectItemByWeight(1, GetContestIds(style), _model.GetContestRandomCount(), ignoreIds);
            _model.AddContestTypeRandomCount(style);
            foreach (var id in chosen)
            {
                Open(id, now, openTimes.Count == 0 ? FallbackDurationSeconds : openTimes[found < openTimes.Count ? found : 0] * 60, selectType);
                found++;
            }
        }
        return found > 0;
    }

    /// <summary>
    /// Replaces a contest that has ended with another one of the same duration. Returns the ID of the new contest, or 0 if no other contest can be
    /// opened.
    /// </summary>
    public int ChangeContest(int contestId)
    {
        if (_model.GetContest(contestId) is not { } old)
            return 0;
        var open = GetOpenContestConfigs(old.ContestsType);
        var styles = Common.SelectItemByWeight(
            1, GetContestStyles(old.ContestsType), _model.GetContestTypeRandomCount(), open.Select(static config => config.styleType));
        if (styles is not [var style]
            || Common.SelectItemByWeight(1, GetContestIds(style), _model.GetContestRandomCount(), open.Select(GetContestId)) is not [var id])
            return 0;
        _model.ChangeContest(contestId, new()
        {
            ContestsId = id,
            ContestsStartTime = Now,
            ContestsOpenTime = old.ContestsOpenTime,
            ContestsType = old.ContestsType,
        });
        _model.AddContestTypeRandomCount(style);
        _model.AddContestRandomCount(id);
        _model.Save();
        return id;
    }

    /// <param name="playerId">Number of the contest entry that gets the player's vote: 1 or 2.</param>
    public void VoteReq(int contestId, int playerId)
    {
        if (GetConfig(contestId) == null)
            return;
        if (playerId != 0)
        {
            using (ArchiveManager.BeginCombinedSave())
            {
                _model.UseTicket(1, Now);
                this.SendCommand(new DailyTaskCommand(TaskType.Vote));
            }
            Tell(ContestAction.Vote, contestId);
        }
        this.SendEvent<VoteEvent>();
    }

    public List<VoteAwardData> GetVoteAwards() =>
        [.. from row in ContestVoteConfigTemplateByte.Instance?.Lis("") ?? []
            select new VoteAwardData(CommunitySettings.Parse(row.key), row.voteCount, row.DiamondNum, row.Exp, [.. Prizes.Of(row)])];

    /// <summary>Whether the player has enough votes to open a reward box and hasn't opened it yet.</summary>
    public bool CanClaim(VoteAwardData award) => award.VoteCount <= _model.GetVoteNum() && !_model.IsClaimVoteReward(award.AwardId);

    /// <summary>Opens a reward box and gives the player its content.</summary>
    public void ClaimVoteAward(VoteAwardData awardData)
    {
        bool isLast;
        using (ArchiveManager.BeginCombinedSave())
        {
            isLast = _model.ClaimVoteReward(awardData.AwardId);
            Prizes.Give(awardData.AwardList, awardData.DiamondCount, awardData.ExpCount, RewardResourceSource.VotingRewards,
                isLast ? () => this.SendEvent<ClaimAllAwardEvent>() : null)?.Invoke();
        }
        this.SendEvent(new ClaimVoteAwardEvent(awardData.AwardId, isLast));
    }

    /// <summary>
    /// Gives the rewards for entering a contest. Returns an action that shows them, or null if there are none or the contest is unknown.
    /// </summary>
    public Action? GiveJoinRewardsAndGetPopup(int contestId, Action onClosed)
    {
        if (GetConfig(contestId) is not { } config
            || Prizes.Give(Prizes.Of(config), config.DiamondNum, config.Exp,
                RewardResourceSource.JoinCompetition, onClosed, "Common_Vote003") is not { } show)
            return null;
        Tell(ContestAction.ReceiveEntryReward, contestId);
        return show;
    }

    /// <summary>Reports to analytics what the player does in a contest. Does nothing if the contest is unknown.</summary>
    public void Tell(ContestAction behavior, int contestId, string? data = null)
    {
        if (GetConfig(contestId) is { } config)
            this.Report(new CompetitionBvEvent(
                Behavior: behavior,
                CompetitionType: config.type,
                CompetitionID: contestId,
                EnterSource: EnterSource,
                CompetitionData: data));
    }

    /// <summary>Reports to analytics how many tickets a new player has. Does nothing after the first call.</summary>
    public void ReportInitialTickets()
    {
        if (_model.IsSendInitBv())
            return;
        this.Report(GetResourceBvEvent.Of(
            RewardResourceType.Currency, _model.GetTicketNum(), _model.GetTicketNum(), RewardResourceSource.Init, VoteModel.Ticket));
        _model.SetSendInitBv();
    }

    bool Refill(int type, int wanted, List<int> durations)
    {
        var contests = _model.GetContests().FindAll(contest => GetConfig(contest.ContestsId)?.type == type);
        if (contests.Count >= wanted)
            return false;
        var (open, free) = (GetOpenContestConfigs(type), durations.ToList());
        foreach (var contest in contests)
            free.Remove(contest.ContestsOpenTime / 60);
        return SelectContests(type, wanted - contests.Count, open.ConvertAll(static config => config.styleType), open.ConvertAll(GetContestId), free);
    }

    void Open(int id, int now, int seconds, int type)
    {
        _model.AddContest(new() { ContestsId = id, ContestsStartTime = now, ContestsOpenTime = seconds, ContestsType = type });
        _model.AddContestRandomCount(id);
    }

    List<ContestConfigTemplate> GetOpenContestConfigs(int type) =>
    [
        .. _model.GetContests().Select(static contest => GetConfig(contest.ContestsId))
            .OfType<ContestConfigTemplate>().Where(config => config.type == type),
    ];

    static List<int> GetContestStyles(int type) => [.. Rows.Where(row => row.type == type).Select(static row => row.styleType).Distinct()];

    static List<int> GetContestIds(int style) => [.. Rows.Where(row => row.styleType == style).Select(GetContestId)];

    static int GetContestId(ContestConfigTemplate row) => CommunitySettings.Parse(row.key);

    static List<ContestConfigTemplate> Rows => ContestConfigTemplateByte.Instance?.Lis("") ?? [];

    /// <summary>Sorts the contests so that rooms and outfits alternate, beginning with a room.</summary>
    static void AlternateRoomsAndOutfits(List<ContestsSaveData> contests)
    {
        var places = contests.GroupBy(static contest => contest.ContestsType == HomeContestType)
            .SelectMany(static group => group.OrderBy(static contest => contest.ContestsOpenTime)
                .Select((contest, i) => (Contest: contest, Place: 2 * i + (group.Key ? 0 : 1))))
            .OrderBy(static placed => placed.Place).Select(static placed => placed.Contest).ToList();
        contests.Clear();
        contests.AddRange(places);
    }
}
