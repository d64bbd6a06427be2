using System.Net;

namespace Casolet.Services;

/// <summary>The two ways in which the program runs.</summary>
static class Hosts
{
    /// <summary>All settings may also stand in appsettings.json or in the environment.</summary>
    public static WebApplicationBuilder ForEverybody(string[] args)
    {
        var builder = WebApplication.CreateSlimBuilder(args);
        builder.WebHost.UseKestrelHttpsConfiguration();
        // The first line of the output is the address.
        builder.Logging.ClearProviders().AddConsole(static console => console.LogToStandardErrorThreshold = LogLevel.Trace).SetMinimumLevel(LogLevel.Warning);
        return builder;
    }

    /// <summary>Nothing around it, such as a variable for other servers, changes where it listens: on a port that it finds itself.</summary>
    public static WebApplicationBuilder Beside(string[] args)
    {
        var builder = WebApplication.CreateEmptyBuilder(new() { Args = args });
        builder.Configuration.AddCommandLine(args);
        builder.WebHost.UseKestrelCore().ConfigureKestrel(static server => server.Listen(IPAddress.Loopback, 0));
        builder.Services.AddRoutingCore();
        return builder;
    }
}
