namespace Casolet.Engine.Tests.Graphics;

public sealed class TexturePageSpaceTests
{
    const int Side = TexturePage.Side;

    [Fact]
    public void Textures_on_one_page_never_overlap_and_their_space_is_reused()
    {
        var chance = new Random(5);
        var page = new TexturePageSpace();
        var pictures = new List<Rect>();
        for (var i = 0; i < 2000; i++)
        {
            while (pictures.Sum(static one => one.Width * one.Height) > Side * Side / 3)
                Take(chance.Next(pictures.Count / 2, pictures.Count));
            var (width, height) = (chance.Next(10, 500), chance.Next(10, 500));
            Assert.True(page.TryReserve(width, height, out var x, out var y), $"no room for picture {i}");
            var picture = new Rect(x, y, width, height);
            Assert.True(picture is { X: >= 0, Y: >= 0, Right: <= Side, Top: <= Side });
            Assert.DoesNotContain(pictures, other => other.Overlaps(picture));
            pictures.Add(picture);
        }
        while (pictures.Count > 0)
            Take(chance.Next(pictures.Count));
        Assert.True(page.TryReserve(Side, Side, out _, out _));

        void Take(int which)
        {
            var picture = pictures[which];
            page.Free((int)picture.X, (int)picture.Y, (int)picture.Width, (int)picture.Height);
            pictures.RemoveAt(which);
        }
    }
}
