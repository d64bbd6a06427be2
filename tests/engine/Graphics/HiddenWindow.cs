namespace Casolet.Engine.Tests.Graphics;

/// <summary>An invisible window for tests that render on the GPU.</summary>
public sealed class HiddenWindow : IDisposable
{
    public HiddenWindow() => Window.Open(new WindowOptions("tests", 270, 480) { IsHidden = true });

    public void Dispose() => Window.Close();
}

[CollectionDefinition(nameof(HiddenWindow))]
public sealed class HiddenWindowCollection : ICollectionFixture<HiddenWindow>;
