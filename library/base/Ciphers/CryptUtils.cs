/*
 * Computes MD5 and CRC32 checksums of bytes, texts and files, and encrypts texts with TripleDES or
 * AES in CBC mode. Encrypting turns the text into UTF-8 bytes, XORs them, runs the cipher and
 * writes Base64. Decrypting takes the same steps backwards, so a change on one side needs its
 * mirror on the other. Both ciphers share one helper that sets the key and disposes the algorithm.
 */
using System.Buffers.Binary;
using System.IO.Hashing;
using System.Security.Cryptography;
using System.Text;

namespace Casolet.Base;

public enum EncryptType
{
    /// <summary>TripleDES.</summary>
    C = 1,

    /// <summary>AES.</summary>
    T = 2,

    /// <summary>No encryption.</summary>
    N = 3,
}

/// <summary>Hashes, checksums and text encryption. The caller provides all keys.</summary>
public static partial class CryptUtils
{
    // Don't change these values: texts that are already encrypted couldn't be decrypted anymore.
    static readonly (byte Even, byte Odd) tripleDesXorKey = (0x5A, 0xC3);
    static readonly (byte Even, byte Odd) aesXorKey = (0x96, 0x3C);

    /// <summary>
    /// The result is 32 uppercase hex digits, so ignore case when comparing it with lowercase
    /// hashes.
    /// </summary>
    public static string Md5(byte[] bytes) => Convert.ToHexString(MD5.HashData(bytes));

    public static string Md5(string text, Encoding? encoding = null) => Md5((encoding ?? Encoding.UTF8).GetBytes(text));

    public static string Md5FromFile(string filePath)
    {
        using var file = File.OpenRead(filePath);
        return Convert.ToHexString(MD5.HashData(file));
    }

    /// <summary>Calculates the hash on a background thread. The callback runs on the main thread and receives null after an error.</summary>
    public static void Md5Asyn(byte[] bytes, Action<string?>? onfinished) => BackgroundJob.Run(() => Md5(bytes), onfinished);

    /// <summary>
    /// The file is read on the calling thread, so a read error is thrown here instead of giving the
    /// callback null.
    /// </summary>
    public static void Md5FromFileAsyn(string filePath, Action<string?>? onfinished) => Md5Asyn(File.ReadAllBytes(filePath), onfinished);

    /// <summary>
    /// The cast keeps all 32 bits, so checksums from 0x80000000 up become negative: 0xFFFFFFFF
    /// gives -1.
    /// </summary>
    public static int CRC32(byte[] bytes) => (int)Crc32.HashToUInt32(bytes);

    public static int CRC32(string text, Encoding? encoding = null) => CRC32((encoding ?? Encoding.UTF8).GetBytes(text));

    public static int CRC32FromFile(string filePath) => (int)AssetBundle.CalculateChecksum(filePath);

    public static string CRC32Base64(byte[] bytes) => ToBase64(CRC32(bytes));

    public static string CRC32Base64(string text, Encoding? encoding = null) => ToBase64(CRC32(text, encoding));

    public static string CRC32Base64FromFile(string filePath) => ToBase64(CRC32FromFile(filePath));

    /// <summary>
    /// N returns the content as it is, without Base64. An undefined type such as (EncryptType)9
    /// reaches the last case and doesn't throw.
    /// </summary>
    public static string Encrypt(string content, string pw, string iv, EncryptType type) => type switch
    {
        EncryptType.C => EncryptC(content, pw, iv),
        EncryptType.T => EncryptT(content, pw, iv),
        EncryptType.N => content,
        _ => "",
    };

    public static string Decrypt(string content, string pw, string iv, EncryptType type) => type switch
    {
        EncryptType.C => DecryptC(content, pw, iv),
        EncryptType.T => DecryptT(content, pw, iv),
        EncryptType.N => content,
        _ => "",
    };

