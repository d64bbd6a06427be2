namespace Casolet.Assets;

/// <summary>Obfuscates files, so that nobody reads them by accident. This isn't secure: anyone who has the program can reverse it.</summary>
public static class BinaryFileEncryptHelper
{
    const int ENCRYPT_FLAG_SIZE = 3;
    const int DECRYPT_KEY_SIZE = 32;

    static ReadOnlySpan<byte> ENCRYPT_FLAG => [0xC5, 0x10, 0x7E];

    public static byte[] EncryptData(byte[] data, string key)
    {
        var scrambled = new byte[data.Length + ENCRYPT_FLAG_SIZE];
        XorWithKey(data, scrambled, key);
        ENCRYPT_FLAG.CopyTo(scrambled.AsSpan(data.Length));
        return scrambled;
    }

    /// <summary>Returns data unchanged if it doesn't end with the flag that <see cref="EncryptData"/> appends.</summary>
    public static byte[] DecryptData(byte[] data, string key)
    {
        var length = data.Length - ENCRYPT_FLAG_SIZE;
        if (!IsMatchingFlag(data, length))
            return data;
        var plain = new byte[length];
        XorWithKey(data.AsSpan(0, length), plain, key);
        return plain;
    }

    public static bool IsMatchingFlag(byte[] data, int offset) =>
        offset >= 0 && offset <= data.Length && data.AsSpan(offset).StartsWith(ENCRYPT_FLAG);

    static void XorWithKey(ReadOnlySpan<byte> data, Span<byte> result, string key)
    {
        Span<byte> keys = stackalloc byte[DECRYPT_KEY_SIZE];
        DeriveKeyBytes(keys, key);
        for (var i = 0; i < data.Length; i++)
            result[i] = (byte)(data[i] ^ (i + keys[i % (DECRYPT_KEY_SIZE - i % 5)]) % 251);
    }

    static void DeriveKeyBytes(Span<byte> keys, string key)
    {
        if (key.Length != DECRYPT_KEY_SIZE)
            throw new ArgumentException($"Decrypt key length must be {DECRYPT_KEY_SIZE}");
        var sum = 17;
        for (var i = 0; i < keys.Length; i++)
            keys[i] = (byte)((sum += key[i]) % 253);
    }
}
