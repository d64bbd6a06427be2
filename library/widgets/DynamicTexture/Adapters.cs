/*
 * Lets DynamicTextureHolder show atlas content without knowing which component draws it.
 * DynamicTextureSettings.CreateAdapterDefault chooses the adapter by the component on the holder's
 * object. The holder calls SetTexture when it gets an atlas with a texture and SetSprite when its
 * sprite name is set, and each adapter acts on one of the two and ignores the other.
 */
using System.Numerics;

namespace Casolet.Widgets;

/// <summary>Assigns sprites or textures to one type of component, such as <see cref="Image"/>.</summary>
public interface IAdapter
{
    Vector2 targetPos { get; }
    void SetSprite(Sprite? sprite, bool isSetNativeSize);
    void SetTexture(Texture tex, bool isSetNativeSize);
}

sealed class ImageAdapter(DynamicTextureHolder holder, Image target) : IAdapter
{
    public Vector2 targetPos => target.Object.AnchoredPosition;

    public void SetSprite(Sprite? sprite, bool isSetNativeSize)
    {
        target.Sprite = sprite;
        if (sprite != null && isSetNativeSize)
        {
            // The holder stores the new name before it calls this method, so the entry found here
            // belongs to the new sprite.
            if (holder.spriteInfo is not { } info)
                return;
            if (info.originWidth == 0 || info.originHeight == 0)
                Log.Error($"{target.Object.Name}  SetSprite Failed: size == 0");
            target.Object.Size = new(info.originWidth, info.originHeight);
        }
        holder.ApplyOffsetToPositionIfAuto();
    }

    public void SetTexture(Texture tex, bool isSetNativeSize) { }
}

sealed class RawImageAdapter(DynamicTextureHolder holder, RawImage target) : IAdapter
{
    public Vector2 targetPos => target.Object.AnchoredPosition;

    public void SetSprite(Sprite? sprite, bool isSetNativeSize) { }

    public void SetTexture(Texture tex, bool isSetNativeSize)
    {
        target.Texture = tex;
        if (isSetNativeSize && holder.dynamicTexture is { } atlas)
        {
            if (holder.useOriginSize)
                target.Object.AnchorMin = target.Object.AnchorMax = new(.5f);
            // For example, a stored size of 200 x 100 with texSizeScale 2 and 100 pixels per unit
            // gives 400 x 200.
            target.Object.Size = holder.useOriginSize ? atlas.currentSize * atlas.texSizeScale * 100 / atlas.pixelsPerUnit : tex.Size;
        }
        holder.ApplyOffsetToPositionIfAuto();
    }
}

sealed class SpriteRendererAdapter(DynamicTextureHolder holder, SpriteRenderer target) : IAdapter
{
    public Vector2 targetPos => new(target.Object.LocalPosition.X, target.Object.LocalPosition.Y);

    public void SetSprite(Sprite? sprite, bool isSetNativeSize)
    {
        target.Sprite = sprite;
        // ApplyOffsetToPositionIfAuto multiplies the offset by the current scale, so the scale
        // must be 1 before that call. It then sets texSizeScale itself when it moves an object
        // without a rectangle.
        if (sprite != null && isSetNativeSize)
            target.Object.LocalScale = new(holder.autoApplyOffset ? 1 : holder.dynamicTexture?.texSizeScale ?? 1);
        holder.ApplyOffsetToPositionIfAuto();
    }

    public void SetTexture(Texture tex, bool isSetNativeSize) { }
}

sealed class MeshRendererAdapter(DynamicTextureHolder holder, MeshRenderer target) : IAdapter
{
    public Vector2 targetPos => Vector2.Zero;

    public void SetSprite(Sprite? sprite, bool isSetNativeSize) { }

    /// <summary>
    /// An index outside the list, such as the holder's default of -1, gives null, and no material
    /// is changed.
    /// </summary>
    public void SetTexture(Texture tex, bool isSetNativeSize) =>
        target.Materials.ElementAtOrDefault(holder.materialIndex)?.Set(holder.nameId, tex);
}
