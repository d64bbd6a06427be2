using Casolet.Base;

namespace Casolet.Config;

/// <summary>The numbers by which the town lives.</summary>
static class TownRules
{
    /// <summary>0 where there is no number.</summary>
    public static int Number(string key) => int.TryParse(ParaConfigTemplateByte.Instance?.Tem(key)?.para, out var number) ? number : 0;

    public static List<int> Numbers(string key) =>
    [
        .. (ParaConfigTemplateByte.Instance?.Tem(key)?.para ?? "").Split(';')
            .Select(static text => int.TryParse(text, out var number) ? number : 0),
    ];

    /// <summary>From the one to the other, both included.</summary>
    public static int Between(string least, string most, Random? dice = null) =>
        (dice ?? Random.Shared).Next(Number(least), Math.Max(Number(least), Number(most)) + 1);

    /// <summary>They fall alike on every phone, at each start.</summary>
    public static Random DiceOf(string? player) => new(CryptUtils.CRC32(player ?? ""));
}
