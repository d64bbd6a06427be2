namespace Casolet.Engine;

/// <summary>Sets the opacity of its object and all descendants. Even if they are invisible, they can still be clicked.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set => Scene.Set(ref field, value); } = 1;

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
