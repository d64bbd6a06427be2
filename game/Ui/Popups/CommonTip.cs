using System.Numerics;
using Casolet.Engine;

namespace Casolet.Ui;

/// <summary>Shows a short message that rises on the screen, stays until it can be read, and fades out.</summary>
/// <param name="tipText">Localization key of the message.</param>
/// <param name="parent">Parent object of the message. Null for the object that contains all popups.</param>
/// <param name="duration">Duration of the rise, in seconds.</param>
/// <param name="startPosition">
/// In world coordinates. By default below the buttons at the top of the screen, where the message covers nothing important.
/// </param>
public sealed class CommonTipCommand(
    string tipText, StageObject? parent = null, float duration = 1, float moveDistance = 130, Vector3? startPosition = null) : Command
{
    // How long the message stays visible after it has stopped moving, and how long it then takes to fade out, in seconds.
    const float ReadingSeconds = 1.2f, Fade = .2f;

    static readonly Vector3 defaultPosition = new(0, 4, 0);

    readonly StageObject? mParent = parent ?? Engine.Pages.Find("PopupUI");

    protected override void OnExecute()
    {
        if (ResourceUtil.InstantiateDump("Blueprints/UI/CommonTip.blueprint", mParent) is not { } tip)
            return;
        tip.Position = startPosition ?? defaultPosition;
        tip.Get<CommonTipController>()?.SetTipText(this.GetSystem<LocaleSystem>().GetLocaleContent(tipText));
        var look = tip.GetOrAdd<CanvasGroup>();
        new Sequence()
            .Append(tip.MoveLocalYTo(tip.LocalPosition.Y + moveDistance, duration).With(Ease.OutCubic))
            .AppendInterval(ReadingSeconds)
            .Append(look.FadeTo(0, Fade))
            .OnComplete(tip.Destroy).Of(tip);
    }
}

public sealed class CommonTipController : AbstractDataStagehandBehaviourController
{
    public Text? mTipText;

    public void SetTipText(string text)
    {
        if (mTipText.Exists())
            mTipText.Value = text;
    }
}
