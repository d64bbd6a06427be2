namespace Casolet.Ui;

/// <summary>User interface of pages that need only a home button. The page decides what the button does.</summary>
public sealed class OtherUIController : AbstractDataStagehandBehaviourController
{
    public StageObject? HomeBtn;

    protected override void Start() => HomeBtn?.OnUpOnceClick((_, _) => this.SendEvent<HomeBtnClickEvent>());
}
