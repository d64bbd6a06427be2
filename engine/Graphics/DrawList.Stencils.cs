using Silk.NET.OpenGL;

namespace Casolet.Engine;

// This part of DrawList draws masks and character shadows with the stencil buffer.
public sealed partial class DrawList
{
    const int MaxShadowedCharacters = 15;

    /// <summary>
    /// How a draw call uses the stencil buffer. The lowest 3 bits of each pixel count nested UI masks. The next 4 bits are the number of the
    /// character that was drawn there. The highest bit marks sprite masks.
    /// </summary>
    internal enum Stencil : byte { None, Inside, Raise, Lower, Mark, InsideSpriteMasks, OutsideSpriteMasks, CharacterPart, CharacterShadow }

    Mask? mask;
    int maskLevel;
    int shadowedCharacterCount;

    /// <summary>The innermost UI mask for everything drawn next. Setting it draws the mask's shape into the stencil buffer.</summary>
    internal Mask? Mask
    {
        get => mask;
        set
        {
            if (mask == value)
                return;
            while (mask != null && !IsWithin(value, mask))
            {
                DrawMaskShape(mask, Stencil.Lower);
                mask = mask.Above;
                maskLevel--;
            }
            EnterMasks(value);
            SetStencil(maskLevel == 0 ? Stencil.None : Stencil.Inside, maskLevel);
        }
    }

    static bool IsWithin(Mask? inner, Mask outer)
    {
        while (inner != null && inner != outer)
            inner = inner.Above;
        return inner != null;
    }

    // Draws the shapes of a mask and of all masks that contain it into the stencil buffer, the outermost first.
    void EnterMasks(Mask? next)
    {
        if (next == null || next == mask)
            return;
        EnterMasks(next.Above);
        DrawMaskShape(next, Stencil.Raise);
        mask = next;
        maskLevel++;
    }

    void DrawMaskShape(Mask shape, Stencil stencil)
    {
        var (material, clipBefore) = (Material, Clip);
        SetStencil(stencil, maskLevel);
        Material = null;
        Clip = null;
        shape.DrawShape(this);
        Material = material;
        Clip = clipBefore;
    }

    internal void UseSpriteMasks(MaskUse use)
    {
        Mask = null;
        SetStencil(use switch
        {
            MaskUse.VisibleInside => Stencil.InsideSpriteMasks,
            MaskUse.VisibleOutside => Stencil.OutsideSpriteMasks,
            _ => Stencil.None,
        }, 0);
    }

    /// <summary>
    /// Must be called before drawing a character whose parts cast shadows on each other. Returns false if the stencil buffer can't be used for it.
    /// </summary>
    internal bool BeginCharacterShadows()
    {
        if (call.Stencil is not (Stencil.None or Stencil.Inside) || shadowedCharacterCount == MaxShadowedCharacters)
            return false;
        shadowedCharacterCount++;
        return true;
    }

    /// <summary>Must be called before drawing a part of a character, or its shadow. Shadows only fall on parts that are already drawn.</summary>
    internal void PrepareCharacterPart(bool isShadow) => SetStencil(isShadow ? Stencil.CharacterShadow : Stencil.CharacterPart, maskLevel);

    internal void EndCharacterShadows() => SetStencil(maskLevel == 0 ? Stencil.None : Stencil.Inside, maskLevel);

    internal void SetStencil(Stencil stencil, int level)
    {
        if (call.Stencil == stencil && call.StencilLevel == level)
            return;
        FinishCall();
        call.Stencil = stencil;
        call.StencilLevel = (byte)level;
    }

    static void ApplyStencil(Stencil stencil, int level, int character)
    {
        const uint markBit = 0x80;
        const uint levelBits = 0x07;
        const uint characterBits = 0x78;
        if (stencil != Stencil.None)
            RenderTarget.EnsureStencil();
        var gl = Gpu.Gl;
        var draws = stencil is not (Stencil.Raise or Stencil.Lower or Stencil.Mark);
        gl.ColorMask(draws, draws, draws, draws);
        gl.StencilMask(stencil switch { Stencil.Mark => markBit, Stencil.CharacterPart => characterBits, _ => draws ? 0xFF : levelBits });
        if (stencil == Stencil.None)
        {
            gl.Disable(EnableCap.StencilTest);
            return;
        }
        gl.Enable(EnableCap.StencilTest);
        switch (stencil)
        {
            case Stencil.Mark:
                gl.StencilFunc(StencilFunction.Always, (int)markBit, markBit);
                break;
            case Stencil.InsideSpriteMasks or Stencil.OutsideSpriteMasks:
                gl.StencilFunc(stencil == Stencil.InsideSpriteMasks ? StencilFunction.Equal : StencilFunction.Notequal, (int)markBit, markBit);
                break;
            case Stencil.CharacterPart or Stencil.CharacterShadow:
                gl.StencilFunc(StencilFunction.Equal, level | character << 3,
                    stencil == Stencil.CharacterPart ? levelBits : levelBits | characterBits);
                break;
            default:
                gl.StencilFunc(StencilFunction.Equal, level, levelBits);
                break;
        }
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, stencil switch
        {
            Stencil.Raise => StencilOp.Incr,
            Stencil.Lower => StencilOp.Decr,
            Stencil.Mark or Stencil.CharacterPart => StencilOp.Replace,
            _ => StencilOp.Keep,
        });
    }
}
