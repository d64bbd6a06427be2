using Casolet.Platform;

namespace Casolet.Library.Tests.Platform;

public sealed class SimpleSerializeTests
{
    [Fact]
    public void Values_of_all_supported_types_can_be_written_and_read()
    {
        object[] values =
        [
            true, (byte)200, new byte[] { 1, 2 }, 'ß', "añb".ToCharArray(), -12.50m, Math.PI, 0.1f, int.MinValue, long.MaxValue,
            (sbyte)-3, short.MinValue, new string('é', 200), uint.MaxValue, ulong.MaxValue, ushort.MaxValue,
        ];
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        foreach (var value in values)
            SimpleSerialize.WriteObject(writer, value);
        stream.Position = 0;
        using var reader = new BinaryReader(stream);
        foreach (var value in values)
            Assert.Equal(value, SimpleSerialize.ReadObject(reader));
        Assert.Equal(stream.Length, stream.Position);
    }

    [Fact]
    public void Value_is_written_as_its_type_name_and_its_bytes()
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        SimpleSerialize.WriteObject(writer, 1);
        Assert.Equal([3, (byte)'i', (byte)'n', (byte)'t', 1, 0, 0, 0], stream.ToArray());
        Assert.Equal("Cannot use BinaryWriter with Guid object",
            Assert.Throws<ArgumentException>(() => SimpleSerialize.WriteObject(writer, Guid.Empty)).Message);
    }

    [Fact]
    public void Unknown_type_name_is_read_as_null_and_truncated_data_throws_an_exception()
    {
        Assert.Null(SimpleSerialize.ReadObject(new BinaryReader(new MemoryStream([4, (byte)'g', (byte)'u', (byte)'i', (byte)'d']))));
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        SimpleSerialize.WriteObject(writer, new byte[100]);
        Assert.Throws<EndOfStreamException>(() => SimpleSerialize.ReadObject(new BinaryReader(new MemoryStream(stream.ToArray()[..50]))));
    }
}
