/*
 * Checks how the decoration catalogue spreads "new" marks and unlocked items through a tree of
 * tabs. The fixture feeds three small tables into the game: subtabs 20001 and 20002 lie under main
 * tab 10001, and 20003 under 10002. The tests change state through commands and read it back from
 * the raised events, the catalogue and the owned items. xUnit creates a new instance of the class
 * for each case, so no case sees the marks or unlocked items of another.
 */
using Casolet.Progression;
using Casolet.Tabs;

namespace Casolet.Game.Tests.Catalogue;

public sealed class TabTreeTests : IDisposable
{
    // The game automatically adds the tabs 21001 for all seats and 21002 for all lamps.
    readonly MinimalGameFixture home = new(
        ("PutItemUpTab", "key, id, order, getType, subTab\nLamps, 10002, 2, 3, Lamp\nSeats, 10001, 1, 3, Chair; Sofa\n"),
        ("PutItemSubTab", "key, id, belongTab, order\nSofa, 20002, Seats, 2\nChair, 20001, Seats, 1\nLamp, 20003, Lamps, 1\n"),
        ("PutItem", "key, useKey, belongTab, getType, order\nStool, 1, Chair, 3, 2\nThrone, 2, Chair, 8, 2\nBench, 3, Chair, 2, 1\n"
            + "Couch, 4, Sofa, 3, 3\nDivan, 5, Sofa, 7, 1\nCandle, 6, Lamp, 4, 1\nLost, 7, , 3, 1\n"));

    public void Dispose() => home.Dispose();

    /// <summary>
    /// lastEvents is compared in order: a bare number is a tab, + means shown and - hidden. In "+1
    /// +2 -1", item 2 keeps tab 20001 red, so just "item1-" is heard. In "+1 +4 -1", tab 20001 goes
    /// dark, but 21001 and 10001 end with + because 20002 still contains item 4.
    /// </summary>
    [Theory]
    [InlineData("+1", "20001+ item1+ 21001+ 10001+", "10001 20001 21001")]
    [InlineData("+1 +2", "item2+ 20001+", "10001 20001 21001")]
    [InlineData("+1 +2 -1", "item1-", "10001 20001 21001")]
    [InlineData("+1 -1", "item1- 20001- 21001- 10001-", "")]
    [InlineData("+1 -1 +1", "item1+ 20001+ 21001+ 10001+", "10001 20001 21001")]
    [InlineData("+1 +4 -1", "item1- 20001- 21001+ 10001- 21001+ 10001+", "10001 20002 21001")]
    [InlineData("+1 +6 -1", "item1- 20001- 21001- 10001- 21002+ 10002+", "10002 20003 21002")]
    [InlineData("-1", "", "")]
    public void Tab_has_a_red_dot_as_long_as_it_contains_new_items(string steps, string lastEvents, string redTabs)
    {
        var heard = new List<string>();
        Architecture.Current.RegisterEvent<RefreshRed>(red => heard.Add($"{(red.isTabId ? "" : "item")}{red.assetId}{(red.show ? '+' : '-')}"));
        foreach (var step in steps.Split(' '))
        {
            // Forgets the events of earlier steps, so that just those of the last step are left to
            // compare.
            heard.Clear();
            var item = int.Parse(step[1..]);
            var tab = item switch { <= 3 => 20001, <= 5 => 20002, _ => 20003 };
            var change = step[0] == '+' ? RedDotItemOperatorType.Add : RedDotItemOperatorType.Remove;
            Architecture.Current.SendCommand(new RedDotHomeDecorItemOperatorCommand(change, tab, item, true));
        }
        Assert.Equal(lastEvents, string.Join(' ', heard));
        Assert.Equal(redTabs, string.Join(' ', MinimalGameFixture.Catalogue.redTabIds.Order()));
    }

    /// <summary>
    /// Items 2, 5 and 6 are hidden until they are unlocked, while the locked item 3 is listed.
    /// Items are sorted by their order column: unlocking 5 gives "3? 5* 1 4" in tab 21001, with the
    /// orders 1, 1, 2 and 3. Item 99 has no table row, so it changes no list, but its id is still
    /// stored.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "20001: 3? 1 | 20002: 4 | 20003: | 21001: 3? 1 4 | 21002:")]
    [InlineData(20001, 3, "20001: 3* 1 | 20002: 4 | 20003: | 21001: 3* 1 4 | 21002:")]
    [InlineData(20001, 2, "20001: 3? 1 2* | 20002: 4 | 20003: | 21001: 3? 1 2* 4 | 21002:")]
    [InlineData(20002, 5, "20001: 3? 1 | 20002: 5* 4 | 20003: | 21001: 3? 5* 1 4 | 21002:")]
    [InlineData(20001, 99, "20001: 3? 1 | 20002: 4 | 20003: | 21001: 3? 1 4 | 21002:")]
    public void Unlocked_item_appears_in_its_tabs_immediately_and_after_a_restart(int tab, int item, string listed)
    {
        Architecture.Current.SendCommand(new UnlockDecorItemsCommand("Decor", tab, item, true));
        // The repeated command must not store the item a second time, which the single-element
        // lists below would reveal.
        Architecture.Current.SendCommand(new UnlockDecorItemsCommand("Decor", tab, item, true));
        Assert.Equal(listed, DescribeTabs());
        Assert.Equal(item == 0 ? [] : [item], MinimalGameFixture.Owned.UnlockedHomeDecorItem);
        MinimalGameFixture.Start();
        Assert.Equal(listed, DescribeTabs());
        Assert.Equal(item == 0 ? [] : [item], MinimalGameFixture.Owned.RedDotHomeDecorItem);
    }

    // Lists the items of all tabs. "?" marks locked items, and "*" marks new items.
    static string DescribeTabs() => string.Join(" | ", new[] { 20001, 20002, 20003, 21001, 21002 }.Select(static tab =>
        $"{tab}:" + string.Concat(MinimalGameFixture.Catalogue.GetAnyTabData(tab).subtabs!
            .Select(static thing => $" {thing.id}{(thing.getType == 2 ? "?" : "")}{(thing.showRedPoint ? "*" : "")}"))));
}
