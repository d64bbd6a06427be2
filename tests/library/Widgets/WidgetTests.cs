using System.Numerics;
using Casolet.Base;
using Casolet.Widgets;

namespace Casolet.Library.Tests.Widgets;

public sealed class WidgetTests : IDisposable
{
    readonly BuiltResources resources = new();
    readonly StageObject root = new StageObject("root").EnsureRect();

    public void Dispose()
    {
        root.DestroyNow();
        GameScreen.Resize(1080, 1920);
        SettingReader.ScriptableObject!.Language = VTLanguage.English;
        resources.Dispose();
    }

    static StageObject Child(StageObject parent, float width, float height = 20, float x = 0)
    {
        var child = new StageObject("child", parent).EnsureRect();
        (child.Size, child.AnchoredPosition) = (new(width, height), new(x, 0));
        return child;
    }

    static void Play(int frames)
    {
        for (var i = 0; i < frames; i++)
            Stage.Step(1 / 60.0);
    }

    [Theory]
    [InlineData(TextAlignment.TopLeft, 20, 10, 30)]
    [InlineData(TextAlignment.Right, 30, 15, 70)]
    [InlineData(TextAlignment.Bottom, 25, 20, 50)]
    public void Wrap_layout_starts_a_new_row_if_a_child_does_not_fit(TextAlignment alignment, float first, float firstDown, float last)
    {
        root.Size = new(115, 10);
        var layout = root.Add<WrapLayout>();
        (layout.spacing, layout.padding, layout.childAlignment) = (new(10, 5), new(0, 0, 15, 0), alignment);
        StageObject[] children = [Child(root, 40), Child(root, 40, 30), Child(root, 120), Child(root, 60)];
        layout.RebuildLayout();
        // A row is 100 units wide, but the third child is wider and gets a row of its own.
        Assert.Equal(new Vector2(115, 80), root.Size);
        Assert.Equal(new Vector2(first, -firstDown), children[0].AnchoredPosition);
        Assert.Equal(new Vector2(last, -70), children[3].AnchoredPosition);
    }

    [Fact]
    public void Sort_layer_helper_sets_the_order_of_all_renderers_below_it()
    {
        var all = Blueprint.Parse("All", "All\n  + SortLayerHelperScript autoSet=yes LayerName=Default LayerValue=3\n  One\n    + SpriteRenderer")
            .Instantiate(root);
        Assert.Equal(3, Assert.Single(all.GetAllInChildren<SpriteRenderer>()).OrderInLayer);
    }

    [Fact]
    public void UI_particles_can_ignore_the_time_scale_and_follow_it_again()
    {
        var particles = root.Add<ParticleSystem>();
        var shown = root.Add<GlasspaneParticle>();
        shown.IgnoreTimescale = true;
        Assert.True(particles.IgnoresTimeScale);
        shown.IgnoreTimescale = false;
        Assert.False(particles.IgnoresTimeScale);
    }

    [Fact]
    public void Blend_mode_of_UI_particles_applies_only_in_sprite_mode()
    {
        var particles = root.Add<ParticleSystem>();
        particles.Material = new Material(Shader.Find("UI/Particles/Additive")!);
        var shown = root.Add<GlasspaneParticle>();
        shown.BlendMode = ParticleBlendMode.Multiply;
        Assert.Equal(particles.Material, shown.Material);
        shown.IsSpriteMode = true;
        Assert.Equal(GlasspaneParticle.GetMaterial(ParticleBlendMode.Multiply), shown.Material);
        shown.IsSpriteMode = false;
        Assert.Equal(particles.Material, shown.Material);
    }

    [Fact]
    public void UI_particles_have_the_trails_of_their_particle_system()
    {
        var shown = Blueprint.Parse("Sparks", "Sparks\n  + GlasspaneParticle ParticleSystem=Source\n  Source\n    + ParticleSystem trail=.05")
            .Instantiate(root).Get<GlasspaneParticle>()!;
        Assert.Equal((UiParticleRenderMode.StreachedBillboard, .05f), (shown.RenderMode, shown.ParticleSystem!.Trail));
    }

