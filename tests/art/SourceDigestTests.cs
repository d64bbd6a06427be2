/*
 * Checks that source code is compared by its meaning: formatting, comments and code that isn't
 * used must not count as changes. The first test edits sample files and compares their digests,
 * the second edits a clothing list and compares the definition found for one garment. In both, a
 * row gives the text to replace, its replacement and whether the result must change.
 */
namespace Casolet.Art.Tests;

public class SourceDigestTests
{
    // Sample source files. The scene uses the lamp in the folder Cottage, but not the one with the same name in Forest.
    static readonly Dictionary<string, string> files = new()
    {
        ["scenes/Evening.cs"] = """
            using Casolet.Things;
            namespace Casolet.Scenes;
            static class Evening
            {
                const string Sign = "To  the // lake";
                static Shape Draw() => new Ground("\"", ' ', [4, 5]).Add(Cottage.Lamps.Small(2, 3)); // warm
            }
            """,
        ["things/Cottage/Lamps.cs"] =
            "namespace Casolet.Things.Cottage;\nstatic class Lamps { public static Shape Small(int x, int y) => Ball(x, y); }",
        ["things/Forest/Lamps.cs"] =
            "namespace Casolet.Things.Forest;\nstatic class Lamps { public static Shape Small(int x, int y) => Cone(x, y); }",
    };

    /// <summary>
    /// A few rows need care. The text "// lake" is inside a string, so changing it counts, while
    /// the single quotation mark in a changed comment must not open a string. A trailing comma
    /// after the 5 is only formatting, but (23) is another argument list than (2, 3). Cone is in
    /// the lamp that the scene doesn't use, so its edit is ignored until the scene itself switches
    /// to Forest.
    /// </summary>
    [Theory]
    [InlineData("(2, 3)", "(\r\n        2,\n\n        3)", false)]
    [InlineData("Cottage.Lamps.Small", "Cottage\n    .Lamps // of brass\n    .Small", false)]
    [InlineData("[4, 5]", "[\n    4, // [m]\n    5, // [m]\n]", false)]
    [InlineData("static Shape", "static\n    Shape", false)]
    [InlineData(" // warm", "", false)]
    [InlineData("// warm", "// \"Forest.Lamps", false)]
    [InlineData("static class Evening", "/// <summary>Isn't Forest.Lamps.</summary>\nstatic class Evening", false)]
    [InlineData("Cone(x, y)", "Cone(y, x)", false)]
    [InlineData("Ball(x, y)", "Ball(x,\n    y)", false)]
    [InlineData("Ball(x, y)", "Ball(y, x)", true)]
    [InlineData("(2, 3)", "(23)", true)]
    [InlineData("To  the", "To the", true)]
    [InlineData("// lake", "// sea", true)]
    [InlineData("' '", "'\t'", true)]
    [InlineData("Cottage.Lamps.Small", "Forest.Lamps.Small", true)]
    public void Source_digest_ignores_formatting_comments_and_unused_code(string before, string after, bool changes)
    {
        var edited = files.ToDictionary(static file => file.Key, file => file.Value.Replace(before, after));
        // Fails if the text to replace occurs in none of the files; otherwise, rows that expect no
        // change would pass without testing anything.
        Assert.NotEqual(files, edited);
        Assert.Equal(changes, Digest(files) != Digest(edited));

        static string Digest(Dictionary<string, string> files) =>
            Sources.DigestOf(files.ToDictionary(static file => file.Key, static file => Sources.Read(file.Value)), ["scenes/Evening.cs"], ["things"]);
    }

    /// <summary>
    /// Other hats, the group's name and new entries before the beret must not affect it, although
    /// they are in the same list or even the same group. Only its own arguments do.
    /// </summary>
    [Theory]
    [InlineData("Hats.Beret(Felt(2), 0xE2766A)", "Hats.Beret(\n        Felt(2),\n        0xE2766A)", false)]
    [InlineData("Hats.Cap", "Hats.Crown", false)]
    [InlineData("Hats.Bow", "Hats.Crown", false)]
    [InlineData("(\"Artist\", [", "(\"Painter\", [new(\"Smock\", Kind.Top, Tops.Smock), ", false)]
    [InlineData("Felt(2)", "Felt(3)", true)]
    [InlineData("0xE2766A", "0xF6C455", true)]
    public void Source_of_a_garment_changes_only_if_its_own_list_entry_changes(string before, string after, bool changes)
    {
        const string list = """
            [
                Hat("Cap", Hats.Cap),
                ("Artist", [Hat("Beret", behind => Hats.Beret(Felt(2), 0xE2766A)), Hat("Bow", Hats.Bow)]),
            ]
            """;
        Assert.Contains(before, list);
        Assert.Equal(changes, Entry(list) != Entry(list.Replace(before, after)));

        // The code is normalized before the search, so line breaks within the entry don't matter.
        // Single also requires that Beret is defined exactly once.
        static string Entry(string list) => Assert.Single(SceneRenderer.FindClothingDefinitions(Sources.GetNormalizedCode(list))["Beret"]);
    }
}
