using System.Collections;
using Casolet.Community;
using Casolet.Engine;
using Casolet.State;
using Casolet.Widgets;

namespace Casolet.Votes;

/// <summary>
/// The pictures that are voted on: outfits and rooms of others. The first ones come with the game; later some always wait here, so that
/// the next two are there at once.
/// </summary>
public sealed class VoteImageCash : AbstractSystem
{
    const int BuiltIn = 10;

    /// <summary>Below the one a queue is filled up to the other.</summary>
    const int Few = 3, Enough = 4;

    const int MostTries = 3;
    const double Patience = 30;

    readonly Queue<(string Url, Texture Picture)> _dressTexQueue = new();
    readonly Queue<(string Url, Texture Picture)> _decorTexQueue = new();
    readonly List<string> _downloadingList = [];

    // Whoever was shown last, of either kind: nobody stands beside herself.
    readonly Queue<string> shown = new();
    bool _isRequest;

    // Goes up when nobody votes any more: nobody wants then what is still on its way.
    int visit;

    /// <summary>One picture of that kind: at once, or when it has come. None when there is nothing to be had.</summary>
    /// <param name="callFun">Told also whether the picture is now the caller's, who then destroys it.</param>
    public void GetVoteImages(EPostType postType, Action<Texture?, bool> callFun)
    {
        var number = this.GetModel<VoteModel>().GetVoteShowTimes(postType);
        if (number <= BuiltIn)
        {
            callFun(Load(postType, number), false);
            LoadAhead(postType, number);
        }
        else
            Routines.Run(WaitForPicture(QueueOf(postType), callFun));
    }

    /// <summary>Fills up what runs low, in the background.</summary>
    public void RequestVoteImage()
    {
        var seen = this.GetModel<VoteModel>().SerializerData;
        LoadAhead(EPostType.DressPost, seen.dressVoteShowTimes);
        LoadAhead(EPostType.DecorPost, seen.decorVoteShowTimes);
        if (_isRequest)
            return;
        var (dressNeed, decorNeed) = (NeedOf(_dressTexQueue), NeedOf(_decorTexQueue));
        if (dressNeed + decorNeed == 0)
            return;
        _isRequest = true;
        HashSet<string> known = [.. shown, .. _dressTexQueue.Concat(_decorTexQueue).Select(static waiting => waiting.Url), .. _downloadingList];
        var asked = visit;
        this.GetSystem<VotingServiceSystem>().GetPlayerData(Math.Max(dressNeed, decorNeed) + known.Count, (_, answer) =>
        {
            if (asked != visit)
                return;
            var players = answer?.data ?? [];
            Download(players, static player => player.dressingScreenshot, dressNeed, EPostType.DressPost, known);
            Download(players, static player => player.decorationScreenshot, decorNeed, EPostType.DecorPost, known);
            _isRequest = _downloadingList.Count > 0;
        });
    }

    /// <summary>Nobody votes any more.</summary>
    public void ClearTexture()
    {
        foreach (var queue in (Queue<(string, Texture Picture)>[])[_dressTexQueue, _decorTexQueue])
            while (queue.TryDequeue(out var waiting))
                waiting.Picture.Destroy();
        _downloadingList.Clear();
        _isRequest = false;
        visit++;
    }

    protected override void OnReset() => ClearTexture();

    Queue<(string Url, Texture Picture)> QueueOf(EPostType postType) => postType == EPostType.DecorPost ? _decorTexQueue : _dressTexQueue;

    static Texture? Load(EPostType postType, int number) =>
        ResourceUtil.LoadAsset<DynamicTexture>(
            $"Atlas/Vote/InitVoteImage/{(postType == EPostType.DecorPost ? "House" : "Dress")}{number:D3}.dyn")?.texture;

    // Pictures are unpacked beside the game: the next two are then ready when they are wanted.
    static void LoadAhead(EPostType postType, int seen)
    {
        for (var number = seen + 1; number <= Math.Min(seen + 2, BuiltIn); number++)
            Load(postType, number);
    }

    static int NeedOf(Queue<(string, Texture)> queue) => queue.Count < Few ? Enough - queue.Count : 0;

    IEnumerator WaitForPicture(Queue<(string Url, Texture Picture)> queue, Action<Texture?, bool> callFun)
    {
        var asked = visit;
        for (var tries = 0; tries < MostTries && asked == visit; tries++)
        {
            if (queue.TryDequeue(out var next))
            {
                shown.Enqueue(next.Url);
                if (shown.Count > 2)
                    shown.Dequeue();
                callFun(next.Picture, true);
                RequestVoteImage();
                yield break;
            }
            RequestVoteImage();
            yield return Wait.Until(() => !_isRequest);
        }
        callFun(null, false);
    }

    // Those who aren't here yet first; in a town of three one meets again.
    void Download(List<WebPostData> players, Func<WebPostData, string?> picture, int need, EPostType postType, HashSet<string> known)
    {
        foreach (var player in players.Where(player => !string.IsNullOrEmpty(picture(player)))
            .OrderBy(player => known.Contains(picture(player)!)).Take(need))
        {
            this.LogInformation($"VoteImageCash Begin DownloadTexture: {player.deviceId}");
            DownloadTexture(picture(player)!, postType);
        }
    }

    void DownloadTexture(string url, EPostType postType)
    {
        _downloadingList.Add(url);
        Routines.Run(DownloadTextureRoutine(url, postType));
    }

    IEnumerator DownloadTextureRoutine(string url, EPostType postType)
    {
        this.LogInformation($"VoteImageCash DownloadTexture: {url}");
        var asked = visit;
        using var request = TownAddress.GetPicture(url, Patience);
        if (request != null)
            yield return request.Send();
        if (asked != visit)
        {
            request?.Picture?.Destroy();
            yield break;
        }
        if (request?.Picture is { } picture)
        {
            picture.ApplyForGood();
            QueueOf(postType).Enqueue((url, picture));
        }
        else
            this.LogWarning($"VoteImageCash Download failed: {request?.Error ?? "it isn't the town's"}");
        _downloadingList.Remove(url);
        _isRequest = _downloadingList.Count > 0;
    }
}
