using Casolet.Serialization;

namespace Casolet.Library.Tests.Serialization;

public sealed class BinaryFormatTests
{
    const string Example = "EFEFEFEF01000000 024964 04000000 07000000 044E616D65 03000000 026162 FFFFFFFF";

    sealed class Person
    {
        public int Id = 1;
        public string? Name;
    }

    sealed class PersonWithRenamedField
    {
        [FormerName("Name")]
        public string? Title = "none";
        public int Id = 1;
        public int Age = 30;
    }

    sealed class Pair
    {
        public List<Person?>? Left;
        public List<Person?>? Right;
        public Pair? Inner;
        public Dictionary<string, double>? Numbers;
        public DayOfWeek Day;
        public short[]? Small;
    }

    class Base
    {
        public int Inherited = 1;
    }

    sealed class Derived : Base
    {
        public int Own = 2;
    }

    sealed class Price : IBinaryStreamData
    {
        public char Currency;
        public decimal Amount;

        public void ToBytes(BinaryWriter writer)
        {
            writer.Write(Currency);
            writer.Write(Amount);
        }

        public void FromBytes(BinaryReader reader) => (Currency, Amount) = (reader.ReadChar(), reader.ReadDecimal());
    }

    public static IEnumerable<TheoryDataRow<object, string>> Values() =>
    [
        new(new Person { Id = 7, Name = "ab" }, Example),
        new(new List<int> { 5, 6 }, "EFEFEFEF01000000 02000000 05000000 06000000"),
        new(new List<int>(), "EFEFEFEF01000000 00000000"),
        new(new List<string?> { null, "a" }, "EFEFEFEF01000000 02000000 FFFFFFFF 0161"),
        new("ab", "026162"),
        new(new string('a', 200), "C801" + string.Concat(Enumerable.Repeat("61", 200))),
        new(DayOfWeek.Friday, "05000000"),
        new(new BinaryList<string> { value = ["ab", "c"] }, "EFEFEFEF01000000 02000000 026162 0163"),
        new(new BinaryNativeArray<char> { value = ['a', 'b'] }, "EFEFEFEF01000000 04000000 61006200"),
        new(new Price { Currency = '€', Amount = 1.5m }, "EFEFEFEF01000000 E282AC 0F000000 00000000 00000000 00000100"),
        new(new Derived(), "EFEFEFEF01000000 034F776E 04000000 02000000 09496E68657269746564 04000000 01000000 FFFFFFFF"),
    ];

    [Theory]
    [MemberData(nameof(Values))]
    public void Value_is_serialized_to_the_expected_bytes_and_can_be_read(object value, string expected) =>
        typeof(BinaryFormatTests).GetMethod(nameof(Check), System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Static)!
            .MakeGenericMethod(value.GetType()).Invoke(null, [value, expected]);

    static void Check<T>(T value, string expected)
    {
        var bytes = value.Serialize();
        Assert.Equal(expected.Replace(" ", ""), Convert.ToHexString(bytes));
        Assert.Equivalent(value, bytes.Deserialize<T>());
        // An object that is saved again must not become a reference to its previous copy.
        Assert.Equal(bytes, value.Serialize());
    }

    [Fact]
    public void Shared_object_is_written_once_and_is_still_shared_after_reading()
    {
        List<Person?> people = [new() { Id = 1 }, null];
        people.Add(people[0]);
        var pair = new Pair
        {
            Left = people,
            Right = people,
            Numbers = new() { ["a"] = 1.5 },
            Day = DayOfWeek.Monday,
            Small = [-2],
            Inner = new() { Left = people },
        };
        var bytes = pair.Serialize();
        Assert.Contains("055269676874 08000000 FEFEFEFE02000000".Replace(" ", ""), Convert.ToHexString(bytes));
        var read = bytes.Deserialize<Pair>()!;
        Assert.Same(read.Left, read.Right);
        Assert.Same(read.Left, read.Inner!.Left);
        Assert.Same(read.Left![0], read.Left[2]);
        Assert.Equal((1.5, DayOfWeek.Monday, -2), (read.Numbers!["a"], read.Day, read.Small![0]));

        var options = new SerializeOptions { disableSerializeRef = true };
        Assert.ThrowsAny<Exception>(() => pair.Serialize(options));
        Assert.Equal("ab", new Person { Name = "ab" }.Serialize(options).Deserialize<Person>()!.Name);
    }

    [Fact]
    public void Fields_are_matched_by_current_or_former_name_in_any_order()
    {
        var read = Bytes(Example).Deserialize<PersonWithRenamedField>()!;
        Assert.Equal(("ab", 7, 30), (read.Title, read.Id, read.Age));
        // The fields are in a different order, and one of them is unknown.
        var other = Bytes("EFEFEFEF01000000 044E616D65 03000000 026364 0158 02000000 0102 024964 04000000 09000000 FFFFFFFF").Deserialize<Person>()!;
        Assert.Equal((9, "cd"), (other.Id, other.Name));
        Assert.Equal(7, Bytes(Example).Deserialize<Person>()!.Id);
    }

