using Casolet.State;

namespace Casolet.Progression;

/// <summary>Shape of the hole in a tutorial's dark overlay. The hole shows what the player should tap.</summary>
public enum MaskType
{
    Circle,
    Rectangle,
    Ellipse,

    /// <summary>The tutorial only shows a text, and nothing to tap.</summary>
    None,
}

/// <summary>Raised to place the hole in the tutorial's dark overlay around an object.</summary>
/// <param name="TargetPosition">Returns the position of the object, or null if it is gone.</param>
public readonly record struct GuideUpdateMaskTargetEvent(GuideType Type, MaskType MaskType, Func<Vector3?> TargetPosition, float Scale);

/// <summary>Raised to change the size of the rectangular hole in the tutorial's overlay, in canvas units.</summary>
public readonly record struct RefreshRectangleSizeEvent(float width, float height);

public readonly record struct RefreshEllipseSizeEvent(float width, float height);

public readonly record struct GuideVisibleEvent(bool Visible);

public readonly record struct GuideClickEnableEvent(bool Enable);

/// <summary>Starts a tutorial at the given step. Aborts any tutorial that is already running.</summary>
/// <returns>False if the step doesn't exist, or if the page can't show tutorials.</returns>
public sealed class GuideStartCommand(GuideType mGuideType, int mIndex) : Command<bool>
{
    protected override bool OnExecute()
    {
        var guides = this.GetSystem<GuideSystem>();
        if (!GuideSystem.HasStep(mGuideType, mIndex) || Pages.Find("GuideUI") is not { } place)
            return false;
        guides.Drop();
        if (ResourceUtil.InstantiateDump("Blueprints/Popup/PopupGuide.blueprint", place) == null)
            return false;
        guides.StartGuide(mGuideType, mIndex);
        return true;
    }
}

public sealed class GuideNextCommand : Command
{
    protected override void OnExecute() => this.GetSystem<GuideSystem>().NextStep();
}

/// <summary>
/// Notifies the page that the player has tapped the tutorial's target. The overlay receives the tap instead of the target, so the page must react as
/// if the target had been tapped.
/// </summary>
public sealed class GuideClickCommand(GuideType mGuideType, int mStepId, Config.GuideConfigTemplate mStep) : Command
{
    protected override void OnExecute() => this.SendEvent(new GuideClickEvent(mGuideType, mStepId, mStep));
}

/// <summary>Saves that a tutorial is finished.</summary>
public sealed class GuideFinishedCommand(GuideType type) : Command
{
    protected override void OnExecute()
    {
        var progress = this.GetModel<GameModel>();
        if (progress.GuideTypes.Contains(type))
            return;
        progress.GuideTypes.Add(type);
        progress.Save();
    }
}

/// <summary>Places the hole in the tutorial's dark overlay around a target, and makes the hole follow the target.</summary>
public sealed class GuideUpdateMaskTargetCommand(GuideType mType, MaskType mMaskType, Func<Vector3?> mTargetPosition, float mScale) : Command
{
    /// <summary>Creates the command for a tutorial step that highlights nothing.</summary>
    public GuideUpdateMaskTargetCommand(GuideType type) : this(type, MaskType.None, static () => Vector3.Zero, 0) { }

    protected override void OnExecute() => this.SendEvent(new GuideUpdateMaskTargetEvent(mType, mMaskType, mTargetPosition, mScale));
}
