/*
 * Checks how text becomes positioned characters: Bidi and LineBreaks are tested on their own, the
 * rest through TextLayout, whose Build fills Characters and Vertices. Order, side and lines are
 * read from the x positions of the vertices, and LinesOf turns such positions back into lines.
 * Fonts loads from the built content, which therefore has to exist. One test replaces the shared
 * FontChain.Default and has to put it back.
 */
using Casolet.Tests;

namespace Casolet.Engine.Tests.Texts;

public sealed class TextLayoutTests
{
    // Capital letters stand for Hebrew, which is written from right to left.
    [Theory]
    [InlineData("abc DEF ghi", "abc FED ghi", 0)]
    [InlineData("ABC def GHI", "IHG def CBA", 1)]
    [InlineData("car (CAR) 12", "car (RAC) 12", 0)]
    [InlineData("CAR 12, 34!", "!34 ,12 RAC", 1)]
    [InlineData("ABC (def) 5%", "5% (def) CBA", 1)]
    // These texts contain invisible characters that change the writing direction.
    [InlineData("!١\u202B)1", "!1(١\u202B", 0)]
    [InlineData("a \u2067B c\u2069 d", "a \u2067c B\u2069 d", 0)]
    public void Text_with_mixed_writing_directions_is_displayed_in_the_right_order(string written, string seen, int level)
    {
        // Letters are mapped by their distance from A, so D becomes U+05D3. One code per char
        // keeps the indexes of written, codes and levels equal.
        var codes = written.Select(static sign => char.IsAsciiLetterUpper(sign) ? 0x5D0 + sign - 'A' : sign).ToArray();
        var levels = Bidi.Levels(codes, ref level);
        var order = Bidi.GetVisualOrder(levels);
        // Odd levels run from right to left, where brackets are mirrored to keep enclosing their
        // text: in "ABC (def) 5%" the reordered ")def(" is shown as "(def)".
        var mirrored = order.Select(i => levels[i] % 2 == 1 ? written[i] switch { '(' => ')', ')' => '(', var sign => sign } : written[i]);
        Assert.Equal(seen, string.Concat(mirrored));
    }

    [Theory]
    [InlineData("a cosy home", "a |cosy |home")]
    [InlineData("tea-time (now)", "tea-|time |(now)")]
    [InlineData("3,5 kg or 10%", "3,5 |kg |or |10%")]
    [InlineData("Bonjour ! «Oui» ?", "Bonjour ! |«Oui» ?")]
    [InlineData("$(12.50)/month, No.5", "$(12.50)/|month, |No.5")]
    [InlineData("wait…what?yes", "wait…|what?|yes")]
    [InlineData("🇩🇪🇫🇷👍🏽", "🇩🇪|🇫🇷|👍🏽")]
    [InlineData("「きょう」はー", "「きょ|う」|はー")]
    [InlineData("好\u00A0的 好", "好\u00A0的 |好")]
    [InlineData("好的家。再", "好|的|家。|再")]
    [InlineData("고양이(3마리)를 봤어요, ㅋㅋㅋ!", "고양이(3마리)를 |봤어요, |ㅋㅋㅋ!")]
    [InlineData("ใน\u200Bบ้าน", "ใน\u200B|บ้าน")]
    [InlineData("เล็ก ๆ หน่อย", "เล็ก ๆ |หน่อย")]
    [InlineData("one\ntwo", "one\n|two")]
    public void Line_breaks_follow_the_rules_of_each_language(string text, string parts)
    {
        var signs = text.EnumerateRunes().ToArray();
        var breaks = LineBreaks.Find(Array.ConvertAll(signs, static sign => sign.Value));
        // breaks[i] is true if a line can break before character i.
        var found = string.Concat(signs.Select((sign, i) => i > 0 && breaks[i] ? $"|{sign}" : $"{sign}"));
        Assert.Equal(parts, found);
    }

    [Fact]
    public void Text_that_needs_several_fonts_is_drawn_completely_and_in_the_right_order()
    {
        // No letter occurs twice, so Distinct below merges only the glyphs of one letter.
        const string text = "ab好بتcd";
        var fonts = Fonts("Quicksand-Bold", "SourceHanSansSC-Bold", "NotoSansArabic-Bold");
        var layout = new TextLayout();
        layout.Build(text, new(fonts, 20, TextAlignment.Center), new(400, 100), default, null);
        var seen = layout.Characters.ToArray().OrderBy(character => layout.Vertices[character.FirstVertex].Position.X);
        // An Arabic letter can consist of several glyphs.
        Assert.Equal("ab好تبcd", string.Concat(seen.Select(static character => text[character.Index]).Distinct()));
    }

