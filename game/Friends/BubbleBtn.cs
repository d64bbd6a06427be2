using Casolet.Config;
using Casolet.Decor;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Widgets;

namespace Casolet.Friends;

/// <summary>
/// A bubble in a friend's room that shows which kind of furniture the friend wants there. A tap shows this kind of furniture in the catalogue.
/// </summary>
public sealed class BubbleBtn : Component, IModelAndSystemUser, IPointerClick
{
    const string Icons = "Atlas/Casolet/UI/House_Common_UI.dyn", BackgroundAtlas = "Atlas/MatchTask/UIMarchTask.dyn";

    public WallType wallType;
    public DynamicTextureHolder iconBg = null!;
    public DynamicTextureHolder icon = null!;

    /// <summary>The position at which the tutorial's hand points.</summary>
    public StageObject? guidePos;

    /// <summary>The easing curve of the animation that shows or hides this speech bubble.</summary>
    public AnimationCurveAsset? curve;

    string belong = "";
    int x, y;
    float scale;

    public string Uid { get; private set; } = "";

    public int GetX() => x;

    public int GetY() => y;

    public void Init(string uid, string belong, int x, int y, float scale)
    {
        (Uid, this.belong, this.x, this.y, this.scale) = (uid, belong, x, y, scale);
        SetIcon();
    }

    public void SetIcon()
    {
        if (PutItemSubTabTemplateByte.Instance?.Tem(belong) is { } row)
            icon.LoadDynamicTexture(Icons, row.ImageName);
    }

    /// <summary>Shows whether the bubble is selected.</summary>
    public void SetIconBg(bool isSelect) =>
        iconBg.LoadDynamicTexture(BackgroundAtlas, isSelect ? "Img_March_Decor_Bg_s" : "Img_March_Decor_Bg");

    /// <summary>Bubbles with a higher order are drawn in front of the others.</summary>
    public void SetOrder(int order) => Object.SortingLayer("GameUI", order * 3, isAddOrder: true);

    public void BubbleAppear() => AnimateScale(scale);

    public void BubbleDisappear() => AnimateScale(0);

    public void OnPointerClick(PointerEvent e)
    {
        this.SendCommand(new ClearSelectItemCommand(playQ: true));
        if (ManualClick() || this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.MatchTaskNotEnforceGuideTwo))
            return;
        this.SendEvent<MatchTaskGuideOverEvent>();
        this.SendCommand(new ReportGuideEndCommand(GuideType.MatchTaskNotEnforceGuideTwo));
        this.SendCommand(new GuideFinishedCommand(GuideType.MatchTaskNotEnforceGuideTwo));
    }

    /// <summary>Selects this speech bubble, as if the player had tapped it.</summary>
    /// <returns>False if the speech bubble was selected. True if the player isn't in a friend's room.</returns>
    public bool ManualClick()
    {
        if (!this.GetSystem<GameSystem>().Page.IsForMatchTask)
            return true;
        TweenkitUtil.PlayQ1(Object, new Vector3(scale));
        SoundManager.ExecuteEvent("SFX_P007MatchTasks_Bubble");
        this.SendCommand(new ClickBubbleCommand(Uid, belong, x, y, wallType));
        return false;
    }

    // Stops the previous animation first, because a speech bubble may be shown and hidden in the same frame.
    void AnimateScale(float size)
    {
        Motions.KillAllOf(Object);
        // The curve overshoots, so a bubble that shrinks to 0 would become visible again, upside down.
        Tween.To(() => Object.LocalScale, value => Object.LocalScale = Vector3.Max(value, Vector3.Zero), new Vector3(size), .5f)
            .Of(Object).With(curve?.curve ?? new Curve());
    }
}

/// <summary>Selects a speech bubble, and opens the catalogue at the furniture that the bubble asks for.</summary>
public sealed class ClickBubbleCommand(string bubbleUid, string belongTab, int x, int y, WallType wallType) : Command
{
    protected override void OnExecute()
    {
        var wish = this.GetModel<FriendWishModel>();
        wish.BubbleType = wallType;
        this.SendEvent(new OpenTabUIEvent(belongTab));
        this.GetSystem<MatchTaskSystem>().SetSelectBubble(bubbleUid, isClickBubble: true);
        (wish.TabCreatItem, wish.BubbleX, wish.BubbleY) = (null, x, y);
    }
}
