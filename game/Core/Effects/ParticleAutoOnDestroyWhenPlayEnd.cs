namespace Casolet.Core;

/// <summary>Destroys a particle effect when it has ended. If the effect comes from a pool, returns it to the pool instead.</summary>
public sealed class ParticleAutoOnDestroyWhenPlayEnd : UpdatableComponent
{
    string _particlesPath = "";

    public void SetParticlesPath(string path) => _particlesPath = path;

    protected override void Update()
    {
        if (!ParticleSystem.HaveAllEnded(Object))
            return;
        if (_particlesPath.Length == 0)
            Object.Destroy();
        else
            Architecture.Current.GetSystem<ParticlePoolSystem>().RecycleParticle(_particlesPath, Object);
    }
}
