/*
 * Pins down the binary format of the save records and what its reader tolerates. Some tests write
 * records and read them back; others feed handmade bytes to the reader, so that old or foreign
 * files are covered without the writer. Such bytes start with a header whose third number is the
 * count of fields, followed by fields that Field builds from key, length and value.
 */
using System.Numerics;
using Casolet.Core;
using Casolet.Serialization;
using Casolet.State;
using Casolet.Wearers;

namespace Casolet.Game.Tests.State;

public sealed class RecordSerializationTests
{
    /// <summary>
    /// Spaces and line breaks are only for the eye, as Bytes drops them: first the header with its
    /// count of six, then one field per line, in the order that the writer must keep.
    /// </summary>
    const string Settings = """
        EFEFEFEF 01000000 06000000
        2013 8A70 06000000 05312E322E30
        87BEB0FB 01000000 00
        AFEA3B2B 01000000 01
        43C6E4CF 01000000 01
        861A5573 01000000 00
        9BDB739A 08000000 07456E676C697368
        """;

    // A new setting may only add bytes to the file. The bytes of the existing settings must not change.
    [Fact]
    public void Binary_format_of_the_settings_does_not_change()
    {
        var record = new SettingModelBinaryObject { AppVersion = "1.2.0", IsOnSound = true, IsOnMusic = true, Language = "English" };
        var bytes = record.SerializeFast();
        Assert.Equal(Bytes(Settings), bytes);
        Assert.Equal(bytes, record.SerializeFastGeneric());
        var read = bytes.DeserializeToSettingModelBinaryObject();
        Assert.Equal(("1.2.0", "", true, true, false, "English"),
            (read.AppVersion, read.ResourceVersion, read.IsOnSound, read.IsOnMusic, read.IsOnShake, read.Language));
    }

    [Fact]
    public void Unknown_fields_are_skipped_and_missing_fields_keep_their_defaults()
    {
        // An unknown field with three bytes, followed by the number of diamonds.
        var bytes = Bytes("EFEFEFEF 01000000 02000000 01020304 03000000 AABBCC").Concat(Field("Diamond", 7)).ToArray();
        // The reader must use the length of 3 to get past the unknown key. Otherwise it would take
        // AABBCC for the start of the next field and miss the diamonds.
        var record = bytes.DeserializeToGameModelBinaryObject();
        Assert.Equal(7, record.Diamond);
        Assert.Empty(record.GuideTypes);
    }

    [Fact]
    public void Field_with_a_changed_type_does_not_damage_the_other_fields()
    {
        // Two values don't fit their fields: a number for a bool, and a long for an int.
        byte[] bytes =
        [
            .. Bytes("EFEFEFEF 01000000 04000000"),
            .. Field("IsGetFirstSceneOnline", 1), .. Field("Ticket", 1), .. Field("Diamond", 5_000_000_000), .. Field("Level", 9),
        ];
        var record = bytes.DeserializeToGameModelBinaryObject();
        // The literal 1 picks the int overload, four bytes for a bool, and 5_000_000_000 the long
        // one, eight bytes for an int. Both fields stay at false and 0, while Ticket and Level,
        // which follow them, prove that the reader still finds the next field.
        Assert.Equal((false, 1, 0, 9), (record.IsGetFirstSceneOnline, record.Ticket, record.Diamond, record.Level));
    }

    [Fact]
    public void Room_keeps_all_its_items_when_serialized_and_nulls_are_left_out()
    {
        // Lies on the second level, with a child on the third. The 100 letters é take 200 bytes in
        // UTF-8, so a length that confuses characters with bytes would show.
        var cup = new PutItemBinaryObject("5_100_101", 100, 101, Degree.TwoSeventy, new Vector3(1, -2, 3.5f))
        {
            Children = [new() { Uid = new string('é', 100) }],
        };
        var room = new DecorRoomBinaryObject
        {
            RoomKey = "Room1",
            FloorBinaryObject = new() { ItemData = [new() { Uid = "table", Children = [cup] }, null!, new() { Uid = "bed" }] },
        };
        var read = room.SerializeFast().DeserializeToDecorRoomBinaryObject();
        Assert.Null(read.CarpetBinaryObject);
        Assert.Equal(["table", "bed"], read.FloorBinaryObject!.ItemData!.Select(static item => item.Uid));
        var child = read.FloorBinaryObject.ItemData![0].Children![0];
        Assert.Equal(("5_100_101", 100, Degree.TwoSeventy, new Vector3(1, -2, 3.5f)), (child.Uid, child.IndexX, child.Degree, child.WorldPosition));
        Assert.Equal(cup.Children[0].Uid, child.Children![0].Uid);
    }

