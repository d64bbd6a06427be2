using Casolet.Decor;
using Casolet.Engine;
using Casolet.Rooms;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>Makes buttons semi-transparent while the player drags an item, so that they don't distract from the room.</summary>
public sealed class FadeWhileDragging : BaseStagehandBehaviourController
{
    const double FadeTime = .2;
    const float DraggingAlpha = .55f;

    float shown = 1;

    string MotionId => $"{GetHashCode()}[fade]";

    protected override void Created()
    {
        this.RegisterEvent<Collider2dBeginDragEvent>(e =>
        {
            if (e.stageObject.GetInParents<BasePutItemController>() is { } item && this.GetSystem<DecorSystem>().IsSelectItem(item))
                FadeTo(DraggingAlpha);
        }).DisposeWith(this);
        this.RegisterEvent<Collider2dUpEvent>(_ => FadeTo(1)).DisposeWith(this);
    }

    protected override void Destroyed() => Motions.Kill(MotionId);

    void FadeTo(float alpha)
    {
        Motions.Kill(MotionId);
        if (shown != alpha)
            Tween.To(() => shown, Show, alpha, FadeTime).Named(MotionId);
    }

    void Show(float alpha)
    {
        shown = alpha;
        if (Object.HasRect)
            Object.GetOrAdd<CanvasGroup>().Alpha = alpha;
        else
            foreach (var button in Object.GetAllInChildren<SpriteRenderer>())
                button.Color = button.Color.WithAlpha(alpha);
    }
}
