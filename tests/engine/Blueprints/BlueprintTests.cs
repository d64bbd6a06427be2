/*
 * Checks that blueprint and data asset texts become the right objects, and that mistakes in them
 * are reported with their place. Make parses a text, looks up reused parts in the dictionary parts
 * and creates the objects. The component classes here exist to be filled from such texts, so their
 * field names and default values are part of what the tests expect. Each created root is destroyed
 * at the end of its test.
 */
using System.Numerics;

namespace Casolet.Engine.Tests.Blueprints;

/// <summary>
/// The names and their order appear in the expected error message "is not one of Calm, Merry".
/// </summary>
public enum Mood { Calm, Merry }

[DataInclude]
public struct Gift
{
    public string Name;
    public int Count;
}

public class Panel : Component
{
    /// <summary>
    /// The field is private, yet blueprints set it by its exact name, mClose. Close makes the
    /// result readable for the tests.
    /// </summary>
    [DataInclude] StageObject? mClose;

    public StageObject? Close => mClose;
    public Mood Mood { get; set; }
    public List<Gift> Gifts { get; set; } = [];
    /// <summary>
    /// The default differs from the 1 in Kit/Button and the 7 in the override, so a test can tell
    /// where a value came from.
    /// </summary>
    public float Speed { get; set; } = 3;
    public StageObject? CloseButtonWhenCreated { get; private set; }

    /// <summary>
    /// Keeps what mClose held at this moment, which proves that references are resolved before
    /// Created runs.
    /// </summary>
    protected internal override void Created() => CloseButtonWhenCreated = mClose;
}

public sealed class Caption : Panel
{
    public string Text { get; set; } = "";
    public Caption[] Others { get; set; } = [];
}

public sealed class WeatherData : DataAsset
{
    public float Rain { get; set; } = 0.5f;
    public List<Gift> Gifts { get; set; } = [];
}

public sealed class BlueprintTests
{
    static readonly Dictionary<string, string> parts = new()
    {
        ["Kit/Button"] = """
            param label="" tint=Calm
            Button size=200,100
              + Panel mood=$tint speed=1 mClose=Label
              Label
                + Caption text=$label
            """,
    };

    /// <summary>
    /// The lookup returns null for an unknown part name, which leads to the error "there is no part
    /// or template".
    /// </summary>
    static StageObject Make(string text) => Blueprint.Parse("test.blueprint", text, parts.GetValueOrDefault).Instantiate();

    [Fact]
    public void Reused_blueprints_accept_parameters_and_overrides_and_resolve_their_own_references()
    {
        var root = Make("""
            // A window with two buttons
            Window size=900,1200
              + Panel mClose=Ok/Label gifts=[{name="Tea set" count=2} {name=Cake}]
              Ok = Kit/Button label="OK" tint=Merry at=0,-40
                + Panel speed=7 mClose=none
                Label turn=90
              Other = Kit/Button label="No, thanks"
              Title anchor=top
                + Caption text="a \"b\"" others=[Ok/Label, Other/Label]
            """);
        var panel = root.Get<Panel>()!;
        var ok = root.Find("Ok")!;
        Assert.Same(ok.Find("Label"), panel.CloseButtonWhenCreated);
        // Cake has no count in the text, so it keeps the 0 of a new struct.
        Assert.Equal([("Tea set", 2), ("Cake", 0)], panel.Gifts.Select(gift => (gift.Name, gift.Count)));
        // Merry reached the panel through the parameter tint, while speed=7 replaced the part's
        // own 1.
        Assert.Equal((Mood.Merry, 7f), (ok.Get<Panel>()!.Mood, ok.Get<Panel>()!.Speed));
        // A "+ Panel" line below a reused part changes the panel that the part already has, and
        // adds no second one.
        Assert.Single(ok.Components);
        Assert.Null(ok.Get<Panel>()!.Close);
        // The part's mClose=Label means the label inside the same copy, not that of the other
        // button.
        Assert.Same(root.Find("Other/Label"), root.Find("Other")!.Get<Panel>()!.Close);
        Assert.Equal("OK", ok.Find("Label")!.Get<Caption>()!.Text);
        Assert.Equal(90, ok.Find("Label")!.LocalEuler.Z);
        Assert.Equal(new Vector2(200, 100), ok.Size);
        // The list names objects, but the property holds captions: each path is turned into the
        // component of the required type on that object.
        Assert.Equal(["OK", "No, thanks"], root.Find("Title")!.Get<Caption>()!.Others.Select(other => other.Text));
        Assert.Equal(3, root.Find("Title")!.Get<Caption>()!.Speed);
        root.DestroyNow();
    }

    [Fact]
    public void Instances_of_a_blueprint_do_not_share_their_lists()
    {
        var blueprint = Blueprint.Parse("test", "A\n  + Panel gifts=[{name=Cake}]");
        var first = blueprint.Instantiate();
        // If both instances held the blueprint's own list, clearing it here would leave the second
        // one empty.
        first.Get<Panel>()!.Gifts.Clear();
        var second = blueprint.Instantiate();
        Assert.Single(second.Get<Panel>()!.Gifts);
        first.DestroyNow();
        second.DestroyNow();
    }

    [Theory]
    [InlineData("A\n  + Pannel", "test.blueprint(2): there is no component Pannel")]
    [InlineData("A\n  + Panel moood=Merry", "test.blueprint(2): Panel has no field \"moood\"")]
    [InlineData("A\n\n  + Panel mood=Sad", "test.blueprint(3): \"Sad\" is not one of Calm, Merry")]
    [InlineData("A\n  + Panel mClose=B", "test.blueprint(2): there is no object \"B\"")]
    [InlineData("A\n  B sise=3", "test.blueprint(2): an object has no property \"sise\"")]
    [InlineData("A\n  + Panel gifts=[{name=x}", "test.blueprint(2): the list or record that starts here has no closing")]
    [InlineData("A = Kit/Knob", "test.blueprint(1): there is no part or template \"Kit/Knob\"")]
    [InlineData("A\n\n  B = Kit/Button tint=Sad", "test.blueprint(3): \"Sad\" is not one of Calm, Merry")]
    [InlineData("part P\n  P = P\nA = P", "contains itself")]
    public void Mistakes_in_a_blueprint_are_reported_with_file_and_line(string text, string told)
    {
        // Make both parses and instantiates, so it does not matter which of the two steps finds
        // the mistake. Blank lines count, and a bad parameter value is reported at the line that
        // passes it, not inside the part.
        var problem = Assert.Throws<DataTextException>(() => Make(text));
        Assert.Contains(told, problem.Message);
    }

    [Fact]
    public void Data_asset_keeps_the_default_values_of_missing_fields()
    {
        var data = (WeatherData)DataAsset.Parse("Data/Rainy.asset", "WeatherData {\n  gifts=[\n    {name=Umbrella count=1}\n  ]\n}");
        // The name comes from the file name without folder and extension, and Rain keeps its
        // initial value because the text does not mention it.
        Assert.Equal(("Rainy", 0.5f, 1), (data.Name, data.Rain, data.Gifts.Count));
    }
}
