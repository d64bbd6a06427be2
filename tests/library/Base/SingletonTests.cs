using Casolet.Base;

namespace Casolet.Library.Tests.Base;

public sealed class SingletonTests : IDisposable
{
    readonly TestFolder folder = new();

    sealed class Lamp : StagehandSingleton<Lamp>
    {
        public int InitCount { get; private set; }
        public override void Init() => InitCount++;
    }

    sealed class CountingSettings : BaseSettingAsset<CountingSettings>
    {
        public int Reads { get; private set; }
        public override void OnCreatedRuntime() => Reads++;
    }

    // Only one test uses this class, so that the settings aren't loaded before that test.
    sealed class TestSettingsReader : IScriptableObjectReader<TestSettingsReader, SettingAsset>
    {
        public override string ScriptableObjectAssetNameInResources => "SettingAsset";
        public override string SubGameScriptableObjectAssetNameInResources => "SubGameSettingAsset";
    }

    public void Dispose()
    {
        Lamp.Instance?.Object.DestroyNow();
        Initializer.InitLoader();
        folder.Dispose();
    }

    [Fact]
    public void Singleton_is_created_once_under_Boot_and_not_again_after_it_was_destroyed()
    {
        var lamp = Lamp.Instance!;
        Assert.Same(lamp, Lamp.Instance);
        Assert.Equal(("Boot/Lamp", 1), (lamp.Object.Path, lamp.InitCount));
        Assert.Same(Pages.Persistent, lamp.Object.Page);
        lamp.Object.DestroyNow();
        Assert.Null(Lamp.Instance);
        Initializer.InitLoader();
        Assert.NotSame(lamp, Lamp.Instance);
        Assert.NotNull(Lamp.Instance);
    }

    [Fact]
    public void Second_instance_of_a_singleton_on_a_page_is_destroyed()
    {
        var first = new StageObject("holder").Add<Lamp>();
        var around = new StageObject("around");
        new StageObject("second", around).Add<Lamp>();
        Stage.Step(0.02);
        Assert.Same(first, Assert.Single(Pages.GetAll<Lamp>()));
        Assert.Same(first, Lamp.Instance);
        Assert.False(around.Exists());
    }

    [Fact]
    public void Settings_are_read_from_resources_and_then_overridden_by_the_streaming_assets()
    {
        var (resources, streaming) = (Resources.Folder, Application.StreamingAssetsPath);
        try
        {
            Resources.Folder = Application.StreamingAssetsPath = folder.Path;
            Assert.Null(TestSettingsReader.ScriptableObject);
            File.WriteAllText(folder["SettingAsset.asset"], "SettingAsset { GameName=\"Main\" }");
            File.WriteAllText(folder["SubGameSettingAsset.asset"],
                "SettingAsset { GameName=\"Sub\" RootFolder=\"r\" channels=[{channelType=Vivo appID=\"v\"}] }");
            Resources.Folder = folder.Path;
            var settings = TestSettingsReader.ScriptableObject!;
            Assert.Equal(("Sub", VTLanguage.English, true), (settings.GameName, settings.Language, settings.IsStaging));

            File.WriteAllText(folder["settingasset.json"],
                """{ "BuildTime": "b", "ResLoadFrom": 2, "CDNBaseUrl": "https://cdn", "DeployTarget": 2, "Language": 15 }""");
            TestSettingsReader.ResetToStreamingAssetJson();
            Assert.Equal("https://cdn/r/b/", settings.GetBaseUrl());
            Assert.Equal(("v", VTLanguage.German, "Sub"), (settings.GetCurrent()!.appID, settings.Language, settings.GameName));
        }
        finally
        {
            (Resources.Folder, Application.StreamingAssetsPath) = (resources, streaming);
        }
    }

    [Fact]
    public void OnCreatedRuntime_is_called_at_every_access_to_the_settings()
    {
        _ = CountingSettings.Instance;
        _ = CountingSettings.Instance;
        Assert.Equal(3, CountingSettings.Instance.Reads);
    }
}
