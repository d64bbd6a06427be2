using Casolet.Config;

namespace Casolet.Community;

/// <summary>
/// Chooses the residents of the town map each time it opens: neighbours with a match task (a room that the player can furnish), and players who can
/// be visited.
/// </summary>
public sealed class TownMapSystem : AbstractSystem
{
    /// <summary>Values of <see cref="NpcSaveData.npcType"/>.</summary>
    public const int TaskNpcType = 1, VisitableNpcType = 2;

    const int FirstNeighbourId = 15, Neighbours = 12, FirstPlayerId = 101, Players = 20;

    // Ids of characters who don't appear on the player's first visit to the town map.
    static readonly int[] neighbourIdsAddedLater = [17, 21];

    TownMapModel _model = null!;
    List<int> _firstTaskIds = [];
    int _npcTotalPointNum, _taskNpcTotalPointNum, _taskNpcNonTaskPointRandomNum;
    int _taskNpcMinNum, _taskNpcMaxNum;
    int _taskNpcNum, _nonTaskNpcNum;

    /// <summary>Adds new residents to the town map: neighbours, and other players from the community server.</summary>
    /// <param name="callFunc">Receives false if there are too few other players. In that case, nobody is added.</param>
    public void InitNpcData(Action<bool> callFunc)
    {
        var settled = _model.GetNpcSaveDatas();
        _taskNpcNum = _model.IsFirstCreateNpc() ? _firstTaskIds.Count
            : settled.Any(static npc => npc.location == 0) ? CalculateTaskNpcAmount(settled.Count)
            : CalculateTaskNpcAmount(settled.Count + 1) + 1;
        _nonTaskNpcNum = _npcTotalPointNum - settled.Count - _taskNpcNum;
        Coroutines.Run(this.GetSystem<PostCacheSystem>().GetPostInfos(EPostType.DressPost, _nonTaskNpcNum, (posts, isEnough) =>
        {
            if (isEnough)
                MoveIn(posts!);
            callFunc(isEnough);
        }));
    }

    protected override void OnInit()
    {
        _model = this.GetModel<TownMapModel>();
        _npcTotalPointNum = CommunitySettings.Number("10014");
        _taskNpcTotalPointNum = CommunitySettings.Number("10015");
        _taskNpcMinNum = CommunitySettings.Number("10019");
        _taskNpcMaxNum = CommunitySettings.Number("10020");
        _taskNpcNonTaskPointRandomNum = CommunitySettings.Number("10021");
        if (_model.IsFirstCreateNpc())
            _firstTaskIds = CommunitySettings.Numbers("10016");
    }

    /// <summary>Returns how many neighbours with a match task (a room to furnish) to add to the map. 0 if there are enough.</summary>
    int CalculateTaskNpcAmount(int there) =>
        there < _taskNpcMaxNum ? Math.Max(Random.Shared.Next(_taskNpcMinNum - there, _taskNpcMaxNum - there + 1), 0) : 0;

    void MoveIn(List<PostInfo> posts)
    {
        var (orderPoints, otherPoints) = GetNpcPoints();
        var (neighbours, players) = GetNpcIds();
        var homes = GetNpcHomeIds();
        var asking = AssignPlaces([.. GetNpcTask().Select(static order => new NpcSaveData { npcType = TaskNpcType, taskId = order })],
            neighbours, orderPoints, [.. homes.Take(_taskNpcNum)]);
        if (asking.Count > 0)
            _model.AddNpcSaveData(asking);
        _model.AddNonTaskNpcData(AssignPlaces([.. posts.Select(static post => new NpcSaveData
        {
            npcType = VisitableNpcType,
            npcNameId = post.playerName,
            headUrl = post.postTexUrl,
            postId = post.postId,
            deviceId = post.deviceId,
            accountId = post.accountId,
            likeNum = CommunitySettings.RandomBetween("10017", "10018"),
        })], players, otherPoints, [.. homes.Skip(_taskNpcNum)]));
    }

    /// <summary>Gives each new resident an id, a point on the map and a home. If any of the three run out, the last residents are omitted.</summary>
    static List<NpcSaveData> AssignPlaces(List<NpcSaveData> people, List<int> characters, List<int> points, List<int> homes)
    {
        var settled = people[..new[] { people.Count, characters.Count, points.Count, homes.Count }.Min()];
        foreach (var (i, npc) in settled.Index())
            (npc.npcId, npc.location, npc.roomId) = (characters[i], points[i], homes[i]);
        return settled;
    }

    /// <summary>
    /// Divides the free places on the town map between neighbours with a task and other residents. Place 0 is for a neighbour with a task,
    /// because the player sees it first.
    /// </summary>
    (List<int> Orders, List<int> Others) GetNpcPoints()
    {
        var taken = _model.GetNpcSaveDatas().Select(static npc => npc.location).ToHashSet();
        var inside = Enumerable.Range(0, _taskNpcTotalPointNum).Where(point => !taken.Contains(point)).ToList();
        var outside = Enumerable.Range(_taskNpcTotalPointNum, _npcTotalPointNum - _taskNpcTotalPointNum)
            .Where(point => !taken.Contains(point)).ToList();
        List<int> orders = inside.Remove(0) ? [0] : [];
        Common.Shuffle(inside);
        Common.Shuffle(outside);
        var away = Math.Max(_taskNpcNonTaskPointRandomNum - taken.Count(point => point >= _taskNpcTotalPointNum), 0);
        orders.AddRange(outside.Take(away));
        var more = Math.Max(_taskNpcNum - orders.Count, 0);
        orders.AddRange(inside.Take(more));
        return (orders, [.. inside.Skip(more), .. outside.Skip(away)]);
    }

    List<int> GetNpcHomeIds() =>
        ToShuffledList(Enumerable.Range(1, _npcTotalPointNum).Except(_model.GetNpcSaveDatas().Select(static npc => npc.roomId)));

    (List<int> Neighbours, List<int> Players) GetNpcIds() =>
    (
        ToShuffledList(Enumerable.Range(FirstNeighbourId, Neighbours)
            .Except(_model.GetNpcSaveDatas().Select(static npc => npc.npcId))
            .Except(_model.IsFirstCreateNpc() ? neighbourIdsAddedLater : [])),
        ToShuffledList(Enumerable.Range(FirstPlayerId, Players))
    );

    List<int> GetNpcTask()
    {
        if (_model.IsFirstCreateNpc())
            return _firstTaskIds;
        var first = _model.GetDefaultNpcIdList();
        var orders = MatchTaskTemplateByte.Instance!.Lis("").Select(static row => CommunitySettings.Parse(row.key));
        var open = _model.GetNpcSaveDatas().Select(static npc => npc.taskId);
        return [.. first, .. ToShuffledList(orders.Except(open).Except(first))];
    }

    static List<int> ToShuffledList(IEnumerable<int> numbers)
    {
        var list = numbers.ToList();
        Common.Shuffle(list);
        return list;
    }
}
