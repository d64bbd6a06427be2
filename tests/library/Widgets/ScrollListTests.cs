using System.Numerics;
using Casolet.Tests;
using Casolet.Widgets;

namespace Casolet.Library.Tests.Widgets;

public sealed class SampleRow(int number) : ScrollItemDataBase
{
    public int Number { get; } = number;
}

public sealed class SampleCell : ScrollListItem
{
    [DataIgnore]
    public int Shown { get; private set; }

    public override void Refresh() => Shown = ((SampleRow)data!).Number;
}

public sealed class ScrollListTests : IDisposable
{
    readonly StageObject view = new StageObject("view").EnsureRect();
    readonly ScrollAdaptorBase list;

    public ScrollListTests()
    {
        view.Size = new Vector2(400, 1000);
        var scroll = view.Add<ScrollView>();
        scroll.Content = new StageObject("content", view).EnsureRect();
        list = view.Add<ScrollAdaptorBase>();
        list.itemBlueprint = Blueprint.Parse("Cell", "Cell size=100,90\n  + SampleCell");
    }

    public void Dispose() => view.DestroyNow();

    int[] Shown => [.. list.ShownItems.Cast<SampleCell>().Select(static cell => cell.Shown).Order()];

    [Theory]
    [InlineData(ScrollDir.Vertical, 2000 * 100 + 10, 1000, 10, 1000)]
    [InlineData(ScrollDir.Grid, 667 * 100 + 10, 999, 30, 999)]
    public void Scroll_list_creates_only_the_rows_in_view(ScrollDir direction, float height, int target, int most, int first)
    {
        list.scrollDir = direction;
        Step();
        list.AddRange(Enumerable.Range(0, 2000).Select(static number => new SampleRow(number)));
        Step();
        Assert.Equal(height, view.Find("content")!.Size.Y);
        Assert.Equal(0, Shown[0]);
        list.ScrollTo(target);
        Step();
        Assert.Equal(first, Shown[0]);
        Assert.InRange(Shown.Length, most, most + 3);
        Assert.Equal(Enumerable.Range(first, Shown.Length), Shown);
        list.RemoveScrollItemData(target);
        Step();
        Assert.Equal(first + 1, Shown[0]);
    }

    [Theory]
    [InlineData(ScrollDir.Vertical, "(10, 10) (10, 110) (10, 310)", "(10, 10) (10, 210)", "(100, 355) (150, 555)")]
    [InlineData(ScrollDir.Horizontal, "(10, 10) (120, 10) (330, 10)", "(10, 10) (220, 10)", "(45, 405) (255, 455)")]
    [InlineData(ScrollDir.Grid, "(10, 10) (70, -40) (230, 10)", "(10, 10) (120, 10)", "(95, 455) (205, 455)")]
    public void A_row_that_grows_moves_the_next_ones(ScrollDir direction, string grown, string without, string centered)
    {
        list.scrollDir = direction;
        list.AddRange([new SampleRow(0), new SampleRow(1), new SampleRow(2)]);
        Step();
        list.ShownItems.Single(static row => row.index == 1).UpdateRectSize(200, 190);
        Step();
        Assert.Equal(grown, Corners());
        list.RemoveScrollItemData(0);
        Step();
        Assert.Equal(without, Corners());
        list.MarkDirty(TextAlignment.Center);
        Step();
        Assert.Equal(centered, Corners());

        string Corners() => string.Join(' ', list.ShownItems.OrderBy(static row => row.index).Select(static row => Corner(row.Object)));

        static string Corner(StageObject row) => $"({row.AnchoredPosition.X - row.Size.X / 2}, {-row.AnchoredPosition.Y - row.Size.Y / 2})";
    }

    [Fact]
    public void Pooled_row_is_reset_to_the_size_and_scale_of_its_template()
    {
        var template = list.itemBlueprint = Blueprint.Parse("Cell", "Cell size=100,90 scale=1.5\n  + SampleCell");
        list.Add(new SampleRow(0));
        Step();
        var row = list.ShownItems.Single();
        Assert.Equal(1.5f, row.Object.LocalScale.X);
        row.UpdateRectSize(200, 190);
        row.Object.ScaleTo(3, 1);
        view.DestroyNow();
        Step();
        var idle = ScrollListItemPools.GetPool(template).Get();
        Assert.Equal((new Vector2(100, 90), 1.5f), (idle.Size, idle.LocalScale.X));
        idle.DestroyNow();
    }

    [Fact, ExpectsLoggedError]
    public void Failed_loading_request_does_not_block_the_next_one()
    {
        var loaded = new List<string>();
        var later = LazyLoadingManager.Instance;
        later.RegisterRequest(static () => throw new InvalidDataException("a damaged picture"));
        later.UnRegisterRequest(later.RegisterRequest(() => loaded.Add("no longer wanted")));
        later.RegisterRequest(() => loaded.Add("the next"));
        Step();
        Assert.Equal(["the next"], loaded);
    }

    static void Step()
    {
        for (var i = 0; i < 3; i++)
            Stage.Step(.02);
    }
}
