/*
 * Builds a character and picks random clothes for it. Make loads the skeleton called name and
 * prepares its dress-up controller. CreateRandomOutfit chooses the tabs of the wardrobe and then
 * one row and color for each; equal seeds give equal choices as long as the tables stay the same.
 */
using System.Numerics;
using Casolet.Config;
using Casolet.State;
using Casolet.Tabs;
using Casolet.Wearers;

namespace Casolet.Gallery;

/// <summary>Creates characters in random clothes from the whole wardrobe.</summary>
static class DressedByDice
{
    static readonly string[] always = ["SubTab_FullSet", "Faces", "Skins", "Socks", "Shoes"];

    public static DressUpSwitchController Make(string name, Vector2 at, float scale)
    {
        var thing = new StageObject(name) { LocalPosition = new(at - new Vector2(0, 3.75f * scale), 0), LocalScale = new(scale, scale, 1) };
        var figure = thing.Add<SkeletonRenderer>();
        figure.Data = BuiltContent.Load<SkeletonData>($"Boneweave/{name}/{name}.skeleton");
        var dresser = thing.Add<DressUpSwitchController>();
        dresser.skeletonRenderer = figure;
        dresser.CreateCustomSkin();
        return dresser;
    }

    public static List<DressUpSystemInfo> CreateRandomOutfit(Random dice)
    {
        // One outfit in three has a dress, the others a top and a bottom.
        List<string> tabs = [.. always, .. dice.Next(3) == 0 ? ["Dresses"] : (string[])["Tops", "Bottoms"]];
        if (dice.Next(5) < 3)
            tabs.Add("Hats");
        if (dice.Next(4) == 0)
            tabs.Add("Glasses");
        if (dice.Next(4) == 0)
            tabs.Add("Stickers");
        return [.. tabs.Select(Any)];

        DressUpSystemInfo Any(string tab)
        {
            var rows = DressAssetsTemplateByte.Instance!.Lis("").Where(row => row.belongTab == tab).ToArray();
            // A tab without rows would throw here.
            var row = rows[dice.Next(rows.Length)];
            var colors = tab == "SubTab_FullSet" ? HairColorConfigTemplateByte.Instance!.Tem(row.key)!.colors : row.colors;
            // Without colors the base color is used. With a base color and three others, the base
            // color comes up in half the cases and each other in a sixth.
            var color = colors.Length == 0 || dice.Next(2) == 0 && row.baseColor.Length > 0 ? row.baseColor : colors[dice.Next(colors.Length)];
            return new(Architecture.Current.SendQuery(new DressUpTabIntIdQuery(tab)), row.id, color);
        }
    }
}
