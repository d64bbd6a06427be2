namespace Casolet.Core;

/// <summary>Rotation of an item, in quarter turns. At 90 and 180 degrees, the item shows its back.</summary>
public enum Degree
{
    Zero = 0,
    Ninety = 1,
    OneEighty = 2,
    TwoSeventy = 3,
}
