/*
 * Draws small scenes in a hidden window and checks the resulting pixels, draw calls and number of
 * frames. Each test builds its scene under one root object, which Dispose destroys. Many tests
 * draw with the camera to a target of 20 × 20 pixels and read single pixels through RenderPixel.
 * Others let Window.Draw update the window step by step and compare it with Window.Capture or with
 * a direct drawing. Settings such as the screen size, the upload time and the asset source are
 * static, so a test that changes them has to put them back.
 */
using System.Numerics;
using Casolet.Tests;

namespace Casolet.Engine.Tests.Graphics;

[Collection(nameof(HiddenWindow))]
public sealed class DrawingTests : IDisposable
{
    static readonly Color32 red = new(255, 0, 0);
    static readonly Color32 green = new(0, 255, 0);

    readonly StageObject root = new("drawing");
    readonly RenderTarget target = new(20, 20);
    readonly Camera camera;

    public DrawingTests()
    {
        camera = new StageObject("camera", root).Add<Camera>();
        // The size is half the visible height, so 20 units fill the 20 pixels of the target and
        // one unit is one pixel, with (0, 0) in the middle.
        camera.Size = 10;
    }

    public void Dispose()
    {
        root.DestroyNow();
        target.Destroy();
    }

    static Texture Plain(int width, int height, Color32 color) => new(width, height,
        [.. Enumerable.Repeat<byte[]>([color.R, color.G, color.B, color.A], width * height).SelectMany(static pixel => pixel)]);

    // Adds a sprite. Its position and size are in pixels.
    SpriteRenderer Add(Texture texture, float x, float y, float size, int order = 0)
    {
        // Both axes are scaled by the width, so the texture keeps its proportions and size is the
        // width of the sprite. One of 2100 × 16 pixels with size 1 becomes less than a hundredth
        // of a pixel high.
        var scale = new Vector3(size / texture.Width, size / texture.Width, 1);
        var renderer = new StageObject("sprite", root) { LocalPosition = new Vector3(x, y, 0), LocalScale = scale }.Add<SpriteRenderer>();
        renderer.Sprite = new Sprite(texture, pixelsPerUnit: 1);
        renderer.OrderInLayer = order;
        return renderer;
    }

    Color32 RenderPixel(float x, float y)
    {
        camera.DrawTo(target, Color.Black);
        // Moves the origin from the middle to the first pixel, where x and y are -10. Position (5,
        // 5) is column 15 in row 15, at byte (15 * 20 + 15) * 4 = 1260.
        var at = ((int)(y + 10) * 20 + (int)(x + 10)) * 4;
        return new Color32(target.Pixels[at], target.Pixels[at + 1], target.Pixels[at + 2], target.Pixels[at + 3]);
    }

    static int CountDrawCalls()
    {
        // The counter keeps growing, so the calls of one capture are the difference. A capture
        // also updates the cached images, so a second call can give a smaller count.
        var before = DrawList.CallCount;
        Window.Capture().Destroy();
        return DrawList.CallCount - before;
    }

    [Theory]
    [InlineData(270, 200, 2, 100)]
    [InlineData(270, 200, 267, 100)]
    [InlineData(100, 480, 50, 2)]
    [InlineData(100, 480, 50, 477)]
    public void Background_fills_the_window_on_all_sides_of_the_game_screen(int width, int height, int x, int y)
    {
        (WindowBackground.Pattern, camera.Background) = (Plain(1, 1, green), Color.Black);
        GameScreen.Resize(width, height);
        try
        {
            Camera.DrawScreen(null);
            // The camera clears to black and the pattern is green, so a high green value shows
            // that this point belongs to the background. The wide window is tested at its left and
            // right edges, the narrow one at both ends of its height.
            Assert.True(Gpu.ReadScreen(new Rect(x, y, 1, 1))[1] > 150);
        }
        finally
        {
            // Other tests in this class count on a screen of 270 × 480 without a pattern.
            WindowBackground.Pattern = null;
            GameScreen.Resize(270, 480);
        }
    }

    [Fact]
    public void Frame_is_redrawn_only_if_something_visible_has_moved()
    {
        var mover = Add(Plain(1, 1, red), 0, 0, 1).Object;
        var curtain = Add(Plain(1, 1, green), 0, 0, 100, order: 1);
        // Moves the sprite, runs one step and tells whether the window had to be drawn again.
        bool IsDrawnAt(float x)
        {
            mover.LocalPosition = new Vector3(x, 0, 0);
            Stage.Step(1 / 60.0);
            return Window.Draw();
        }
        Window.Draw();

        Assert.True(IsDrawnAt(1));
        // Before this line the curtain covers the mover but isn't declared opaque, so the move at
        // 1 still causes a redraw. The change of this flag may itself need a frame, which the move
        // to 2 takes up.
        curtain.IsOccluder = true;
        Assert.True(IsDrawnAt(2));
        Assert.False(IsDrawnAt(3), "It lies behind the curtain.");
        curtain.Object.SetActive(false);
        Assert.True(IsDrawnAt(4));
        // The new place is out of view, but the sprite must be erased from the old one. The next
        // move starts and ends out of view and needs no frame.
        Assert.True(IsDrawnAt(1000), "It was seen before.");
        Assert.False(IsDrawnAt(2000), "It is far away.");
        Assert.True(IsDrawnAt(0));
    }

