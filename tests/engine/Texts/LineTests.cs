/*
 * Checks three steps of text layout on short texts: the visual order that Bidi finds for mixed
 * directions, the places where LineBreaks allows a break, and the side on which TextLayout puts a
 * word. The first two work on arrays of code points and need no fonts, while the last loads fonts
 * from the built content.
 */
using Xunit;

namespace Casolet.Engine.Tests.Texts;

public sealed class LineTests
{
    // Capitals stand for Hebrew letters; what is read is written from left to right as it is seen.
    [Theory]
    [InlineData("abc DEF ghi", "abc FED ghi", 0)]
    [InlineData("ABC def GHI", "IHG def CBA", 1)]
    [InlineData("car (CAR) 12", "car (RAC) 12", 0)]
    [InlineData("CAR 12, 34!", "!34 ,12 RAC", 1)]
    [InlineData("ABC (def) 5%", "5% (def) CBA", 1)]
    // An embedded part after an Arabic number: the number's own level doesn't reach into it.
    [InlineData("!١\u202B)1", "!1(١\u202B", 0)]
    [InlineData("a \u2067B c\u2069 d", "a \u2067c B\u2069 d", 0)]
    public void Mixed_lines_are_seen_in_their_order(string written, string seen, int level)
    {
        // A becomes U+05D0, the first Hebrew letter. Each char gives one code, so an index into
        // levels is also valid in written.
        var codes = written.Select(static sign => char.IsAsciiLetterUpper(sign) ? 0x5D0 + sign - 'A' : sign).Select(static sign => (int)sign).ToArray();
        var levels = Bidi.Levels(codes, ref level);
        var order = Bidi.VisualOrder(levels);
        // Signs at odd levels are read from right to left. Reordering only moves them, so brackets
        // there have to be turned as well.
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
    public void Lines_break_where_readers_expect_it(string text, string parts)
    {
        // Runes keep surrogate pairs together, so breaks has one entry per code point: the two
        // flags and the thumb are six.
        var signs = text.EnumerateRunes().ToArray();
        var breaks = LineBreaks.Find(Array.ConvertAll(signs, static sign => sign.Value));
        // A break stands before its sign.
        var found = string.Concat(signs.Select((sign, i) => i > 0 && breaks[i] ? $"|{sign}" : $"{sign}"));
        Assert.Equal(parts, found);
    }

    [Theory]
    [InlineData("بيت", true, true)]
    [InlineData("بيت", false, false)]
    [InlineData("home", true, false)]
    public void Longer_texts_begin_where_their_readers_do_and_captions_stay_at_the_left(string text, bool wraps, bool isAtTheRight)
    {
        var fonts = new FontChain(Gallery.BuiltContent.Load<Font>("Fonts/Quicksand-Bold.ttf")!, Gallery.BuiltContent.Load<Font>("Fonts/NotoSansArabic-Bold.ttf")!);
        var layout = new TextLayout();
        layout.Build(text, new(fonts, 20, TextAlignment.Left) { Wraps = wraps }, new(400, 100), default, null);
        // The box is 400 wide and x = 0 lies inside it, so the sign of x tells the side of a short
        // word.
        Assert.All(layout.Vertices.ToArray(), corner => Assert.Equal(isAtTheRight, corner.Position.X > 0));
    }
}
