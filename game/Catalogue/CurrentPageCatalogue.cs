using Casolet.Decor;
using Casolet.DressUp;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.Catalogue;

static class CurrentPageCatalogue
{
    /// <summary>The catalogue of the open page: clothes on the dress-up page, furniture on all others.</summary>
    public static BaseUpTabSystem Tabs => Architecture.Current.GetSystem<GameSystem>().Page.Catalogue == PageCatalogue.Clothes
        ? Architecture.Current.GetSystem<DressUpTabSystem>()
        : Architecture.Current.GetSystem<DecorSystem>();
}