    [Theory]
    [InlineData("بيت", true, true)]
    [InlineData("بيت", false, false)]
    [InlineData("home", true, false)]
    public void Right_to_left_text_is_aligned_to_the_right_only_if_it_wraps(string text, bool wraps, bool isAtTheRight)
    {
        var fonts = Fonts("Quicksand-Bold", "NotoSansArabic-Bold");
        var layout = new TextLayout();
        layout.Build(text, new(fonts, 20, TextAlignment.Left) { Wraps = wraps }, new(400, 100), default, null);
        // Each row asks for Left, yet the wrapping Arabic word has to go to the right.
        Assert.All(layout.Vertices.ToArray(), corner => Assert.Equal(isAtTheRight, corner.Position.X > 0));
    }

    [Fact]
    public void Visible_characters_of_a_text_do_not_move_while_the_others_appear()
    {
        const string text = "a word that wraps";
        var style = new TextStyle(Fonts("Quicksand-Bold"), 20, TextAlignment.Center);
        var (whole, part) = (new TextLayout(), new TextLayout());
        whole.Build(text, style, new(60, 100), default, null);
        // On a single line, the test couldn't show that an incomplete word already stands on its
        // final line.
        Assert.True(whole.LineCount > 1);
        for (var length = 0; length <= text.Length; length++)
        {
            // The last argument limits how many characters appear, from none to the whole text.
            // Centering by the visible part would shift the letters at each step, so lines have to
            // be placed by their full width. The layout is reused and must keep nothing from the
            // previous build.
            part.Build(text, style, new(60, 100), default, null, length);
            Assert.Equal(whole.Characters.ToArray().Where(character => character.Index < length), part.Characters.ToArray());
            Assert.Equal(whole.Vertices[..part.Vertices.Length].ToArray(), part.Vertices.ToArray());
        }
    }

    /// <summary>
    /// Rows without an alignment are centered. With Left, the network text fills its first line and
    /// breaks within a sentence, whereas the gardener text breaks after its first sentence.
    /// </summary>
    [Theory]
    [InlineData("You haven't saved your changes. Leave anyway?", "You haven't saved your changes. / Leave anyway?")]
    [InlineData("There is no network. We'll go on as soon as it's back.",
        "There is no network. We'll go on as / soon as it's back.", TextAlignment.Left)]
    [InlineData("最後のページを先に読んだの。恥ずかしい。", "最後のページを先に読んだの。 / 恥ずかしい。", TextAlignment.Left)]
    [InlineData("I know who did it. It's always the gardener.", "I know who did it. / It's always the gardener.", TextAlignment.Left)]
    [InlineData("静かな眺めのいいすみっこがあれば、それで十分。", "静かな眺めのいいすみっこがあれば、 / それで十分。", TextAlignment.Left)]
    [InlineData("変更が保存されていません。このまま出ますか？", "変更が保存されていません。 / このまま出ますか？")]
    [InlineData("あたらしい町のようすをゆっくりのぞいてみて！", "あたらしい町のようすを / ゆっくりのぞいてみて！")]
    [InlineData("この部屋のものはすべてお気に入りに戻ります。", "この部屋のものはすべて / お気に入りに戻ります。")]
    [InlineData("ไม่มีเครือข่าย จะเล่นต่อ\u200Bเมื่อกลับมาเชื่อมต่อทันที", "ไม่มีเครือข่าย / จะเล่นต่อ\u200Bเมื่อกลับมาเชื่อมต่อทันที")]
    [InlineData("Wait! Everything in this room goes back into your collection.", "Wait! Everything in this room / goes back into your collection.")]
    [InlineData("The garden opens for you at Lv. 5 and all the neighbours come", "The garden opens for you at / Lv. 5 and all the neighbours come")]
    [InlineData("“Come in!” she said, and closed the little door behind us", "“Come in!” she said, / and closed the little door behind us")]
    [InlineData(" Donaudampfschifffahrtsgesellschaftskapitänsmütze", "Donaudampfschifffahrtsgesellschafts / kapitänsmütze")]
    public void Lines_break_at_natural_pauses_if_centered_or_if_the_last_one_would_be_nearly_empty(
        string text, string lines, TextAlignment alignment = TextAlignment.Center) =>
        Assert.Equal(lines, LinesOf(text, alignment));

