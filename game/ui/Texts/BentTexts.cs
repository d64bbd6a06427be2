using System.Collections;
using System.Numerics;
using Casolet.Engine;

namespace Casolet.Ui;

/// <summary>Bends a line of text along a circle; below 0 it hangs like a bowl.</summary>
public sealed class CircleMeshTextUI : Stagehand
{
    public int radius = 100;
    /// <summary>How far apart the letters stand on the arc.</summary>
    public float spaceCoff = 1;

    Text? text;

    protected override void Created() => text = Get<Text>();

    protected override void LateUpdate()
    {
        if (!text.Exists() || radius == 0)
            return;
        // From the places that the layout gives, so that nothing adds up.
        text.ForceLayout();
        foreach (var letter in text.Layout.Characters)
            if (letter.IsVisible)
                Bend(text.Layout.Vertices.Slice(letter.FirstVertex, 4), radius, spaceCoff);
        text.ShowVertices();
    }

    /// <param name="corners">Bottom left, top left, top right, bottom right.</param>
    internal static void Bend(Span<Vertex> corners, int radius, float spaceCoff)
    {
        var middle = (corners[0].Position + corners[2].Position) / 2;
        var angle = MathF.PI / 2 - middle.X * spaceCoff / radius;
        var (sin, cos) = MathF.SinCos(angle);
        var place = Matrix3x2.CreateTranslation(-middle) * Matrix3x2.CreateRotation(angle - MathF.PI / 2) * Matrix3x2.CreateTranslation(radius * cos, radius * sin);
        foreach (ref var corner in corners)
        {
            var bent = Vector2.Transform(corner.Position, place);
            corner.Position = bent with { Y = middle.Y + bent.Y - radius };
        }
    }
}

/// <summary>Lays a text on the room's floor: turned, and flat.</summary>
public sealed class IsoMeshText : BaseStagehandBehaviourController
{
    /// <summary>Degrees.</summary>
    public float angle = 44;
    public float yScale = .5f;
    public Text? textMesh;

    protected override IEnumerator? Start()
    {
        UpdateMeshVertices();
        this.RegisterEvent<LanguageFontChangedEvent>(_ => UpdateMeshVertices()).EndWith(this);
        this.RegisterEvent<UpdateMeshVerticesEvent>(_ => UpdateMeshVertices()).EndWith(this);
        return null;
    }

    public void UpdateMeshVertices()
    {
        if (!textMesh.Exists())
            return;
        textMesh.ForceLayout();
        foreach (ref var corner in textMesh.Layout.Vertices)
            corner.Position = Flatten(corner.Position, angle, yScale);
        textMesh.ShowVertices();
        Object.LocalScale = new Vector3(.66f / yScale, .66f / yScale, 1);
    }

    internal static Vector2 Flatten(Vector2 point, float angle, float yScale)
    {
        var turned = Vector2.Transform(point, Matrix3x2.CreateRotation(angle * .017453292f));
        return turned with { Y = turned.Y * yScale };
    }
}
