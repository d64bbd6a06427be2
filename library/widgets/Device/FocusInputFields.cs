namespace Casolet.Widgets;

/// <summary>Clears the input field on the same object when the field gets the focus.</summary>
public sealed class FocusInputFields : UpdatableComponent
{
    protected override void Start()
    {
        if (Get<InputField>() is { } inputField)
            inputField.Focused += () => inputField.Value = "";
    }
}
