namespace Casolet.Core;

/// <summary>A pool for particle effects that have ended. Cleared whenever the page changes.</summary>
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
            ReturnToPool(particle, pool);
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
        this.LogInformation($"初始化粒子特效对象池: {particlesPath}");
        if (!particlePool.TryGetValue(particlesPath, out var pool))
            particlePool[particlesPath] = pool = new();
        if (pool.Count > 0)
            return;
        for (var i = 0; i < initialSize; i++)
        {
            if (ResourceUtil.InstantiateDump(particlesPath) is not { } particle)
            {
                this.LogError($"Particle is null, path: {particlesPath}");
                return;
            }
            ReturnToPool(particle, pool);
        }
    }

    static void ReturnToPool(StageObject particle, Queue<StageObject> pool)
    {
        particle.SetParent(null);
        particle.KeepAcrossPages();
        particle.SetActive(false);
        pool.Enqueue(particle);
    }
}
