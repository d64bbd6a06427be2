namespace Casolet.Engine;

/// <summary>Something loaded or made at run time that objects share: a texture, a material, a blueprint, a data asset.</summary>
public abstract class Asset : Destroyable
{
    /// <summary>Gives back what the asset holds outside managed memory. Those who still refer to it find it gone.</summary>
    public void Destroy()
    {
        if (IsGone)
            return;
        IsGone = true;
        Release();
    }

    protected virtual void Release() { }
}
