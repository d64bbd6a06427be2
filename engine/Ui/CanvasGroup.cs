namespace Casolet.Engine;

/// <summary>Sets the opacity of its object and all descendants. Even if they are invisible, they can still be clicked.</summary>
public sealed class CanvasGroup : Component
{
    float alpha = 1;

    public float Alpha
    {
        get => alpha;
        set
        {
            if (alpha == value)
                return;
            alpha = value;
            Scene.Changed();
        }
    }

    private protected override void OnEnabledCore()
    {
        Object.Group = this;
        Scene.Changed();
    }

    private protected override void OnDisabledCore()
    {
        Object.Group = null;
        Scene.Changed();
    }
}
