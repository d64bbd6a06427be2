using Casolet.Rooms;

namespace Casolet.Decor;

/// <summary>
/// Positions a character in the UI so that it stands on a free part of the floor, near the center of the selected room, even if the camera moves.
/// </summary>
public sealed class FreeFloorAnchor : BaseStagehandBehaviourController
{
    static readonly Vector2Int preferredCell = new(124, 124);

    Vector3? feet;

    // Finds a free place on the floor. Uses the size of the player's character, because friends are equally wide.
    protected override void Created()
    {
        var room = this.GetSystem<DecorSystem>().GetNowSelectRoom().Model;
        var friend = PutItem.Make(
            room, new() { PutItemType = PutItemType.Creature, ScriptObjectPath = nameof(GameCharacterName.Main) }, shouldSave: false);
        if (friend == null)
            return;
        var place = room.FloorCellManager.FindBestPlacement(friend.Place.Length, friend.Place.Wide, place => room.GetHidingCost(friend, place)
            + new Vector2(place.IndexX - preferredCell.X, place.IndexY - preferredCell.Y).Length() / FloorGridBase.Count);
        if (place.CanPut)
            feet = new(place.PutPos - friend.CurrentRotationData.localBottom, 0);
    }

    protected override void LateUpdate() => FollowCamera();

    /// <summary>
    /// Moves the character on the screen, so that it stays at the same place in the room when the camera moves. Call this before using the
    /// character's position in another LateUpdate method, because this component may be updated later.
    /// </summary>
    public void FollowCamera()
    {
        if (feet is { } point && Camera.Main is { } world && Object.GetInParents<Canvas>()?.WorldCamera is { } page)
            Object.Position = Common.WorldToUIWorldPosition(point, world, page);
    }
}
