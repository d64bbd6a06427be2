namespace Casolet.Solids;

/// <summary>What a model stands on or hangs from, and so where its shadow falls.</summary>
[Flags]
public enum Grounds
{
    None = 0,
    Floor = 1,
    Wall = 2,
}
