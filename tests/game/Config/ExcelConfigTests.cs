/*
 * Runs the startup load actions against a replaced file reader that records the requested paths,
 * then checks their number, the first and last of them, and the log.
 */
using Casolet.Config;

namespace Casolet.Game.Tests.Config;

public sealed class ExcelConfigTests
{
    [Fact]
    public void Startup_loads_37_tables_in_order_and_continues_after_a_missing_one()
    {
        using var log = new LogWatch();
        var asked = new List<string>();
        var bundled = TableFiles.ReadBundled;
        TableFiles.ReadBundled = path =>
        {
            asked.Add(path);
            // Four zero bytes are a row count of 0, so the table is empty; null on the third
            // request causes both expected log lines.
            return asked.Count == 3 ? null : new byte[4];
        };
        try
        {
            ExcelConfig.GetActionList().ForEach(static load => load());
        }
        finally
        {
            TableFiles.ReadBundled = bundled;
        }
        Assert.Equal(37, asked.Distinct().Count());
        Assert.Equal("Configs/PutItemTemplateByte.rtb", asked[0]);
        Assert.Equal("Configs/RewardConfigTemplateByte.rtb", asked[^1]);
        Assert.Equal(["EventConfigTemplateByte.rtb not be FOUND!", "Error bytes data!"], log.Lines);
    }
}
