namespace Casolet.Engine;

/// <summary>Fades all that is below it. What can't be seen can still be pressed.</summary>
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

    private protected override void WentLive()
    {
        Object.Group = this;
        Scene.Changed();
    }

    private protected override void WentDead()
    {
        Object.Group = null;
        Scene.Changed();
    }
}
