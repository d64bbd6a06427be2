using Casolet.Engine;

namespace Casolet.Catalogue;

public sealed class MatchTaskCatalogueModel : AbstractModel
{
    /// <summary>
    /// Ids of the items that are in a friend's room before the player furnishes it. The catalogue doesn't offer them while the player is there.
    /// </summary>
    public List<int> DefaultList { get; } = [];

    /// <summary>
    /// Step of the tutorial about furnishing a friend's room: 1 while a hand points at the catalogue, 2 while it points at the friend's next wish, -1
    /// afterwards.
    /// </summary>
    public int NewGuideStep { get; set; }

    public void Forget()
    {
        NewGuideStep = 0;
        DefaultList.Clear();
    }

    protected override void OnReset() => Forget();
}
