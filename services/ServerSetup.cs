using System.Net;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.HttpOverrides;

namespace Casolet.Services;

/// <summary>Configures the web server: a public one, or a local one for a single game.</summary>
static class ServerSetup
{
    static readonly string[] secretNames = ["password", "events:key"];

    /// <summary>Whether the command line contains a password or key, which would be visible to all users of the computer.</summary>
    public static bool ContainsSecrets(string[] args) => Array.Exists(args, static word =>
        Array.Exists(secretNames, secret => word.Contains(secret, StringComparison.OrdinalIgnoreCase)));

    /// <summary>Creates a public server. Settings are read from the command line, appsettings.json and environment variables.</summary>
    public static WebApplicationBuilder CreatePublicBuilder(string[] args)
    {
        var builder = WebApplication.CreateSlimBuilder(args);
        builder.WebHost.UseKestrelHttpsConfiguration();
        // Log to standard error, because the first line of standard output must be the server's address.
        builder.Logging.ClearProviders().AddConsole(static console => console.LogToStandardErrorThreshold = LogLevel.Trace)
            .AddSimpleConsole(static line => line.TimestampFormat = ServerLog.TimeFormat).SetMinimumLevel(LogLevel.Warning);
        return builder;
    }

    /// <summary>
    /// Reads the caller's address from the headers that trusted proxies send. The setting "proxy" lists these proxies, separated by commas.
    /// </summary>
    public static void UseTrustedForwardedHeaders(WebApplication app)
    {
        var named = new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor | ForwardedHeaders.XForwardedProto };
        named.KnownProxies.Clear();
        named.KnownIPNetworks.Clear();
        foreach (var proxy in (app.Configuration["proxy"] ?? "").Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            named.KnownProxies.Add(IPAddress.Parse(proxy));
        if (named.KnownProxies.Count > 0)
            app.UseForwardedHeaders(named);
    }

    /// <summary>Handles exceptions of requests that the client aborts or sends too slowly. They are logged, but aren't server errors.</summary>
    public static async Task HandleAbortedRequests(HttpContext context, RequestDelegate next)
    {
        try
        {
            await next(context);
        }
        catch (Exception problem) when (problem is BadHttpRequestException or ConnectionResetException or OperationCanceledException)
        {
            ServerLog.Write($"{context.Request.Path} was aborted: {problem.Message}");
            if (problem is BadHttpRequestException { StatusCode: var status } && !context.Response.HasStarted)
                context.Response.StatusCode = status;
            else
                context.Abort();
        }
    }

    /// <summary>Creates a server for one game on this computer, on a free port. It ignores environment variables and settings files.</summary>
    public static WebApplicationBuilder CreateLocalBuilder(string[] args)
    {
        var builder = WebApplication.CreateEmptyBuilder(new() { Args = args });
        builder.Configuration.AddCommandLine(args);
        builder.WebHost.UseKestrelCore().ConfigureKestrel(static server => server.Listen(IPAddress.Loopback, 0));
        builder.Services.AddRoutingCore();
        return builder;
    }
}
