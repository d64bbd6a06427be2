using System.Text.RegularExpressions;
using Casolet.App;
using Casolet.Game.Tests.Content;
using Casolet.Rooms;
using Casolet.Store;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Game.Tests.Screens;

/// <summary>What the player sees on the open page or popup: a line for each button and each group of texts and images, in reading order.</summary>
sealed class SeenScreen
{
    /// <summary>Objects whose heights differ by less than this are on the same line, in world units of the UI camera.</summary>
    const float LineHeight = .4f;

    public SeenScreen()
    {
        var parts = Engine.Pages.GetAll<Renderer>().Where(IsVisible)
            .GroupBy(static part => ScreenWatch.FindButton(part.Object) ?? part.Object.Parent!)
            .Select(static group => new SeenPart(group.Key, ScreenWatch.FindButton(group.Key) != null, Describe(group), PartArea.Find(group)))
            .Where(static part => part.IsButton || part.Words != "").ToLookup(static part => part.Object.GetInParents<Canvas>() != null);
        for (var left = parts[true].OrderByDescending(static part => part.Object.Position.Y).ToArray(); left.Length > 0;)
        {
            var line = left.TakeWhile(part => part.Object.Position.Y > left[0].Object.Position.Y - LineHeight).ToArray();
            Parts.AddRange(line.OrderBy(static part => part.Object.Position.X));
            left = left[line.Length..];
        }
        // Objects in the game world have no fixed order, because they move.
        Parts.AddRange(parts[false]);
        Lines = [.. Parts.Select(static part => $"{part}"), .. Lists.Where(static list => list.Get<ScrollAdaptorBase>() != null)
            .Select(static list => $"{list.Object.Name}: {list.Get<ScrollAdaptorBase>()!.Count} cells"), .. SeenWorld.Describe()];
    }

    public List<SeenPart> Parts { get; } = [];

    public string[] Lines { get; }

    /// <summary>The lists and other scrollable parts.</summary>
    public ScrollView[] Lists => [.. Parts.Select(static part => part.Object.GetInParents<ScrollView>()).OfType<ScrollView>().Distinct()];

    /// <summary>The texts and icons, without buttons and decoration.</summary>
    public static string[] Summary => [.. Engine.Pages.GetAll<Graphic>()
        .Where(static part => part is Text or Image { Sprite.Name: ['I', 'c', 'o', 'n', ..] } && IsVisible(part)
            && ScreenWatch.FindButton(part.Object) == null)
        .Select(Describe)];

    /// <summary>Returns the texts and characters in an object.</summary>
    public static IEnumerable<string> ReadTexts(StageObject at) =>
        at.GetAllInChildren<Graphic>().Where(static part => part is Text or SkeletonGraphic && IsVisible(part)).Select(Describe);

    /// <summary>Whether nothing has changed or moved since an earlier view.</summary>
    public bool IsSame(SeenScreen earlier) => Lines.SequenceEqual(earlier.Lines)
        && Parts.Zip(earlier.Parts).All(static pair => pair.First.Area.IsNear(pair.Second.Area, tolerance: 10));

    /// <summary>Counts the parts that look the same on both screens, but are in other places or have other sizes.</summary>
    public int CountMoved(SeenScreen other)
    {
        var (areas, moved) = (other.Parts.ToLookup(static part => $"{part}", static part => part.Area), 0);
        foreach (var group in Parts.GroupBy(static part => $"{part}"))
        {
            var left = areas[group.Key].ToList();
            var (common, all) = (Math.Min(group.Count(), left.Count), left.Count);
            foreach (var part in group)
                if (left.FindIndex(part.Area.IsNear) is >= 0 and var index)
                    left.RemoveAt(index);
            moved += common - (all - left.Count);
        }
        return moved;
    }

    /// <summary>Whether both screens have the same buttons and other parts in the same order, no matter what is on them.</summary>
    public bool HasSameParts(SeenScreen other) => Parts.Select(static part => part.Kind).SequenceEqual(other.Parts.Select(static part => part.Kind));

    // Of the game world, only objects that react to taps are included, such as the buttons of the selected item, but not the player's furniture and
    // characters.
    static bool IsVisible(Renderer part) => part is Graphic graphic
        ? (ScreenWatch.IsVisible(graphic) || IsMessage(graphic) && ScreenWatch.IsDrawn(graphic)) && !IsFromServer(part.Object)
        : part.IsActiveAndEnabled && Camera.IsInView(part) && !Architecture.Current.GetSystem<PopupSystem>().HasPopups
            && ScreenWatch.FindButton(part.Object) != null
            && (part.Object.Name != "Shadow" && part.Object.GetInParents<BasePutItemController>() == null || IsHost(part.Object)
                || part.Object.GetInParents<ItemButtons>() != null);

    // The owner of a visited home stands still. Other characters walk around, so a tap could miss them.
    static bool IsHost(StageObject part) => part.GetInParents<OtherSceneRoleAnimationController>() != null;

    // Short messages appear above popups.
    static bool IsMessage(Graphic part) => part.Object.GetInParents<CommonTipController>() != null;

    // Pictures from a server take a while to appear.
    static bool IsFromServer(StageObject part) => part.Parent?.GetInParents<ImageCacheController>() != null;

    static string Describe(IEnumerable<Renderer> parts) => string.Join(' ', parts.Select(Describe).Where(static words => words != ""));

    static string Describe(Renderer part) => part switch
    {
        // Omit the icon of the store, which changes every few seconds.
        Image when part.Object.GetInParents<PackIconController>() != null => "",
        Text text => $"\"{text.Value.Replace('\n', '|')}\"",
        Image { Sprite: { } sprite } image => $"{sprite.Name}{Tint(image)}{(image.Type == ImageType.Filled ? $" {image.FillAmount * 100:F0}%" : "")}",
        RawImage { Texture: { } texture } image => $"Photo{texture.Name}{Tint(image)}",
        SpriteRenderer { Sprite: { } sprite } => sprite.Name,
        SkeletonGraphic figure => $"{figure.Data?.Name}{SeenWorld.DescribeMovement(figure.Skeleton)}",
        _ => "",
    };

    static string Tint(Graphic part) => Describe(part.Color);

    /// <summary>Returns an empty text for white.</summary>
    public static string Describe(Color tint) =>
        (Color32)tint is var color && color with { A = 255 } != Color32.White ? $"#{color.R:X2}{color.G:X2}{color.B:X2}" : "";
}

/// <summary>A button with everything on it, or the texts and images that belong to one object.</summary>
readonly record struct SeenPart(StageObject Object, bool IsButton, string Words, PartArea Area)
{
    /// <summary>The object's path without numbers, so that all items of a list have the same kind.</summary>
    public string Kind { get; } = WithoutNumbers(Object.Path);

    public override string ToString() => $"{WithoutNumbers(Object.Name)}: {Words}".TrimEnd(' ', ':');

    static string WithoutNumbers(string name) => Regex.Replace(name, "_?[0-9]+", "");
}
