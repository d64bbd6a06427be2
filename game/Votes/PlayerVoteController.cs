namespace Casolet.Votes;

public enum PlayerVoteImageState { None, Loading, Success, Fail }

/// <summary>An entry that the player can vote for: an image of another player's outfit or room. Two entries are shown at a time.</summary>
public sealed class PlayerVoteController : BaseStagehandBehaviourController
{
    public StageObject? loadingLayer;
    public StageObject? failLayer;
    public StageObject? successLayer;
    public StageObject? retryBtn;
    public RawImage? postImage;

    /// <summary>A placeholder that is shown until the image has loaded.</summary>
    public Texture? defaultTex;

    Action? _loadSuccessFun;
    EPostType _postType;
    PlayerVoteImageState _state;
    bool _needRelease;

    public bool HasImage => _state == PlayerVoteImageState.Success;

    public bool IsLoading() => _state == PlayerVoteImageState.Loading;

    /// <param name="successFun">Called when the image has loaded.</param>
    public void SetVotePlayerData(EPostType postType, Action successFun)
    {
        (_postType, _loadSuccessFun) = (postType, successFun);
        LoadImage();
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

    protected override void Start() => retryBtn?.OnUpOnceClick((_, _) => LoadImage());

    protected override void Destroyed() => Release();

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
        Change(PlayerVoteImageState.Success);
        _loadSuccessFun?.Invoke();
    }

    void Change(PlayerVoteImageState state)
    {
        _state = state;
        RefreshLayer();
    }

    void Release()
    {
        if (_needRelease && postImage.Exists())
            postImage.Texture?.Destroy();
        postImage?.Texture = defaultTex;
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
