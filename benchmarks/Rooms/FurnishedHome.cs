using System.Diagnostics;
using System.Numerics;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Light;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.Benchmarks.Rooms;

/// <summary>
/// Measures the player's home with 60 items in each of the six rooms, ten of them lit lamps. By default,
/// OpenGL calls do nothing, so that only our own code is measured. The argument "Window" enables drawing.
/// </summary>
sealed class FurnishedHome : IBenchmark
{
    const int Things = 60, Lamps = 10;
    const int Frames = 600;
    const string LampTab = "Lamp";

    public void Run(string[] arguments)
    {
        if (arguments is ["Window"])
            Window.Open(new WindowOptions("Home"));
        RunningGame.Start();

        // Logging to a slow terminal would distort the results.
        Log.IsOn = false;
        RunningGame.Open(PageNumber.P003Casolet);
        Furnish();
        MeasureDecorating();
        Console.WriteLine($"decorating opens in {RunningGame.Open(PageNumber.P003Casolet):0.00} s with this home");
        RunningGame.PlayInRealTime(60);
        RunningGame.MeasureFrameTimes("taps while decorating", 300, Tap);
        RunningGame.Open(PageNumber.P001Main);
        RunningGame.Measure("home at rest", static _ => { });
        var lamp = Architecture.Current.GetSystem<DecorSystem>().GetAllRoomAllItem().First(IsLamp);
        Touch("tapping a lamp", lamp, lamp.ShowNextState);
        var before = Camera.Main!.Object.Position;
        void Pan(int frame) => Camera.Main!.Object.Position = before + new Vector3(MathF.Sin(frame * .05f) * 4, MathF.Sin(frame * .03f) * 2, 0);
        // Measure several times, because other programs use the processor as well.
        for (var round = 0; round < 3; round++)
        {
            RunningGame.Measure("camera moving", Pan);
            Light2DRenderFeature.Instance.globalLightColor = new Color(.49f, .51f, .81f);
            RunningGame.Measure($"the same in the evening, with {Light2D.List.Count} lights", Pan);
            RunningGame.Measure("evening at rest", static _ => { });
            Light2DRenderFeature.Instance.globalLightColor = Color.White;
        }
        Camera.Main!.Object.Position = before;
        var walker = Architecture.Current.GetSystem<DecorSystem>().GetAllRoomAllItem()[0].Object;
        RunningGame.Measure("one item moving", frame => walker.Position = walker.Position with { X = -3 + MathF.Sin(frame * .05f) });
    }

    /// <summary>Taps once per second, on a spot without any items.</summary>
    static void Tap(int frame)
    {
        Input.BeginFrame();
        if (frame % 60 == 0)
            Input.Press(new(GameScreen.Width / 2, GameScreen.Height * .9f));
        if (frame % 60 == 5)
            Input.Release(Input.MousePosition);
    }

    /// <summary>Unlocks all rooms and fills them with items.</summary>
    public static void Furnish()
    {
        var (game, decor) = (Architecture.Current, Architecture.Current.GetSystem<DecorSystem>());
        var things = global::Casolet.Config.PutItemTemplateByte.Instance!.Lis("").Where(static row => row.type is 3 or 4 or 5).ToArray();
        var dice = new Random(1);
        foreach (var key in GameConst.DecorModelFileName)
        {
            game.GetModel<DecorModel>().GetRoomData(key).HasUnlock = true;
            decor.GetRoom(key).Unlock();
            game.SendCommand(new ChangeRoomCommand(key, canMove: false));
            var lamps = things.Where(static row => row.belongTab == LampTab).ToArray();
            for (var tries = 0; decor.GetSelectRoomAllItem().Count(IsLamp) < Lamps && tries < 100; tries++)
                game.SendCommand(new ClickDecorsUICommand(lamps[dice.Next(lamps.Length)].useKey));
            for (var tries = 0; decor.GetSelectRoomAllItem().Count < Things && tries < 5000; tries++)
                game.SendCommand(new ClickDecorsUICommand(things[dice.Next(things.Length)].useKey));
            Console.WriteLine($"{key}: {decor.GetSelectRoomAllItem().Count} items");
        }
        game.GetModel<GameModel>().UnlockedRoomKey = [.. GameConst.DecorModelFileName];
        game.GetModel<DecorModel>().Save(null);
    }

    static bool IsLamp(BasePutItemController item) => item.Item.Record.BelongTab == LampTab;

    /// <summary>Measures dragging, dropping and rotating an item in a full room, without drawing.</summary>
    static void MeasureDecorating()
    {
        var (game, decor) = (Architecture.Current, Architecture.Current.GetSystem<DecorSystem>());
        game.SendCommand(new ChangeRoomCommand("Room1", canMove: false));
        foreach (var type in (PutItemType[])[PutItemType.Furniture, PutItemType.Carpet, PutItemType.WallFurniture])
        {
            var item = decor.GetSelectRoomAllItem().Where(item => item.GetPutItemType() == type)
                .MaxBy(static item => item.Item.Place.Length * item.Item.Place.Wide)!;
            game.SendCommand(new SetItemMovingStateCommand(item));
            var grip = Camera.Main!.WorldToScreen(item.Object.Position - new Vector3(.5f, .5f, 0));
            item.OnBeginDrag(new() { PressPosition = grip, Position = new(300, 1100) });
            Time($"drag step, {type}", (_, step) => item.OnDrag(Finger(step)));
            game.SendCommand(new PutDownItemCommand(item, item.DropPoint));
        }
        var chair = decor.GetSelectRoomAllItem().First(static item => item.Item is { Type: PutItemType.Furniture, Parent: null });
        Touch("dropping an item", chair, () =>
        {
            game.SendCommand(new SetItemMovingStateCommand(chair));
            game.SendCommand(new PutDownItemCommand(chair, chair.Item.Place.PutPos + chair.Item.Room.FloorCellManager.AnchorToCenter));
        });
        Touch("rotating an item", chair, () => game.SendCommand(new RotatePutItemCommand(chair)));

        static PointerEvent Finger(int step) => new() { Position = new(300 + step % 500, 1100 + step % 300) };

        void Time(string name, Action<Room, int> act)
        {
            var room = decor.GetNowSelectRoom();
            for (var i = 0; i < Frames; i++)
                act(room, i);
            var (allocated, watch) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.StartNew());
            for (var i = 0; i < Frames; i++)
                act(room, i);
            var time = watch.Elapsed.TotalMilliseconds / Frames;
            Console.WriteLine($"{name}: {time:0.000} ms, {(GC.GetAllocatedBytesForCurrentThread() - allocated) / Frames} bytes allocated");
        }
    }

    /// <summary>
    /// Measures an action of the player, up to the moment when the next frame can
    /// be drawn. A few frames pass between two actions, as with a quick player.
    /// </summary>
    static void Touch(string name, BasePutItemController item, Action act)
    {
        var times = new double[Frames];
        for (var i = -20; i < Frames; i++)
        {
            var watch = Stopwatch.StartNew();
            act();
            item.Room.Model.Sort();
            var time = watch.Elapsed.TotalMilliseconds;
            if (i >= 0)
                times[i] = time;
            for (var frame = 0; frame < 4; frame++)
                Stage.Step(1 / 60.0);
        }
        Array.Sort(times);
        Console.WriteLine($"{name}: {times[Frames / 2]:0.000} ms (99th percentile {times[^(Frames / 100)]:0.000})");
    }
}
