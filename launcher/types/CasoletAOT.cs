using Casolet.Assets;
using Casolet.Platform;

namespace Casolet.Launcher;

/// <summary>Registers the models and systems of the launcher, which are needed before the game's code is loaded.</summary>
public sealed class CasoletAOT : ArchitectureModule<CasoletAOT>
{
    protected override void Init()
    {
        var container = Architecture.Current;
        container.Register(new ClBrimvaleCustomModel());
        container.Register(new BrimvaleSystem());
        container.Register(new AddressableSystem());
        container.Register(new LaunchLocaleSystem());
        container.Register(new AdsSystem());
    }
}
