using System.Data.Common;

namespace Casolet.Services.Community;

/// <summary>The console command that bans a player from a community server. It must be run in the server's folder.</summary>
static class BanCommand
{
    /// <returns>The program's exit code.</returns>
    public static async Task<int> Run(string[] words)
    {
        if (words is not [var name, .. var settings] || !CommunityServer.IsPlayerName(name))
            return Fail("Usage: shut-out NAME, where NAME is the player's name of 32 hexadecimal digits.");
        if (ServerSetup.CreatePublicBuilder(settings).Configuration["community:database"] is not { Length: > 0 } place)
            return Fail($"No appsettings.json in {Directory.GetCurrentDirectory()} sets a town database. Run this command in the server's folder.");
        if (TownDatabase.IsFile(place) && !File.Exists(place))
            return Fail($"There is no {place} in {Directory.GetCurrentDirectory()}. Run this command in the server's folder.");
        try
        {
            await using var database = await TownDatabase.OpenExisting(place);
            var isKnown = await new Town(database, TimeProvider.System).Ban(name);
            Console.WriteLine(isKnown ? $"{name} is shut out." : $"{name} is shut out, but no player with this name exists yet.");
            return 0;
        }
        catch (DbException problem)
        {
            return Fail($"The town's database can't be opened: {problem.Message}");
        }
    }

    static int Fail(string reason)
    {
        Console.Error.WriteLine(reason);
        return 1;
    }
}
