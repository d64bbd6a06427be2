using System.Numerics;
using Casolet.Engine;

namespace Casolet.Ui;

/// <summary>A short text that rises over the screen and is gone.</summary>
/// <param name="tipText">The key of the text.</param>
/// <param name="parent">None is the layer of the popups.</param>
/// <param name="startPosition">In the world; by itself it is below the buttons at the upper edge, clear of what the player looks at.</param>
public sealed class CommonTipCommand(string tipText, StageObject? parent = null, float duration = 1, float moveDistance = 130, Vector3? startPosition = null) : Command
{
    static readonly Vector3 belowButtons = new(0, 4, 0);

    readonly StageObject? mParent = parent ?? Engine.Pages.Find("PopupUI");

    protected override void OnExecute()
    {
        if (ResourceUtil.InstantiateDump("Blueprints/UI/CommonTip.blueprint", mParent) is not { } tip)
            return;
        tip.Position = startPosition ?? belowButtons;
        tip.Get<CommonTipController>()?.SetTipText(this.GetSystem<LocaleSystem>().GetLocaleContent(tipText));
        tip.MoveLocalYTo(tip.LocalPosition.Y + moveDistance, duration).With(Ease.OutCubic).OnComplete(tip.Destroy);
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
