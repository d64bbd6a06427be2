using Xunit;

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

    sealed class Launcher : ArchitectureFront<Launcher>
    {
        protected override void Init()
        {
            Engine.Architecture.Current.Register(new Shop());
            Engine.Architecture.Current.Register(new Purse());
            told.Add("hook over");
        }
    }

    readonly record struct Rang(int Times);

    [Fact]
    public void A_front_initialises_in_order_after_its_hook_and_makes_missing_systems()
    {
        Assert.NotNull(Launcher.Interface.GetModel<Purse>());
        Assert.Equal(["hook over", "files", "shop, after Files", "purse"], told);
        var files = Launcher.Interface.GetSystem<Files>();
        Assert.Same(files, Launcher.Interface.Register(new Files()));
    }

    [Fact]
    public void Handlers_may_come_and_go_while_an_event_is_delivered()
    {
        var box = Engine.Architecture.Current;
        IDisposable? second = null;
        box.RegisterEvent<Rang>(_ =>
        {
            told.Add("first");
            second!.Dispose();
            box.RegisterEvent<Rang>(_ => told.Add("late"));
        });
        second = box.RegisterEvent<Rang>(_ => told.Add("second"));
        box.SendEvent(new Rang(1));
        Assert.Equal(["first"], told);
    }

    [Fact]
    public void Later_listeners_of_a_property_see_the_newest_value()
    {
        var level = new BindableProperty<int>(1);
        level.Register(value => { if (value == 2) level.Value = 3; });
        level.Register(value => told.Add($"{value}"));
        level.Value = 2;
        level.Value = 3;
        Assert.Equal(["3", "3"], told);
    }
}
