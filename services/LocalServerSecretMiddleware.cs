using Casolet.Engine;
using Microsoft.AspNetCore.Http.Features;

namespace Casolet.Services;

/// <summary>
/// Accepts only requests from the game that started this server. Requests and responses are signed with a secret that only these two programs know.
/// </summary>
sealed class LocalServerSecretMiddleware(LocalServerSecret secret)
{
    public Task Check(HttpContext context, RequestDelegate next)
    {
        var (request, headers) = (context.Request, context.Request.Headers);
        var nonce = $"{headers[LocalServerSecret.NonceHeader]}";
        var path = context.Features.GetRequiredFeature<IHttpRequestFeature>().RawTarget;
        var expected = secret.SignRequest(nonce, request.Method, context.Connection.LocalPort, path);
        if (!LocalServerSecret.AreSignaturesEqual($"{headers[LocalServerSecret.SignatureHeader]}", expected))
        {
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
            return Task.CompletedTask;
        }
        context.Response.Headers[LocalServerSecret.SignatureHeader] = secret.SignResponse(nonce);
        return next(context);
    }
}
