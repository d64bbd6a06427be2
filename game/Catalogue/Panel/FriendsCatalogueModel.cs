using Casolet.Engine;

namespace Casolet.Catalogue;

/// <summary>What the catalogue knows of the friend whose room is furnished.</summary>
public sealed class FriendsCatalogueModel : AbstractModel
{
    /// <summary>What stands in the room already; it isn't offered again.</summary>
    public List<int> DefaultList { get; } = [];

    /// <summary>1 while the first finger shows in the catalogue, 2 while one shows at a wish, -1 afterwards.</summary>
    public int NewGuideStep { get; set; }

    public void Forget()
    {
        NewGuideStep = 0;
        DefaultList.Clear();
    }

    protected override void OnReset() => Forget();
}