    [Fact]
    public void New_textures_can_be_uploaded_over_several_frames()
    {
        for (var i = 0; i < 3; i++)
            Add(Plain(700 + i, 700, i == 1 ? red : green), i * 4 - 4, 0, 4);
        // One tick is used up by any upload, so each frame uploads a single texture and three
        // textures take three frames.
        Uploads.MaxTimePerFrame = TimeSpan.FromTicks(1);
        var draws = 0;
        // The limit of 10 ends the loop if the uploads never finish.
        do
            Assert.True(Window.Draw());
        while (++draws < 10 && !Uploads.AreDone);
        // The capture below must not be held back by the short time limit.
        Uploads.MaxTimePerFrame = TimeSpan.MaxValue;
        Assert.Equal(3, draws);
        Assert.Equal(Window.Capture().Pixels, Gpu.ReadScreen(GameScreen.Viewport));
    }

    [Fact]
    public void Images_are_complete_in_the_first_frame_even_if_they_need_more_graphics_memory()
    {
        const int count = 10;
        static Color32 GetColor(int i) => new((byte)(i * 12), 200, 40);
        var images = Enumerable.Range(0, count * 2)
            .Select(static i => Texture.DecodeInBackground(Plain(1000, 1000, GetColor(i)).EncodePng())).ToArray();
        // The first ten images are drawn before the other ten exist, so the second group has to
        // find room while the first is already in use.
        for (var i = 0; i < count; i++)
            Add(images[i], i * 2 - 9, -5, 2);
        Assert.Equal(GetColor(count - 1), RenderPixel(count * 2 - 11, -5));
        for (var i = 0; i < count; i++)
            Add(images[count + i], i * 2 - 9, 5, 2);
        // Images 0 to 9 form the lower row and 10 to 19 the upper one. Image 13 is in column 3, at
        // x = -3 and y = 5.
        for (var i = 0; i < count * 2; i++)
            Assert.Equal(GetColor(i), RenderPixel(i % count * 2 - 9, i < count ? -5 : 5));
        // Reads the red value of the last pixel, which shows that the pixels are still available
        // after drawing.
        Assert.All(images, static (image, i) => Assert.Equal(GetColor(i).R, image.Pixels[^4]));
    }

    [Fact]
    public void Images_are_sharp_in_photos_close_up_and_enlarged_even_if_the_window_is_small()
    {
        // Smaller images always keep their full size.
        const int side = 256, height = 12288;
        // Black and white columns, one pixel wide. They become gray when the image is scaled down.
        var pixels = Enumerable.Range(0, side * height * 4).Select(static i => (byte)(i % 4 == 3 || i / 4 % 2 == 0 ? 255 : 0)).ToArray();
        var image = Texture.DecodeInBackground(new Texture(side, height, pixels).EncodePng());
        Assert.Equal(pixels, image.Pixels);
        image.HasMipmaps = true;
        var sprite = Add(image, 0, 0, side / 100f);
        // The view is 2.56 units high and the sprite 2.56 units wide, so a square photo shows
        // exactly its 256 columns.
        camera.Size = side / 200f;
        // Draws until nothing is left to update, so that the window has reached its final image.
        while (Window.Draw())
            ;
        Assert.Equal(Window.Capture().Pixels, Gpu.ReadScreen(GameScreen.Viewport));

        // A black column that was blended with its white neighbour would be about 127, so the
        // limit of 100 tells sharp from blurred.
        Assert.InRange(GetBlackInPhoto(scale: 2), 0, 100);
        GameScreen.Resize(1080, 1920);
        Assert.InRange(GetBlackInPhoto(scale: 1), 0, 100);
        GameScreen.Resize(270, 480);

        sprite.Object.DestroyNow();
        camera.Size = 9.6f;
        var canvas = new StageObject("canvas", root).Add<Canvas>();
        var icon = new StageObject("icon", canvas.Object).EnsureRect().Add<Image>();
        icon.Sprite = new Sprite(image, new Rect(0, 0, side, side));
        // Dividing by the screen scale makes the icon cover 256 real pixels, one for each pixel of
        // the image.
        icon.Object.Size = new Vector2(side) / GameScreen.Scale;
        while (Window.Draw())
            ;
        var place = new Rect((GameScreen.PixelSize.Width - side) / 2, (GameScreen.PixelSize.Height - side) / 2, side, side);
        // The sprite uses the first 256 rows of the image, which are the first side * side * 4
        // bytes.
        Assert.Equal(pixels[..(side * side * 4)], Gpu.ReadScreen(place));
        Assert.True(image.FullSizeCopy!.Choose(1, minDensity: 2).HasMipmaps);

        byte GetBlackInPhoto(int scale)
        {
            var photo = new RenderTarget(side * scale, side * scale);
            camera.DrawTo(photo);
            // Reads the red value at x = scale in the first row. This is image column 1, a black
            // one, both at scale 1 and at scale 2, where it covers pixels 2 and 3.
            var black = photo.Pixels[scale * 4];
            photo.Destroy();
            return black;
        }
    }

