using System.Security.Cryptography;
using System.Text;

namespace Casolet.Engine;

/// <summary>What a program and its own server know of each other, for one run. It only ever passes through the pipe between them.</summary>
public sealed class RunSecret(string text)
{
    /// <summary>Headers: something new that the program says, and what either side makes of it with the secret.</summary>
    public const string Question = "Run-Question", Proof = "Run-Proof";

    const int Length = 32;

    readonly byte[] key = Encoding.UTF8.GetBytes(text);

    public string Text => text;

    public static RunSecret New() => new(NewQuestion());

    public static string NewQuestion() => Convert.ToHexString(RandomNumberGenerator.GetBytes(Length));

    /// <summary>Shows that the request comes from the program, and was meant for the server that listens there.</summary>
    public string ProveRequest(string question, string method, int port, string path) => Sign($"ask {question} {method} {port} {path}");

    /// <summary>Shows that the answer comes from its server.</summary>
    public string ProveAnswer(string question) => Sign($"answer {question}");

    public static bool AreSame(string proof, string expected) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(proof), Encoding.UTF8.GetBytes(expected));

    string Sign(string words) => Convert.ToHexString(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(words)));
}
