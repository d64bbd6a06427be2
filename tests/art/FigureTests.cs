using System.Text.RegularExpressions;
using Casolet.Content.People;
using Casolet.Engine;
using Casolet.Solids;
using SkiaSharp;
using Xunit;

namespace Casolet.Art.Tests;

public sealed class FigureTests : IDisposable
{
    readonly Func<Type, string, Asset?> source = Engine.Assets.Source;

    public FigureTests() => Engine.Assets.Source = static (_, path) => new Sprite(new Texture(1, 1)) { Name = path };

    public void Dispose() => Engine.Assets.Source = source;

    [Theory]
    [InlineData("Heroine", "ani_Fashion001", 2.967)]
    [InlineData("Cat", "ani_Stand_Show001", 4.167)]
    public void Figures_blink_and_show_themselves_as_long_as_the_game_waits(string name, string show, double seconds)
    {
        var figure = FigureList.All.Single(figure => figure.Name == name);
        var names = figure.Parts.SelectMany(static part => part.DrawAsleep == null ? [part.Name] : new[] { part.Name, part.Asleep });
        var text = FigureStudio.Describe(figure, names.ToDictionary(static part => part, static _ => new Picture(new SKBitmap(1, 1), default)), "figure");

        var data = SkeletonData.Parse(name, text);
        Assert.Equal(seconds, data.FindAnimation(show)!.Duration, 0.001);

        // A name without a picture would leave the place empty: a head without a face, and no word about it.
        var shown = Regex.Matches(text, @"^  (\w+) show=\[(?:[\d.]+:(\w+) ?)+\]", RegexOptions.Multiline);
        Assert.NotEmpty(shown);
        foreach (Match line in shown)
        {
            var slot = data.Slots.Single(slot => slot.Name == line.Groups[1].Value);
            Assert.All(line.Groups[2].Captures, picture => Assert.NotNull(data.DefaultSkin.Find(slot.Index, picture.Value)));
        }
    }
}
