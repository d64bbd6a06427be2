using Casolet.Community;
using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Friends;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>
/// Visits another player's home. The loading page appears immediately, and waits until the home was downloaded and validated, so that
/// <see cref="P007OtherHome"/> only receives valid data. If that fails, the player returns to the previous page.
/// </summary>
/// <param name="likeCallback">
/// Called whenever the player likes or unlikes the home. Receives the id of the visited player, and whether the home is now liked.
/// </param>
public sealed class EnterOtherHomeCommand(OtherHomeData data, EnterSceneSource source, Action<int, bool>? likeCallback) : Command
{
    const int AtlasTimeoutSeconds = 30;

    // Base64 text needs 4 characters for every 3 bytes of data.
    const int MaxAtlasBase64Length = (CommunityContract.MaxAtlasBytes + CommunityContract.MaxAtlasLayoutBytes) / 3 * 4 + 4096;

    const string Failed = "Phone_Tips005", Skin = "PlayerHead";

    protected override void OnExecute()
    {
        // Stop if another page change is already in progress.
        if (!LoadingScene.GotoScene(nameof(PageNumber.P007OtherHome), enterSceneSource: source))
            return;
        LoadingScene.SetPageChangeWaitFlag(nameof(EnterOtherHomeCommand), PageChangeState.Waiting);
        this.GetSystem<OtherHomeSystem>().RecordBeginEnterTime();
        this.LogInformation($"EnterOtherHomeCommand deviceId = {data.deviceId}");
        this.GetSystem<CommunitySystem>().VisitPlayer(data.deviceId, data.postId == 0 ? "" : $"{data.postId}", data.accountId, OnVisitResp);
    }

    void OnVisitResp(bool isAnswered, ResponseOnlyOnePlayerData? reply)
    {
        if (reply?.data is { dressingData.Length: > 0, decorationData.Length: > 0 } home)
        {
            Coroutines.Run(LoadHome(home));
            return;
        }
        if (isAnswered)
            this.GetSystem<GMVisitSystem>().AddErrorId(data.deviceId);
        CancelVisit(isAnswered ? "the player has no home" : "no answer");
    }

    IEnumerator LoadHome(WebGameData home)
    {
        var atlas = "";
        this.LogInformation($"EnterOtherHomeCommand mainDynamicAtlas url = {home.mainDynamicAtlas}");
        if (CommunityAccount.CreateMediaRequest(home.mainDynamicAtlas, AtlasTimeoutSeconds, MaxAtlasBase64Length) is { } request)
            using (request)
            {
                this.LogInformation($"下载url: {home.mainDynamicAtlas}");
                yield return request.Send();
                if (request.IsSuccess)
                    atlas = request.Text;
                else
                    this.LogError($"下载失败: {request.Error}");
            }
        // Unpack the data on a background thread, so that the loading page stays animated.
        var packer = this.GetSystem<WebDataSystem>();
        var unpacking = Task.Run(() =>
            (Rooms: Unpack(packer, home.decorationData), Outfit: Unpack(packer, home.dressingData), Skin: Unpack(packer, atlas)));
        while (!unpacking.IsCompleted)
            yield return null;
        try
        {
            var (rooms, outfit, skin) = unpacking.Result;
            data.Rooms = HomeSanitizer.Sanitize(rooms, this.GetSystem<DecorSystem>().GetPutItemConfig)
                ?? this.GetSystem<MatchTaskSystem>().GetRandomRoomSaveData();
            this.GetSystem<RoomPreloadSystem>().Load(data.Rooms.Values);
            data.Look = ReadOwnerAppearance(outfit, skin);
            data.PetOutfits = ReadPetOutfits(outfit);
            this.GetModel<OtherHomeModel>().SetOtherHomeData(data, likeCallback);
            LoadingScene.SetPageChangeWaitFlag("DownloadCallBack", PageChangeState.Ready);
        }
        catch (Exception problem)
        {
            CancelVisit(problem.Message);
        }
    }

    void CancelVisit(string problem)
    {
        this.LogWarning($"the visit is canceled: {problem}");
        this.GetSystem<GameSystem>().CashTipStr = Failed;
        LoadingScene.SetPageChangeWaitFlag("OnVisitResp else", PageChangeState.Failed);
    }