    [Theory]
    [InlineData(-60, .05, 1)]
    [InlineData(-40, .05, 0)]
    [InlineData(-160, .5, 0)]
    [InlineData(-240, .5, 1)]
    [InlineData(240, .5, 0)]
    public void Flick_or_long_drag_turns_one_page_and_a_shorter_drag_returns(float way, double seconds, int page)
    {
        var (view, dots) = Pages(3);
        var e = new PointerEvent();
        view.OnBeginDrag(e);
        e.Position = new(way, 0);
        view.OnDrag(e);
        for (var left = seconds; left > 0; left -= .05)
            Stage.Step(.05);
        view.OnEndDrag(e);
        Assert.Equal(page, view.currentPage);
        Play(60);
        Assert.Equal(-400 * page, view.Content!.AnchoredPosition.X);
        Assert.Equal(dots.selectedState, dots.Object.Children[page].Get<Image>()!.Sprite);
    }

    [Fact]
    public void Page_indicator_has_a_dot_for_each_page_that_opens_it()
    {
        var (view, dots) = Pages(4);
        Assert.Equal([-45, -15, 15, 45], dots.Object.Children.Select(static dot => dot.AnchoredPosition.X));
        EventTriggerListener.Get(dots.Object.Children[3]).OnPointerClick(new());
        Assert.Equal(3, view.currentPage);
        view.GotoPage(9, false);
        Assert.Equal(3, view.currentPage);
        view.Content!.Children[3].DestroyNow();
        view.Content.Children[2].DestroyNow();
        Play(2);
        Assert.Equal((1, 2), (view.currentPage, dots.Object.Children.Count(static dot => dot.IsActive)));
    }

    [Fact]
    public void Page_cannot_be_turned_with_two_fingers()
    {
        var (view, dots) = Pages(3);
        Input.Press(default(Vector2));
        Input.PressFinger(1, default);
        Input.PressFinger(2, default);
        var e = new PointerEvent();
        view.OnBeginDrag(e);
        e.Position = new(-300, 0);
        view.OnDrag(e);
        view.OnEndDrag(e);
        EventTriggerListener.Get(dots.Object.Children[2]).OnPointerClick(new());
        Assert.Equal((0, 0), (view.currentPage, view.Content!.AnchoredPosition.X));
        Input.EndAllTouches();
        Input.Release(default(Vector2));
        Input.BeginFrame();
        Input.BeginFrame();
        Pointer.Reset();
    }

    [Fact]
    public void Safe_area_panel_leaves_margins_at_both_ends_of_a_tall_screen()
    {
        GameScreen.Resize(1080, 2340);
        GameScreen.SetSafeArea(new(0, 0, 1080, 2340));
        var panel = Child(root, 10);
        panel.Add<SafeAreaGlasspane>();
        Assert.Equal((new Vector2(0, 100 / 2340f), new Vector2(1, 2240 / 2340f)), (panel.AnchorMin, panel.AnchorMax));
        GameScreen.Resize(1080, 2000);
        GameScreen.SetSafeArea(new(0, 0, 1080, 2000));
        Play(1);
        Assert.Equal(Vector2.One, panel.AnchorMax);
    }

    [Fact]
    public void Text_is_shown_in_the_selected_language_or_in_the_default_one()
    {
        var text = root.Add<CultureText>();
        text.defaultLangStr.text = "Cup";
        text.otherLangStrs = [new() { langKey = "english", text = "Mug" }, new() { langKey = "japanese", key = "cup", offset = new(3, 0) }];
        text.OnLanguageSwitched();
        Assert.Equal("Cup", text.Value);
        SettingReader.ScriptableObject!.Language = VTLanguage.Japanese;
        text.OnLanguageSwitched();
        Assert.Equal(("cup", 3), (text.Value, text.Object.AnchoredPosition.X));
        SettingReader.ScriptableObject.Language = VTLanguage.French;
        text.OnLanguageSwitched();
        Assert.Equal("Cup", text.Value);
    }

    (PageView View, PageIndicator Dots) Pages(int count)
    {
        root.Size = new(400, 300);
        root.Add<Image>();
        var content = Child(root, 400 * count);
        for (var i = 0; i < count; i++)
            Child(content, 400, x: i * 400);
        var dots = Child(root, 100).Add<PageIndicator>();
        var dot = new Texture(20, 20);
        (dots.defaultState, dots.selectedState, dots.space) = (new Sprite(dot), new Sprite(dot), 10);
        var view = root.Add<PageView>();
        (view.Horizontal, view.Vertical, view.Content, view.pageIndicator) = (true, false, content, dots);
        Play(1);
        return (view, dots);
    }
}
