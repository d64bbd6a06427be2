/*
 * Names the surface a thing rests on; item-top values follow the carrier's own surface.
 */
namespace Casolet.Rooms;

/// <summary>Where a thing stands.</summary>
public enum NowState
{
    None = 0,
    Creat = 1,
    OnFloor = 2,
    OnCarpet = 3,
    OnRightWall = 4,
    OnLeftWall = 5,
    OnFloorItemTop = 6,
    OnRightWallItemTop = 7,
    OnLeftWallItemTop = 8,
    NpcOnFloor = 9,
}
