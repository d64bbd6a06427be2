using Casolet.Config;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Library.Tests;
using Casolet.Progression;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Tables;
using Casolet.Tabs;

namespace Casolet.Game.Tests.Catalogue;

/// <summary>Starts the game for a new player, with small data tables from the test.</summary>
sealed class MinimalGameFixture : IDisposable
{
    readonly TestFolder folder = new();

    public MinimalGameFixture(params (string Table, string Text)[] tables)
    {
        AppEnvironment.ResourceVersion = static () => "0001";
        var build = new TableBuilder();
        foreach (var (table, text) in tables)
            build.Add(table + ".csv", text);
        var files = build.Write();
        PutItemTemplateByte.ReloadByBytes(files["PutItemTemplateByte"]);
        PutItemUpTabTemplateByte.ReloadByBytes(files["PutItemUpTabTemplateByte"]);
        PutItemSubTabTemplateByte.ReloadByBytes(files["PutItemSubTabTemplateByte"]);
        UpgradeConfigTemplateByte.ReloadByBytes(files["UpgradeConfigTemplateByte"]);
        Start();
    }

    public static GameModel Progress => Architecture.Current.GetModel<GameModel>();

    public static UnlockedItemModelBinaryObject Owned => Architecture.Current.GetModel<UnlockedItemModel>().SerializerData;

    public static DecorSystem Catalogue => Architecture.Current.GetSystem<DecorSystem>();

    /// <summary>Simulates a start of the game, which loads the saved data.</summary>
    public static void Start()
    {
        Architecture.Reset();
        var game = Architecture.Current;
        game.Register(new ArchiveManager());
        game.Register(new SettingModel());
        game.Register(new GameModel());
        game.Register(new UnlockedItemModel());
        game.Register(new TabCacheIngModel());
        game.Register(new FriendWishModel());
        game.Register(new DecorSystem());
        game.Register(new UpgradeSystem());
        game.Register(new UnlockedItemSystem());
    }

    public void Dispose()
    {
        Architecture.Reset();
        PutItemTemplateByte.ReloadByBytes(new byte[4]);
        PutItemUpTabTemplateByte.ReloadByBytes(new byte[4]);
        PutItemSubTabTemplateByte.ReloadByBytes(new byte[4]);
        UpgradeConfigTemplateByte.ReloadByBytes(new byte[4]);
        folder.Dispose();
    }
}
