using System.Numerics;
using Casolet.Engine;
using Casolet.Rooms;

namespace Casolet.Decor;

/// <summary>Keeps somebody who belongs to a window on the selected room's floor, as near to its middle as possible, while the view moves.</summary>
public sealed class OnFreeFloor : BaseStagehandBehaviourController
{
    static readonly Vector2Int amidst = new(124, 124);

    Vector3? feet;

    // Friends are as wide as the player.
    protected override void Created()
    {
        var room = this.GetSystem<DecorSystem>().GetNowSelectRoom().Model;
        var friend = PutItem.Make(
            room, new() { PutItemType = PutItemType.Creature, ScriptObjectPath = nameof(GameCharacterName.Main) }, isRecorded: false);
        if (friend != null && room.FindPlaceFor(friend, amidst) is { CanPut: true } place)
            feet = new(place.PutPos - friend.Turned.localBottom, 0);
    }

    protected override void LateUpdate()
    {
        if (feet is { } point && Camera.Main is { } world && Object.GetAbove<Canvas>()?.WorldCamera is { } page)
            Object.Position = Common.WorldToUIWorldPosition(point, world, page);
    }
}