    [Fact]
    public void Text_is_complete_in_its_first_frame_even_if_another_text_adds_letters()
    {
        var canvas = new StageObject("canvas", root).Add<Canvas>().Object;
        var fonts = new FontChain(Gallery.BuiltContent.Load<Font>("Fonts/Quicksand-Bold.ttf")!);
        // The second text needs letters that the first one did not bring in.
        foreach (var value in (string[])["a", "Þßæ"])
        {
            var text = new StageObject(value, canvas).Add<Text>();
            (text.Fonts, text.Value, text.Size) = (fonts, value, 300);
        }
        // If the first drawing lacked letters that were added during it, the second one would
        // differ.
        Assert.Equal(Drawn(), Drawn());

        byte[] Drawn()
        {
            camera.DrawTo(target, Color.Black);
            // Copied, so that the second drawing can't change the first result.
            return [.. target.Pixels];
        }
    }

    [Fact]
    public void Letters_do_not_touch_the_edges_of_their_texture_page()
    {
        var font = Gallery.BuiltContent.Load<Font>("Fonts/Quicksand-Bold.ttf")!;
        // Takes the letters among the 600 character codes from 65 to 664 that the font contains.
        var letters = string.Concat(Enumerable.Range('A', 600).Where(font.HasCharacter).Select(static code => (char)code).Where(char.IsLetter));
        var layout = new TextLayout();
        layout.Build(letters, new(new FontChain(font), 20, TextAlignment.Left), Vector2.Zero, default, null);
        // The comparison is strict: a corner at exactly 0 or 1 would lie on the edge of the page.
        Assert.All(layout.Vertices.ToArray(), static corner => Assert.True(corner.Uv is { X: > 0 and < 1, Y: > 0 and < 1 }, $"{corner.Uv}"));
    }

    [Fact]
    public void Outline_of_a_letter_does_not_cover_the_letters_joined_to_it()
    {
        var text = new StageObject("text", new StageObject("canvas", root).Add<Canvas>().Object).Add<Text>();
        (text.Fonts, text.Value, text.Size, text.Wraps) =
            (new FontChain(Gallery.BuiltContent.Load<Font>("Fonts/NotoSansArabic-Bold.ttf")!), "بيت", 300, false);
        var seen = new RenderTarget(270, 480);
        // Taken before the outline is set. Each pixel that is fully white now must still be white
        // with the black outline.
        var whole = White();
        text.TextMaterial = new TextMaterial { OutlineColor = Color.Black, OutlineWidth = .07f };
        // Without this check, a text that isn't drawn at all would pass the next one.
        Assert.NotEmpty(whole);
        Assert.Empty(whole.Except(White()));
        seen.Destroy();

        List<int> White()
        {
            camera.DrawTo(seen, Color.Black);
            var pixels = seen.Pixels;
            // Returns pixel numbers, not colors, so that Except can compare places. Pixels at the
            // soft edge of a letter are below 255 and don't count.
            return [.. Enumerable.Range(0, pixels.Length / 4).Where(at => pixels[at * 4] == 255)];
        }
    }

    [Fact]
    public void Small_letters_are_equally_bold_at_all_positions()
    {
        var text = new StageObject("text", new StageObject("canvas", root).Add<Canvas>().Object).Add<Text>();
        (text.Fonts, text.Value, text.Size) = (new FontChain(Gallery.BuiltContent.Load<Font>("Fonts/Quicksand-Bold.ttf")!), "l", 32);
        var seen = new RenderTarget(270, 480);
        // Move the letter by an eighth of a pixel at a time.
        var brightness = Enumerable.Range(0, 16).Select(step => GetBrightness(step / 2f)).ToArray();
        // The faintest position must reach at least 80 percent of the brightest.
        Assert.InRange(brightness.Min(), brightness.Max() * .8, brightness.Max());
        seen.Destroy();

        int GetBrightness(float x)
        {
            text.Object.LocalPosition = new Vector3(x, 0, 0);
            camera.DrawTo(seen, Color.Black);
            // Every fourth byte is a red value, and the sum of them measures how much of the white
            // letter is visible.
            return seen.Pixels.Where(static (_, at) => at % 4 == 0).Sum(static red => red);
        }
    }

