namespace Casolet.Engine;

/// <summary>
/// Where nothing but a text changes now and then, as countdowns do, a software renderer draws only its place anew: the rest of its picture
/// is still there.
/// </summary>
static class ChangedTexts
{
    static readonly List<(Text Text, Rect Before)> all = [];

    /// <summary>The text will show something else.</summary>
    public static void Add(Text text)
    {
        // Else all is drawn anyway.
        if (Scene.Version != Scene.Drawn)
            return;
        if (!Gpu.KeepsScreen || !text.IsLive || !Camera.CanDrawParts)
            Scene.Changed();
        else if (!all.Exists(one => one.Text == text))
            all.Add((text, text.Ink));
    }

    public static void Forget() => all.Clear();

    /// <summary>False when nobody sees any of them.</summary>
    public static bool TryDraw()
    {
        var isSeen = false;
        foreach (var (text, before) in all)
        {
            if (!text.IsLive || !text.IsSeen)
                continue;
            isSeen = true;
            Camera.DrawPart(text, before);
        }
        all.Clear();
        return isSeen;
    }
}
