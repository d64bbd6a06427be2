namespace Casolet.Solids;

/// <summary>The surfaces that receive the shadow of a model.</summary>
[Flags]
public enum ShadowReceivers
{
    None = 0,
    Floor = 1,
    Wall = 2,
}
