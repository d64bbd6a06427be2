namespace Casolet.Widgets;

/// <summary>Base class of animation steps that change the shape of a graphic and can restore the previous shape.</summary>
public abstract class FrameBaseTweenkit<T> : TweenActionBase where T : UniversalGraphic
{
    protected T? targetGraphic;
    VertexFrame previoursFrame;

    public override Type TargetComponentType => typeof(T);
    public override string DisplayName => "To be overridden";

    public override Motion? GenerateTween(StageObject target, float duration)
    {
        targetGraphic ??= target.Get<T>();
        if (targetGraphic == null)
        {
            Log.Error($"{target.Name} does not have {TargetComponentType} component");
            return null;
        }
        previoursFrame = AnimatedVertexFrame;
        return GenerateVertexFrameTween(targetGraphic, duration);
    }

    public override void ResetToInitialState()
    {
        if (targetGraphic.Exists())
            AnimatedVertexFrame = previoursFrame;
    }

    protected abstract Motion GenerateVertexFrameTween(T graphic, float duration);

    protected virtual VertexFrame AnimatedVertexFrame { get => targetGraphic!.frame; set => targetGraphic!.frame = value; }
}

[DataInclude]
public sealed class VertexFrameTweenkit : FrameBaseTweenkit<UniversalGraphic>
{
    public VertexFrame frame;

    public override string DisplayName => "Vertex Frame";

    protected override Motion GenerateVertexFrameTween(UniversalGraphic graphic, float duration) => graphic.TwFrame(frame, duration);
}

/// <summary>Base class of animation steps that change the control frame, a quad that distorts an image.</summary>
public abstract class ImageDistortionTween : FrameBaseTweenkit<UniversalShapeImage>
{
    protected override VertexFrame AnimatedVertexFrame { get => targetGraphic!.controlFrame; set => targetGraphic!.controlFrame = value; }
}

[DataInclude]
public sealed class ContrlFrameTweenkit : ImageDistortionTween
{
    public VertexFrame frame;

    public override string DisplayName => "Control Frame";

    protected override Motion GenerateVertexFrameTween(UniversalShapeImage image, float duration) => image.TwControlFrame(frame, duration);
}

[DataInclude]
public sealed class ControlFrameCurveTweenkit : ImageDistortionTween
{
    public VertexFrameCurve frameCurve = new();

    public override string DisplayName => "Control Frame Curve";

    protected override Motion GenerateVertexFrameTween(UniversalShapeImage image, float duration) => image.TwControlFrameCurve(frameCurve, duration);
}

[DataInclude]
public sealed class ControlFrameCurveAssetTweenkit : ImageDistortionTween
{
    public VertexFrameCurveAsset frameCurveAsset = new();

    public override string DisplayName => "Control Frame Curve Asset";

    protected override Motion GenerateVertexFrameTween(UniversalShapeImage image, float duration) =>
        image.TwControlFrameCurve(frameCurveAsset.curve, duration);
}

[DataInclude]
public sealed class FillFrameCurveTweenkit : FrameBaseTweenkit<UniversalShapeImage>
{
    public VertexFrameCurve frameCurve = new();

    public override string DisplayName => "Fill Frame Curve";

    protected override Motion GenerateVertexFrameTween(UniversalShapeImage image, float duration) => image.TwFillFrameCurve(frameCurve, duration);
}

[DataInclude]
public sealed class FillFrameCurveAssetTweenkit : FrameBaseTweenkit<UniversalShapeImage>
{
    public VertexFrameCurveAsset frameCurveAsset = new();

    public override string DisplayName => "Fill Frame Curve Asset";

    protected override Motion GenerateVertexFrameTween(UniversalShapeImage image, float duration) =>
        image.TwFillFrameCurve(frameCurveAsset.curve, duration);
}
