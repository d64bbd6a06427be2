using System.Globalization;

namespace Casolet.Services;

/// <summary>Writes messages with the current time to standard error, for the operator of the server.</summary>
static class ServerLog
{
    public const string TimeFormat = "yyyy-MM-dd HH:mm:ss ";

    public static void Write(string line) => Console.Error.WriteLine(DateTime.Now.ToString(TimeFormat, CultureInfo.InvariantCulture) + line);
}
