using System.Globalization;
using System.Numerics;

namespace Casolet.Engine;

/// <summary>A text field with one line. Draws the text cursor and the selection; <see cref="Label"/> draws the text.</summary>
public sealed class InputField : Graphic, IPointerDown, IPointerClick
{
    const double BlinkSeconds = 0.55;

    static readonly Color caretColor = new(.31f, .65f, .55f);

    string value = "";
    string composition = "";
    int caret;
    int anchor;
    double lastChangeTime;
    bool wasCaretShown;

    [DataInclude] public Text? Label { get; set; }

    /// <summary>Shown while the text is empty.</summary>
    [DataInclude] public StageObject? Placeholder { get; set; }

    /// <summary>Shown while the field has the focus.</summary>
    [DataInclude] public StageObject? Frame { get; set; }

    /// <summary>Maximum length in characters as the player sees them: an emoji counts as one. 0 for no limit.</summary>
    public int Limit { get; set; }

    public bool IsFocused { get; private set; }

    public string Value
    {
        get => value;
        set
        {
            var text = value ?? "";
            caret = anchor = text.Length;
            Write(text);
        }
    }

    public event Action? Focused;

    public event Action<string>? Changed;

    /// <summary>Raised when the field loses the focus, for any reason.</summary>
    public event Action<string>? Ended;

    public void Focus()
    {
        if (IsFocused)
            return;
        IsFocused = true;
        Frame?.SetActive(true);
        caret = value.Length;
        anchor = 0;
        lastChangeTime = Clock.RealTime;
        Window.StartTextInput();
        Scene.Changed();
        Focused?.Invoke();
    }

    public void Unfocus()
    {
        if (!IsFocused)
            return;
        InsertComposition();
        IsFocused = false;
        Frame?.SetActive(false);
        Window.StopTextInput();
        Scene.Changed();
        Ended?.Invoke(value);
    }

    protected internal override void Created() => Frame?.SetActive(false);

    void IPointerDown.OnPointerDown(PointerEvent e)
    {
        if (!IsFocused)
            return;
        InsertComposition();
        caret = anchor = FindIndexAt(e.Position);
    }

    void IPointerClick.OnPointerClick(PointerEvent e) => Focus();

    protected internal override void Disabled() => Unfocus();

    protected internal override void Update()
    {
        if (!IsFocused)
            return;
        if (composition != Input.Composition)
            ShowComposition(Input.Composition);
        // Handle keys and texts in order: the Enter key that ends a Korean word can arrive in the same frame as the word's last syllable.
        foreach (var (key, shift, text) in Input.Typed)
            if (key != Key.None)
                Take(key, shift);
            else
                Insert(text);
        if (Input.WasPressedThisFrame && !IsHit(Hit(Input.MousePosition)))
            Unfocus();
        if (!IsFocused)
            return;
        if (Label != null && Canvas?.Root.WorldCamera is { } camera)
        {
            var place = Around(Label.Object.WorldMatrix, GetTextArea(caret, caret));
            Window.SetTextInputArea(Rect.FromCorners(camera.WorldToScreen(new(place.Min, 0)), camera.WorldToScreen(new(place.Max, 0))));
        }
        var shown = IsCaretShown;
        if (shown != wasCaretShown)
            Scene.Changed();
        wasCaretShown = shown;
    }

    protected override void Fill(DrawList list)
    {
        if (!IsFocused || Label == null)
            return;
        var place = GetTextArea(Math.Min(caret, anchor), Math.Max(caret, anchor) + composition.Length);
        if (composition.Length > 0)
            list.AddQuad(null, Label.Object.WorldMatrix, place with { Height = 4 }, default, default, (Color32)caretColor);
        else if (place.Width != 0)
            list.AddQuad(null, Label.Object.WorldMatrix, place, default, default, (Color32)caretColor.WithAlpha(.3f));
        else if (IsCaretShown)
            list.AddQuad(null, Label.Object.WorldMatrix, place with { X = place.X - 2, Width = 5 }, default, default, (Color32)caretColor);
    }

    /// <summary>Returns the area between two positions in the text, in local coordinates of the label.</summary>
    Rect GetTextArea(int from, int to)
    {
        var (x, end, height) = (GetCaretX(from), GetCaretX(to), Label!.Size * 1.2f);
        return new Rect(Math.Min(x, end), Label.Object.Rect.Center.Y - height / 2, Math.Abs(end - x), height);
    }

    bool IsCaretShown => (Clock.RealTime - lastChangeTime) % (BlinkSeconds * 2) < BlinkSeconds;

