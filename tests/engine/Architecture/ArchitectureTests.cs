/*
 * Checks the order in which the architecture initializes its parts, and how events and bindable
 * properties behave when a handler changes them during a call. The nested models and systems write
 * to the shared list told, whose order the tests compare. The architecture is global, so it is
 * reset together with the list before and after each test.
 */
namespace Casolet.Engine.Tests.Architecture;

public sealed class ArchitectureTests : IDisposable
{
    static readonly List<string> told = [];

    public ArchitectureTests() => Clean();

    public void Dispose() => Clean();

    static void Clean()
    {
        Engine.Architecture.Reset();
        told.Clear();
    }

    sealed class Purse : AbstractModel
    {
        protected internal override void OnInit() => told.Add("purse");
    }

    sealed class Shop : AbstractSystem
    {
        protected internal override void OnInit() => told.Add($"shop, after {this.GetSystem<Files>().GetType().Name}");
    }

    sealed class Files : AbstractSystem
    {
        protected internal override void OnInit() => told.Add("files");
    }

    sealed class Launcher : ArchitectureModule<Launcher>
    {
        protected override void Init()
        {
            // Shop comes before Purse, and both wait until Init has returned. Shop's OnInit asks
            // for Files, which nobody has registered, so Files is created and initialized before
            // Shop can write its own entry.
            Engine.Architecture.Current.Register(new Shop());
            Engine.Architecture.Current.Register(new Purse());
            told.Add("hook over");
        }
    }

    readonly record struct BellRang(int Times);

    [Fact]
    public void Architecture_initializes_its_parts_after_Init_and_creates_missing_systems()
    {
        Assert.NotNull(Launcher.Interface.GetModel<Purse>());
        Assert.Equal(["hook over", "files", "shop, after Files", "purse"], told);
        var files = Launcher.Interface.GetSystem<Files>();
        // Registering a second Files keeps the first and returns it.
        Assert.Same(files, Launcher.Interface.Register(new Files()));
    }

    [Fact]
    public void Event_handlers_can_be_added_and_removed_while_the_event_is_sent()
    {
        var box = Engine.Architecture.Current;
        IDisposable? second = null;
        box.RegisterEvent<BellRang>(_ =>
        {
            told.Add("first");
            // The removed handler is skipped although the event is already on its way, and "late"
            // would hear only a later event.
            second!.Dispose();
            box.RegisterEvent<BellRang>(_ => told.Add("late"));
        });
        second = box.RegisterEvent<BellRang>(_ => told.Add("second"));
        box.SendEvent(new BellRang(1));
        Assert.Equal(["first"], told);
    }

    [Fact]
    public void Later_listeners_get_the_newest_value_if_an_earlier_one_changes_the_property()
    {
        var level = new BindableProperty<int>(1);
        // Setting 2 makes this listener set 3, which tells the second listener 3. The outer round
        // then goes on with 3 instead of the outdated 2. The last assignment changes nothing and
        // adds no entry.
        level.Register(value => { if (value == 2) level.Value = 3; });
        level.Register(value => told.Add($"{value}"));
        level.Value = 2;
        level.Value = 3;
        Assert.Equal(["3", "3"], told);
    }
}
