namespace Casolet.Engine;

/// <summary>
/// Random numbers for visual effects. <see cref="Random.Shared"/> decides what happens in the game, for example who visits. That mustn't depend on
/// which effects are visible.
/// </summary>
public static class EffectRandom
{
    public static Random Shared { get; } = new();
}
