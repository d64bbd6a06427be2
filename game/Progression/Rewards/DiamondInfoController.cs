using Casolet.State;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>The diamond counter, with a button to the store.</summary>
public sealed class DiamondInfoController : AbstractDataStagehandBehaviourController
{
    public Text? mDiamondCountText;
    public StageObject? mAddBtn;
    public StageObject? mCloneIcon;
    public StageObject? mDiamondIcon;

    /// <summary>Whether this diamond counter is in the style store. Only used for analytics.</summary>
    public bool styleStore;

    protected override void Created()
    {
        mCloneIcon?.SetActive(false);
        this.GetModel<GameModel>().Diamond.RegisterAndCallNow(diamonds => mDiamondCountText?.Value = $"{diamonds}").DisposeWith(this);
        mAddBtn?.OnUpOnceClick((_, _) =>
        {
            this.GetSystem<IapStoreSystem>().EnterSource = styleStore ? 3 : 2;
            this.Report(new MainButtonBvEvent(ButtonId: MainButton.Diamonds));
            PopupFactory.CreateAndPopup<PopupIapStore>();
        }, buttonSound: "");
    }
}
