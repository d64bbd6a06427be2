using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.Catalogue;

static class OpenCatalogue
{
    /// <summary>What the catalogue of the open page lists: clothes, or furniture.</summary>
    public static BaseUpTabSystem Tabs => Architecture.Current.GetSystem<GameSystem>().Page.Catalogue == PageCatalogue.Clothes
        ? Architecture.Current.GetSystem<DressUpTabSystem>()
        : Architecture.Current.GetSystem<DecorSystem>();
}
