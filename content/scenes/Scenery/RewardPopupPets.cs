using Casolet.Content.Interface;
using Casolet.Content.People;
using Casolet.Figures;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Scenes;

/// <summary>Creates pets that sit on popups about rewards. Each pet wears or holds a reward.</summary>
static class RewardPopupPets
{
    /// <summary>A bunny in a hat that is too large for it.</summary>
    public static FigureModel Bunny()
    {
        var (bunny, hat) = (Pets.Bunny(), Hats.SunHat(behind: false).Single());
        var worn = new Slot(Layer.Hat, Bone.Face, canvas =>
        {
            canvas.Translate(0, -196);
            canvas.RotateDegrees(4);
            canvas.Scale(.6f);
            canvas.Translate(0, 74 - FigureModel.EyeLine);
            hat.Paint(canvas);
        });
        return new() { Slots = [.. bunny.Slots, worn], Pose = bunny.Pose };
    }

    /// <summary>A dog with the key to a locked room.</summary>
    public static FigureModel Dog()
    {
        var dog = Pets.Dog();
        var key = Toys.Draw(Toys.Key(), 360, 24);
        var picture = SKImage.FromBitmap(key.Bitmap);
        var smooth = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        var shade = SKColorFilter.CreateBlendMode(Hex(0x6A3A30, 120), SKBlendMode.SrcIn);
        var held = new Slot(Layer.Hat, Bone.Face, canvas =>
        {
            canvas.Translate(-2, -127);
            canvas.RotateDegrees(95);
            canvas.Scale(.36f);
            using (var soft = new SKPaint { ColorFilter = shade, ImageFilter = SKImageFilter.CreateBlur(9, 9) })
                canvas.DrawImage(picture, 16 - key.Origin.X, -key.Origin.Y, smooth, soft);
            canvas.DrawImage(picture, -key.Origin.X, -key.Origin.Y, smooth);
        });
        return new() { Slots = [.. dog.Slots, held], Pose = dog.Pose };
    }
}
