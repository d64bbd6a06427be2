using Casolet.Platform;

namespace Casolet.App;

/// <summary>The player's home.</summary>
public sealed class P001Main : PBase
{
    public override PageNumber GetPageNumber() => PageNumber.P001Main;

    protected override void OnClickHomeBtnEvent()
    {
        base.OnClickHomeBtnEvent();
        VTNative.Instance.CallAction_Void(VTNativeAction.ACTION_VOID_CONFIRM_QUIT);
    }
}
