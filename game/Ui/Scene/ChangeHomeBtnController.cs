using Casolet.State;

namespace Casolet.Ui;

/// <summary>Shows a house on the back button if it leads to the main page, and an arrow otherwise.</summary>
public sealed class ChangeHomeBtnController : BaseStagehandBehaviourController
{
    public Sprite? homeBtnSp;
    public Sprite? backBtnSp;
    public Image? btn;

    protected override void Start() => btn?.Sprite = this.GetSystem<GameSystem>().BackButtonPage == PageNumber.P001Main ? homeBtnSp : backBtnSp;
}
