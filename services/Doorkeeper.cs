using Casolet.Engine;
using Microsoft.AspNetCore.Http.Features;

namespace Casolet.Services;

/// <summary>
/// Accepts only requests from the game that started this server. Both sides prove in each message that they know the secret of this run.
/// </summary>
sealed class Doorkeeper(RunSecret secret)
{
    public Task Check(HttpContext context, RequestDelegate next)
    {
        var (request, headers) = (context.Request, context.Request.Headers);
        var question = $"{headers[RunSecret.Question]}";
        var path = context.Features.GetRequiredFeature<IHttpRequestFeature>().RawTarget;
        if (!RunSecret.AreSame($"{headers[RunSecret.Proof]}", secret.ProveRequest(question, request.Method, context.Connection.LocalPort, path)))
        {
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
            return Task.CompletedTask;
        }
        context.Response.Headers[RunSecret.Proof] = secret.ProveAnswer(question);
        return next(context);
    }
}