    void Take(Key key, bool shift)
    {
        switch (key)
        {
            case Key.Left or Key.Right:
                var isForward = key == Key.Right != (value.Length > 0 && IsRightToLeft(value[0]));
                MoveCaret(isForward ? After(caret) : caret > 0 ? Before(caret) : 0, shift);
                break;
            case Key.Home:
                MoveCaret(0, shift);
                break;
            case Key.End:
                MoveCaret(value.Length, shift);
                break;
            case Key.Backspace:
                if (caret == anchor && caret > 0)
                    anchor = Before(caret);
                Insert("");
                break;
            case Key.Delete:
                if (caret == anchor)
                    anchor = After(caret);
                Insert("");
                break;
            case Key.SelectAll:
                (anchor, caret) = (0, value.Length);
                break;
            case Key.Copy or Key.Cut when caret != anchor:
                Window.Clipboard = value[Math.Min(caret, anchor)..Math.Max(caret, anchor)];
                if (key == Key.Cut)
                    Insert("");
                break;
            case Key.Paste:
                Insert(Window.Clipboard.ReplaceLineEndings(" "));
                break;
            case Key.Enter:
                Unfocus();
                break;
        }
        lastChangeTime = Clock.RealTime;
        Scene.Changed();
    }

    void MoveCaret(int index, bool selects)
    {
        caret = index;
        if (!selects)
            anchor = index;
    }

    void Insert(string text)
    {
        var (from, to) = (Math.Min(caret, anchor), Math.Max(caret, anchor));
        if (Limit > 0)
            text = Begin(text, Limit - Count(value[..from]) - Count(value[to..]));
        var written = value[..from] + text + value[to..];
        caret = anchor = from + text.Length;
        lastChangeTime = Clock.RealTime;
        Write(written);
    }

    // Shows the unfinished word of an input method at the text cursor, underlined, in place of the selected text.
    void ShowComposition(string word)
    {
        if (caret != anchor && word.Length > 0)
            Insert("");
        composition = word;
        ShowText();
    }

    // Adds the unfinished word to the text, as other programs do after a click. Korean players don't finish the last syllable themselves.
    void InsertComposition()
    {
        var word = Window.FinishWordOfInputMethod();
        if (word.Length == 0 && composition.Length > 0)
        {
            word = composition;
            Window.ClearComposition();
        }
        composition = "";
        if (word.Length == 0)
            return;
        Insert(word);
        ShowText();
    }

    static int Count(string text) => new StringInfo(text).LengthInTextElements;

    /// <summary>Returns the first characters of a text, up to a maximum number. An emoji counts as one character.</summary>
    static string Begin(string text, int room) => room <= 0 ? "" : Count(text) <= room ? text : new StringInfo(text).SubstringByTextElements(0, room);

    void Write(string text)
    {
        if (value == text)
            return;
        value = text;
        ShowText();
        Changed?.Invoke(text);
    }

    void ShowText()
    {
        var shown = composition.Length == 0 ? value : value.Insert(caret, composition);
        Label?.Value = shown;
        Placeholder?.SetActive(shown.Length == 0);
        Scene.Changed();
    }

    // Returns the index after the next visible character, which can consist of several UTF-16 code units.
    int After(int index) => index >= value.Length ? value.Length : index + StringInfo.GetNextTextElementLength(value, index);

    int Before(int index)
    {
        var at = 0;
        for (var next = After(0); next < index; next = After(next))
            at = next;
        return at;
    }

    // In Arabic text, the text cursor is to the right of the character at the index or, at the end of the text, to the left of the last one.
    float GetCaretX(int index)
    {
        var middle = Label!.Object.Rect.Center.X;
        var layout = Label.Layout;
        var last = -1;
        var x = 0f;
        foreach (var character in layout.Characters)
        {
            var isRightToLeft = IsRightToLeft(Label.Value[character.Index]);
            if (character.Index == index)
                return middle + layout.Vertices[character.FirstVertex + (isRightToLeft ? 3 : 0)].Position.X;
            if (character.Index > last)
                (last, x) = (character.Index, layout.Vertices[character.FirstVertex + (isRightToLeft ? 0 : 3)].Position.X);
        }
        return middle + x;
    }

    // Includes Hebrew, Arabic and related scripts.
    static bool IsRightToLeft(char character) =>
        character is (>= '\u0590' and <= '\u08FF') or (>= '\uFB1D' and <= '\uFDFF') or (>= '\uFE70' and <= '\uFEFC');

    int FindIndexAt(Vector2 screenPoint)
    {
        if (Label == null || Canvas == null)
            return value.Length;
        var x = Canvas.ToLocal(Label.Object, screenPoint).X;
        var nearest = value.Length;
        for (var index = 0; index < value.Length; index = After(index))
            if (Math.Abs(x - GetCaretX(index)) < Math.Abs(x - GetCaretX(nearest)))
                nearest = index;
        return nearest;
    }

    Vector2 Hit(Vector2 screenPoint)
    {
        var world = Canvas?.Root.WorldCamera?.ScreenToWorld(screenPoint) ?? default;
        return new Vector2(world.X, world.Y);
    }
}
