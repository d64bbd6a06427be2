using Casolet.Base;

namespace Casolet.Rooms;

/// <summary>Captures images of the scene without the UI. All requested rectangles are cut out of a single image.</summary>
public sealed class CameraCaptureController : BaseStagehandBehaviourController
{
    public Camera? mUICamera;

    protected override void Created()
    {
        this.RegisterEvent<CameraCaptureEvent>(Capture).DisposeWith(this);
        Object.SetActive(false);
    }

    void Capture(CameraCaptureEvent e)
    {
        var size = GameScreen.Size;
        var picture = new RenderTarget((int)size.X, (int)size.Y);
        // Only active cameras draw the lighting, which is needed at night.
        Object.SetActive(true);
        Get<Camera>()!.DrawTo(picture, Get<Camera>()!.Background);
        Object.SetActive(false);
        var textures = e.CaptureRects.ConvertAll(area => Cut(picture, area));
        picture.Destroy();
        this.SendCommand(new CameraCaptureDataCommand(e.Source, textures));
    }

    // Copies the part of the captured image that is inside the area. Parts of the area outside the screen are left out.
    Texture Cut(RenderTarget picture, StageObject area)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        area.GetWorldCorners(corners);
        var low = Vector2.Clamp(mUICamera!.WorldToScreen(corners[0]), Vector2.Zero, picture.Size - Vector2.One);
        var high = Vector2.Clamp(mUICamera.WorldToScreen(corners[2]), low + Vector2.One, picture.Size);
        // Round the size instead of both corners, so that every photo of an area has the same size.
        var (left, bottom, size) = ((int)low.X, (int)low.Y, Vector2.Round(high - low));
        return TextureExtensions.TrimCustom(
            picture, picture.Height - bottom - (int)size.Y, bottom, left, picture.Width - left - (int)size.X);
    }
}
