namespace Casolet.Engine;

/// <summary>Data that several objects can share, loaded or created at run time: a texture, a material, a blueprint or a data asset.</summary>
public abstract class Asset : Destroyable
{
    /// <summary>Frees the asset's native memory. Other objects may still refer to it, but <c>Exists()</c> returns false.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        Release();
    }

    protected virtual void Release() { }
}
