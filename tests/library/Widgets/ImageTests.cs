using System.Numerics;
using Casolet.Library.Tests.Light;
using Casolet.Widgets;

namespace Casolet.Library.Tests.Widgets;

[Collection(nameof(HiddenWindow))]
public sealed class ImageTests : IDisposable
{
    readonly BuiltResources resources = new();
    readonly StageObject canvas = new("canvas");

    public ImageTests()
    {
        var camera = new StageObject("camera", canvas).Add<Camera>();
        (camera.Size, camera.Background) = (10, Color.White);
        canvas.Add<Canvas>().ReferenceResolution = new(100, 178);
    }

    public void Dispose()
    {
        canvas.DestroyNow();
        Stage.Step(1 / 60.0);
        resources.Dispose();
    }

    T Add<T>(float y, float size = 40) where T : Graphic, new()
    {
        var thing = new StageObject(typeof(T).Name, canvas).EnsureRect();
        (thing.Size, thing.AnchoredPosition) = (new(size), new(0, y));
        return thing.Add<T>();
    }

    static bool[] IsDark(params Vector2[] places)
    {
        Stage.Step(1 / 60.0);
        Window.Draw();
        var picture = Window.Capture();
        return [.. places.Select(at =>
            picture.Pixels[((int)(at.Y + picture.Height / 2f) * picture.Width + (int)(at.X + picture.Width / 2f)) * 4] < 128)];
    }

    [Fact]
    public void Two_images_can_have_different_corner_radii()
    {
        var (sharp, round) = (Add<Image>(40), Add<Image>(-40));
        sharp.Color = round.Color = Color.Black;
        round.Add<ImageWithRoundedCorners>().SetRadius(20);
        sharp.Add<ImageWithRoundedCorners>().SetRadius(0);
        Assert.Equal([true, false, true], IsDark(new(-18, 58), new(-18, -22), new(0, -40)));
        sharp.Object.Size = new(20);
        Assert.Equal([true, false], IsDark(new(-8, 48), new(-18, -22)));
    }

    [Fact]
    public void Rounded_photo_has_smooth_corners_and_sharp_sides()
    {
        var photo = Add<RoundCornerRawImage>(0, 80);
        (photo.Color, photo.Radius) = (Color.Black, 20);
        IsDark();
        var picture = Window.Capture();
        var mixed = Enumerable.Range(0, picture.Width * picture.Height).Where(at => picture.Pixels[at * 4] is > 20 and < 235)
            .Select(at => new Vector2(at % picture.Width + .5f - picture.Width / 2f, at / picture.Width + .5f - picture.Height / 2f)).ToList();
        Assert.NotEmpty(mixed);
        Assert.All(mixed, static at => Assert.True(Math.Abs(at.X) > 20 && Math.Abs(at.Y) > 20, $"{at}"));
    }

    [Fact]
    public void Each_corner_of_an_image_can_have_its_own_radius()
    {
        var image = Add<Image>(0, 60);
        image.Color = Color.Black;
        image.Add<ImageWithIndependentRoundedCorners>().r = new(50, 0, 10, 0);
        Assert.Equal([false, true, false, true, true, true],
            IsDark(new(-20, 20), new(28, 28), new(28.5f, -28.5f), new(-28, -28), new(-12, 12), new(20, -20)));
    }

    [Fact]
    public void Procedural_images_of_different_shapes_share_one_material()
    {
        var (pill, frame) = (Add<ProceduralImage>(40), Add<ProceduralImage>(-40));
        pill.Color = frame.Color = Color.Black;
        pill.Use<RoundModifier>();
        // Two opposite corners are rounded, with a radius as long as a side.
        (frame.Use<FreeModifier>().radius, frame.BorderWidth) = (new(40, 0, 40, 0), 6);
        Assert.Equal([true, false, false, true], IsDark(new(0, 40), new(-18, 58), new(18, 22), new(-18, 40)));
        Assert.Equal([false, false, true, true, false], IsDark(new(0, -40), new(-18, -22), new(17, -23), new(-7, -33), new(18, -58)));
        Assert.Same(pill.Material, frame.Material);
        Assert.Equal(new(20, 20, 0, 0), frame.FixRadius(new(100, 100, -5, 0)));
    }

    [Fact]
    public void Atlas_image_shows_the_sprite_whose_name_was_set_last()
    {
        var atlas = new DynamicTexture
        {
            texture = new Texture(20, 10),
            spriteInfos = [new() { name = "Pear", rect = new(0, 0, 10, 10) }, new() { name = "Plum", rect = new(10, 0, 10, 10) }],
        };
        var image = Add<AtlasImage>(0);
        image.spriteName = "Pear";
        image.spriteAtlas = atlas;
        Assert.Equal("Pear", image.Sprite?.Name);
        image.Sprite = new Sprite(atlas.texture) { Name = "Plum(Clone)" };
        Assert.Equal(("Plum", atlas.GetSpriteInfo("Plum")!.sprite), (image.spriteName, image.Sprite));
        image.spriteName = "Fig";
        Assert.Null(image.Sprite);
    }

