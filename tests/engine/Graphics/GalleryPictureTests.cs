using Casolet.Gallery;

namespace Casolet.Engine.Tests.Graphics;

/// <summary>Compares the demos in tests/gallery with screenshots that were checked by hand.</summary>
[Collection(nameof(HiddenWindow))]
public sealed class GalleryPictureTests : IDisposable
{
    // Graphics cards draw edges slightly differently, so the test allows small differences.
    const int MaxChannelDifference = 40;
    const double MaxChangedShare = 0.005;

    readonly IReadOnlyList<string> layers = SortingLayers.Names;

    public void Dispose()
    {
        Motions.KillAll();
        foreach (var root in Engine.Pages.All.SelectMany(static page => page.Roots).ToArray())
            root.DestroyNow();
        SortingLayers.Names = layers;
    }

    [Theory]
    [InlineData("Draw Order")]
    [InlineData("Felt Buttons")]
    [InlineData("Greetings")]
    [InlineData("Letters")]
    [InlineData("Lights")]
    [InlineData("Materials")]
    [InlineData("Paper Valley")]
    [InlineData("Particles")]
    [InlineData("Paw Pattern")]
    [InlineData("Photo Album")]
    [InlineData("Picture Book")]
    [InlineData("Render Targets")]
    [InlineData("Skeletons")]
    [InlineData("Spark Bridge")]
    [InlineData("Spotlight")]
    [InlineData("Sprites")]
    [InlineData("Toy Box")]
    [InlineData("Waving Quilt")]
    public void Gallery_entry_matches_its_stored_screenshot(string name)
    {
        Show(name);
        Play(80);

        var picture = Window.Capture();
        var stored = Path.Combine(AppContext.BaseDirectory, "Graphics", "Pictures", name + ".png");
        var share = File.Exists(stored) ? Difference(Texture.Decode(File.ReadAllBytes(stored)), picture) : 1;
        if (share <= MaxChangedShare)
            return;
        var now = Path.Combine(AppContext.BaseDirectory, name + ".png");
        File.WriteAllBytes(now, picture.EncodePng());
        Assert.Fail($"{share:0.0%} of \"{name}\" has changed. If {now} is correct, copy it to tests/engine/Graphics/Pictures.");
    }

    [Theory]
    [InlineData("Draw Order")]
    [InlineData("Lights")]
    [InlineData("Paper Valley")]
    [InlineData("Particles")]
    [InlineData("Skeletons")]
    public void Animated_gallery_entry_allocates_no_memory_per_frame(string name)
    {
        Show(name);
        Play(300);
        Assert.Equal(0, CountAllocatedBytes(100));
    }

    [Theory]
    [InlineData("Felt Buttons")]
    [InlineData("Greetings")]
    [InlineData("Letters")]
    [InlineData("Paw Pattern")]
    [InlineData("Photo Album")]
    [InlineData("Picture Book")]
    [InlineData("Spotlight")]
    [InlineData("Toy Box")]
    public void Gallery_entry_without_movement_is_not_redrawn_and_allocates_no_memory(string name)
    {
        Show(name);
        Play(200);
        var shown = Scene.Version;
        Assert.Equal((0, shown), (CountAllocatedBytes(50), Scene.Version));
    }

    // Returns the lowest of three results, because something unrelated can allocate memory once, such as the initialization of a type.
    static long CountAllocatedBytes(int frames) => Enumerable.Range(0, 3).Min(_ =>
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        Play(frames);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    });

    static void Show(string name)
    {
        GallerySetup.AddCameras();
        var root = new StageObject(name);
        GalleryMenu.All.Single(entry => entry.Name == name).Show(root);
        foreach (var text in root.GetAllInChildren<Text>())
            text.IsEnabled = false;
    }

    static void Play(int frames)
    {
        for (var frame = 0; frame < frames; frame++)
        {
            Stage.Step(1 / 60.0);
            Window.Draw();
        }
    }

    static double Difference(Texture stored, Texture found)
    {
        Assert.Equal(stored.Size, found.Size);
        var (old, now) = (stored.Pixels, found.Pixels);
        var other = 0;
        for (var i = 0; i < old.Length; i += 4)
            if (Math.Abs(old[i] - now[i]) > MaxChannelDifference || Math.Abs(old[i + 1] - now[i + 1]) > MaxChannelDifference
                || Math.Abs(old[i + 2] - now[i + 2]) > MaxChannelDifference)
                other++;
        return other * 4.0 / old.Length;
    }
}
