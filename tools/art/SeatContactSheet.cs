using Casolet.Content.People;
using Casolet.Content.Things;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Draws every seat and bed with figures on it, in two rotations, to check them by eye.</summary>
public sealed class SeatContactSheet(Func<Model3D, RenderedFurniture> render, PictureStore store)
{
    /// <summary>The scale at which items look about as large as in the game.</summary>
    const float Scale = .5f;

    /// <summary>The scales of people and pets, relative to the pictures of items.</summary>
    const float PersonScale = .4f, PetScale = .6f;

    readonly PosedFigure girl = Of("Main", store), boy = Of("Follower", store), cat = Of("Pet_Garden_GingeCat", store);

    static PosedFigure Of(string name, PictureStore store) => new(FigureList.Cast.Concat(FigureList.All).First(figure => figure.Name == name), store);

    public SKBitmap Draw(IEnumerable<Model3D> seats) =>
        ContactSheet.Draw(seats.GroupBy(static seat => seat.Style)
            .Select(style => style.SelectMany(seat => new[] { 0, 3 }.Select(degree => Draw(render(seat), degree))).ToList()));

    SKBitmap Draw(RenderedFurniture seat, int degree)
    {
        var bitmap = new SKBitmap(800, 800);
        using var canvas = new SKCanvas(bitmap);
        canvas.Translate(bitmap.Width / 2f, bitmap.Height / 2f);
        canvas.Scale(Scale);
        var turn = seat[degree];
        turn.Shadow.DrawAsShadow(canvas);
        turn.Picture.Draw(canvas);
        // Draw figures that are farther away first.
        var places = seat.Model.Seats.Select((place, i) =>
            (At: FurnitureRenderer.CameraFor(seat.Model, seat.GetPictureRotation(degree)).Project(place.At),
                Who: place.ForPet ? cat : i == 0 ? girl : boy));
        foreach (var (at, who) in places.OrderBy(static place => place.At.Y))
        {
            DrawShadow(canvas, turn, Somebody);
            Somebody();

            void Somebody()
            {
                var scale = who == cat ? PetScale : PersonScale;
                canvas.Save();
                canvas.Translate(at.X, at.Y);
                // Figures face left by default, so mirror them on seats that face right.
                canvas.Scale(degree % 2 == 1 ? -scale : scale, scale);
                who.Draw(canvas, ChooseMotion(seat.Model, who), 0);
                canvas.Restore();
            }
        }
        return new Picture(bitmap, default).Trimmed().Bitmap;
    }

    string ChooseMotion(Model3D seat, PosedFigure who) => seat.SubTab switch
    {
        _ when who == cat => "ani_Sit_Sleep",
        SubTab.Bed => "ani_Bed_Sleep",
        SubTab.Bath => "ani_Shower",
        _ => who == girl ? "ani_Sit_Book" : "ani_Sit_Play",
    };

    /// <summary>Draws the soft shadow of a figure, but only on the seat.</summary>
    static void DrawShadow(SKCanvas canvas, RotationPictures seat, Action somebody)
    {
        using var ink = new SKPaint
        {
            ColorFilter = SKColorFilter.CreateBlendMode(new SKColor(0x784A2C2A), SKBlendMode.SrcIn),
            ImageFilter = SKImageFilter.CreateBlur(6, 6),
        };
        using var within = new SKPaint { BlendMode = SKBlendMode.DstIn };
        canvas.SaveLayer();
        canvas.SaveLayer(ink);
        canvas.Translate(9, 7);
        somebody();
        canvas.Restore();
        canvas.SaveLayer(within);
        seat.Picture.Draw(canvas);
        canvas.Restore();
        canvas.Restore();
    }
}
