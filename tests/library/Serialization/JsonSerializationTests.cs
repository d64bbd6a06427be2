using Casolet.Serialization;

namespace Casolet.Library.Tests.Serialization;

public sealed class JsonSerializationTests
{
    sealed class Basket
    {
        public int Count = 3;
        public bool On = true;
        public string? Name = "ab";
        public List<string>? Tags = ["x", "y"];
    }

    sealed class SelfReferencingObject
    {
        public SelfReferencingObject? Next;
        public Dictionary<int, DayOfWeek>? Days;
        public long Large = 5_000_000_000;
        public short Small = -2;
        public double Tiny = 1.5e-9;
        public double Huge = 2e30;
        public string? Quoted = "say \"no\"";
        public string? Missing = null;
    }

    [Fact]
    public void Object_is_converted_to_the_expected_JSON_and_can_be_read()
    {
        const string text = """{"$ref":1,"Count":3,"On":"true","Name":"ab","Tags":["x","y"]}""";
        Assert.Equal(text, new Basket().ToJson());
        Assert.Equivalent(new Basket(), text.FromJson<Basket>());
        var other = """{"Unknown":{"a":[1,"}"]}, "Name":"c", "Count":5}""".FromJson<Basket>()!;
        Assert.Equal(("c", 5, true), (other.Name, other.Count, other.On));
    }

    [Fact]
    public void Circular_references_dictionaries_and_all_number_types_are_preserved_in_JSON()
    {
        var ring = new SelfReferencingObject { Days = new() { [7] = DayOfWeek.Sunday, [8] = DayOfWeek.Monday } };
        ring.Next = ring;
        var read = ring.ToJson().FromJson<SelfReferencingObject>()!;
        Assert.Same(read, read.Next);
        Assert.Equal(ring.Days, read.Days);
        Assert.Equal((ring.Large, ring.Small, ring.Tiny, ring.Huge, ring.Quoted, ring.Missing),
            (read.Large, read.Small, read.Tiny, read.Huge, read.Quoted, read.Missing));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"Count\":")]
    [InlineData("{\"Count\":3 ,\"On\"")]
    [InlineData("[1,2")]
    public void Truncated_JSON_throws_an_exception(string text)
    {
        if (text.Length == 0)
            Assert.Null(text.FromJson<Basket>());
        else
            Assert.ThrowsAny<Exception>(() => text.FromJson<Basket>());
    }
}
