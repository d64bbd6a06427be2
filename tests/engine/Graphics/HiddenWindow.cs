using Xunit;

namespace Casolet.Engine.Tests.Graphics;

/// <summary>Really draws, where nobody sees it: no screen is needed.</summary>
public sealed class HiddenWindow : IDisposable
{
    public HiddenWindow() => Window.Open(new WindowOptions("tests", 270, 480) { IsHidden = true });

    public void Dispose() => Window.Close();
}

[CollectionDefinition(nameof(HiddenWindow))]
public sealed class HiddenWindowCollection : ICollectionFixture<HiddenWindow>;
