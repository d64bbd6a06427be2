using System.Globalization;

namespace Casolet.Services;

/// <summary>Writes messages with the current time to standard error, for the operator of the server.</summary>
static class ServerLog
{
    public const string TimeFormat = "yyyy-MM-dd HH:mm:ss ";

    public static void Write(string line)
    {
        try
        {
            Console.Error.WriteLine(DateTime.Now.ToString(TimeFormat, CultureInfo.InvariantCulture) + line);
        }
        catch (IOException)
        {
            // The terminal was closed, or the log is a file and the disk is full. The server must continue without the log.
        }
    }
}