    [Fact]
    [ExpectsLoggedError]
    public void Character_that_no_font_has_is_visible()
    {
        var layout = new TextLayout();
        layout.Build("a\u200B\uE000", new(Fonts("Quicksand-Bold"), 20, TextAlignment.Center), new(100, 100), default, null);
        // The zero-width space may stay invisible, but U+E000, a private-use character, has to
        // show something although its font is missing.
        Assert.Equal([true, false, true], layout.Characters.ToArray().Select(static character => character.IsVisible));
    }

    [Fact]
    public void Text_is_laid_out_again_when_the_default_font_changes()
    {
        var original = FontChain.Default;
        var text = new StageObject("text").EnsureRect().Add<Text>();
        text.Value = "name";
        FontChain.Default = Fonts("Quicksand-Bold");
        var width = text.Layout.Extent.X;
        FontChain.Default = Fonts("NotoSans-Bold");
        // The text isn't touched between the two reads, so the layout has to notice the new
        // default by itself.
        var newWidth = text.Layout.Extent.X;
        // Restored before the assertion, because a failure would otherwise leave the changed font
        // to later tests.
        FontChain.Default = original;
        text.Object.DestroyNow();
        Assert.NotEqual(width, newWidth);
    }

    [Fact]
    public void Line_breaks_of_a_centered_text_stay_the_same_during_a_countdown()
    {
        // The seconds have two digits throughout, so the index of the break can be compared
        // between the 60 texts.
        var lines = Enumerable.Range(0, 60).Select(static second =>
            LinesOf($"New gifts in 0:{second:00}:{second:00} for everybody in town", TextAlignment.Center).IndexOf('/'));
        Assert.Single(lines.Distinct());
    }

    [Theory]
    [InlineData("{0:hh\\:mm\\:ss}", true)]
    [InlineData("Next ticket in {0:mm\\:ss}", true)]
    [InlineData("التذكرة التالية بعد {0:mm\\:ss}", true)]
    [InlineData("Loading ({0:ss}%)", true)]
    [InlineData("Chargement ({0:ss}\u00A0%)", true)]
    [InlineData("Yükleniyor (%{0:ss})", true)]
    [InlineData("{0:ss} diamonds", false)]
    public void Times_and_percentages_keep_their_width_while_they_change(string text, bool keepsWidth)
    {
        var style = new TextStyle(Fonts("Quicksand-Bold", "NotoSansArabic-Bold"), 20, TextAlignment.Center);
        // Steps of 61 seconds change minutes and seconds at once and reach 10:08:59.
        var times = Enumerable.Range(0, 600).Select(static number => TimeSpan.FromSeconds(number * 61));
        var widths = times.Select(time => new TextLayout().Measure(string.Format(text, time), style).X).ToList();
        // The row with diamonds has to vary, which shows that this font's digits differ in width
        // and that the fixed width isn't applied to plain numbers.
        Assert.Equal(keepsWidth, widths.Max() - widths.Min() < .01f);
    }

    /// <summary>
    /// Finds the lines from positions alone: a character more than 20, the font size, to the left
    /// of the one before starts a new line. If x goes from 150 to -120, the text is cut there. This
    /// suits left-to-right text, which the callers pass.
    /// </summary>
    static string LinesOf(string text, TextAlignment alignment)
    {
        var layout = new TextLayout();
        var fonts = Fonts("Quicksand-Bold", "SourceHanSansSC-Bold", "NotoSansThai-Bold");
        layout.Build(text, new(fonts, 20, alignment), new(370, 200), default, null);
        var (lines, start, x) = (new List<string>(), 0, float.NegativeInfinity);
        foreach (var sign in layout.Characters)
        {
            var at = layout.Vertices[sign.FirstVertex].Position.X;
            // Smaller steps to the left, which combining marks such as the Thai ones can make,
            // don't count as a new line.
            if (at < x - 20)
            {
                lines.Add(text[start..sign.Index]);
                start = sign.Index;
            }
            x = at;
        }
        // The rest after the last cut is the last line. A space at a break ends the line before it
        // and is trimmed.
        return string.Join(" / ", lines.Append(text[start..]).Select(static line => line.Trim(' ', '\u200B')));
    }

    static FontChain Fonts(params string[] names) =>
        new([.. names.Select(static name => Gallery.BuiltContent.Load<Font>($"Fonts/{name}.ttf")!)]);
}
