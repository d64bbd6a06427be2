using Casolet.Engine;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>The diamond counter, with a button to the store. New diamonds are added after a reward window has shown them.</summary>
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
        this.GetModel<GameModel>().Diamond.RegisterAndCallNow(_ => Show()).DisposeWith(this);
        this.RegisterEvent<RefreshCoinNumEvent>(_ => Show()).DisposeWith(this);
        mAddBtn?.OnUpOnceClick((_, _) =>
        {
            this.GetSystem<IapStoreSystem>().EnterSource = styleStore ? 3 : 2;
            this.Report(new MainButtonBvEvent { ButtonId = 9 });
            PopupFactory.CreateAndPopup<PopupIapStore>();
        }, buttonSound: "");
    }

    void Show()
    {
        if (mDiamondCountText.Exists())
            mDiamondCountText.Value = $"{this.GetModel<GameModel>().Diamond - this.GetSystem<UnshownRewards>()["Diamond"]}";
    }
}
