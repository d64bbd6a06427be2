using System.Globalization;

namespace Casolet.Services;

/// <summary>What whoever looks after the server should know, and when it was.</summary>
static class Journal
{
    public const string TimeFormat = "yyyy-MM-dd HH:mm:ss ";

    public static void Write(string line) => Console.Error.WriteLine(DateTime.Now.ToString(TimeFormat, CultureInfo.InvariantCulture) + line);
}
