using Casolet.Decor;
using Casolet.DressUp;
using Casolet.State;
using Casolet.Ui;
using Casolet.Votes;

namespace Casolet.App;

/// <summary>Shows the picture that the player has just entered in a contest or posted on the in-game phone.</summary>
public sealed class PopupJoinContestSuccess : BasePopup
{
    public RawImage? mRawImage;
    public LocaleController? mTitle;

    /// <summary>The paper on which the picture is printed. Its width is adjusted to the image.</summary>
    public StageObject? print;

    /// <summary>Rays that rotate behind the picture.</summary>
    public StageObject? light;

    public void RefreshCaptureImage(Texture texture2D, string title, Action closeFun)
    {
        if (mRawImage.Exists())
        {
            mRawImage.Texture = texture2D;
            // Adjust the width of the paper: pictures of rooms are square, and pictures of outfits are taller than wide.
            print?.Size += new Vector2(mRawImage.Object.Size.Y * texture2D.Width / texture2D.Height - mRawImage.Object.Size.X, 0);
        }
        mTitle?.LocaleKey = title;
        OnCloseCallBack = closeFun;
    }

    public override void FinishBeforeQuit()
    {
        OnCloseCallBack?.Invoke();
        OnCloseCallBack = null;
    }

    /// <summary>Reports the clothes or furniture of the contest entry to analytics.</summary>
    public void SendVoteBv()
    {
        var contests = this.GetSystem<VoteSystem>();
        contests.Tell(ContestAction.SubmitEntry, contests.JoinContestId, this.GetSystem<GameSystem>().Page.Catalogue switch
        {
            PageCatalogue.Clothes => this.SendQuery(new DressUpPlayerBvJsonQuery()),
            PageCatalogue.Furniture => this.GetSystem<DecorAnalytics>().TakeItemsAsJson(),
            _ => "",
        });
    }

    protected override void Start() => EffectUtil.RotateLightRays(light);

    protected override void Disabled()
    {
        if (light.Exists())
            Motions.KillAllOf(light);
    }
}
