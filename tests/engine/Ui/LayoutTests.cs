/*
 * Checks the sizes and positions that layouts compute, and which objects masks and the overlay let
 * the pointer reach. The layout tests build rectangles below a shared canvas, call
 * LayoutUpdater.ForceUpdate on the outermost layout, and read the results without playing a frame.
 * The overlay test instead sends clicks through the static pointer and steps the stage. Disposing
 * the canvas removes what was created below it.
 */
using System.Numerics;

namespace Casolet.Engine.Tests.Ui;

public sealed class LayoutTests : IDisposable
{
    readonly StageObject canvas = new("canvas");

    public LayoutTests() => canvas.Add<Canvas>();

    public void Dispose() => canvas.DestroyNow();

    /// <summary>
    /// The size given here is only a starting value where a parent layout controls its children or
    /// a fitter is added.
    /// </summary>
    StageObject CreateRect(StageObject parent, float width, float height)
    {
        var thing = new StageObject("rect", parent).EnsureRect();
        thing.Size = new(width, height);
        return thing;
    }

    [Fact]
    public void Horizontal_layout_distributes_free_space_by_flexible_size()
    {
        var line = CreateRect(canvas, 640, 100);
        var layout = line.Add<HorizontalLayout>();
        (layout.Spacing, layout.Padding, layout.ControlsWidth, layout.ControlsHeight) = (20, new(10), true, true);
        // Padding (2 × 10) and two gaps of 20 leave 580 of the 640 units. The preferred widths
        // take 300, and the other 280 are split 0 : 1 : 3 into 0, 70 and 210, which gives 100, 170
        // and 310. The height is 100 less the padding, 80.
        var parts = new[] { 0f, 1, 3 }.Select(share =>
        {
            var part = CreateRect(line, 1, 1);
            var element = part.Add<LayoutElement>();
            (element.Preferred, element.Flexible) = (new(100, 50), new(share, 1));
            return part;
        }).ToArray();
        LayoutUpdater.ForceUpdate(line);
        Assert.Equal([100, 170, 310], parts.Select(static part => part.Rect.Width));
        Assert.All(parts, static part => Assert.Equal(80, part.Rect.Height));
    }

    [Fact]
    public void Layout_element_never_gets_more_than_its_maximum_size()
    {
        var line = CreateRect(canvas, 10, 100);
        (line.Add<HorizontalLayout>().ControlsWidth, line.Add<SizeFitter>().FitsWidth) = (true, true);
        var words = CreateRect(line, 10, 10);
        words.Add<LayoutElement>().MaxSize = new(120, 50);
        var inner = words.Add<HorizontalLayout>();
        // Padding on both sides asks for 200 units, which the maximum cuts to 120. The padding of
        // 30 set later asks for 60, below the maximum, so it applies unchanged. The fitted line
        // has no padding of its own and must follow in both cases.
        inner.Padding = new(100);
        LayoutUpdater.ForceUpdate(line);
        Assert.Equal((120, 120), (line.Rect.Width, words.Rect.Width));
        inner.Padding = new(30);
        LayoutUpdater.ForceUpdate(line);
        Assert.Equal((60, 60), (line.Rect.Width, words.Rect.Width));
    }

    [Fact]
    public void Grid_layout_wraps_into_rows_and_fitted_column_has_the_height_of_its_children()
    {
        var column = CreateRect(canvas, 300, 10);
        var layout = column.Add<VerticalLayout>();
        (layout.Spacing, layout.ControlsWidth, layout.ControlsHeight) = (10, true, true);
        column.Add<SizeFitter>().FitsHeight = true;
        for (var i = 0; i < 3; i++)
            CreateRect(column, 1, 1).Add<LayoutElement>().Preferred = new(100, 40);
        LayoutUpdater.ForceUpdate(column);
        // Three rows of 40 and two gaps of 10 make 140. An inactive child loses its row and its
        // gap, so 90 remain.
        Assert.Equal(140, column.Rect.Height);
        column.Children[0].SetActive(false);
        LayoutUpdater.ForceUpdate(column);
        Assert.Equal(90, column.Rect.Height);

        var grid = CreateRect(canvas, 320, 320);
        var cells = grid.Add<GridLayout>();
        (cells.CellSize, cells.Spacing, cells.Columns) = (new(100), new(10), 3);
        for (var i = 0; i < 4; i++)
            CreateRect(grid, 1, 1);
        LayoutUpdater.ForceUpdate(grid);
        // Three columns put the fourth cell below the first. Y points up, so the first is higher
        // by one cell and one gap, 100 + 10.
        var (first, fourth) = (grid.Children[0].LocalPosition, grid.Children[3].LocalPosition);
        Assert.Equal(first.X, fourth.X);
        Assert.Equal(110, first.Y - fourth.Y);
    }

