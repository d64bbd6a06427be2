using System.Security.Cryptography;
using System.Text;

namespace Casolet.Engine;

/// <summary>A secret shared by the program and its local server, new for each run. It is never sent over the network, only through a pipe.</summary>
public sealed class LocalServerSecret(string text)
{
    public const string NonceHeader = "Run-Question", SignatureHeader = "Run-Proof";

    const int Length = 32;

    readonly byte[] key = Encoding.UTF8.GetBytes(text);

    public string Text => text;

    public static LocalServerSecret New() => new(CreateNonce());

    public static string CreateNonce() => Convert.ToHexString(RandomNumberGenerator.GetBytes(Length));

    /// <summary>Creates the signature that the local server requires for a request.</summary>
    public string SignRequest(string nonce, string method, int port, string path) => Sign($"ask {nonce} {method} {port} {path}");

    /// <summary>Creates the signature that proves that a response comes from the local server.</summary>
    public string SignResponse(string nonce) => Sign($"answer {nonce}");

    public static bool AreSignaturesEqual(string signature, string expected) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(signature), Encoding.UTF8.GetBytes(expected));

    string Sign(string words) => Convert.ToHexString(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(words)));
}
