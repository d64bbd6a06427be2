using System.IO.Hashing;
using System.Numerics;

namespace Casolet.Engine.Tests.Graphics;

public sealed class TextureTests
{
    // These checksums of the pixels come from the decoder of the Mesa graphics drivers.
    [Theory]
    [InlineData(TextureFormat.Astc4x4, 4, 0xC3F5A517)]
    [InlineData(TextureFormat.Astc5x5, 5, 0x5B2E1E24)]
    [InlineData(TextureFormat.Astc6x6, 6, 0x249756B1)]
    [InlineData(TextureFormat.Astc8x8, 8, 0xD12AB321)]
    public void ASTC_blocks_are_decoded_exactly_like_by_the_reference_decoder(TextureFormat format, int side, uint sum)
    {
        var texture = new Texture(32 * side, 32 * side, format);
        texture.SetRawData(MakeBlocks(side, 32 * 32));
        Assert.Equal(sum, Crc32.HashToUInt32(texture.Pixels));
    }

    internal static byte[] MakeBlocks(int side, int count)
    {
        byte[] plainColor = [0xFC, 0xFD, 255, 255, 255, 255, 255, 255];
        var chance = new Random(side);
        var blocks = new byte[count * AstcBlock.Bytes];
        for (var i = 0; i < count; i++)
        {
            // Most random blocks are invalid, so repeat until one is valid.
            var block = blocks.AsSpan(i * AstcBlock.Bytes, AstcBlock.Bytes);
            do
                chance.NextBytes(block);
            while (AstcCodec.Unpack(block.ToArray(), side, side, side).AsSpan().IndexOfAnyExcept((byte)0, (byte)255) < 0);
            if (i % 8 == 0)
                plainColor.CopyTo(block);
        }
        return blocks;
    }

    [Theory]
    [InlineData(TextureFormat.Rgba32, 7 * 5 * 4)]
    [InlineData(TextureFormat.Argb32, 7 * 5 * 4)]
    [InlineData(TextureFormat.Astc4x4, 2 * 2 * 16)]
    [InlineData(TextureFormat.Astc6x6, 2 * 1 * 16)]
    public void Raw_texture_data_must_have_the_right_length_and_can_be_read_back(TextureFormat format, int length)
    {
        var texture = new Texture(7, 5, format);
        var data = Enumerable.Range(0, length).Select(static i => (byte)i).ToArray();
        texture.SetRawData(data);
        Assert.Equal(data, texture.GetRawData());
        Assert.Throws<ArgumentException>(() => texture.SetRawData(data.AsSpan(1)));
        Assert.Throws<ArgumentException>(() => texture.SetRawData([.. data, 0]));
        Assert.Equal(data, texture.GetRawData());

        texture.ApplyAndFreePixels();
        Assert.Throws<InvalidOperationException>(texture.GetRawData);
    }

    [Fact]
    public void ARGB_texture_data_is_converted_to_RGBA_pixels()
    {
        var texture = new Texture(1, 1, TextureFormat.Argb32);
        texture.SetRawData([4, 1, 2, 3]);
        Assert.Equal([1, 2, 3, 4], texture.Pixels);
    }

    [Fact]
    public void PNG_file_is_decoded_to_the_same_pixels_that_were_encoded()
    {
        byte[] pixels = [255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 64, 32, 0, 128];
        var file = new Texture(2, 2, pixels).EncodePng();
        Assert.Equal(pixels, Texture.Decode(file).Pixels);
        Assert.Equal(pixels, Texture.DecodeInBackground(file).Pixels);
        Assert.Throws<FormatException>(() => Texture.Decode([1, 2, 3]));
    }

    [Fact]
    public void Textures_packed_into_an_atlas_do_not_overlap_and_keep_their_order()
    {
        var chance = new Random(3);
        var pictures = Enumerable.Range(1, 40).Select(i => new Texture(chance.Next(1, 90), chance.Next(1, 90)) { Name = $"{i}" }).ToArray();
        for (var i = 0; i < pictures.Length; i++)
            pictures[i].Pixels.AsSpan().Fill((byte)(i + 1));
        var (atlas, places) = TexturePacker.Pack(pictures, 2, 512)!.Value;
        var seen = atlas.Pixels.Where(static (_, i) => i % 4 == 0).GroupBy(static color => color)
            .ToDictionary(static group => group.Key, static group => group.Count());
        for (var i = 0; i < pictures.Length; i++)
        {
            var place = places[i];
            var corner = Vector2.Round(place.Min * atlas.Size);
            Assert.Equal(pictures[i].Size, Vector2.Round(place.Max * atlas.Size) - corner);
            Assert.Equal(pictures[i].Width * pictures[i].Height, seen[(byte)(i + 1)]);
            Assert.Equal(i + 1, atlas.Pixels[(int)(corner.Y * atlas.Width + corner.X) * 4]);
            var padded = new Rect(place.X, place.Y, place.Width + 1.9f / atlas.Width, place.Height + 1.9f / atlas.Height);
            Assert.DoesNotContain(places, other => other != place && other.Overlaps(padded));
        }
        Assert.Null(TexturePacker.Pack(pictures, 2, 256));
    }
}
