using System.Numerics;
using Casolet.Content.People;
using Casolet.Engine;
using Casolet.Figures;
using SkiaSharp;
using Picture = Casolet.Solids.Picture;

namespace Casolet.Art;

/// <summary>
/// Draws a person or pet at any moment of an animation, as in the game. Parts that swing in the game, such as hair, don't move here.
/// </summary>
public sealed class PosedFigure
{
    const string MeshName = "mesh";

    // Makes meshes return texture coordinates from 0 to 1.
    static readonly Sprite wholePicture = new(new Texture(1, 1));

    readonly SkeletonData data;
    readonly IReadOnlyList<SkeletonPart> parts;
    readonly IReadOnlyDictionary<string, Picture> pictures;
    readonly Dictionary<Picture, SKImage> images = [];
    readonly float pictureScale;

    public PosedFigure(Figure figure, PictureStore store)
    {
        (parts, pictures, pictureScale) = (FigureRenderer.GetParts(figure, store), FigureRenderer.GetPictures(figure, store), store.Scale);
        var slots = parts.Select(static part => $"slot {part.Name} bone={part.Bone}\n  {MeshName} {part.Net}");
        data = SkeletonData.Parse(figure.Name, string.Join('\n', [figure.BonesText, .. slots, figure.MotionsText]));
    }

    public IEnumerable<string> Motions => data.Animations.Select(static animation => animation.Name);

    /// <summary>Draws the figure at full size. The point between its feet is at the origin of the canvas.</summary>
    /// <param name="tintOf">Returns the tint of a part. Null for the figure's own colors.</param>
    /// <param name="clothes">Additional clothes: the pictures that <see cref="ClothesRenderer"/> has drawn, and the dye of each piece.</param>
    public void Draw(SKCanvas canvas, string motion, float time,
        Func<SkeletonPart, uint>? tintOf = null, IReadOnlyList<(IReadOnlyDictionary<string, Picture> Pictures, uint Dye)>? clothes = null)
    {
        var animation = data.FindAnimation(motion) ?? throw new ArgumentException($"{data.Name} has no motion {motion}");
        var skeleton = new Skeleton(data);
        skeleton.Animations.Play(motion);
        skeleton.Animations.Advance(time);
        skeleton.Pose(Matrix3x2.Identity);
        canvas.SaveLayer();
        foreach (var slot in skeleton.DrawingOrder)
        {
            var part = parts[slot];
            var show = Array.FindLast(animation.Slots, change => change.Slot == slot && change.Show != null)?.Show;
            var shown = show?.FindKeyframeIndex(time) is >= 0 and var key ? show[key] : null;
            if (part.Looks.FirstOrDefault(look => shown == null || look.Name == shown) is { } look)
                Put(slot, pictures, look.Name, FigureRenderer.TrimImageSuffix, look.Shines, tintOf?.Invoke(part) ?? part.Tint);
            foreach (var (piece, dye) in clothes ?? [])
                if ((shown != null && Has(piece, shown) ? shown : part.Name) is var name && Has(piece, name))
                {
                    var shines = piece.ContainsKey(name + ClothesRenderer.ShineSuffix);
                    Put(slot, piece, name, shines ? ClothesRenderer.ShineSuffix : ClothesRenderer.TrimImageSuffix, shines, dye);
                }
        }
        canvas.Restore();

        static bool Has(IReadOnlyDictionary<string, Picture> piece, string name) =>
            piece.ContainsKey(name) || piece.ContainsKey(name + ClothesRenderer.UndyedSuffix);

        void Put(int slot, IReadOnlyDictionary<string, Picture> from, string name, string trimMark, bool shines, uint tint)
        {
            if (from.TryGetValue(name + FigureRenderer.ShadowSuffix, out var cast))
                DrawPart(canvas, skeleton, slot, cast, FigureRenderer.ShadowDownscale, FigurePart.White, SKBlendMode.SrcATop);
            if (from.TryGetValue(name + ClothesRenderer.UndyedSuffix, out var undyed))
                DrawPart(canvas, skeleton, slot, undyed, 1, FigurePart.White, SKBlendMode.SrcOver);
            else
                DrawPart(canvas, skeleton, slot, from[name], 1, tint, SKBlendMode.SrcOver);
            if (from.TryGetValue(name + trimMark, out var trim))
                DrawPart(canvas, skeleton, slot, trim, 1,
                    shines ? FigurePart.GetHighlightColor(tint) : FigurePart.White, shines ? SKBlendMode.Plus : SKBlendMode.SrcOver);
        }
    }

    void DrawPart(SKCanvas canvas, Skeleton skeleton, int slot, Picture picture, int downscale, uint dye, SKBlendMode blend)
    {
        var (bitmap, origin) = picture;
        using var filter = SKColorFilter.CreateBlendMode(new SKColor(dye | 0xFF000000), SKBlendMode.Modulate);
        if (!images.TryGetValue(picture, out var image))
        {
            // SKImage.FromBitmap copies the pixels, unless the bitmap is immutable.
            bitmap.SetImmutable();
            images.Add(picture, image = SKImage.FromBitmap(bitmap));
        }
        using var shader = image.ToShader(SKShaderTileMode.Decal, SKShaderTileMode.Decal, Scaling.Smooth);
        using var paint = new SKPaint { ColorFilter = filter, BlendMode = blend, Shader = shader };
        var step = downscale / pictureScale;
        var area = new Rect(-origin.X * step, (origin.Y - bitmap.Height) * step, bitmap.Width * step, bitmap.Height * step);
        // Parts without a mesh follow a single bone.
        var grid = data.DefaultSkin.Find(slot, MeshName)?.DeformedMeshData ?? new(1, 1, [data.Slots[slot].Bone], data.Bones);
        var mesh = new DeformedMesh(grid, area, Matrix3x2.Identity);
        var corners = new Vertex[mesh.Count];
        mesh.Fill(corners, skeleton.BoneMatrices, wholePicture, Color32.White);
        using var vertices = SKVertices.CreateCopy(SKVertexMode.Triangles,
            Array.ConvertAll(corners, static corner => new SKPoint(corner.Position.X, -corner.Position.Y)),
            Array.ConvertAll(corners, corner => new SKPoint(corner.Uv.X * bitmap.Width, (1 - corner.Uv.Y) * bitmap.Height)), null, mesh.Triangles);
        canvas.DrawVertices(vertices, SKBlendMode.Dst, paint);
    }
}
