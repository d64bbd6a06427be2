/*
 * Checks how an input field takes typed text, keys, the unfinished word of an input method, and
 * clicks elsewhere. The tests queue input in the static Input class, let Stage.Step or Unfocus
 * process it, and then compare the field's value, label or focus. Because that input is shared
 * state, they call BeginFrame before queuing and again at the end.
 */
using System.Numerics;

namespace Casolet.Engine.Tests.Ui;

public sealed class InputFieldTests : IDisposable
{
    readonly StageObject page = new("page");

    public void Dispose() => page.DestroyNow();

    [Theory]
    // The limit is five characters. A flag counts as one character.
    [InlineData("abcdefgh", "abcde")]
    [InlineData("ab🇳🇴cdef", "ab🇳🇴cd")]
    public void Input_field_accepts_no_more_characters_than_its_limit(string typed, string taken)
    {
        // The limit counts neither UTF-16 units nor code points: the flag is two code points in
        // four units, so the accepted "ab🇳🇴cd" has eight units but five characters.
        var field = new StageObject("field", page).Add<InputField>();
        field.Limit = 5;
        field.Focus();
        Input.BeginFrame();
        Input.Write(typed);
        Stage.Step(.02);
        Assert.Equal(taken, field.Value);
        Input.BeginFrame();
    }

    [Fact]
    public void Enter_takes_the_text_that_an_input_method_finishes_in_the_same_frame()
    {
        var field = new StageObject("field", page).Add<InputField>();
        var entered = "";
        field.Ended += text => entered = text;
        field.Focus();
        Input.BeginFrame();
        // The word arrives in two pieces ahead of Enter, and Ended must report both.
        Input.Write("김민");
        Input.Write("지");
        Input.Press(Key.Enter, shift: false, isRepeat: false);
        Stage.Step(.02);
        Assert.Equal("김민지", entered);
        Input.BeginFrame();
    }

    [Fact]
    public void Keys_that_edit_the_unfinished_word_of_an_input_method_do_not_change_the_rest_of_the_text()
    {
        var field = new StageObject("field", page).Add<InputField>();
        field.Focus();
        Input.BeginFrame();
        Input.Write("山田");
        Input.Composition = "花子";
        // While a composition is open, Backspace must not delete 田 and Enter must not end the
        // input. Only the finished 花 is added to the value.
        Input.Press(Key.Backspace, shift: false, isRepeat: false);
        Input.Press(Key.Enter, shift: false, isRepeat: false);
        Input.Write("花");
        Stage.Step(.02);
        Assert.Equal(("山田花", true), (field.Value, field.IsFocused));
        Input.BeginFrame();
    }

    [Fact]
    public void Letter_typed_in_the_same_frame_as_a_click_elsewhere_is_kept()
    {
        var field = new StageObject("field", page).EnsureRect().Add<InputField>();
        field.Focus();
        Input.BeginFrame();
        Input.Write("a");
        Input.Press(new(1000, 1000));
        Stage.Step(.02);
        Assert.Equal(("a", false), (field.Value, field.IsFocused));
        // Ends the press, so that it doesn't stay down for later tests.
        Input.Release(new Vector2(1000, 1000));
        Stage.Step(.02);
        Input.BeginFrame();
    }

    [Fact]
    public void Unfinished_word_of_an_input_method_is_shown_and_kept_when_the_player_clicks_elsewhere()
    {
        var field = new StageObject("field", page).Add<InputField>();
        field.Label = new StageObject("label", field.Object).EnsureRect().Add<Text>();
        field.Focus();
        Input.BeginFrame();
        Input.Write("김민");
        Input.Composition = "지";
        Stage.Step(.02);
        Assert.Equal(("김민", "김민지"), (field.Value, field.Label.Value));
        // No step follows, so Unfocus itself must move the composition into the value.
        field.Unfocus();
        Assert.Equal(("김민지", "김민지"), (field.Value, field.Label.Value));
        Input.BeginFrame();
    }
}
