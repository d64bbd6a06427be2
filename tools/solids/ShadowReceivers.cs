/*
 * Defines bit flags for Floor and Wall; both together give 3.
 */
namespace Casolet.Solids;

[Flags]
public enum ShadowReceivers
{
    None = 0,
    Floor = 1,
    Wall = 2,
}
