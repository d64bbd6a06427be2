namespace Casolet.Catalogue;

public sealed class FriendRoomCatalogueModel : AbstractModel
{
    /// <summary>
    /// Ids of the items that are in a friend's room before the player furnishes it. The catalogue doesn't offer them while the player is there.
    /// </summary>
    public List<int> DefaultList { get; } = [];

    /// <summary>
    /// Step of the tutorial in a friend's room. 0: not started. 1: a hand points at the catalogue. 2: a hand points at a bubble in the room.
    /// -1: finished.
    /// </summary>
    public int NewGuideStep { get; set; }

    public void Forget()
    {
        NewGuideStep = 0;
        DefaultList.Clear();
    }

    protected override void OnReset() => Forget();
}
