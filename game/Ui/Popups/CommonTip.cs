namespace Casolet.Ui;

/// <summary>Shows a short message that rises on the screen and then disappears.</summary>
/// <param name="tipText">Localization key of the message.</param>
/// <param name="parent">Parent object of the message. Null for the object that contains all popups.</param>
/// <param name="duration">Duration of the rise, in seconds.</param>
/// <param name="startPosition">In world coordinates.</param>
public sealed class CommonTipCommand(
    string tipText, StageObject? parent = null, float duration = 1, float moveDistance = 130, Vector3 startPosition = default) : Command
{
    readonly StageObject? mParent = parent ?? Engine.Pages.Find("PopupUI");

    protected override void OnExecute()
    {
        if (ResourceUtil.InstantiateDump("Blueprints/UI/CommonTip.blueprint", mParent) is not { } tip)
            return;
        tip.Position = startPosition;
        tip.Get<CommonTipController>()?.SetTipText(this.GetSystem<LocaleSystem>().GetLocaleContent(tipText));
        tip.MoveLocalYTo(tip.LocalPosition.Y + moveDistance, duration).With(Ease.OutCubic).OnComplete(tip.Destroy);
    }
}

public sealed class CommonTipController : AbstractDataStagehandBehaviourController
{
    public Text? mTipText;

    public void SetTipText(string text) => mTipText?.Value = text;
}
