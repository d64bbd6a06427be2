using Casolet.Config;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.State;

namespace Casolet.Votes;

/// <summary>The player has voted, or has got votes in another way.</summary>
public readonly record struct VoteEvent;

/// <summary>A vote didn't get through: only another pair can be asked for.</summary>
public readonly record struct VoteReqFailEvent;

/// <summary>A box was taken.</summary>
/// <param name="IsClaimAllAward">It was the last one: all begin anew.</param>
public readonly record struct ClaimVoteAwardEvent(int AwardId, bool IsClaimAllAward);

/// <summary>What came out of the last box has been seen: all are closed again.</summary>
public readonly record struct ClaimAllAwardEvent;

/// <summary>A box for so many votes.</summary>
public sealed record VoteAwardData(int AwardId, int VoteCount, int DiamondCount, int ExpCount, List<int> AwardList);

/// <summary>
/// The contests: which are open, and for how long; what follows one that ends; votes, and the boxes that they open. Nothing of it
/// leaves this computer.
/// </summary>
public sealed class VoteSystem : AbstractSystem
{
    /// <summary>Those who come back home for the fifth time find contests that were chosen for them.</summary>
    const int FirstVisit = 5;

    /// <summary>For a contest that finds no free duration.</summary>
    const int ShortTime = 300;

    const int Homes = 1, Outfits = 2;

    VoteModel _model = null!;
    IDisposable? tickets;

    /// <summary>The contest that the player is entering; 0 for none.</summary>
    public int JoinContestId { get; set; }

    /// <summary>The contest whose entries are shown.</summary>
    public int VoteContestId { get; set; }

    /// <summary>How the page was entered, for analytics: 1 from home, 2 from a daily task.</summary>
    public int EnterSource { get; set; }

    int Now => (int)this.GetSystem<ScheduleSystem>().GetTimeSpan().TotalSeconds;

    public static ContestConfigTemplate? GetConfig(int contestId) => ContestConfigTemplateByte.Instance?.Tem($"{contestId}");

    protected override void OnInit()
    {
        _model = this.GetModel<VoteModel>();
        this.GetSystem<NormalRedDotSystem>().Check(ENormalRedDotType.VoteTicket, _ => GetVoteAwards().Exists(CanClaim));
        tickets = this.RegisterEvent<ChangeTicketEvent>(_ => this.SendEvent(new NormalRedDotRefreshEvent(ENormalRedDotType.VoteTicket, 0)));
    }

    protected override void OnReset() => tickets?.Dispose();

    /// <summary>Closes what has ended and opens others in their place.</summary>
    public List<ContestsSaveData> GetOpenContestIds()
    {
        var (now, open, durations) = (Now, _model.GetContests(), TownRules.Numbers("10005"));
        if (open.Count == 0 && this.GetModel<GameModel>().BackMainSceneCount == FirstVisit)
        {
            var i = 0;
            foreach (var id in TownRules.Numbers("10023"))
                if (GetConfig(id) is { } config)
                    Open(id, now, durations[i++ % durations.Count] * 60, config.type);
            _model.Save();
            return open;
        }
        foreach (var contest in open)
            // A clock that was wrong once must not keep it open for years.
            contest.ContestsStartTime = Math.Min(contest.ContestsStartTime, now);
        open.RemoveAll(contest => GetConfig(contest.ContestsId) == null || contest.ContestsStartTime + contest.ContestsOpenTime < now);
        var (homes, outfits) = (TownRules.Number("10003"), TownRules.Number("10004"));
        if (open.Count >= homes + outfits || !(Refill(Homes, homes, durations) | Refill(Outfits, outfits, durations)))
            return open;
        Alternate(open);
        _model.Save();
        return open;
    }

    /// <summary>Opens contests whose styles and themselves were open least often. False if it finds none.</summary>
    /// <param name="openTimes">Free durations, in minutes.</param>
    public bool SelectContests(int selectType, int selectCount, List<int> ignoreTypes, List<int> ignoreIds, List<int> openTimes)
    {
        var (now, found) = (Now, 0);
        foreach (var style in Common.SelectItemByWeight(selectCount, StylesOf(selectType), _model.GetContestTypeRandomCount(), ignoreTypes))
        {
            var chosen = Common.SelectItemByWeight(1, IdsOf(style), _model.GetContestRandomCount(), ignoreIds);
            _model.AddContestTypeRandomCount(style);
            foreach (var id in chosen)
            {
                Open(id, now, openTimes.Count == 0 ? ShortTime : openTimes[found < openTimes.Count ? found : 0] * 60, selectType);
                found++;
            }
        }
        return found > 0;
    }

