namespace Casolet.Rooms;

/// <summary>A character or a pet in a room. Nobody has moved in yet.</summary>
public abstract class SkeletonPutItemController : BasePutItemController
{
    public GameCharacterName CharacterName { get; protected set; }
}
