using System.Security.Cryptography;
using System.Text;

namespace Casolet.Engine;

/// <summary>A secret shared by the program and its local server, new for each run. It is never sent over the network, only through a pipe.</summary>
public sealed class RunSecret(string text)
{
    /// <summary>HTTP headers: a random value for each request, and its signature with the secret.</summary>
    public const string Question = "Run-Question", Proof = "Run-Proof";

    const int Length = 32;

    readonly byte[] key = Encoding.UTF8.GetBytes(text);

    public string Text => text;

    public static RunSecret New() => new(NewQuestion());

    public static string NewQuestion() => Convert.ToHexString(RandomNumberGenerator.GetBytes(Length));

    /// <summary>Signs a request, to prove that it comes from the program and is meant for the server at this port.</summary>
    public string ProveRequest(string question, string method, int port, string path) => Sign($"ask {question} {method} {port} {path}");

    /// <summary>Signs a response, to prove that it comes from the program's server.</summary>
    public string ProveAnswer(string question) => Sign($"answer {question}");

    public static bool AreSame(string proof, string expected) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(proof), Encoding.UTF8.GetBytes(expected));

    string Sign(string words) => Convert.ToHexString(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(words)));
}
