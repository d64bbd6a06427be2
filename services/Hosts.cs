using System.Net;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.HttpOverrides;

namespace Casolet.Services;

/// <summary>The two ways in which the program runs.</summary>
static class Hosts
{
    static readonly string[] secrets = ["password", "events:key"];

    /// <summary>Everybody on this computer can read its command lines.</summary>
    public static bool ShowsSecrets(string[] args) => Array.Exists(args, static word =>
        Array.Exists(secrets, secret => word.Contains(secret, StringComparison.OrdinalIgnoreCase)));

    /// <summary>All settings may also stand in appsettings.json or in the environment.</summary>
    public static WebApplicationBuilder ForEverybody(string[] args)
    {
        var builder = WebApplication.CreateSlimBuilder(args);
        builder.WebHost.UseKestrelHttpsConfiguration();
        // The first line of the output is the address.
        builder.Logging.ClearProviders().AddConsole(static console => console.LogToStandardErrorThreshold = LogLevel.Trace)
            .AddSimpleConsole(static line => line.TimestampFormat = Journal.TimeFormat).SetMinimumLevel(LogLevel.Warning);
        return builder;
    }

    /// <summary>Who calls, when others hand their requests on: only a proxy that the settings name is believed. Commas part several.</summary>
    public static void BelieveProxies(WebApplication app)
    {
        var named = new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor | ForwardedHeaders.XForwardedProto };
        named.KnownProxies.Clear();
        named.KnownIPNetworks.Clear();
        foreach (var proxy in (app.Configuration["proxy"] ?? "").Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            named.KnownProxies.Add(IPAddress.Parse(proxy));
        if (named.KnownProxies.Count > 0)
            app.UseForwardedHeaders(named);
    }

    /// <summary>Who hangs up, or sends too slowly, is no fault of this program.</summary>
    public static async Task BearInterruptions(HttpContext context, RequestDelegate next)
    {
        try
        {
            await next(context);
        }
        catch (Exception problem) when (problem is BadHttpRequestException or ConnectionResetException or OperationCanceledException)
        {
            Journal.Write($"{context.Request.Path} was cut off: {problem.Message}");
            if (problem is BadHttpRequestException { StatusCode: var status } && !context.Response.HasStarted)
                context.Response.StatusCode = status;
            else
                context.Abort();
        }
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
