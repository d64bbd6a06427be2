using System.Net;

namespace Casolet.Engine;

/// <summary>The body of an HTTP request. Sends the data in parts, to report the progress of the upload.</summary>
/// <param name="partSent">Called after each part that the system has accepted for sending.</param>
sealed class UploadContent(byte[] body, Action partSent) : HttpContent
{
    const int PartBytes = 16 << 10;

    protected override bool TryComputeLength(out long length)
    {
        length = body.Length;
        return true;
    }

    protected override Task SerializeToStreamAsync(Stream stream, TransportContext? context) =>
        SerializeToStreamAsync(stream, context, CancellationToken.None);

    protected override async Task SerializeToStreamAsync(Stream stream, TransportContext? context, CancellationToken cancel)
    {
        for (var start = 0; start < body.Length; start += PartBytes)
        {
            await stream.WriteAsync(body.AsMemory(start, Math.Min(PartBytes, body.Length - start)), cancel);
            partSent();
        }
    }
}
