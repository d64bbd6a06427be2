using Silk.NET.OpenGL;

namespace Casolet.Engine;

// What masks cut, and where the shadows within a figure may fall.
public sealed partial class DrawList
{
    const int MostFigures = 15;

    /// <summary>
    /// The interface's masks lie in each other and count up in the stencil; those of the world mark its highest bit. Between them
    /// lies the number of the figure that covers a place.
    /// </summary>
    internal enum Stencil : byte { None, Inside, Raise, Lower, Mark, InsideMarks, OutsideMarks, Figure, OnFigure }

    Mask? mask;
    int maskLevel;
    int figures;

    /// <summary>The innermost mask that cuts what comes next. Entering and leaving masks draws their shapes into the stencil.</summary>
    internal Mask? Mask
    {
        get => mask;
        set
        {
            if (mask == value)
                return;
            while (mask != null && !IsWithin(value, mask))
            {
                Shape(mask, Stencil.Lower);
                mask = mask.Above;
                maskLevel--;
            }
            Enter(value);
            SetStencil(maskLevel == 0 ? Stencil.None : Stencil.Inside, maskLevel);
        }
    }

    static bool IsWithin(Mask? inner, Mask outer)
    {
        while (inner != null && inner != outer)
            inner = inner.Above;
        return inner != null;
    }

    // The outermost first.
    void Enter(Mask? next)
    {
        if (next == null || next == mask)
            return;
        Enter(next.Above);
        Shape(next, Stencil.Raise);
        mask = next;
        maskLevel++;
    }

    void Shape(Mask shape, Stencil stencil)
    {
        var (worn, cut) = (Material, Clip);
        SetStencil(stencil, maskLevel);
        Material = null;
        Clip = null;
        shape.DrawShape(this);
        Material = worn;
        Clip = cut;
    }

    internal void UseSpriteMasks(MaskUse use)
    {
        Mask = null;
        SetStencil(use switch
        {
            MaskUse.VisibleInside => Stencil.InsideMarks,
            MaskUse.VisibleOutside => Stencil.OutsideMarks,
            _ => Stencil.None,
        }, 0);
    }

    /// <summary>What comes next is one figure, whose parts throw shadows on each other. False when there is no room for more of them.</summary>
    internal bool BeginFigure()
    {
        if (call.Stencil is not (Stencil.None or Stencil.Inside) || figures == MostFigures)
            return false;
        figures++;
        return true;
    }

    /// <summary>A shadow shows only on what has been drawn of its figure.</summary>
    internal void DrawFigure(bool shadow) => SetStencil(shadow ? Stencil.OnFigure : Stencil.Figure, maskLevel);

    internal void EndFigure() => SetStencil(maskLevel == 0 ? Stencil.None : Stencil.Inside, maskLevel);

    internal void SetStencil(Stencil stencil, int level)
    {
        if (call.Stencil == stencil && call.StencilLevel == level)
            return;
        Break();
        call.Stencil = stencil;
        call.StencilLevel = (byte)level;
    }

    static void ApplyStencil(Stencil stencil, int level, int figure)
    {
        const uint mark = 0x80;
        const uint levels = 0x07;
        const uint figures = 0x78;
        if (stencil != Stencil.None)
            RenderTarget.NeedStencil();
        var gl = Gpu.Gl;
        var draws = stencil is not (Stencil.Raise or Stencil.Lower or Stencil.Mark);
        gl.ColorMask(draws, draws, draws, draws);
        gl.StencilMask(stencil switch { Stencil.Mark => mark, Stencil.Figure => figures, _ => draws ? 0xFF : levels });
        if (stencil == Stencil.None)
        {
            gl.Disable(EnableCap.StencilTest);
            return;
        }
        gl.Enable(EnableCap.StencilTest);
        switch (stencil)
        {
            case Stencil.Mark:
                gl.StencilFunc(StencilFunction.Always, (int)mark, mark);
                break;
            case Stencil.InsideMarks or Stencil.OutsideMarks:
                gl.StencilFunc(stencil == Stencil.InsideMarks ? StencilFunction.Equal : StencilFunction.Notequal, (int)mark, mark);
                break;
            case Stencil.Figure or Stencil.OnFigure:
                gl.StencilFunc(StencilFunction.Equal, level | figure << 3, stencil == Stencil.Figure ? levels : levels | figures);
                break;
            default:
                gl.StencilFunc(StencilFunction.Equal, level, levels);
                break;
        }
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, stencil switch
        {
            Stencil.Raise => StencilOp.Incr,
            Stencil.Lower => StencilOp.Decr,
            Stencil.Mark or Stencil.Figure => StencilOp.Replace,
            _ => StencilOp.Keep,
        });
    }
}