    sealed class Chain
    {
        public Chain? Next = null;
        public List<Chain>? Others = null;
    }

    [Fact]
    public void Malicious_data_cannot_overflow_the_stack_or_exhaust_the_memory()
    {
        var nested = string.Concat(Enumerable.Repeat("EFEFEFEF01000000 044E657874 0F000000", 50_000));
        Assert.Throws<InvalidDataException>(() => Bytes(nested).Deserialize<Chain>());
        Assert.Throws<InvalidDataException>(() => string.Concat(Enumerable.Repeat("{\"Next\":", 20_000)).FromJson<Chain>());
        Assert.Throws<EndOfStreamException>(() => Array.Empty<byte>().Deserialize<Chain>());
        // The IDs are so large that an array with an element for each ID would need too much memory.
        var far = "EFEFEFEF01000000 064F7468657273 FF000000 EFEFEFEF02000000 20000000"
            + string.Concat(Enumerable.Range(1, 32)
                .Select(static i => $"EFEFEFEF {Convert.ToHexString(BitConverter.GetBytes(i * 1_000_000))} FFFFFFFF"))
            + "FFFFFFFF";
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Equal(32, Bytes(far).Deserialize<Chain>()!.Others!.Count);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1_000_000);
    }

    enum Large : ushort { Most = 65535 }

    enum Signed : sbyte { Least = -128 }

    [Fact]
    public void Enumerations_are_written_as_their_numbers()
    {
        Check(Large.Most, "FFFF0000");
        Check(Signed.Least, "80FFFFFF");
    }

    [Fact]
    public void Several_values_can_be_written_to_one_stream_and_read_in_order()
    {
        var stream = new MemoryStream();
        var writer = new BinaryWriter(stream);
        new Person { Id = 1 }.Serialize(writer);
        "ab".Serialize(writer);
        stream.Position = 0;
        var reader = new BinaryReader(stream);
        Assert.Equal((1, "ab"), (reader.Deserialize<Person>()!.Id, reader.Deserialize<string>()));
    }

    [Theory]
    [InlineData("abc", 192319032, -1613298440, 320964707, 1555243107)]
    public void Fixed_size_strings_have_the_expected_hash_codes(string text, int hash16, int hash32, int hash64, int hash128) =>
        Assert.Equal([hash16, hash32, hash64, hash128], (int[])
        [
            new String16(text).GetHashCode(), new String32(text).GetHashCode(),
            new String64(text).GetHashCode(), new String128(text).GetHashCode(),
        ]);

    [Fact]
    public void Fixed_size_strings_and_arrays_keep_their_content_and_reject_text_that_is_too_long()
    {
        var texts = new[] { "", "abcdef", "abcdefg", new string('x', 2046) }.Select(static text => text.ToSpanString()).ToArray();
        Assert.Equal([16, 16, 32, 4096], texts.Select(static text => text.MaxByteLength));
        Assert.Equal("060000006100620063000000" + "00000000", Convert.ToHexString(new String16("abc").ToBytes()));
        Assert.Equal("abcdefg", new String32("abcdefg").Serialize().Deserialize<String32>().ToString());
        Assert.Throws<InvalidOperationException>(() => new String16("abcdefg"));
        Assert.Equal([1L, 2, 3], new[] { 1L, 2, 3 }.ToFixedArray().ToArray());
        Assert.True(new String256("ab") == "ab" && new String256("ab") != "cd");
        Assert.False(new Array16<int>([1, 2]).Equals(new Array16<int>([1, 3])));
    }

    static byte[] Bytes(string text) => Convert.FromHexString(text.Replace(" ", ""));

    [Theory]
    [InlineData((short)-2, "FEFF")]
    [InlineData(7L, "0700000000000000")]
    [InlineData(1.5f, "0000C03F")]
    [InlineData(true, "01")]
    [InlineData("ab", "026162")]
    [InlineData(DayOfWeek.Friday, "05000000")]
    public void WriteObject_writes_a_single_value_without_its_type(object value, string expected)
    {
        var file = new MemoryStream();
        new BinaryWriter(file).WriteObject(value);
        Assert.Equal(expected, Convert.ToHexString(file.ToArray()));
        file.Position = 0;
        Assert.Equal(value, new BinaryReader(file).Read(value.GetType()));
        Assert.Equal("Not supported type: System.Decimal",
            Assert.Throws<NotSupportedException>(() => new BinaryWriter(file).WriteObject(1m)).Message);
        Assert.Throws<NotSupportedException>(() => 1m.Serialize());
    }
}
