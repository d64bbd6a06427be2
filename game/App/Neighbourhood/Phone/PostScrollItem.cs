/*
 * Displays one post in a row of the phone's list and handles the taps on it. The item keeps no
 * post of its own: its data holds just an id and an owner type, and each action looks the post up
 * in CommunityModel. Refresh fills the texts and buttons and queues LoadPostImage, which passes
 * Show as the callback that switches the loading, failure and success layers. Like, Visit and
 * Delete change the model or send commands, and report to analytics. Items are reused for other
 * posts, so OnRecycled drops the picture.
 */
using Casolet.Community;
using Casolet.Config;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.App;

/// <summary>A post on the in-game phone, with its picture, the number of likes, and a button to visit the author's home.</summary>
public sealed class PostScrollItem : ScrollItemControllerBaseGeneric<PostScrollData>
{
    public ImageCacheController? postImage;
    public StageObject? likeBtn;
    public Text? likeNum;
    public JellyButtonAnimation? visitBtn;
    public StageObject? deleteBtn;

    /// <summary>The filled heart, shown if the player likes the post.</summary>
    public StageObject? liked;
    public Text? playerName;

    /// <summary>Background of the player's name, as wide as the text.</summary>
    public StageObject? namePlate;
    public StageObject? loadingLayer;
    public StageObject? failLayer;
    public RawImage? successLayer;
    public StageObject? retryBtn;

    /// <summary>
    /// Null while the item has no data or the model doesn't know the post, so callers check it
    /// first and then do nothing.
    /// </summary>
    PostInfo? Post => ScrollData is { } row ? this.GetModel<CommunityModel>().GetPostInfo(row.PostId, row.PostPlayerType) : null;

    protected override void Created()
    {
        likeBtn?.OnUpOnceClick((_, _) => Like());
        // Don't play a sound on press, because the player may scroll the list. Visit() plays the sound after the click.
        postImage?.Object.OnUpOnceClick((_, _) => Visit(), doScale: false, buttonSound: "");
        visitBtn?.Object.OnUpOnceClick((_, _) =>
        {
            // Disable the picture until the animation ends, so that a second tap can't start another visit.
            postImage?.Object.EventTriggerListenerEnable(false);
            visitBtn.PlayJellyAnimation(() =>
            {
                postImage?.Object.EventTriggerListenerEnable(true);
                Visit();
            });
        }, doScale: false, buttonSound: "");
        deleteBtn?.OnUpOnceClick((_, _) => Delete());
        retryBtn?.OnUpOnceClick((_, _) => LoadPostImage());
    }

    public override void Refresh()
    {
        if (Post is not { } post)
            return;
        var isOthers = post.postPlayerType == EPostPlayerType.OtherPost;
        visitBtn?.Object.SetActive(isOthers);
        namePlate?.SetActive(isOthers);
        // The player's own pictures don't react to taps, as there is no other home to visit.
        postImage?.Object.EventTriggerListenerEnable(isOthers);
        deleteBtn?.SetActive(!isOthers);
        ShowLikes(post);
        if (isOthers && playerName.Exists() && RandomNameConfigTemplateByte.Instance?.Tem(post.playerName ?? "") is { } name)
        {
            playerName.Get<LocaleController>()?.ReloadFontResource(name.Language, force: true);
            playerName.Value = name.name ?? "";
        }
        // A reused item may still show the layer of its previous post, and the queued load can
        // start some frames later.
        Show(ImageCacheState.Loading);
        // Queue the loading of the picture. The queue loads one picture per frame, so that the list scrolls smoothly.
        Register(LoadPostImage);
    }

    public override void OnRecycled()
    {
        postImage?.ReleaseTextureCache();
        successLayer?.Texture = null;
    }

    /// <summary>
    /// Runs from the queue or the retry button, so it looks up the post again instead of relying on
    /// the one Refresh saw.
    /// </summary>
    void LoadPostImage()
    {
        if (Post is not { } post)
            return;
        var url = post.postTexUrl ?? "";
        // For the player's own posts, postTexUrl names a local screenshot, so it is turned into a
        // file URL that the same loader accepts.
        if (post.postPlayerType != EPostPlayerType.OtherPost)
            url = $"file://{Screenshots.GetPath(url)}";
        postImage?.SetImageUrl(url, Show);
    }

    void Show(ImageCacheState state)
    {
        loadingLayer?.SetActive(state == ImageCacheState.Loading);
        failLayer?.SetActive(state == ImageCacheState.Fail);
        successLayer?.Object.SetActive(state == ImageCacheState.Success);
    }

    void ShowLikes(PostInfo post)
    {
        likeNum?.Value = $"{post.likeNum}";
        liked?.SetActive(post.isLike);
    }

    void Like()
    {
        if (Post is not { } post)
            return;
        // Relies on LikePost updating this same post object: the lines below read the new state
        // from it. If isLike was false, true is passed, the effects play, and LikePost or
        // LikeOwnPost is reported.
        this.GetModel<CommunityModel>().LikePost(post.postId, post.postPlayerType, !post.isLike);
        ShowLikes(post);
        if (post.isLike && liked.Exists())
        {
            this.SendCommand(new DailyTaskCommand(TaskType.LikePost));
            this.SendCommand(new VibrateCommand());
            ParticleUtil.PlayParticle("Particles/UI/Gfx_Phone_Like.blueprint", liked);
        }
        var isOthers = post.postPlayerType == EPostPlayerType.OtherPost;
        Report((isOthers, post.isLike) switch
        {
            (true, true) => PhoneAction.LikePost,
            (true, false) => PhoneAction.UnlikePost,
            (false, true) => PhoneAction.LikeOwnPost,
            (false, false) => PhoneAction.UnlikeOwnPost,
        }, post);
    }

    void Visit()
    {
        if (Post is not { postPlayerType: EPostPlayerType.OtherPost } post)
            return;
        SoundManager.ExecuteEvent("SFX_Common_UI_Button");
        Report(PhoneAction.VisitHome, post);
        // CommunityView.TryReopen reads this type back, so the phone reopens on the other players'
        // posts after the visit.
        this.GetSystem<CommunitySystem>().SetPostPlayerType(EPostPlayerType.OtherPost);
        this.SendCommand(new VisitPostPlayerCommand(post));
    }

    void Delete()
    {
        if (Post is not { postPlayerType: EPostPlayerType.MyPost } post)
            return;
        Report(PhoneAction.AskToDeletePost, post);
        var question = PopupFactory.CreateAndPopup<PopupCommonDialog>();
        question.SetDescriptionLocale("Phone_Tips001");
        // The callback uses the post captured when the question was asked, not the Post property,
        // because the item may show another post by the time the player confirms.
        question.SetCallBack(() =>
        {
            Report(PhoneAction.DeletePost, post);
            this.GetSystem<CommunitySystem>().DeletePost(post.postId);
            // Makes PostScrollAdaptor remove the row.
            this.SendEvent(new DeletePostEvent(post.postId));
        });
    }

    void Report(PhoneAction behavior, PostInfo post) =>
        this.Report(new PhoneBvEvent(Behavior: behavior, PostType: (int)post.postType, PostId: post.postId));
}
