namespace Casolet.Engine;

/// <summary>
/// Texts that have changed while everything else stayed the same, such as countdowns. With a software renderer, only the part of the
/// screen that contains them is redrawn.
/// </summary>
static class TextRedrawQueue
{
    static readonly List<(Text Text, Rect Before)> all = [];

    /// <summary>Marks the text's current area for a redraw. Call this before the text's layout changes.</summary>
    public static void Add(Text text)
    {
        // If anything other than texts has changed, the whole screen is redrawn anyway.
        if (Scene.Version != Scene.LastDrawnVersion)
            return;
        if (!Gpu.PreservesLastFrame || !text.IsActiveAndEnabled || !Camera.CanRedrawParts)
            Scene.Changed();
        else if (!all.Exists(one => one.Text == text))
            all.Add((text, text.InkBounds));
    }

    public static void Forget() => all.Clear();

    /// <summary>Redraws all changed texts that are visible. Returns false if there are none.</summary>
    public static bool RedrawVisible()
    {
        var isSeen = false;
        foreach (var (text, before) in all)
        {
            if (!text.IsActiveAndEnabled || !text.IsVisibleOnScreen)
                continue;
            isSeen = true;
            Camera.RedrawTextArea(text, before);
        }
        all.Clear();
        return isSeen;
    }
}
