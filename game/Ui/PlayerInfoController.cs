using Casolet.Engine;
using Casolet.State;

namespace Casolet.Ui;

/// <summary>Keeps a name plate as the player's name is.</summary>
public sealed class PlayerInfoController : BaseStagehandBehaviourController
{
    public Text? mPlayerNameText;

    protected override void Created() => this.GetModel<PlayerModel>().MainPlayerName.RegisterWithInitValue(name =>
    {
        if (mPlayerNameText.Exists())
            mPlayerNameText.Value = name ?? "";
    }).EndWith(this);
}
