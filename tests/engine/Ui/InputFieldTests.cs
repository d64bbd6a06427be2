using Xunit;

namespace Casolet.Engine.Tests.Ui;

public sealed class InputFieldTests : IDisposable
{
    readonly StageObject page = new("page");

    public void Dispose() => page.DestroyNow();

    [Theory]
    // A slow frame brings many letters at once; a flag is one sign of four characters.
    [InlineData("abcdefgh", "abcde")]
    [InlineData("ab🇳🇴cdef", "ab🇳🇴cd")]
    public void It_takes_as_many_signs_as_are_allowed(string typed, string taken)
    {
        var field = new StageObject("field", page).Add<InputField>();
        field.Limit = 5;
        field.Focus();
        Input.BeginFrame();
        Input.Write(typed);
        Stage.Step(.02);
        Assert.Equal(taken, field.Value);
        Input.BeginFrame();
    }
}
