using Casolet.Community;
using Casolet.State;
using Casolet.Widgets;

namespace Casolet.Votes;

/// <summary>
/// Loads the images of other players' outfits and rooms that the player votes on. The first images come with the game. Later ones are
/// downloaded in advance, so that the next two appear without a delay.
/// </summary>
public sealed class VoteImageCash : AbstractSystem
{
    const int BuiltInImageCount = 10;

    /// <summary>If a queue has fewer images than <see cref="MinQueuedImages"/>, it is refilled until it has <see cref="MaxQueuedImages"/>.</summary>
    const int MinQueuedImages = 3, MaxQueuedImages = 4;

    const int MaxTries = 3;
    const double DownloadTimeoutSeconds = 30;

    readonly Queue<(string Url, Texture Picture)> _dressTexQueue = new();
    readonly Queue<(string Url, Texture Picture)> _decorTexQueue = new();
    readonly List<string> _downloadingList = [];

    // URLs of the last two images that were shown. These images are only downloaded again if there are no others.
    readonly Queue<string> shown = new();
    bool _isRequest;

    /// <summary>Gets an image of the given type, immediately or after its download.</summary>
    /// <param name="callFun">
    /// Receives the image, or null if there is none, and a value that tells whether the receiver must destroy the image.
    /// </param>
    public void GetVoteImages(EPostType postType, Action<Texture?, bool> callFun)
    {
        var number = this.GetModel<VoteModel>().GetVoteShowTimes(postType);
        if (number <= BuiltInImageCount)
            callFun(ResourceUtil.LoadAsset<DynamicTexture>(
                $"Atlas/Vote/InitVoteImage/{(postType == EPostType.DecorPost ? "House" : "Dress")}{number:D3}.dyn")?.texture, false);
        else
            Coroutines.Run(WaitForImage(GetImageQueue(postType), callFun));
    }

    /// <summary>Downloads more contest images if only a few are left to show.</summary>
    public void RequestVoteImage()
    {
        if (_isRequest)
            return;
        var (dressNeed, decorNeed) = (CountImagesToLoad(_dressTexQueue), CountImagesToLoad(_decorTexQueue));
        if (dressNeed + decorNeed == 0)
            return;
        _isRequest = true;
        HashSet<string> known = [.. shown, .. _dressTexQueue.Concat(_decorTexQueue).Select(static waiting => waiting.Url), .. _downloadingList];
        this.GetSystem<VotingServiceSystem>().GetPlayerData(Math.Max(dressNeed, decorNeed) + known.Count, (_, answer) =>
        {
            var players = answer?.data ?? [];
            Download(players, static player => player.dressingScreenshot, dressNeed, EPostType.DressPost, known);
            Download(players, static player => player.decorationScreenshot, decorNeed, EPostType.DecorPost, known);
            _isRequest = _downloadingList.Count > 0;
        });
    }

    /// <summary>Discards all downloaded images. Called when the player stops voting. Downloads in progress are finished and used later.</summary>
    public void ClearTexture()
    {
        foreach (var queue in (Queue<(string, Texture Picture)>[])[_dressTexQueue, _decorTexQueue])
            while (queue.TryDequeue(out var waiting))
                waiting.Picture.Destroy();
        _isRequest = false;
    }

    protected override void OnReset() => ClearTexture();

    Queue<(string Url, Texture Picture)> GetImageQueue(EPostType postType) => postType == EPostType.DecorPost ? _decorTexQueue : _dressTexQueue;

    static int CountImagesToLoad(Queue<(string, Texture)> queue) => queue.Count < MinQueuedImages ? MaxQueuedImages - queue.Count : 0;

    IEnumerator WaitForImage(Queue<(string Url, Texture Picture)> queue, Action<Texture?, bool> callFun)
    {
        for (var tries = 0; queue.Count == 0; tries++)
        {
            if (tries == MaxTries)
            {
                callFun(null, false);
                yield break;
            }
            RequestVoteImage();
            yield return Wait.Until(() => !_isRequest);
        }
        var (url, picture) = queue.Dequeue();
        shown.Enqueue(url);
        if (shown.Count > 2)
            shown.Dequeue();
        callFun(picture, true);
        RequestVoteImage();
    }

    // Downloads contest images. Repeats known images only if there are too few new ones.
    void Download(List<WebPostData> players, Func<WebPostData, string?> imageUrlOf, int need, EPostType postType, HashSet<string> known)
    {
        foreach (var player in players.Where(player => !string.IsNullOrEmpty(imageUrlOf(player)))
            .OrderBy(player => known.Contains(imageUrlOf(player)!)).Take(need))
        {
            this.LogInformation($"VoteImageCash Begin DownloadTexture: {player.deviceId}");
            DownloadTexture(imageUrlOf(player)!, postType);
        }
    }

    void DownloadTexture(string url, EPostType postType)
    {
        _downloadingList.Add(url);
        Coroutines.Run(DownloadTextureRoutine(url, postType));
    }

    IEnumerator DownloadTextureRoutine(string url, EPostType postType)
    {
        this.LogInformation($"VoteImageCash DownloadTexture: {url}");
        using var request = CommunityAccount.CreateImageRequest(url, DownloadTimeoutSeconds);
        if (request != null)
            yield return request.Send();
        if (request?.Picture is { } picture)
        {
            picture.ApplyAndFreePixels();
            GetImageQueue(postType).Enqueue((url, picture));
        }
        else
            this.LogWarning($"VoteImageCash Download failed: {request?.Error ?? "the URL isn't allowed"}");
        _downloadingList.Remove(url);
        _isRequest = _downloadingList.Count > 0;
    }
}
