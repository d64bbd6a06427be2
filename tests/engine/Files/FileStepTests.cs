/*
 * Checks which exceptions FileStep.Do waits out and which it passes on at once. Patience is
 * static, so Dispose puts back the value from before the test.
 */
using Xunit;

namespace Casolet.Engine.Tests.Files;

public sealed class FileStepTests : IDisposable
{
    // The exceptions that .NET throws on Windows while another program uses a file.
    static readonly Exception inUse = new IOException("", unchecked((int)0x80070020)), isDenied = new UnauthorizedAccessException();

    readonly TimeSpan before = FileStep.Patience;

    public void Dispose() => FileStep.Patience = before;

    [Fact]
    public void A_file_that_others_look_into_is_waited_for_and_nothing_else_is()
    {
        FileStep.Patience = TimeSpan.MaxValue;
        Assert.Equal(3, TriesUntilDone(inUse, isDenied));
        // Endless patience must not matter here: a missing file throws although waiting is
        // allowed.
        Assert.Throws<FileNotFoundException>(() => TriesUntilDone(new FileNotFoundException()));

        FileStep.Patience = TimeSpan.Zero;
        Assert.Same(inUse, Assert.Throws<IOException>(() => TriesUntilDone(inUse)));
    }

    static int TriesUntilDone(params Exception[] refusals)
    {
        var tries = 0;
        // The counter rises before the throw, hence the index tries - 1.
        return FileStep.Do(() => tries++ < refusals.Length ? throw refusals[tries - 1] : tries);
    }
}
