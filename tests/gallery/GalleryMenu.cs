/*
 * Finds all demos by reflection and switches between the list and a single demo. Open and Show
 * both go through Begin, which clears the previous page and makes a new root with a canvas, so one
 * page exists at a time. The buttons close the circle: each carries the entry to show, or null to
 * return to the list.
 */
using System.Numerics;

namespace Casolet.Gallery;

/// <summary>The gallery's start page, which lists all demos.</summary>
static class GalleryMenu
{
    const float RowHeight = 132;

    /// <summary>
    /// Each demo needs a constructor without parameters. The instances are created once and used
    /// again whenever their page opens, so state in their fields would outlast the page.
    /// </summary>
    public static IReadOnlyList<Entry> All { get; } =
        [.. typeof(Entry).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(Entry)) && !type.IsAbstract)
            .Select(static type => (Entry)Activator.CreateInstance(type)!).OrderBy(static entry => entry.Name)];

    /// <summary>
    /// Root of the current page; null until the first one opens.
    /// </summary>
    static StageObject? shown;

    public static void Open()
    {
        var canvas = Begin("list");
        UiBuilder.AddRectangle(canvas, 0, 0, 1080, GameScreen.Height, "#FFF9F1");
        UiBuilder.Text(canvas, "Gallery", 0, GameScreen.Height / 2 - 130, 900, 120, 84);

        var view = UiBuilder.AddObject(canvas, "view", 0, -90, 1000, GameScreen.Height - 260);
        view.Add<RectMask>();
        view.Add<Image>().Color = Color.Clear;
        var content = UiBuilder.AddObject(view, "content", 0, 0, 1000, All.Count * RowHeight);
        // Hangs the content from the top edge of the view, so that the list starts with its first
        // row.
        content.AnchorMin = content.AnchorMax = content.Pivot = new Vector2(0.5f, 1);
        content.AnchoredPosition = Vector2.Zero;
        var scroll = view.Add<ScrollView>();
        (scroll.Content, scroll.Viewport) = (content, view);
        var card = Pictures.Card(Color.White, Color.Parse("#F0D3BF"));
        // Rows are placed from the center of the content: with four entries, the first is 198
        // above it and the last 198 below.
        for (var i = 0; i < All.Count; i++)
            AddButton(content, All[i].Name, new Vector2(0, (All.Count / 2f - i - 0.5f) * RowHeight), new Vector2(960, RowHeight - 16), card, All[i]);
    }

    public static void Show(Entry entry)
    {
        var canvas = Begin(entry.Name);
        entry.Show(new StageObject(entry.Name, shown));
        // The canvas is older than the demo's objects, so it has to come forward for the back
        // button to stay on top.
        canvas.MoveToFront();
        AddButton(canvas, "←", new Vector2(-470, GameScreen.Height / 2 - 70), new Vector2(100, 100),
            Pictures.Card(Color.White, Color.Parse("#F0D3BF")), null);
    }

    static StageObject Begin(string name)
    {
        // Motions stop first, so that none goes on with objects that are about to be destroyed.
        Motions.KillAll();
        shown?.Destroy();
        shown = new StageObject(name);
        return UiBuilder.Canvas(shown);
    }

    static void AddButton(StageObject parent, string text, Vector2 at, Vector2 size, Sprite card, Entry? opens)
    {
        var button = UiBuilder.AddObject(parent, text, at.X, at.Y, size.X, size.Y);
        var image = button.Add<Image>();
        (image.Sprite, image.Type) = (card, ImageType.Sliced);
        button.Add<GalleryMenuButton>().Entry = opens;
        // False for the back button, which has no entry, as well as for an empty subtitle. The
        // name then stays centered.
        var hasMore = opens is { Subtitle.Length: > 0 };
        UiBuilder.Text(button, text, 0, hasMore ? 18 : 0, size.X - 40, 70, 52);
        if (hasMore)
            UiBuilder.Text(button, opens!.Subtitle, 0, -32, size.X - 60, 44, 30, "#9A6F5A").MinSize = 20;
    }
}

sealed class GalleryMenuButton : UpdatableComponent, IPointerClick
{
    public Entry? Entry { get; set; }

    public void OnPointerClick(PointerEvent e) => Open();

    protected override void Update()
    {
        // Only a button without an entry reacts to Escape, so the key leaves a demo but does
        // nothing in the list.
        if (Entry == null && Input.WasKeyPressed(Key.Escape))
            Open();
    }

    void Open()
    {
        if (Entry == null)
            GalleryMenu.Open();
        else
            GalleryMenu.Show(Entry);
    }
}
