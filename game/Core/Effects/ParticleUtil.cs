namespace Casolet.Core;

public static class ParticleUtil
{
    /// <summary>Plays a particle effect from the pool. The effect returns to the pool when it has ended.</summary>
    public static StageObject? PlayParticle(string particlesPath, StageObject parent,
        bool isLocalPosition = true, Vector3 position = default, float scale = 1,
        string sortingLayerName = "Default", int sortingOrder = 0, bool autoDestroy = true)
    {
        var particle = Architecture.Current.GetSystem<ParticlePoolSystem>().GetParticle(particlesPath, parent);
        particle = PlayParticle(particle, isLocalPosition, position, scale, sortingLayerName, sortingOrder, autoDestroy);
        particle?.Get<ParticleAutoOnDestroyWhenPlayEnd>()?.SetParticlesPath(particlesPath);
        return particle;
    }

    public static StageObject? PlayParticle(StageObject? particleGo, bool isLocalPosition, Vector3 position, float scale = 1,
        string sortingLayerName = "Default", int sortingOrder = 0, bool autoDestroy = true)
    {
        if (!particleGo.Exists())
            return null;
        if (isLocalPosition)
            particleGo.LocalPosition = position;
        else
            particleGo.Position = position;
        particleGo.LocalScale = new Vector3(scale);
        particleGo.GetOrAdd<OriginalSortingOrders>().Restore();
        particleGo.SortingLayer(sortingLayerName, sortingOrder, isAddOrder: true);
        if (autoDestroy)
            particleGo.AddParticleAutoOnDestroyWhenPlayEnd();
        return PlayParticle(particleGo);
    }

    public static StageObject? PlayParticle(StageObject? particleGo)
    {
        if (!particleGo.Exists())
            return null;
        particleGo.SetActive(true);
        foreach (var system in particleGo.GetAllInChildren<ParticleSystem>())
            if (system.Object.IsActiveInTree)
                system.Play();
        return particleGo;
    }
}

/// <summary>
/// The original sorting orders of a pooled particle effect. They are restored before each use, because each use adds an offset to them.
/// </summary>
sealed class OriginalSortingOrders : Component
{
    List<(Renderer Renderer, int Order)>? orders;

    public void Restore()
    {
        orders ??= Object.GetAllInChildren<Renderer>().ConvertAll(static renderer => (renderer, renderer.OrderInLayer));
        foreach (var (renderer, order) in orders)
            renderer.OrderInLayer = order;
    }
}
