using System.Collections.Concurrent;
using System.Numerics;
using Casolet.Content.Things;
using Casolet.Core;
using Casolet.Rooms;

namespace Casolet.Art.Tests;

// Without this alias, Catalogue would refer to the namespace Casolet.Catalogue.
using Catalogue = Content.Things.Catalogue;

/// <summary>Checks that the data of each piece of furniture matches its sprites.</summary>
public class FurnitureTests
{
    // How far sprites may extend beyond their cells, in world units. Plants may extend further than other furniture.
    const float MaxOverhang = .13f, MaxPlantOverhang = .24f;

    static readonly Vector2 alongX = new(.05375f, .026875f), alongY = new(-.05375f, .026875f);
    static readonly PictureStore pictures = new(
        Path.Combine(FindRepository(), "content/rendered"), Path.Combine(FindRepository(), "artifacts/drafts"));

    [Fact]
    public void Furniture_data_matches_its_sprites_at_every_rotation()
    {
        var faults = new ConcurrentBag<string>();
        Parallel.ForEach(Catalogue.Furniture, thing =>
        {
            foreach (var fault in FaultsOf(thing))
                faults.Add($"{thing.Style}/{thing.Name}: {fault}");
        });
        Assert.True(faults.IsEmpty, string.Join('\n', faults.Order()));
    }

    [Fact]
    public void Rotated_round_furniture_has_the_same_place_in_pictures_of_rooms()
    {
        var rug = Catalogue.Furniture.First(static thing => thing is { Place: Place.Carpet, Round: true });
        Assert.Equal(Draw(degree: 0), Draw(degree: 3));

        byte[] Draw(int degree)
        {
            var room = Catalogue.Rooms[0].With([new(rug, 0, 0, 0, degree, null)]);
            using var picture = new RoomRenderer(pictures, pictures.HalfSize).DrawFurnitureOnto(new(new(1000, 500), new(500, 0)), room).Bitmap;
            return picture.Bytes;
        }
    }