    [Fact]
    public void Outline_does_not_show_through_half_transparent_letters()
    {
        var text = new StageObject("text", new StageObject("canvas", root).Add<Canvas>().Object).Add<Text>();
        (text.Fonts, text.Value, text.Size) = (new FontChain(Gallery.BuiltContent.Load<Font>("Fonts/Quicksand-Bold.ttf")!), "l", 300);
        (text.Color, text.TextMaterial) = (new Color(0, 1, 0, .5f), new TextMaterial { OutlineColor = new Color(1, 0, 0, 1), OutlineWidth = .075f });
        var seen = new RenderTarget(270, 480);
        camera.DrawTo(seen, Color.Black);
        // Half transparent green on black gives about 127, so this finds the inside of the letter
        // and leaves out its soft edges.
        var inside = seen.Pixels.Chunk(4).Where(static pixel => pixel[1] > 120).ToArray();
        Assert.NotEmpty(inside);
        // A red outline under the letter would shine through at about half strength, far above 10.
        Assert.All(inside, static pixel => Assert.InRange(pixel[0], 0, 10));
        seen.Destroy();
    }

    [Fact]
    public void Text_is_redrawn_correctly_if_nothing_else_has_changed()
    {
        Add(Plain(1, 1, green), 0, 0, 100);
        var canvas = new StageObject("canvas", root).Add<Canvas>().Object;
        var fonts = new FontChain(Gallery.BuiltContent.Load<Font>("Fonts/Quicksand-Bold.ttf")!);
        var clock = new StageObject("clock", canvas).Add<Text>();
        (clock.Fonts, clock.Value, clock.Size) = (fonts, "0123456789:", 200);
        var neighbour = new StageObject("neighbour", canvas) { LocalPosition = new Vector3(0, 150, 0) }.Add<Text>();
        (neighbour.Fonts, neighbour.Value, neighbour.Size, neighbour.Color) = (fonts, "88", 200, Color.Black);
        // The clock gets shorter, then empty, then longer, so letters of an earlier value would
        // stay visible if their area were not cleared. All the characters were already used by its
        // first value.
        foreach (var time in (string[])["12:00", "1", "", "11:58:10"])
        {
            // Waits until the window is up to date, so that the new clock value is the one change
            // in the next frame.
            while (Draw())
                ;
            clock.Value = time;
            Assert.True(Draw());
            // Compares the window, which was updated in steps, with a new capture of the same
            // scene.
            Assert.Equal(Window.Capture().Pixels, Gpu.ReadScreen(GameScreen.Viewport));
        }
        Assert.Contains((byte)0, Gpu.ReadScreen(GameScreen.Viewport));

        static bool Draw()
        {
            Stage.Step(1 / 60.0);
            return Window.Draw();
        }
    }

    [Theory]
    [InlineData(30, 20)]
    [InlineData(1024, 1024)]
    [InlineData(2048, 2048)]
    [InlineData(1500, 10)]
    public void Texture_pixels_can_be_read_back_from_the_graphics_card(int width, int height)
    {
        // Random bytes make a swapped row, a shifted column or a mixed up channel visible. The
        // fixed seed gives the same bytes in each run.
        var pixels = new byte[width * height * 4];
        new Random(1).NextBytes(pixels);
        // The texture gets its own copy, so the expected bytes stay in a separate array.
        var texture = new Texture(width, height, (byte[])pixels.Clone());
        Add(texture, 0, 0, 10);
        RenderPixel(0, 0);
        Assert.Equal(pixels, texture.Pixels);
    }

    [Theory]
    [InlineData(TextureFormat.Astc4x4, 4)]
    [InlineData(TextureFormat.Astc5x5, 5)]
    [InlineData(TextureFormat.Astc6x6, 6)]
    [InlineData(TextureFormat.Astc8x8, 8)]
    public void ASTC_texture_looks_the_same_with_and_without_hardware_support(TextureFormat format, int side)
    {
        byte[] Show(bool readsAstc)
        {
            Gpu.SupportsAstc = readsAstc;
            var texture = new Texture(2048, 2 * side, format);
            // Two rows of blocks, with the width rounded up to whole blocks. Side 5 needs (2048 +
            // 4) / 5 = 410 per row, so 820 in all.
            texture.SetRawData(TextureTests.MakeBlocks(side, (2048 + side - 1) / side * 2));
            texture.ApplyAndFreePixels();
            var seen = new RenderTarget(texture.Width, texture.Height);
            seen.Blit(texture);
            // The texture freed its pixels above, so reading them must bring back the same colors
            // that are drawn.
            Assert.Equal(seen.Pixels, texture.Pixels);
            return seen.Pixels;
        }

        try
        {
            Assert.Equal(Show(readsAstc: false), Show(readsAstc: true));
        }
        finally
        {
            // The flag is static and would change how later tests draw such textures.
            Gpu.SupportsAstc = false;
        }
    }

