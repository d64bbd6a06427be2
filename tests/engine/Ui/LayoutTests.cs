using System.Numerics;
using Xunit;

namespace Casolet.Engine.Tests.Ui;

public sealed class LayoutTests : IDisposable
{
    readonly StageObject canvas = new("canvas");

    public LayoutTests() => canvas.Add<Canvas>();

    public void Dispose() => canvas.DestroyNow();

    StageObject Rect(StageObject parent, float width, float height)
    {
        var thing = new StageObject("rect", parent).MakeRect();
        thing.Size = new(width, height);
        return thing;
    }

    [Fact]
    public void A_line_shares_what_is_left_by_flexibility()
    {
        var line = Rect(canvas, 640, 100);
        var layout = line.Add<HorizontalLayout>();
        (layout.Spacing, layout.Padding, layout.ControlsWidth, layout.ControlsHeight) = (20, new(10), true, true);
        var parts = new[] { 0f, 1, 3 }.Select(share =>
        {
            var part = Rect(line, 1, 1);
            var element = part.Add<LayoutElement>();
            (element.Preferred, element.Flexible) = (new(100, 50), new(share, 1));
            return part;
        }).ToArray();
        Layouts.Force(line);
        Assert.Equal([100, 170, 310], parts.Select(static part => part.Rect.Width));
        Assert.All(parts, static part => Assert.Equal(80, part.Rect.Height));
    }

    [Fact]
    public void What_would_like_too_much_gets_the_most_that_it_may_have()
    {
        var line = Rect(canvas, 10, 100);
        (line.Add<HorizontalLayout>().ControlsWidth, line.Add<SizeFitter>().FitsWidth) = (true, true);
        var words = Rect(line, 10, 10);
        words.Add<LayoutElement>().Most = new(120, 50);
        var inner = words.Add<HorizontalLayout>();
        inner.Padding = new(100);
        Layouts.Force(line);
        Assert.Equal((120, 120), (line.Rect.Width, words.Rect.Width));
        inner.Padding = new(30);
        Layouts.Force(line);
        Assert.Equal((60, 60), (line.Rect.Width, words.Rect.Width));
    }

    [Fact]
    public void A_grid_wraps_and_a_fitted_column_grows_with_what_it_holds()
    {
        var column = Rect(canvas, 300, 10);
        var layout = column.Add<VerticalLayout>();
        (layout.Spacing, layout.ControlsWidth, layout.ControlsHeight) = (10, true, true);
        column.Add<SizeFitter>().FitsHeight = true;
        for (var i = 0; i < 3; i++)
            Rect(column, 1, 1).Add<LayoutElement>().Preferred = new(100, 40);
        Layouts.Force(column);
        Assert.Equal(140, column.Rect.Height);
        column.Children[0].SetActive(false);
        Layouts.Force(column);
        Assert.Equal(90, column.Rect.Height);

        var grid = Rect(canvas, 320, 320);
        var cells = grid.Add<GridLayout>();
        (cells.CellSize, cells.Spacing, cells.Columns) = (new(100), new(10), 3);
        for (var i = 0; i < 4; i++)
            Rect(grid, 1, 1);
        Layouts.Force(grid);
        var (first, fourth) = (grid.Children[0].LocalPosition, grid.Children[3].LocalPosition);
        Assert.Equal(first.X, fourth.X);
        Assert.Equal(110, first.Y - fourth.Y);
    }

    [Fact]
    public void The_overlay_hears_the_pointer_when_pages_do_not()
    {
        var page = Rect(canvas, 1080, 1920);
        var told = new List<string>();
        page.Add<Image>();
        page.Add<Hearing>().Told = told;
        var dialog = Rect(Overlay.Root, 400, 400);
        dialog.Add<Image>();
        dialog.Add<Hearing>().Told = told;
        dialog.Name = "dialog";
        try
        {
            Engine.Pointer.IsOn = false;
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
            Engine.Pointer.IsOn = true;
            dialog.DestroyNow();
        }
    }

    sealed class Hearing : Component, IPointerClick
    {
        public List<string>? Told { get; set; }
        public void OnPointerClick(PointerEvent e) => Told!.Add(Object.Name);
    }
}