    /// <summary>Puts another contest in the place of one that has ended, for as long. 0 when all styles are open.</summary>
    public int ChangeContest(int contestId)
    {
        if (_model.GetContest(contestId) is not { } old)
            return 0;
        var open = OpenOf(old.ContestsType);
        var styles = Common.SelectItemByWeight(
            1, StylesOf(old.ContestsType), _model.GetContestTypeRandomCount(), open.Select(static config => config.styleType));
        if (styles is not [var style]
            || Common.SelectItemByWeight(1, IdsOf(style), _model.GetContestRandomCount(), open.Select(IdOf)) is not [var id])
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

    /// <param name="playerId">Which of the two entries; it is kept nowhere. 0 for none.</param>
    public void VoteReq(int contestId, int playerId)
    {
        if (GetConfig(contestId) == null)
            return;
        if (playerId != 0)
        {
            using (ArchiveManager.SaveAsOne())
            {
                _model.UseTicket(1, Now);
                this.SendCommand(new DailyTaskCommand(TaskType.Vote));
            }
            Tell(7, contestId);
        }
        this.SendEvent<VoteEvent>();
    }

    public List<VoteAwardData> GetVoteAwards() =>
        [.. from row in ContestVoteConfigTemplateByte.Instance?.Lis("") ?? []
            select new VoteAwardData(int.Parse(row.key!), row.voteCount, row.DiamondNum, row.Exp, [.. Prizes.Of(row)])];

    /// <summary>There are votes enough, and it hasn't been taken.</summary>
    public bool CanClaim(VoteAwardData award) => award.VoteCount <= _model.GetVoteNum() && !_model.IsClaimVoteReward(award.AwardId);

    /// <summary>Gives what is in a box. The box is taken and its gifts are there, or neither.</summary>
    public void ClaimVoteAward(VoteAwardData awardData)
    {
        bool isLast;
        using (ArchiveManager.SaveAsOne())
        {
            isLast = _model.ClaimVoteReward(awardData.AwardId);
            Prizes.Give(awardData.AwardList, awardData.DiamondCount, awardData.ExpCount, RewardResourceSource.VotingRewards,
                isLast ? () => this.SendEvent<ClaimAllAwardEvent>() : null)?.Invoke();
        }
        this.SendEvent(new ClaimVoteAwardEvent(awardData.AwardId, isLast));
    }

    /// <summary>Gives what everybody gets who enters. What comes back shows it; null when that is nothing, or the contest isn't known.</summary>
    public Action? GiveJoinRewards(int contestId, Action closed)
    {
        if (GetConfig(contestId) is not { } config
            || Prizes.Give(Prizes.Of(config), config.DiamondNum, config.Exp,
                RewardResourceSource.JoinCompetition, closed, "Common_Vote003") is not { } show)
            return null;
        Tell(4, contestId);
        return show;
    }

    /// <summary>Tells analytics what the player does in a contest that there is.</summary>
    public void Tell(int behavior, int contestId, string? data = null)
    {
        if (GetConfig(contestId) is { } config)
            this.Report(new CompetitionBvEvent
            {
                Behavior = behavior,
                CompetitionType = config.type,
                CompetitionID = contestId,
                EnterSource = EnterSource,
                CompetitionData = data,
            });
    }

    /// <summary>Tells analytics once with how many tickets the player begins.</summary>
    public void TellOfFirstTickets()
    {
        if (_model.IsSendInitBv())
            return;
        this.Report(GetResourceBvEvent.Of(
            RewardResourceType.Currency, _model.GetTicketNum(), _model.GetTicketNum(), RewardResourceSource.Init, VoteModel.Ticket));
        _model.SetSendInitBv();
    }

    bool Refill(int type, int wanted, List<int> durations)
    {
        var contests = _model.GetContests().FindAll(contest => GetConfig(contest.ContestsId)!.type == type);
        if (contests.Count >= wanted)
            return false;
        var (open, free) = (OpenOf(type), durations.ToList());
        foreach (var contest in contests)
            free.Remove(contest.ContestsOpenTime / 60);
        return SelectContests(type, wanted - contests.Count, open.ConvertAll(static config => config.styleType), open.ConvertAll(IdOf), free);
    }

    void Open(int id, int now, int seconds, int type)
    {
        _model.AddContest(new() { ContestsId = id, ContestsStartTime = now, ContestsOpenTime = seconds, ContestsType = type });
        _model.AddContestRandomCount(id);
    }

    List<ContestConfigTemplate> OpenOf(int type) =>
    [
        .. _model.GetContests().Select(static contest => GetConfig(contest.ContestsId))
            .OfType<ContestConfigTemplate>().Where(config => config.type == type),
    ];

    static List<int> StylesOf(int type) => [.. Rows.Where(row => row.type == type).Select(static row => row.styleType).Distinct()];

    static List<int> IdsOf(int style) => [.. Rows.Where(row => row.styleType == style).Select(IdOf)];

    static int IdOf(ContestConfigTemplate row) => int.Parse(row.key!);

    static List<ContestConfigTemplate> Rows => ContestConfigTemplateByte.Instance?.Lis("") ?? [];

    /// <summary>A home, an outfit, a home: of each those first that end soon.</summary>
    static void Alternate(List<ContestsSaveData> contests)
    {
        var places = contests.GroupBy(static contest => contest.ContestsType == Homes)
            .SelectMany(static group => group.OrderBy(static contest => contest.ContestsOpenTime)
                .Select((contest, i) => (Contest: contest, Place: 2 * i + (group.Key ? 0 : 1))))
            .OrderBy(static placed => placed.Place).Select(static placed => placed.Contest).ToList();
        contests.Clear();
        contests.AddRange(places);
    }
}
