using System.Numerics;
using Casolet.Engine;

namespace Casolet.Ui;

/// <summary>A short text that rises over the screen, can be read and is gone.</summary>
/// <param name="tipText">The key of the text.</param>
/// <param name="parent">None is the layer of the popups.</param>
/// <param name="duration">Of its way up.</param>
/// <param name="startPosition">In the world; by itself it is below the buttons at the upper edge, clear of what the player looks at.</param>
public sealed class CommonTipCommand(
    string tipText, StageObject? parent = null, float duration = 1, float moveDistance = 130, Vector3? startPosition = null) : Command
{
    // It waits up there until the longest sentence is read.
    const float Rest = 1.2f, Fade = .2f;

    static readonly Vector3 belowButtons = new(0, 4, 0);

    readonly StageObject? mParent = parent ?? Engine.Pages.Find("PopupUI");

    protected override void OnExecute()
    {
        if (ResourceUtil.InstantiateDump("Blueprints/UI/CommonTip.blueprint", mParent) is not { } tip)
            return;
        tip.Position = startPosition ?? belowButtons;
        tip.Get<CommonTipController>()?.SetTipText(this.GetSystem<LocaleSystem>().GetLocaleContent(tipText));
        var look = tip.GetOrAdd<CanvasGroup>();
        new Sequence()
            .Append(tip.MoveLocalYTo(tip.LocalPosition.Y + moveDistance, duration).With(Ease.OutCubic))
            .AppendInterval(Rest)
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
