using Casolet.Game.Tests.Content;
using Casolet.Launcher;

namespace Casolet.Game.Tests.Ui;

public sealed class LaunchScreenTests : IClassFixture<GameFixture>
{
    [Fact]
    public void Launch_screen_is_omitted_if_its_images_cannot_be_loaded()
    {
        var (source, parent) = (Engine.Assets.Source, new StageObject("Parent"));
        Engine.Assets.Source = (type, path) => path.Contains("Atlas") ? null : source(type, path);
        Assert.Null(LaunchResourceUtil.InstantiateDump("AOT/LaunchBlueprint.blueprint", parent));
        Engine.Assets.Source = source;
        Assert.NotNull(LaunchResourceUtil.InstantiateDump("AOT/LaunchBlueprint.blueprint", parent));
        parent.Destroy();
    }
}
