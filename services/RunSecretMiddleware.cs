using Casolet.Engine;
using Microsoft.AspNetCore.Http.Features;

namespace Casolet.Services;

/// <summary>
/// Accepts only requests from the game that started this server. Requests and responses are signed with a secret that only these two programs know.
/// </summary>
sealed class RunSecretMiddleware(RunSecret secret)
{
    public Task Check(HttpContext context, RequestDelegate next)
    {
        var (request, headers) = (context.Request, context.Request.Headers);
        var nonce = $"{headers[RunSecret.NonceHeader]}";
        var path = context.Features.GetRequiredFeature<IHttpRequestFeature>().RawTarget;
        if (!RunSecret.AreSignaturesEqual($"{headers[RunSecret.SignatureHeader]}", secret.SignRequest(nonce, request.Method, context.Connection.LocalPort, path)))
        {
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
            return Task.CompletedTask;
        }
        context.Response.Headers[RunSecret.SignatureHeader] = secret.SignResponse(nonce);
        return next(context);
    }
}
