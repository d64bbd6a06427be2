using System.Numerics;
using Casolet.Engine;

namespace Casolet.Votes;

public enum PlayerVoteImageState { None, Loading, Success, Fail }

/// <summary>An entry that the player can vote for: an image of another player's outfit or room. Two entries are shown at a time.</summary>
public sealed class PlayerVoteController : BaseStagehandBehaviourController
{
    const float FadeTime = .25f;

    public StageObject? loadingLayer;
    public StageObject? failLayer;
    public StageObject? successLayer;
    public StageObject? retryBtn;
    public RawImage? postImage;

    /// <summary>A placeholder that is shown until the image has loaded.</summary>
    public Texture? defaultTex;

    Action? _changed;
    EPostType _postType;
    PlayerVoteImageState _state;
    bool _needRelease;

    /// <summary>Whether the image has loaded. It may not be visible yet.</summary>
    public bool HasImage => _state == PlayerVoteImageState.Success;

    /// <summary>Whether loading the image has failed.</summary>
    public bool IsImageMissing => _state == PlayerVoteImageState.Fail;

    public bool IsLoading() => _state == PlayerVoteImageState.Loading;

    /// <param name="changed">Called when the loading state of the contest entry's image changes.</param>
    public void SetVotePlayerData(EPostType postType, Action changed)
    {
        (_postType, _changed) = (postType, changed);
        LoadImage();
    }

    /// <summary>Removes the image. Does nothing while the next one is loading.</summary>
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

    /// <summary>Fades the image in.</summary>
    public void RevealImage()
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
            AddImageBehind(loadingLayer, defaultTex);
        return null;
    }

    protected override void Destroyed()
    {
        if (successLayer.Exists())
            Motions.KillAllOf(successLayer);
        Release();
    }

    static void AddImageBehind(StageObject layer, Texture texture)
    {
        var frame = new StageObject(nameof(defaultTex), layer) { SiblingIndex = 0 };
        frame.Fill();
        var image = frame.Add<RawImage>();
        (image.Texture, image.Uv, image.IsHitTarget) = (texture, GetCenterCrop(texture.Size, layer.Size), false);
    }

    void Take(Texture? texture, bool needRelease)
    {
        if (!this.Exists() || !postImage.Exists())
        {
            if (needRelease)
                texture?.Destroy();
            return;
        }
        if (texture == null)
        {
            Change(PlayerVoteImageState.Fail);
            return;
        }
        (postImage.Texture, postImage.Uv, _needRelease) = (texture, GetCenterCrop(texture.Size, postImage.Object.Size), needRelease);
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

    /// <summary>Returns the largest centered part of the image that fills the frame without distortion, in texture coordinates.</summary>
    internal static Rect GetCenterCrop(Vector2 imageSize, Vector2 frameSize)
    {
        if (frameSize.X <= 0 || frameSize.Y <= 0)
            return new(0, 0, 1, 1);
        var share = frameSize / imageSize;
        share /= Math.Max(share.X, share.Y);
        return new((1 - share.X) / 2, (1 - share.Y) / 2, share.X, share.Y);
    }
}
