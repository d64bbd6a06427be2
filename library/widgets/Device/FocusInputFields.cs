using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Empties a field as soon as somebody begins to write in it.</summary>
public sealed class FocusInputFields : Component
{
    protected override void Created()
    {
        if (Get<InputField>() is { } inputField)
            inputField.Focused += () => inputField.Value = "";
    }
}