    [Fact]
    public void Textures_are_drawn_correctly_when_the_first_frame_needs_several_pages()
    {
        // A new window makes the next drawing its first frame, with nothing uploaded by earlier
        // tests.
        Window.Close();
        _ = new HiddenWindow();
        var chance = new Random(2);
        var colors = new List<Color32>();
        for (var i = 0; i < 16; i++)
        {
            colors.Add(new Color32((byte)chance.Next(256), (byte)chance.Next(256), (byte)chance.Next(256)));
            // The sprites form a grid of 4 × 4 squares without overlap. Sprite 5 has its middle at
            // (-2, -2), which is where the loop below reads it.
            Add(Plain(1000, 1000, colors[i]), i % 4 * 4 - 6, i / 4 * 4 - 6, 4);
        }
        for (var i = 0; i < 16; i++)
            Assert.Equal(colors[i], RenderPixel(i % 4 * 4 - 6, i / 4 * 4 - 6));
    }

    [Fact]
    public void Cached_image_of_static_sprites_looks_the_same_as_a_new_one()
    {
        camera.OrdersPerCacheTexture = 10;
        var things = new List<SpriteRenderer>();
        for (var i = 0; i < 24; i++)
        {
            // The sprites are 5 units wide but only 2 apart, and all are half transparent, so a
            // wrong order or a missing sprite changes the colors.
            things.Add(Add(Plain(40, 40, i % 2 == 0 ? red : green), i % 6 * 2 - 5, i / 6 * 4 - 6, 5, 10 + i));
            things[i].Color = Color.White.WithAlpha(.3f + i % 3 * .3f);
        }
        Compare();
        camera.Object.LocalPosition = new Vector3(1.37f, -.71f, 0);
        Compare();
        things[7].Object.LocalPosition = new Vector3(2, 2, 0);
        things[15].Object.SetActive(false);
        Compare();
        camera.Size = 7;
        Compare();
        // Compares again without any change, as the image may be cached only after the zoom has
        // ended.
        Compare();
        var repainted = things[20].Sprite!.Texture;
        // The sprite itself stays the same here, so the cache has to notice that the content of
        // its texture has changed.
        Array.Fill(repainted.Pixels, (byte)255);
        repainted.Apply();
        Compare();

        void Compare()
        {
            // The capture shows what the window shows, with cached images, while the new target is
            // drawn directly from the sprites.
            var kept = Window.Capture();
            var anew = new RenderTarget(kept.Width, kept.Height);
            camera.DrawTo(anew, camera.Background);
            // Allow small differences, because edges may be off by one pixel.
            Assert.InRange(anew.Pixels.Zip(kept.Pixels).Count(static pair => Math.Abs(pair.First - pair.Second) > 6), 0, kept.Pixels.Length / 50);
            anew.Destroy();
        }
    }

    [Fact]
    public void Changing_objects_between_cached_ones_look_the_same_as_without_the_cache()
    {
        (camera.Size, camera.OrdersPerCacheTexture) = (2, 10);
        var sprites = new List<SpriteRenderer>();
        for (var i = 0; i < 7; i++)
        {
            sprites.Add(Add(Plain(4, 4, i % 2 == 0 ? red : green), i * .2f - .6f, i * .3f - .9f, .8f, 10 + i));
            sprites[i].Color = Color.White.WithAlpha(.4f);
        }
        // The particles have order 13, in the middle of the sprites with orders 10 to 16, so they
        // split the sprites into a part behind them and a part in front. They move only when
        // Advance is called, which keeps both drawings of one step equal.
        var sparks = new StageObject("sparks", root).Add<ParticleSystem>();
        (sparks.OrderInLayer, sparks.IsAdditive, sparks.Size) = (13, true, .2f);
        (sparks.Rate, sparks.Speed, sparks.Life, sparks.Spread, sparks.UpdatesAutomatically) = (20, .8f, 3, 90, false);
        // The changes build on each other, so their order matters: sprite 4 is hidden before it is
        // shown again, and sprite 3 is destroyed last because earlier steps move it. The empty
        // first step checks the scene as it was built.
        Action[] changes =
        [
            () => { },
            () => sprites[0].Object.LocalPosition += new Vector3(.1f, 0, 0),
            () => sprites[3].Object.LocalPosition += new Vector3(.1f, 0, 0),
            () => sprites[6].Object.LocalPosition += new Vector3(.1f, 0, 0),
            () => sprites[2].MixColor = Color.White.WithAlpha(.5f),
            () => sprites[1].OrderInLayer = 15,
            () => sprites[5].OrderInLayer = 10,
            () => sprites[4].Object.SetActive(false),
            () => sprites[4].Object.SetActive(true),
            () => sparks.Advance(.5f),
            () => sparks.Advance(1.5f),
            () => sparks.Clear(),
            () => sprites[3].Object.LocalPosition += new Vector3(0, 1.5f, 0),
            () => sprites[3].Object.DestroyNow(),
        ];
        foreach (var (number, change) in changes.Index())
        {
            change();
            var cached = Window.Capture();
            var direct = new RenderTarget(cached.Width, cached.Height);
            camera.DrawTo(direct, camera.Background);
            // The cached image is blended in another order, which can round colors differently.
            var wrong = direct.Pixels.Zip(cached.Pixels).Count(static pair => Math.Abs(pair.First - pair.Second) > 3);
            // The number in the message is the index of the change in the list above, counted from
            // 0.
            Assert.True(wrong == 0, $"{wrong} values are wrong after change {number}");
            direct.Destroy();
            cached.Destroy();
        }
    }

