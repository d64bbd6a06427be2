using System.Numerics;
using Casolet.Engine;

namespace Casolet.Votes;

public enum PlayerVoteImageState { None, Loading, Success, Fail }

/// <summary>One of the two entries: somebody's outfit or room.</summary>
public sealed class PlayerVoteController : BaseStagehandBehaviourController
{
    const float FadeTime = .25f;

    public StageObject? loadingLayer;
    public StageObject? failLayer;
    public StageObject? successLayer;
    public StageObject? retryBtn;
    public RawImage? postImage;

    /// <summary>Stands in the frame until the picture is there.</summary>
    public Texture? defaultTex;

    Action? _changed;
    EPostType _postType;
    PlayerVoteImageState _state;
    bool _needRelease;

    /// <summary>It is there, though perhaps not shown yet.</summary>
    public bool HasPicture => _state == PlayerVoteImageState.Success;

    /// <summary>None could be had.</summary>
    public bool IsMissing => _state == PlayerVoteImageState.Fail;

    public bool IsLoading() => _state == PlayerVoteImageState.Loading;

    /// <param name="changed">Told when a picture is wanted, when it has come, and when there is none.</param>
    public void SetVotePlayerData(EPostType postType, Action changed)
    {
        (_postType, _changed) = (postType, changed);
        LoadImage();
    }

    /// <summary>Who was here before is gone.</summary>
    public void Clear()
    {
        if (IsLoading())
            return;
        Release();
        Change(PlayerVoteImageState.None);
    }

    public void LoadImage()
    {
        if (IsLoading())
            return;
        Release();
        Change(PlayerVoteImageState.Loading);
        this.GetSystem<VoteImageCash>().GetVoteImages(_postType, Take);
    }

    public void RefreshLayer()
    {
        loadingLayer?.SetActive(_state == PlayerVoteImageState.Loading);
        failLayer?.SetActive(_state == PlayerVoteImageState.Fail);
        successLayer?.SetActive(_state == PlayerVoteImageState.Success);
    }

    /// <summary>The picture fades in.</summary>
    public void Reveal()
    {
        if (!successLayer.Exists())
            return;
        loadingLayer?.SetActive(false);
        successLayer.SetActive(true);
        var look = successLayer.GetOrAdd<CanvasGroup>();
        look.Alpha = 0;
        look.FadeTo(1, FadeTime).Of(successLayer);
    }

    protected override System.Collections.IEnumerator? Start()
    {
        retryBtn?.OnUpOnceClick((_, _) => LoadImage());
        if (defaultTex.Exists() && loadingLayer.Exists())
            ShowBelow(loadingLayer, defaultTex);
        return null;
    }

    protected override void Destroyed()
    {
        if (successLayer.Exists())
            Motions.KillOf(successLayer);
        Release();
    }

    static void ShowBelow(StageObject layer, Texture picture)
    {
        var frame = new StageObject(nameof(defaultTex), layer) { SiblingIndex = 0 };
        frame.Fill();
        var image = frame.Add<RawImage>();
        (image.Texture, image.Uv, image.IsHitTarget) = (picture, Middle(picture.Size, layer.Size), false);
    }

    void Take(Texture? picture, bool needRelease)
    {
        if (!this.Exists() || !postImage.Exists())
        {
            if (needRelease)
                picture?.Destroy();
            return;
        }
        if (picture == null)
        {
            Change(PlayerVoteImageState.Fail);
            return;
        }
        (postImage.Texture, postImage.Uv, _needRelease) = (picture, Middle(picture.Size, postImage.Object.Size), needRelease);
        _state = PlayerVoteImageState.Success;
        _changed?.Invoke();
    }

    void Change(PlayerVoteImageState state)
    {
        _state = state;
        RefreshLayer();
        _changed?.Invoke();
    }

    void Release()
    {
        if (_needRelease && postImage.Exists())
            postImage.Texture?.Destroy();
        if (postImage.Exists())
            postImage.Texture = null;
        _needRelease = false;
    }

    /// <summary>The largest part in the middle that has the frame's shape: nothing is squeezed.</summary>
    internal static Rect Middle(Vector2 picture, Vector2 frame)
    {
        if (frame.X <= 0 || frame.Y <= 0)
            return new(0, 0, 1, 1);
        var share = frame / picture;
        share /= Math.Max(share.X, share.Y);
        return new((1 - share.X) / 2, (1 - share.Y) / 2, share.X, share.Y);
    }
}