    static IEnumerable<string> FaultsOf(Model3D thing)
    {
        var rendered = RenderedFurniture.Get(thing, pictures);
        var game = new FurnitureAsset(rendered);
        var asset = (IsoObjectAsset)DataAsset.Parse(thing.Name, game.WriteAsset(static _ => "none", static _ => "none"));
        if (game.Size.Height > 64 || thing.Place == Place.Wall && game.Size.Height + asset.zeroDegree.size.Y / 2 > 64)
            yield return $"{game.Size.Height} cells are too high for a room";
        // The game switches off the lights of items that show their back.
        if (thing.SubTab == SubTab.Lamp && rendered.GetPictureRotation(2) != rendered.GetPictureRotation(0))
            yield return "its light goes out when the player turns it around";
        var over = thing.SubTab == SubTab.Plant ? MaxPlantOverhang : MaxOverhang;
        for (var degree = Degree.Zero; degree <= Degree.TwoSeventy; degree++)
        {
            var data = asset.GetRotationData(degree);
            var sprite = game.Sprites.First(sprite => sprite.Name == $"{thing.Name}_{rendered.GetPictureRotation((int)degree)}");
            var seen = Points(sprite).Select(point => data.flipX ? point with { X = -point.X } : point).ToList();
            var (low, high) = (seen.Aggregate(Vector2.Min), seen.Aggregate(Vector2.Max));
            var (least, most) = (new Vector2(data.localLeftBottom.X, data.localBottom.Y), new Vector2(data.localRightBottom.X, data.localTop.Y));
            if (low.X < least.X - over || low.Y < least.Y - over || high.X > most.X + over || high.Y > most.Y + over && thing.TopSurfaces.Count == 0)
                yield return $"at {degree} its picture reaches from {low} to {high}, its cells from {least} to {most}";

            var squares = seen.Select(SquareOf).ToHashSet();
            bool IsSeen(Vector2 at) =>
                SquareOf(at) is var (x, y) && Enumerable.Range(0, 9).Any(i => squares.Contains((x + i % 3 - 1, y + i / 3 - 1)));
            foreach (var cell in data.topCells.Where(static cell => cell.value == CellValue.AllowPlace))
                if (!IsSeen(data.localFront + alongX * (cell.index.X - data.size.Z + .5f) + alongY * (cell.index.Y - data.size.Z + .5f)))
                {
                    yield return $"at {degree} things on its top cell {cell.index} would hang in the air";
                    break;
                }
            // Pets can also lie on the floor in front of a tent.
            foreach (var (point, place) in data.boneweavePoints.Zip(thing.Seats))
                if (place.At.Z > 0 && point.localPosition + data.localBottom is var seat && !IsSeen(seat))
                    yield return $"at {degree} nobody can sit at {seat}";
            if (data.lightModels.Count == 0 && thing.Lamps.Count > 0)
                yield return $"at {degree} it has no light";
            foreach (var light in data.lightModels)
                if (light.localPosition.X * (data.flipX ? -1 : 1) is var x && (x < low.X || x > high.X)
                    || light.localPosition.Y < low.Y || light.localPosition.Y > high.Y)
                    yield return $"at {degree} it shines from {light.localPosition}, which is outside the item";

            foreach (var seat in thing.Seats)
                if (seat.ForPet && degree is (Degree.Zero or Degree.TwoSeventy) && IsHidden(thing, seat.At, degree))
                    yield return $"at {degree} the item covers the pet's place at {seat.At}, but pets are drawn in front of it";

            var outline = degree is Degree.Zero or Degree.TwoSeventy ? asset.frontColliderPoints : asset.backColliderPoints;
            var missed = Points(sprite).Count(point => !IsInside(outline, point)) / (float)seen.Count;
            if (missed > .08f)
                yield return $"at {degree} taps miss {missed:P0} of its picture";
        }
    }

    /// <summary>Returns whether a part of the item is between the viewer and a pet that lies at the given position.</summary>
    static bool IsHidden(Model3D thing, Vector3 seat, Degree degree)
    {
        var (body, towardsViewer) = (seat + new Vector3(0, 0, 3), new Vector3(degree == Degree.Zero ? 1 : -1, 1, .8165f));
        return Enumerable.Range(0, 160).Any(i => thing.Solids.Any(solid => solid.Shape.Distance(body + towardsViewer * i / 4) < 0));
    }

    /// <summary>
    /// Returns the positions of a sprite's opaque pixels, relative to its pivot, in world units. Checks only every third row and column.
    /// </summary>
    static IEnumerable<Vector2> Points(GameSprite sprite)
    {
        for (var y = 0; y < sprite.Bitmap.Height; y += 3)
            for (var x = 0; x < sprite.Bitmap.Width; x += 3)
                if (sprite.Bitmap.GetPixelSpan()[(y * sprite.Bitmap.Width + x) * 4 + 3] > 127)
                    yield return (new Vector2(x, y) - sprite.Pivot) * new Vector2(1, -1) / sprite.PixelsPerUnit;
    }

    static bool IsInside(Vector2[] outline, Vector2 point)
    {
        var inside = false;
        for (int i = 0, j = outline.Length - 1; i < outline.Length; j = i++)
            if (outline[i].Y > point.Y != outline[j].Y > point.Y
                && point.X < (outline[j].X - outline[i].X) * (point.Y - outline[i].Y) / (outline[j].Y - outline[i].Y) + outline[i].X)
                inside = !inside;
        return inside;
    }

    static string FindRepository()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "casolet.slnx")))
            folder = Path.GetDirectoryName(folder)!;
        return folder;
    }

    static (int X, int Y) SquareOf(Vector2 point) => ((int)MathF.Floor(point.X / .036f), (int)MathF.Floor(point.Y / .036f));
}
