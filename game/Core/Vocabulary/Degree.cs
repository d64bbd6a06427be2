namespace Casolet.Core;

/// <summary>Quarter turns. At 90 and 180 one sees a thing's back.</summary>
public enum Degree
{
    Zero = 0,
    Ninety = 1,
    OneEighty = 2,
    TwoSeventy = 3,
}
