using Casolet.State;

namespace Casolet.Ui;

/// <summary>Shows the player's current name.</summary>
public sealed class PlayerInfoController : BaseStagehandBehaviourController
{
    public Text? mPlayerNameText;

    protected override void Created() =>
        this.GetModel<PlayerModel>().MainPlayerName.RegisterAndCallNow(name => mPlayerNameText?.Value = name ?? "").DisposeWith(this);
}