    [Fact]
    public void Only_objects_near_a_moving_one_are_drawn_again_to_the_cached_image()
    {
        camera.OrdersPerCacheTexture = 10;
        // Textures of this size need their own draw calls.
        for (var i = 0; i < 12; i++)
            Add(new Texture(2100, 16), i % 3 * 3 - 3, i / 3 * 4 - 6, 1, 10);
        // Lies on top of the second wide sprite, which is also at (0, -6).
        var mover = Add(Plain(4, 4, red), 0, -6, 1, 10);
        // Twelve wide sprites, the mover and the cached image itself make 14 calls.
        Assert.Equal(14, CountDrawCalls());
        mover.Object.LocalPosition += new Vector3(.1f, 0, 0);
        // The moving object, the one behind it, and the cached image.
        Assert.Equal(3, CountDrawCalls());
    }

    [Fact]
    public void Static_sprites_behind_a_loading_page_are_cached_over_several_frames()
    {
        camera.OrdersPerCacheTexture = 10;
        // With 10 orders per cache texture, the orders 10, 20 and 30 belong to three different
        // textures.
        for (var i = 1; i <= 3; i++)
            Add(Plain(4, 4, red), i * 4 - 8, 0, 4, i * 10);
        // Bit 2 of the view layers matches layer 2 of the cover, and the higher depth puts this
        // camera in front of the main one.
        var front = new StageObject("front camera", root).Add<Camera>();
        (front.ViewLayers, front.Depth) = (0b100, 1);
        var cover = Add(Plain(4, 4, green), 0, 0, 40);
        (cover.Object.ViewLayer, cover.IsOccluder) = (2, true);
        // Any limit below the maximum spreads the work over frames, even one that is long enough
        // for all of it. The three cache textures are then filled in three frames.
        Uploads.MaxTimePerFrame = TimeSpan.FromSeconds(1);
        var draws = 0;
        do
            Window.Draw();
        while (++draws < 10 && !Uploads.AreDone);
        Uploads.MaxTimePerFrame = TimeSpan.MaxValue;
        Assert.Equal(3, draws);
        cover.Object.SetActive(false);
        Window.Draw();
        var (x, y) = ((int)GameScreen.Viewport.Center.X, (int)GameScreen.Viewport.Center.Y);
        // The middle of the screen shows the second sprite, at x = 0, which was hidden behind the
        // cover until now.
        Assert.Equal([255, 0, 0], Gpu.ReadScreen(new Rect(x, y, 1, 1))[..3]);
    }

    [Fact]
    public void No_more_frames_are_drawn_after_zooming_in_on_static_sprites_that_are_too_large_to_cache()
    {
        camera.OrdersPerCacheTexture = 10;
        Add(Plain(4, 4, red), 0, 0, 4, 10);
        Window.Draw();
        // The view is now 0.2 units high and the sprite 4 units, so a cached image of it would be
        // 20 times as high as the screen.
        camera.Size = .1f;
        for (var i = 0; i < 3; i++)
            Window.Draw();
        // The three frames above may still react to the zoom. After that the window must come to
        // rest and not try to fill the cache again and again.
        Assert.False(Window.Draw());
    }

    [Fact]
    public void Sprite_of_another_camera_does_not_split_the_cached_image_of_static_sprites()
    {
        camera.OrdersPerCacheTexture = 10;
        Add(Plain(4, 4, red), 0, 0, 4, 10);
        Add(Plain(4, 4, green), 1, 0, 4, 14);
        // The first capture fills the cached image. From the second one on, a single call draws
        // that image.
        CountDrawCalls();
        Assert.Equal(1, CountDrawCalls());
        // Order 12 lies between the two cached sprites, but this camera doesn't show layer 5, so
        // the sprite must not force a second image.
        Add(Plain(4, 4, red), 2, 0, 4, 12).Object.ViewLayer = 5;
        Assert.Equal(1, CountDrawCalls());
    }

