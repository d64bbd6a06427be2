using System.Numerics;

namespace Casolet.Widgets;

/// <summary>An image that can be distorted by moving its corners.</summary>
public sealed class UniversalSimpleImage : UniversalImageBase
{
    bool m_UseSpriteMesh;

    public bool useSpriteMesh { get => m_UseSpriteMesh; set => Set(ref m_UseSpriteMesh, value); }

    protected override void Fill(ShapeMesh mesh, Color32 color, Vector4 uv, Rect rect)
    {
        if (!m_UseSpriteMesh)
            frame.FillToSimple(mesh, color, uv, rect);
        else if (activeSprite.Exists())
            frame.FillToSpriteMesh(activeSprite, mesh, color, rect, GetDrawingDimensions(preserveAspect));
    }
}