    /// <summary>Unpacks data from the server. Returns an empty dictionary if the data is invalid.</summary>
    Dictionary<string, byte[]> Unpack(WebDataSystem packer, string text)
    {
        try
        {
            return packer.DecryptGameData(text) ?? [];
        }
        catch (Exception problem) when (problem is FormatException or InvalidDataException)
        {
            this.LogWarning($"the received data can't be unpacked: {problem.Message}");
            return [];
        }
    }

    // Returns the owner's outfit, or null if it is missing, invalid, or contains clothes that this version of the game doesn't have.
    HomeOwnerAppearance? ReadOwnerAppearance(Dictionary<string, byte[]> sent, Dictionary<string, byte[]> skin)
    {
        if (skin.Count == 0 || !sent.TryGetValue("PlayerDressUpModel", out var bytes))
            return null;
        try
        {
            var record = this.GetModel<PlayerModel>().FromBytesData(bytes);
            if (record is not { playerDressUpData.dressAsset.Count: > 0, partnerDressUpData.dressAsset.Count: > 0 })
                return null;
            var (dressing, worn) = (this.GetSystem<DressUpSystem>(), record.playerDressUpData);
            if (P007OtherHome.TestNotFindDressUpAsset)
                worn.dressAsset.Add(new(1, 11, ""));
            return worn.dressAsset.TrueForAll(item => this.SendQuery(new DressUpCheckHasAssetQuery(dressing, item.belongTabId, item.assetId)))
                ? new(worn, skin.GetValueOrDefault(Skin, []), skin.GetValueOrDefault(Skin + "_Skin", []), record.AppVersion ?? "")
                : null;
        }
        catch (Exception problem)
        {
            this.LogWarning($"the owner's outfit can't be read: {problem.Message}");
            return null;
        }
    }

    // Returns the outfits of the owner's pets. Leaves out clothes that this version of the game doesn't have.
    Dictionary<int, DressUpData> ReadPetOutfits(Dictionary<string, byte[]> sent)
    {
        if (!sent.TryGetValue("PetDressUpModel", out var bytes))
            return [];
        try
        {
            var dressing = this.GetSystem<DressUpSystem>();
            return (this.GetModel<PetModel>().FromBytesData(bytes).petsDressUpData ?? []).ToDictionary(static pet => pet.Key, pet => new DressUpData
            {
                // A pet wears at most one garment.
                dressAsset = [.. pet.Value.dressAsset.Where(item => item.belongTabId == DressUpTabs.PetOutfits
                    && this.SendQuery(new DressUpCheckHasAssetQuery(dressing, item.belongTabId, item.assetId))).Take(1)],
            });
        }
        catch (Exception problem)
        {
            this.LogWarning($"the outfits of the owner's pets can't be read: {problem.Message}");
            return [];
        }
    }
}

/// <summary>Visits the home of a post's author.</summary>
public sealed class VisitPostPlayerCommand(PostInfo post) : Command
{
    protected override void OnExecute()
    {
        this.GetSystem<CommunitySystem>().AddPostRandomCount(post.postId);
        Visit(post);
    }

    internal static void Visit(PostInfo post)
    {
        var posts = Architecture.Current.GetModel<CommunityModel>();
        Architecture.Current.SendCommand(new EnterOtherHomeCommand(new()
        {
            PlayerId = post.postId,
            PlayerNameId = post.playerName ?? "",
            LikeNum = post.likeNum,
            IsLike = post.isLikeHome,
            postId = post.postId,
            deviceId = post.deviceId ?? "",
            accountId = post.accountId ?? "",
            PostType = post.postType,
        }, EnterSceneSource.Community, posts.LikeHome));
    }
}

/// <summary>Picks a random post from the in-game phone and visits its author's home.</summary>
public sealed class RandomVisitPostCommand : Command
{
    protected override void OnExecute()
    {
        if (this.GetModel<CommunityModel>().GetPostInfo(this.GetSystem<CommunitySystem>().GetRandomPostId(), EPostPlayerType.OtherPost) is { } post)
            VisitPostPlayerCommand.Visit(post);
    }
}

/// <summary>
/// Visits the next home of a tour through many players' homes. Only for developers. If <paramref name="data"/> is null, shows a message that the
/// tour has ended.
/// </summary>
public sealed class VisitGMCommand(OtherHomeData? data) : Command
{
    protected override void OnExecute()
    {
        if (data == null)
            this.SendCommand(new CommonTipCommand("GM玩家拜访结束！"));
        else
            this.SendCommand(new EnterOtherHomeCommand(data, EnterSceneSource.None, null));
    }
}