    [Fact]
    public void Tiled_image_has_gaps_and_is_clipped_at_its_edges()
    {
        var image = Add<TiledImageBatch>(0, 60);
        var texture = new Texture(8, 8);
        for (var i = 3; i < texture.Pixels.Length; i += 4)
            texture.Pixels[i] = 255;
        (image.Sprite, image.Tiled, image.padding) = (new Sprite(texture), new(2, 1), new(.5f, 0));
        Assert.Equal([false, true, false, true, false], IsDark(new(-40, 0), new(-35, 0), new(0, 0), new(35, 0), new(40, 0)));
        image.boundaryCut = true;
        Assert.Equal([false, true, false, true, false], IsDark(new(-35, 0), new(-28, 0), new(0, 0), new(28, 0), new(35, 0)));
        (image.padding, image.parentAngle, image.Tiled) = (default, 45, new(5));
        Assert.Equal([true, true, false, false], IsDark(new(0, 28), new(-28, 0), new(0, 35), new(25, 25)));
    }

    [Fact]
    public void Shape_mask_shrinks_to_its_target()
    {
        var cover = Add<Image>(0, 170);
        (cover.Color, cover.Material) = (Color.Black, Resources.Load<Material>("ShapeMask")!.Copy());
        var target = new StageObject("target", canvas).EnsureRect();
        (target.Size, target.AnchoredPosition) = (new(40, 20), new(0, 30));
        var mask = cover.Add<ShapeMaskAdapter>();
        (mask.target, mask.size) = (target, .1f);
        Assert.Equal([false, false], IsDark(new(0, -60), new(0, 30)));
        mask.scale = 1;
        Assert.Equal([true, false, false, true, true], IsDark(new(0, -60), new(0, 30), new(17, 30), new(0, 45), new(23, 30)));
    }

    [Fact]
    public void Image_can_be_tapped_only_on_its_visible_pixels_or_in_its_scaled_hit_area()
    {
        var texture = new Texture(40, 40);
        // Only the lower left quarter of the sprite is opaque.
        for (var y = 0; y < 20; y++)
            Array.Fill(texture.Pixels, (byte)255, y * 160, 80);
        var image = Add<AdvancedImage>(0);
        (image.Sprite, image.useSpriteHitArea) = (new Sprite(texture), true);
        Assert.True(image.Contains(new(-10, -10)));
        Assert.False(image.Contains(new(15, 15)));
        (image.useSpriteHitArea, image.hitScale) = (false, new(2, 1));
        Assert.True(image.Contains(new(35, 15)));
        Assert.False(image.Contains(new(15, 35)));
        image.visible = false;
        Assert.False(image.Contains(default));
    }

    [Fact]
    public void Sprites_can_be_added_to_and_removed_from_a_dynamic_texture()
    {
        var atlas = new DynamicTexture { texture = new Texture(20, 10) };
        atlas.Add("Pear", new(0, 0, 10, 10), atlas.texture);
        Assert.True(atlas.Contains("Pear"));
        atlas.Add("Plum", new(10, 0, 10, 10), atlas.texture);
        var plum = atlas.GetSpriteInfo("Plum")!;
        var sprite = plum.CreateSprite(atlas.texture);
        Assert.Same(sprite, plum.CreateSprite(atlas.texture));
        (plum.rect, plum.isDirty) = (new(0, 0, 5, 5), true);
        Assert.Equal(new(0, 0, 5, 5), plum.CreateSprite(atlas.texture)!.TextureArea);
        atlas.Remove([plum, new() { name = "Fig" }]);
        Assert.Equal((true, false), (atlas.Contains("Pear"), atlas.Contains("Plum")));
    }

    [Fact]
    public void DynamicTextureHolder_can_load_its_texture_when_it_is_created()
    {
        var atlas = new DynamicTexture { texture = new Texture(20, 10), spriteInfos = [new() { name = "Pear" }] };
        DynamicTextureHolder.setByGivenAssetOnAwake = (path, _) => path == "fruit" ? atlas : null;
        DynamicTextureSettings.Instance.enableSetByGivenAssetOnAwake = true;
        try
        {
            var template = new StageObject("template", canvas, isActive: false);
            var image = template.Add<Image>();
            var holder = template.Add<DynamicTextureHolder>();
            (holder.dynAssetPath, holder.spriteName) = ("fruit", "Pear");
            template.SetActive(true);
            Assert.Equal("Pear", image.Sprite?.Name);
        }
        finally
        {
            DynamicTextureHolder.setByGivenAssetOnAwake = null;
            DynamicTextureSettings.Instance.enableSetByGivenAssetOnAwake = false;
        }
    }
}
