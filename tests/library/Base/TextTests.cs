using Casolet.Base;

namespace Casolet.Library.Tests.Base;

public sealed class TextTests
{
    [Fact]
    public void Numbers_are_read_the_same_in_every_language()
    {
        Assert.Equal([1.5f, -2], "1.5;-2".ToFloatArray(';'));
        Assert.Throws<FormatException>(() => "1,2,,3".ToIntArray(","));
        Assert.True(StringUtils.TryParseInt(" (42) ", out var whole) && whole == -42);
        Assert.True(StringUtils.TryParseFloat("1,000.5", out var number) && number == 1000.5f);
    }

    [Theory]
    [InlineData(EncryptType.C, "0123456789abcdef01234567", "12345678")]
    [InlineData(EncryptType.C, "0123456789abcdef", "12345678")]
    [InlineData(EncryptType.T, "0123456789abcdef", "fedcba9876543210")]
    [InlineData(EncryptType.N, "", "")]
    public void Encrypted_text_can_be_decrypted(EncryptType type, string key, string iv)
    {
        const string text = "Zuhause ist's am schönsten 🏡";
        var secret = CryptUtils.Encrypt(text, key, iv, type.ToString());
        Assert.Equal(type == EncryptType.N, secret == text);
        Assert.Equal(text, CryptUtils.Decrypt(secret, key, iv, type));
        Assert.Equal("", CryptUtils.Encrypt(text, key, iv, "7"));
    }

    [Fact]
    public void MD5_and_CRC32_digests_have_the_standard_values()
    {
        Assert.Equal("25F9E794323B453885F5181F1B624D0B", CryptUtils.Md5("123456789"));
        Assert.Equal(unchecked((int)0xCBF43926), CryptUtils.CRC32("123456789"));
        Assert.Equal("Jjn0yw==", CryptUtils.CRC32Base64("123456789"));
    }
}
