using System.Collections;
using System.Numerics;
using Casolet.Engine;

namespace Casolet.Ui;

public readonly record struct NpcCameraShowEvent;

public readonly record struct NpcCameraHideEvent;

public readonly record struct ScrollViewVisibleEvent(bool Visible);

/// <summary>Turns on the camera that shows the speaking character, but only while a dialogue is open.</summary>
public sealed class NpcCameraController : BaseStagehandBehaviourController
{
    protected override void Created()
    {
        Switch(false);
        this.RegisterEvent<NpcCameraShowEvent>(_ => Switch(true)).DisposeWith(this);
        this.RegisterEvent<NpcCameraHideEvent>(_ => Switch(false)).DisposeWith(this);
    }

    void Switch(bool isOn)
    {
        if (Get<Camera>() is { } camera)
            camera.IsEnabled = isOn;
    }
}

/// <summary>Gives a person or pet the material with which people and pets are drawn in the user interface.</summary>
public sealed class MaterialChangeController : AbstractDataStagehandBehaviourController
{
    protected override IEnumerator? Start()
    {
        yield return null;
        if (Get<SkeletonRenderer>() is { } figure && ResourceUtil.LoadAsset<Material>("Boneweave/NPC/Role_Material_UI.mat") is { } material)
            figure.Material = material;
    }
}

/// <summary>User interface of pages that need only a home button. The page decides what the button does.</summary>
public sealed class OtherUIController : AbstractDataStagehandBehaviourController
{
    public StageObject? HomeBtn;

    protected override IEnumerator? Start()
    {
        HomeBtn?.OnUpOnceClick((_, _) => this.SendEvent<HomeBtnClickEvent>());
        return null;
    }
}

public sealed class ScrollViewVisibleController : AbstractDataStagehandBehaviourController
{
    protected override void Created() => this.RegisterEvent<ScrollViewVisibleEvent>(e => Object.SetActive(e.Visible)).DisposeWith(this);
}

/// <summary>Marks a point on a visitor's route where the icon that invites the player to talk can be shown.</summary>
public sealed class ShowTalkController : Component;

/// <summary>Makes a gift box grow and shrink repeatedly.</summary>
public sealed class SimpleGiftBoxAnimation : BaseStagehandBehaviourController
{
    public Vector3 originalScale = Vector3.One;
    public float scaleSize = 1.2f;
    /// <summary>How many seconds the gift box takes to grow. Shrinking takes the same time.</summary>
    public float animDuration = .8f;
    public Ease easeType = Ease.InOutSine;

    string TweenId => $"{GetHashCode()}[SimpleGiftBoxAnimation]";

    public void PlayAnimation()
    {
        StopAnimation();
        new Sequence()
            .Append(Object.ScaleTo(originalScale * scaleSize, animDuration).With(easeType))
            .Append(Object.ScaleTo(originalScale, animDuration).With(easeType))
            .Loops(Motion.Endless).Named(TweenId);
    }

    public void StopAnimation()
    {
        Motions.Kill(TweenId);
        Object.LocalScale = originalScale;
    }

    protected override void Destroyed() => Motions.Kill(TweenId);
}
