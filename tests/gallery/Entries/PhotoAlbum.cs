using System.Numerics;
using Casolet.Widgets;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates images with rounded corners, a mirrored image, a hollow frame, and an image that finds its sprite by name.</summary>
sealed class PhotoAlbum : WidgetDemo
{
    static readonly string[] signs = ["Icon_Common_Love", "Icon_Main_Phone", "Icon_Main_Vote", "Icon_Main_Dress", "Icon_Main_Store"];

    public override string Subtitle => "ImageWithRoundedCorners, AdvancedImage, AtlasImage";
    protected override string Expect => "Photos: corners grow round, the cat meets its mirror image, the sign changes";

    protected override void Build(StageObject root, StageObject canvas)
    {
        var round = Photo<Image>(canvas, "SittingDog", "#F7C9BE", -255, 470).Add<ImageWithRoundedCorners>();
        var leaf = Photo<Image>(canvas, "SittingBunny", "#BFDDEB", 255, 470).Add<ImageWithIndependentRoundedCorners>();
        var cat = Photo<AdvancedImage>(canvas, "SittingCat", "#F6DFA4", -255, -80);
        AddCard(canvas, 255, -80, 440, 440);
        var frame = Picture<AdvancedImage>(canvas, Load("Atlas/Scenes/Quilt.dyn#Quilt"), 255, -80, 380, 380);
        frame.FillsCenter = false;
        var sign = UiBuilder.AddObject(canvas, "sign", 255, -80, 170, 170).Add<AtlasImage>();
        (sign.spriteAtlas, sign.KeepsAspect) = (Engine.Assets.Load<DynamicTexture>("Atlas/Common/Common.dyn"), true);

        AddSlider("Round", 0, 190, 70, value =>
        {
            round.SetRadius(value);
            leaf.r = new Vector4(value * 2, 0, value, 0) * .95f;
        });
        AddSlider("Mirror", 0, 3, 1, value => (cat.horizontalMirror, cat.verticalMirror) = ((int)MathF.Round(value) % 2 == 1, value > 1.5f));
        AddSlider("Rim", .02f, .5f, .16f, value => frame.fillBorders = new(value));
        AddSlider("Sign", 0, signs.Length - 1, 0, value => sign.spriteName = signs[(int)MathF.Round(value)]);
    }

    static T Photo<T>(StageObject canvas, string animal, string color, float x, float y) where T : Image, new()
    {
        AddCard(canvas, x, y, 440, 440);
        if (typeof(T) == typeof(Image))
        {
            // The photo's background is a separate image, because only the background gets rounded corners.
            var wall = UiBuilder.AddRectangle(canvas, x, y, 380, 380, color);
            Sit<Image>();
            return (T)wall;
        }
        UiBuilder.AddRectangle(canvas, x, y, 380, 380, color);
        return Sit<T>();

        TAnimal Sit<TAnimal>() where TAnimal : Image, new()
        {
            var image = Picture<TAnimal>(canvas, Load($"Atlas/Scenes/{animal}.dyn#{animal}"), x, y - 10, 340, 340);
            image.KeepsAspect = true;
            return image;
        }
    }
}
