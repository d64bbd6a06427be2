using System.Collections;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Empties a field as soon as somebody begins to write in it.</summary>
public sealed class FocusInputFields : Stagehand
{
    protected override IEnumerator? Start()
    {
        if (Get<InputField>() is { } inputField)
            inputField.Focused += () => inputField.Value = "";
        return null;
    }
}
