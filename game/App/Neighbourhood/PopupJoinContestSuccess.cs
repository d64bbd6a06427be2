using System.Collections;
using System.Numerics;
using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.State;
using Casolet.Ui;
using Casolet.Votes;

namespace Casolet.App;

/// <summary>The player's entry, as others would see it.</summary>
public sealed class PopupJoinContestSuccess : BasePopup
{
    public RawImage? mRawImage;
    public LocaleController? mTitle;

    /// <summary>The paper, as wide as its picture needs.</summary>
    public StageObject? print;

    /// <summary>Rays that turn behind the picture.</summary>
    public StageObject? light;

    public void RefreshCaptureImage(Texture texture2D, string title, Action closeFun)
    {
        if (mRawImage.Exists())
        {
            mRawImage.Texture = texture2D;
            // Homes are square, outfits upright.
            if (print.Exists())
                print.Size += new Vector2(mRawImage.Object.Size.Y * texture2D.Width / texture2D.Height - mRawImage.Object.Size.X, 0);
        }
        mTitle?.LocaleKey = title;
        OnCloseCallBack = closeFun;
    }

    public override void Conclude()
    {
        OnCloseCallBack?.Invoke();
        OnCloseCallBack = null;
    }

    /// <summary>What the entry is made of.</summary>
    public void SendVoteBv()
    {
        var contests = this.GetSystem<VoteSystem>();
        contests.Tell(3, contests.JoinContestId, this.GetSystem<GameSystem>().Page.Catalogue switch
        {
            PageCatalogue.Clothes => this.SendQuery(new DressUpPlayerBvJsonQuery()),
            PageCatalogue.Furniture => this.GetSystem<DecorAnalytics>().TakeItems(),
            _ => "",
        });
    }

    protected override IEnumerator? Start()
    {
        EffectUtil.PlayLightAction(light);
        return null;
    }

    protected override void Disabled()
    {
        if (light.Exists())
            Motions.KillOf(light);
    }
}
