using Casolet.Engine;

namespace Casolet.Core;

/// <summary>Keeps effects that have ended, for the next time. Each change of pages clears it.</summary>
public sealed class ParticlePoolSystem : AbstractSystem
{
    readonly Dictionary<string, Queue<StageObject>> particlePool = [];

    public StageObject? GetParticle(string particlesPath, StageObject parent)
    {
        InitPool(particlesPath, 1);
        if (!particlePool[particlesPath].TryDequeue(out var particle))
            particle = ResourceUtil.InstantiateDump(particlesPath);
        if (!particle.Exists())
        {
            this.LogError($"Particle is null, path: {particlesPath}");
            return null;
        }
        particle.SetActive(true);
        particle.SetParent(parent);
        return particle;
    }

    public void RecycleParticle(string particlesPath, StageObject particle)
    {
        if (particlePool.TryGetValue(particlesPath, out var pool))
            Park(particle, pool);
        else
            particle.Destroy();
    }

    public void Clear()
    {
        foreach (var particle in particlePool.Values.SelectMany(static pool => pool))
            if (particle.Exists())
                particle.Destroy();
        particlePool.Clear();
    }

    void InitPool(string particlesPath, int initialSize)
    {
        if (!particlePool.TryGetValue(particlesPath, out var pool))
        {
            this.LogInformation($"初始化粒子特效对象池: {particlesPath}");
            particlePool[particlesPath] = pool = new();
        }
        for (var i = pool.Count; i < initialSize && pool.Count == i; i++)
            if (ResourceUtil.InstantiateDump(particlesPath) is { } particle)
                Park(particle, pool);
    }

    static void Park(StageObject particle, Queue<StageObject> pool)
    {
        particle.SetParent(null);
        particle.KeepAcrossPages();
        particle.SetActive(false);
        pool.Enqueue(particle);
    }
}
