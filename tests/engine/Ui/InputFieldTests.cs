using Xunit;

namespace Casolet.Engine.Tests.Ui;

public sealed class InputFieldTests : IDisposable
{
    readonly StageObject page = new("page");

    public void Dispose() => page.DestroyNow();

    [Theory]
    // After a slow frame, many characters arrive together. A flag is one character, though it consists of four UTF-16 code units.
    [InlineData("abcdefgh", "abcde")]
    [InlineData("ab🇳🇴cdef", "ab🇳🇴cd")]
    public void Input_field_accepts_no_more_characters_than_its_limit(string typed, string taken)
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
