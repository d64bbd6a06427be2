using Casolet.Engine;

namespace Casolet.Catalogue;

public sealed class MatchTaskCatalogueModel : AbstractModel
{
    /// <summary>Ids of the items that were in the friend's room from the start. The catalogue doesn't offer them.</summary>
    public List<int> DefaultList { get; } = [];

    /// <summary>Step of the tutorial: 1 while a hand points at the catalogue, 2 while a hand points at a wish, -1 afterwards.</summary>
    public int NewGuideStep { get; set; }

    public void Forget()
    {
        NewGuideStep = 0;
        DefaultList.Clear();
    }

    protected override void OnReset() => Forget();
}
