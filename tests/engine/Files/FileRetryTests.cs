/*
 * Checks which exceptions FileRetry.Do retries and when it gives up. The timeout is static, so it
 * is saved per test and put back in Dispose.
 */
namespace Casolet.Engine.Tests.Files;

public sealed class FileRetryTests : IDisposable
{
    // The exceptions that .NET throws on Windows while another program uses a file.
    static readonly Exception inUse = new IOException("", unchecked((int)0x80070020)), accessDenied = new UnauthorizedAccessException();

    readonly TimeSpan before = FileRetry.Timeout;

    public void Dispose() => FileRetry.Timeout = before;

    [Fact]
    public void File_operation_is_retried_only_while_another_program_uses_the_file()
    {
        FileRetry.Timeout = TimeSpan.MaxValue;
        Assert.Equal(3, CountTriesUntilDone(inUse, accessDenied));
        Assert.Throws<FileNotFoundException>(() => CountTriesUntilDone(new FileNotFoundException()));

        // With no time to wait, the first refusal must come out as the same exception object.
        FileRetry.Timeout = TimeSpan.Zero;
        Assert.Same(inUse, Assert.Throws<IOException>(() => CountTriesUntilDone(inUse)));
    }

    static int CountTriesUntilDone(params Exception[] refusals)
    {
        var tries = 0;
        // Two refusals throw on tries 1 and 2, so try 3 returns 3.
        return FileRetry.Do(() => tries++ < refusals.Length ? throw refusals[tries - 1] : tries);
    }
}