    [Fact]
    public void Camera_passes_run_in_event_order_and_do_not_affect_the_front_layers()
    {
        Add(Plain(4, 4, red), 0, 0, 20);
        // Layer 3 is bit 0b1000. The camera shows it together with layer 0, but keeps it free of
        // effects.
        Add(Plain(4, 4, red), 5, 5, 4, 1).Object.ViewLayer = 3;
        (camera.ViewLayers, camera.LayersWithoutEffects) = (0b1001, 0b1000);
        var feature = new Repaint();
        camera.AddFeature(feature);
        // In the middle, the last pass leaves blue. At (5, 5) the sprite of layer 3 stays red, as
        // it is drawn in front of the passes.
        Assert.Equal((new(0, 0, 255), red), (RenderPixel(0, 0), RenderPixel(5, 5)));
        camera.RemoveFeature(feature);
        Assert.Equal((red, red), (RenderPixel(0, 0), RenderPixel(5, 5)));
    }

    [Fact]
    public void Screen_copy_contains_everything_that_was_drawn_before_it()
    {
        Add(Plain(4, 4, red), 0, 0, 40);
        // The copy is taken after the green pass and before the blue one, so its green value must
        // be 255.
        var feature = new Repaint { Copy = new RenderTarget(10, 10) };
        camera.AddFeature(feature);
        RenderPixel(0, 0);
        Assert.Equal(green.G, feature.Copy.Pixels[1]);
        // The frame has ended by now, so a new copy contains the blue of the last pass.
        feature.Copy.CopyFromScreen();
        Assert.Equal(255, feature.Copy.Pixels[2]);
    }

    /// <summary>Fills the screen with green after the transparent objects, and with blue at the end of the frame.</summary>
    sealed class Repaint : RenderFeature
    {
        public RenderTarget? Copy { get; init; }

        /// <summary>
        /// The pass for the end is added before the green one, so the right result depends on
        /// sorting by event and not on the order of these calls.
        /// </summary>
        protected internal override void AddRenderPasses(Camera camera)
        {
            if (Copy != null)
                camera.AddPass(new Take(RenderPassEvents.AfterTransparent + 1, Copy));
            camera.AddPass(new FillScreenPass(RenderPassEvents.End, Plain(1, 1, new(0, 0, 255))));
            camera.AddPass(new FillScreenPass(RenderPassEvents.AfterTransparent, Plain(1, 1, green)));
        }

        sealed record FillScreenPass(int Event, Texture Color) : ICameraPass
        {
            public void Run(Camera camera) => camera.Cover(Color);
        }

        sealed record Take(int Event, RenderTarget Into) : ICameraPass
        {
            public void Run(Camera camera) => Into.CopyFromScreen();
        }
    }

    [Fact]
    public void Part_of_a_texture_can_be_updated()
    {
        var texture = Plain(20, 20, red);
        Add(texture, 0, 0, 20);
        // Uploads the whole red texture first, so that the change below has to go through the
        // update of a part.
        Assert.Equal(red, RenderPixel(5, 5));
        // Swaps red and green in a square of 6 × 6 pixels, which turns (255, 0, 0) into (0, 255,
        // 0).
        for (var y = 12; y < 18; y++)
            for (var x = 12; x < 18; x++)
                texture.Pixels.AsSpan((y * 20 + x) * 4, 2).Reverse();
        texture.Apply(12, 12, 6, 6);
        // The first point is pixel (15, 15), inside the changed square, and the second is pixel
        // (5, 15), outside it.
        Assert.Equal((green, red), (RenderPixel(5, 5), RenderPixel(-5, 5)));
    }

    [Fact]
    public void Sprite_with_a_destroyed_texture_is_skipped_and_others_are_still_drawn()
    {
        var texture = Plain(4, 4, red);
        Add(texture, 0, 0, 10, 1);
        Add(Plain(4, 4, green), 0, 0, 10);
        // Draws the texture once before it is destroyed, so that data kept from this frame could
        // wrongly show it again.
        Assert.Equal(red, RenderPixel(0, 0));
        texture.Destroy();
        Assert.Equal(green, RenderPixel(0, 0));
    }

    [Fact]
    public void Slot_shadow_covers_only_its_own_skeleton_and_slot_trim_ignores_the_slot_color()
    {
        // The source is static. It is replaced just for Parse, which loads the pictures, and put
        // back right after it.
        var source = Assets.Source;
        Assets.Source = static (_, path) =>
            new Sprite(Plain(4, 4, path switch { "shade.png" => new(0, 0, 255), "trim.png" => green, _ => new(255, 255, 255) }));
        var data = SkeletonData.Parse("figure", """
            bone root at=0,0
            slot back bone=root picture=cloth at=-4,0 size=8,8 color=#00FF00
            slot front bone=root picture=cloth at=0,0 size=4,4 color=#FF0000 shadow=shade shadowAt=0,0 shadowSize=18,6
            slot sash bone=root picture=cloth at=0,7 size=4,4 color=#FF0000 trim=trim
            """);
        Assets.Source = source;
        // Places a second figure at (10, 5), partly under the shadow area of the one in the
        // middle.
        foreach (var at in new Vector3[] { new(10, 5, 1), Vector3.Zero })
            new StageObject("figure", root) { LocalPosition = at, LocalScale = new Vector3(100, 100, 1) }.Add<SkeletonRenderer>().Data = data;
        // The shadow reaches from x = -9 to 9. At (-6, 0) it darkens the back slot of its own
        // figure, and at (0, 0) the front slot lies above it.
        Assert.Equal((new Color32(0, 0, 255), red), (RenderPixel(-6, 0), RenderPixel(0, 0)));
        // Both points are within the shadow area of the middle figure. The first shows the back
        // slot of the other figure, which stays green, and the second shows the empty background,
        // which stays black.
        Assert.Equal((green, (Color32)Color.Black), (RenderPixel(5, 1.5f), RenderPixel(5, -1.5f)));
        // The sash is red, but its trim keeps its own green.
        Assert.Equal(green, RenderPixel(0, 7));
    }

