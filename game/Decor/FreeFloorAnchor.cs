using Casolet.Rooms;

namespace Casolet.Decor;

/// <summary>
/// Positions a character in the UI so that it stands on a free part of the floor, near the center of the selected room, even if the camera moves.
/// </summary>
public sealed class FreeFloorAnchor : BaseStagehandBehaviourController
{
    static readonly Vector2Int preferredCell = new(124, 124);

    // Points slightly below the character's shoes, relative to the point between the feet, in world units.
    static readonly Vector2 belowLeftShoe = new(-.2f, -.15f), belowRightShoe = new(.2f, -.15f);

    Vector3? feet;

    // Finds a free place on the floor. Uses the size of the player's character, because friends are equally wide.
    protected override void Created()
    {
        var room = this.GetSystem<DecorSystem>().GetNowSelectRoom().Model;
        var friend = PutItem.Make(
            room, new() { PutItemType = PutItemType.Creature, ScriptObjectPath = nameof(GameCharacterName.Main) }, shouldSave: false);
        if (friend == null)
            return;
        var place = room.FloorCellManager.FindBestPlacement(friend.Place.Length, friend.Place.Wide, CostOf);
        if (place.CanPut)
            feet = new(GetFeet(place), 0);

        float CostOf(PutItemData place) => room.GetHidingCost(friend, place) + (IsOnFurniture(GetFeet(place)) ? 1 : 0)
            + new Vector2(place.IndexX - preferredCell.X, place.IndexY - preferredCell.Y).Length() / FloorGridBase.Count;

        Vector2 GetFeet(in PutItemData place) => place.PutPos - friend.CurrentRotationData.localBottom;

        // The character is drawn over the whole room, so behind a table, it would seem to stand on top of it.
        bool IsOnFurniture(Vector2 at) => room.Items.Any(item =>
            item is { Type: PutItemType.Furniture, IsPlaced: true } && (item.Covers(at + belowLeftShoe) || item.Covers(at + belowRightShoe)));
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
