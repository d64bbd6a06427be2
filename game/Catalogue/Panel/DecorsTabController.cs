using Casolet.Decor;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>The furniture catalogue. Pages call <see cref="BaseTabMainController.CreateBlueprints"/> to fill it.</summary>
public sealed class DecorsTabController : BaseTabMainController
{
    protected override void OnStart() { }

    public override BaseUpTabSystem? GetSelfTabSystem() => this.GetSystem<DecorSystem>();
}
