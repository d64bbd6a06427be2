using Casolet.Assets;
using Casolet.Ui;

namespace Casolet.Game.Tests.Ui;

public sealed class BentTextTests : IDisposable
{
    readonly AssetBundle fonts;
    readonly Text text = new StageObject("text").Add<Text>();

    public BentTextTests()
    {
        var file = Directory.GetFiles(Constants.PackFolderPath, "fonts_assets_*").Single();
        fonts = AssetBundle.LoadFromFile(file, AssetBundle.CalculateChecksum(file))!;
        text.Fonts = new FontChain(fonts.Load<Font>("Assets/Casolet/Fonts/Quicksand-Bold.ttf")!);
        (text.Value, text.Wraps) = ("ooooo", false);
    }

    public void Dispose()
    {
        text.Object.DestroyNow();
        fonts.Unload();
    }

    [Fact]
    public void Curved_text_forms_an_arch_and_is_laid_out_only_when_it_changes()
    {
        var flat = GetLetterHeights();
        var bend = text.Object.Add<CircleMeshTextUI>();
        bend.radius = 200;
        var count = 0;
        text.LaidOut += _ => count++;
        text.ForceLayout();
        var bent = GetLetterHeights();
        Assert.Equal(flat[2], bent[2], .01f);
        Assert.True(bent[0] < bent[1] - 1 && bent[1] < bent[2] - 1, string.Join(' ', bent));
        Assert.Equal(bent[0], bent[4], .1f);
        Stage.Step(.02);
        Assert.Equal(bent, GetLetterHeights());
        Assert.Equal(1, count);
        text.Value = "oooo";
        Assert.NotEqual(flat[0], GetLetterHeights()[0], .5f);
        Assert.Equal(2, count);
        bend.radius = 0;
        Assert.Equal(flat[0], GetLetterHeights()[0], .01f);
    }

    float[] GetLetterHeights() => [.. text.Layout.Characters.ToArray().Select(letter =>
        (text.Layout.Vertices[letter.FirstVertex].Position.Y + text.Layout.Vertices[letter.FirstVertex + 2].Position.Y) / 2)];
}
