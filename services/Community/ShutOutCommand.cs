using System.Data.Common;

namespace Casolet.Services.Community;

/// <summary>
/// The command with which the operator of a town bans a player. In a folder without a town it reports an error, and doesn't create a new one.
/// </summary>
static class ShutOutCommand
{
    /// <returns>The program's exit code.</returns>
    public static async Task<int> Run(string[] words)
    {
        if (words is not [var name, .. var settings] || !CommunityServer.IsPlayerName(name))
            return Fail("shut-out NAME: a player's name has 32 hexadecimal digits.");
        if (ServerSetup.CreatePublicBuilder(settings).Configuration["community:database"] is not { Length: > 0 } place)
            return Fail($"No appsettings.json in {Directory.GetCurrentDirectory()} names a town: this belongs where the server starts.");
        if (TownDatabase.IsFile(place) && !File.Exists(place))
            return Fail($"There is no {place} in {Directory.GetCurrentDirectory()}: this belongs where the server starts.");
        try
        {
            await using var database = await TownDatabase.OpenExisting(place);
            var isKnown = await new Town(database, TimeProvider.System).ShutOut(name);
            Console.WriteLine(isKnown ? $"{name} is shut out." : $"{name} is shut out, though the town doesn't know anybody of that name yet.");
            return 0;
        }
        catch (DbException problem)
        {
            return Fail($"The town can't be opened: {problem.Message}");
        }
    }

    static int Fail(string reason)
    {
        Console.Error.WriteLine(reason);
        return 1;
    }
}
