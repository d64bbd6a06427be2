namespace Casolet.Ui;

/// <summary>Bends a line of text along a circle. A positive radius bends its ends down, a negative radius bends them up.</summary>
public class CircleMeshTextUI : UpdatableComponent
{
    Text? text;

    public int radius { get; set => Change(ref field, value); } = 100;

    /// <summary>Factor for the distance between the letters of the text.</summary>
    public float spaceCoff { get; set => Change(ref field, value); } = 1;

    protected override void Created()
    {
        text = Get<Text>();
        text?.LaidOut += Bend;
    }

    void Change<T>(ref T field, T to)
    {
        field = to;
        text?.ForceLayout();
    }

    void Bend(TextLayout layout)
    {
        if (radius == 0)
            return;
        foreach (var letter in layout.Characters)
            if (letter.IsVisible)
                Bend(layout.Vertices.Slice(letter.FirstVertex, 4), radius, spaceCoff);
    }

    /// <param name="corners">Corners of a glyph, in the order bottom left, top left, top right, bottom right.</param>
    static void Bend(Span<Vertex> corners, int radius, float spaceCoff)
    {
        var middle = (corners[0].Position + corners[2].Position) / 2;
        var angle = MathF.PI / 2 - middle.X * spaceCoff / radius;
        var (sin, cos) = MathF.SinCos(angle);
        var place = Matrix3x2.CreateTranslation(-middle)
            * Matrix3x2.CreateRotation(angle - MathF.PI / 2)
            * Matrix3x2.CreateTranslation(radius * cos, radius * sin);
        foreach (ref var corner in corners)
        {
            var bent = Vector2.Transform(corner.Position, place);
            corner.Position = bent with { Y = middle.Y + bent.Y - radius };
        }
    }
}

public sealed class CircleText : CircleMeshTextUI;

/// <summary>Shows a text as if it lay on the floor of a room, by rotating and flattening it.</summary>
public sealed class IsoMeshText : BaseStagehandBehaviourController
{
    /// <summary>Rotation of the text, in degrees.</summary>
    public float angle = 44;
    public float yScale = .5f;
    public Text? textMesh;

    protected override void Start()
    {
        textMesh?.LaidOut += ProjectOntoFloor;
        UpdateMeshVertices();
        this.RegisterEvent<LanguageFontChangedEvent>(_ => UpdateMeshVertices()).DisposeWith(this);
        this.RegisterEvent<UpdateMeshVerticesEvent>(_ => UpdateMeshVertices()).DisposeWith(this);
    }

    /// <summary>Redraws the text. Call this after changing <see cref="angle"/> or <see cref="yScale"/>.</summary>
    public void UpdateMeshVertices()
    {
        textMesh?.ForceLayout();
        Object.LocalScale = new Vector3(.66f / yScale, .66f / yScale, 1);
    }

    void ProjectOntoFloor(TextLayout layout)
    {
        var floor = Matrix3x2.CreateRotation(angle * .017453292f) * Matrix3x2.CreateScale(1, yScale);
        foreach (ref var corner in layout.Vertices)
            corner.Position = Vector2.Transform(corner.Position, floor);
    }
}