    /// <summary>
    /// Enum.Parse is case-sensitive and throws for an unknown name. It also takes numbers: "2"
    /// selects AES, just like "T".
    /// </summary>
    public static string Encrypt(string content, string pw, string iv, string encryptType) =>
        Encrypt(content, pw, iv, Enum.Parse<EncryptType>(encryptType));

    public static string Decrypt(string content, string pw, string iv, string decryptType) =>
        Decrypt(content, pw, iv, Enum.Parse<EncryptType>(decryptType));

    public static string EncryptC(string content, string pw, string iv) =>
        Convert.ToBase64String(TripleDESEncrypt(Scramble(Encoding.UTF8.GetBytes(content), tripleDesXorKey), pw, iv));

    public static string DecryptC(string content, string pw, string iv) =>
        Encoding.UTF8.GetString(Scramble(TripleDESDecrypt(Convert.FromBase64String(content), pw, iv), tripleDesXorKey));

    public static string EncryptT(string content, string pw, string iv) =>
        Convert.ToBase64String(AESEncrypt(Scramble(Encoding.UTF8.GetBytes(content), aesXorKey), pw, iv));

    public static string DecryptT(string content, string pw, string iv) =>
        Encoding.UTF8.GetString(Scramble(AESDecrypt(Convert.FromBase64String(content), pw, iv), aesXorKey));

    /// <summary>
    /// EncryptCbc pads with PKCS7 by default, so data of any length works, and 8 bytes become 16.
    /// The IV must have 8 characters, one TripleDES block.
    /// </summary>
    public static byte[] TripleDESEncrypt(byte[] data, string key, string iv) =>
        Use(TripleDES.Create(), Three(key), cipher => cipher.EncryptCbc(data, Encoding.ASCII.GetBytes(iv)));

    public static byte[] TripleDESDecrypt(byte[] data, string key, string iv) =>
        Use(TripleDES.Create(), Three(key), cipher => cipher.DecryptCbc(data, Encoding.ASCII.GetBytes(iv)));

    /// <summary>
    /// The key must have 16, 24 or 32 characters, for AES-128, AES-192 or AES-256. The IV must have
    /// 16.
    /// </summary>
    public static byte[] AESEncrypt(byte[] data, string key, string iv) =>
        Use(Aes.Create(), key, cipher => cipher.EncryptCbc(data, Encoding.ASCII.GetBytes(iv)));

    public static byte[] AESDecrypt(byte[] data, string key, string iv) =>
        Use(Aes.Create(), key, cipher => cipher.DecryptCbc(data, Encoding.ASCII.GetBytes(iv)));

    // TripleDES needs a key of 24 bytes. If the key has only 16 bytes, append the first 8 bytes again.
    static string Three(string key) => key.Length == 16 ? key + key[..8] : key;

    static byte[] Use(SymmetricAlgorithm cipher, string key, Func<SymmetricAlgorithm, byte[]> work)
    {
        using (cipher)
        {
            // Set inside the using block, so that the cipher is disposed even if the key's length
            // is invalid and this line throws.
            cipher.Key = Encoding.ASCII.GetBytes(key);
            return work(cipher);
        }
    }

    // XORs the bytes with two alternating keys. Applying it twice restores the original bytes.
    static byte[] Scramble(byte[] bytes, (byte Even, byte Odd) with)
    {
        // Overwrites the array, so callers pass one that was just created. With tripleDesXorKey,
        // 0x41 0x42 becomes 0x1B 0x81.
        for (var i = 0; i < bytes.Length; i++)
            bytes[i] ^= i % 2 == 0 ? with.Even : with.Odd;
        return bytes;
    }

    static string ToBase64(int checksum)
    {
        Span<byte> bytes = stackalloc byte[4];
        // A fixed byte order gives the same text on every machine. Checksum 1 becomes 01 00 00 00,
        // and so AQAAAA==.
        BinaryPrimitives.WriteInt32LittleEndian(bytes, checksum);
        return Convert.ToBase64String(bytes);
    }
}
