using System.Numerics;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Progression;

/// <summary>The hole through which a guide shows what it means.</summary>
public enum MaskType
{
    Circle,
    Rectangle,
    Ellipse,

    /// <summary>Somebody only says something.</summary>
    None,
}

/// <param name="TargetPosition">Where the target is now, on the interface; null once it is gone.</param>
public readonly record struct GuideUpdateMaskTargetEvent(GuideType Type, MaskType MaskType, Func<Vector3?> TargetPosition, float Scale);

/// <summary>Another size for the frame of that kind.</summary>
public readonly record struct RefreshRectangleSizeEvent(float width, float height);

public readonly record struct RefreshEllipseSizeEvent(float width, float height);

public readonly record struct GuideVisibleEvent(bool Visible);

public readonly record struct GuideClickEnableEvent(bool Enable);

/// <summary>Lays a guide over the page, in the place of one that still runs.</summary>
/// <returns>False if the guide has no steps or the page no place for it: then nothing has happened.</returns>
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

/// <summary>The player has touched what a guide points at: the page does what that does.</summary>
public sealed class GuideClickCommand(GuideType mGuideType, int mStepId, Config.GuideConfigTemplate mStep) : Command
{
    protected override void OnExecute() => this.SendEvent(new GuideClickEvent(mGuideType, mStepId, mStep));
}

/// <summary>The player has been through a guide.</summary>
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

/// <summary>Moves the hole to the target, and keeps it there.</summary>
public sealed class GuideUpdateMaskTargetCommand(GuideType mType, MaskType mMaskType, Func<Vector3?> mTargetPosition, float mScale) : Command
{
    /// <summary>For a step in which there is only something to say.</summary>
    public GuideUpdateMaskTargetCommand(GuideType type) : this(type, MaskType.None, static () => Vector3.Zero, 0) { }

    protected override void OnExecute() => this.SendEvent(new GuideUpdateMaskTargetEvent(mType, mMaskType, mTargetPosition, mScale));
}