    [Fact]
    public void Rows_of_a_grid_with_automatic_columns_are_aligned()
    {
        var grid = CreateRect(canvas, 260, 300);
        var cells = grid.Add<GridLayout>();
        (cells.CellSize, cells.Alignment) = (new(100), TextAlignment.Center);
        for (var i = 0; i < 3; i++)
            CreateRect(grid, 1, 1);
        LayoutUpdater.ForceUpdate(grid);
        // Two cells of 100 fit into 260 units. The block of two rows is centered as a whole, so
        // the lone third cell stays under the first at -50 instead of moving to 0.
        Assert.Equal([new(-50, 50, 0), new(50, 50, 0), new(-50, -50, 0)], grid.Children.Select(static cell => cell.LocalPosition));
    }

    [Fact]
    public void Disabled_mask_does_not_stop_the_masks_around_it()
    {
        AssertClips<RectMask>();
        AssertClips<Mask>();

        void AssertClips<T>() where T : Component, new()
        {
            var inside = canvas;
            // Only the outermost mask is small enough to matter: it reaches 50 units from the
            // center, the others 150. A hit at 60 would mean that the disabled mask in the middle
            // had cut off the search for masks further out.
            foreach (var (size, isEnabled) in ((float, bool)[])[(100, true), (300, false), (300, true)])
            {
                inside = CreateRect(inside, size, size);
                inside.Add<Image>();
                inside.Add<T>().IsEnabled = isEnabled;
            }
            var image = CreateRect(inside, 300, 300).Add<Image>();
            Assert.Equal((true, false), (IsHit(40), IsHit(60)));

            bool IsHit(float x)
            {
                var point = image.Object.ToWorld(new(x, 0, 0));
                return image.IsHit(new(point.X, point.Y));
            }
        }
    }

    [Fact]
    public void Overlay_still_receives_clicks_while_input_is_off_for_pages()
    {
        var page = CreateRect(canvas, 1080, 1920);
        var told = new List<string>();
        page.Add<Image>();
        page.Add<ClickRecorder>().ReceivedClicks = told;
        var dialog = CreateRect(Overlay.Root, 400, 400);
        dialog.Add<Image>();
        dialog.Add<ClickRecorder>().ReceivedClicks = told;
        dialog.Name = "dialog";
        try
        {
            Engine.Pointer.IsOn = false;
            // The first point lies on the dialog, the second only on the page. The page would
            // report itself as "rect", so a single "dialog" proves that just the overlay was
            // clicked.
            foreach (var at in new Vector2[] { new(540, GameScreen.Height / 2), new(100, 100) })
            {
                Engine.Pointer.Press(at);
                Stage.Step(0.02);
                Engine.Pointer.Release(at);
                Stage.Step(0.02);
            }
            Assert.Equal(["dialog"], told);
        }
        finally
        {
            // The switch is static and the dialog isn't below the canvas, so Dispose would undo
            // neither of them.
            Engine.Pointer.IsOn = true;
            dialog.DestroyNow();
        }
    }

    /// <summary>
    /// ReceivedClicks must be set before the first click arrives. Both recorders write to one list,
    /// which therefore also shows the order of the clicks.
    /// </summary>
    sealed class ClickRecorder : Component, IPointerClick
    {
        public List<string>? ReceivedClicks { get; set; }
        public void OnPointerClick(PointerEvent e) => ReceivedClicks!.Add(Object.Name);
    }
}
