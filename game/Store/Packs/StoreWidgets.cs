using System.Numerics;
using Casolet.Engine;
using Casolet.State;
using Casolet.Widgets;

namespace Casolet.Store;

/// <summary>How many diamonds the player has, where packs and pieces are bought.</summary>
public sealed class DressUpPackDiamondCountController : BaseStagehandBehaviourController
{
    public Text? diamondCountText;

    protected override void Created() =>
        this.GetModel<GameModel>().Diamond.RegisterWithInitValue(count => diamondCountText?.Value = $"{count}").EndWith(this);
}

/// <summary>The way out is an arrow where it leads back to work.</summary>
public sealed class StyleStoreBackBtnController : BaseStagehandBehaviourController
{
    public DynamicTextureHolder? backBtnDynamicTextureHolder;

    protected override void Enabled()
    {
        if (this.SendQuery(new StyleStoreBackIsArrowQuery()))
            backBtnDynamicTextureHolder?.spriteName = "Btn_LikesVote_Return002";
    }
}

/// <summary>Widens what lies behind the store on broad screens.</summary>
public sealed class StyleStoreBgController : BaseStagehandBehaviourController
{
    public Vector2 scale = Vector2.One;

    protected override void Enabled()
    {
        if (Common.IsIPad())
            Object.LocalScale = new Vector3(scale, 0);
    }
}
