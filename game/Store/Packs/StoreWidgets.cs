using Casolet.State;
using Casolet.Widgets;

namespace Casolet.Store;

/// <summary>Shows the player's diamonds in the store and its popups.</summary>
public sealed class DressUpPackDiamondCountController : BaseStagehandBehaviourController
{
    public Text? diamondCountText;

    protected override void Created() =>
        this.GetModel<GameModel>().Diamond.RegisterAndCallNow(count => diamondCountText?.Value = $"{count}").DisposeWith(this);
}

/// <summary>Shows an arrow on the store's back button if it leads back to decorating or dressing up.</summary>
public sealed class StyleStoreBackBtnController : BaseStagehandBehaviourController
{
    public DynamicTextureHolder? backBtnDynamicTextureHolder;

    protected override void Enabled()
    {
        if (this.SendQuery(new StyleStoreBackIsArrowQuery()))
            backBtnDynamicTextureHolder?.spriteName = "Btn_LikesVote_Return002";
    }
}

/// <summary>Scales up the store's background on wide screens, such as tablets.</summary>
public sealed class StyleStoreBgController : BaseStagehandBehaviourController
{
    public Vector2 scale = Vector2.One;

    protected override void Enabled()
    {
        if (Common.IsIPad())
            Object.LocalScale = new Vector3(scale, 0);
    }
}