    [Fact]
    public void Dictionaries_enums_and_skins_are_deserialized_correctly()
    {
        // Entry 4 has no value and must be left out, or Assert.Single would find two entries.
        var pets = new PetModelBinaryObject { petsDressUpData = new() { [3] = new() { dressAsset = [new(112007, 41, "#FF00AA")] }, [4] = null! } };
        var outfit = Assert.Single(pets.SerializeFast().DeserializeToPetModelBinaryObject().petsDressUpData!);
        Assert.Equal((3, "#FF00AA"), (outfit.Key, outfit.Value.dressAsset[0].color));
        var game = new GameModelBinaryObject { GuideTypes = [GuideType.ClickCommunity, (GuideType)999] };
        Assert.Equal(game.GuideTypes, game.SerializeFast().DeserializeToGameModelBinaryObject().GuideTypes);
        var skin = new SkinInfo { slots = new() { [2] = new() { attachments = new() { ["arm"] = new() { textureName = "a" } } } } };
        Assert.Null(skin.SerializeFastGeneric().DeserializeFastGeneric<SkinInfo>().slots[2].attachments["arm"].atlasRegionInfo);
        var codec = WrapperTypeResolver.DeserializeToWrapper<SkinInfo>(skin.SerializeFastGeneric())!;
        Assert.Equal((WrapperTypeResolver.GetWrapperType<SkinInfo>(), "a"), (codec.GetType(), codec.Value.slots[2].attachments["arm"].textureName));
    }

    [Fact]
    public void Truncated_or_too_deeply_nested_records_cause_an_error()
    {
        var bytes = new DecorRoomBinaryObject { FloorBinaryObject = new() { ItemData = [new() { Uid = "table" }] } }.SerializeFast();
        // Each shorter piece, even the empty one, must fail with an IOException or a type derived
        // from it, such as EndOfStreamException. InvalidDataException isn't derived from it and
        // wouldn't pass.
        for (var length = 0; length < bytes.Length; length++)
            Assert.ThrowsAny<IOException>(() => bytes[..length].DeserializeToDecorRoomBinaryObject());
        var deep = new PutItemBinaryObject();
        // Wraps the innermost item 500 times. Writing is part of the asserted call too, so the
        // InvalidDataException may come from either direction.
        for (var i = 0; i < 500; i++)
            deep = new() { Children = [deep] };
        Assert.Throws<InvalidDataException>(() => new CarpetBinaryObject { ItemData = [deep] }.SerializeFast().DeserializeToCarpetBinaryObject());
    }

    static byte[] Field(string name, int value) => Field(name, BitConverter.GetBytes(value));

    static byte[] Field(string name, long value) => Field(name, BitConverter.GetBytes(value));

    /// <summary>
    /// The key is the 32-bit FNV-1a hash of the name, taken over its UTF-16 units, and relies on
    /// the multiplication wrapping around. Key and length take four bytes each, so the field for
    /// Diamond with the int 7 has 12 bytes, and one with a long has 16.
    /// </summary>
    static byte[] Field(string name, byte[] value) =>
    [
        .. BitConverter.GetBytes(name.Aggregate(2166136261u, static (hash, sign) => (hash ^ sign) * 16777619)),
        .. BitConverter.GetBytes(value.Length),
        .. value,
    ];

    /// <summary>
    /// An odd number of hex digits makes FromHexString throw.
    /// </summary>
    static byte[] Bytes(string text) => Convert.FromHexString(string.Concat(text.Where(char.IsAsciiHexDigit)));
}