    [Fact]
    public void Sprite_mask_clips_sprites_but_not_the_UI_that_is_drawn_after_them()
    {
        var mask = new StageObject("mask", root).Add<SpriteMask>();
        mask.Sprite = new Sprite(Plain(10, 10, red), pixelsPerUnit: 1);
        // The sprite fills the whole target, but the mask reaches only 5 units from the middle, so
        // (8, 8) stays black.
        Add(Plain(4, 4, red), 0, 0, 20).MaskUse = MaskUse.VisibleInside;
        Assert.Equal((red, (Color32)Color.Black), (RenderPixel(0, 0), RenderPixel(8, 8)));

        var canvas = new StageObject("canvas", root);
        canvas.Add<Canvas>().OrderInLayer = 1;
        var inside = canvas;
        // Three masks lie inside each other, and just the innermost window has a visible color.
        // Green at (0, 8), outside the sprite mask, shows that the two kinds of masks don't mix.
        for (var depth = 0; depth < 3; depth++)
        {
            inside = new StageObject("window", inside);
            inside.Fill();
            inside.Add<Image>().Color = depth == 2 ? green : Color.Clear;
            inside.Add<Mask>();
        }
        Stage.Step(0);
        Assert.Equal((green, green), (RenderPixel(0, 0), RenderPixel(0, 8)));
    }

    [Fact]
    public void Sprite_mask_clips_all_sprites_of_a_scene_that_is_drawn_in_several_parts()
    {
        new StageObject("mask", root).Add<SpriteMask>().Sprite = new Sprite(Plain(10, 10, red), pixelsPerUnit: 1);
        var small = Plain(1, 1, red);
        // So many sprites don't fit into one part of the drawing. The masked sprite comes after
        // them and must still be clipped.
        for (var i = 0; i < 12_000; i++)
            Add(small, 0, 0, 1);
        Add(Plain(4, 4, green), 0, 0, 20, order: 1).MaskUse = MaskUse.VisibleInside;
        Assert.Equal((green, (Color32)Color.Black), (RenderPixel(0, 0), RenderPixel(8, 8)));
    }

    [Fact]
    public void Shader_can_read_the_second_UV_coordinates_of_a_mesh()
    {
        var mesh = new Mesh();
        Vector2[] corners = [new(-10, -10), new(-10, 10), new(10, 10), new(10, -10)];
        mesh.Set(Array.ConvertAll(corners, static at => new Vertex(at, default, red) { Paint = ShadingMode.Plain }), (ushort[])[0, 1, 2, 2, 3, 0]);
        // One entry per corner, in the same order: the first value grows with x and the second
        // with y.
        mesh.SecondUvs = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];
        var shader = Shader.Add("Second places", """
            #pragma details
            vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
                return vec4(step(0.5, detail0.xy), 0.0, 1.0);
            }
            """);
        var shown = new StageObject("mesh", root).Add<MeshRenderer>();
        (shown.Mesh, shown.Material) = (mesh, new Material(shader));
        // The shader turns the first coordinate into red and the second into green, each from 0.5
        // on. At (5, -5) they are 0.75 and 0.25, which gives red.
        Assert.Equal((new Color32(0, 0, 0), red, green), (RenderPixel(-5, -5), RenderPixel(5, -5), RenderPixel(-5, 5)));
    }

    [Fact, ExpectsLoggedError]
    public void Shader_that_does_not_compile_is_logged_by_name_and_other_sprites_are_drawn()
    {
        var told = new List<string>();
        Log.Written += Listen;
        // The broken sprite has the higher order, so green in the middle shows that it was skipped
        // and not drawn in some other way.
        var broken = Add(Plain(4, 4, red), 0, 0, 10, 1);
        broken.Material = new Material(Shader.Add("Broken", "vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {\n return unknown;\n}"));
        Add(Plain(4, 4, green), 0, 0, 10);
        Assert.Equal(green, RenderPixel(0, 0));
        // The event is static, so the listener would otherwise outlive this test.
        Log.Written -= Listen;
        Assert.Contains(told, static line => line.Contains("\"Broken\"") && line.Contains("unknown"));

        void Listen(LogLevel level, string line) => told.Add(line);
    }
}
