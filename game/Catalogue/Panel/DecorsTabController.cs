using Casolet.Decor;
using Casolet.Engine;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>The furniture catalogue. The page that shows it opens its first tab.</summary>
public sealed class DecorsTabController : BaseTabMainController
{
    protected override void OnStart() { }

    public override BaseUpTabSystem? GetSelfTabSystem() => this.GetSystem<DecorSystem>();
}
