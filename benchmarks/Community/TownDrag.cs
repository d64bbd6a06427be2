using System.Numerics;
using Casolet.Community;
using Casolet.Core;
using Casolet.Rooms;
using Casolet.Widgets;

namespace Casolet.Benchmarks.Community;

/// <summary>
/// Measures dragging the view of a town that has a home on every plot, in a window of 540 × 960. By default, OpenGL calls do nothing, so that only
/// our own code is measured. The argument "Window" enables drawing.
/// </summary>
sealed class TownDrag : IBenchmark
{
    const int Homes = 18, Orders = 4, Frames = 600;

    public void Run(string[] arguments)
    {
        if (arguments is ["Window"])
            Window.Open(new WindowOptions("Town"));
        RunningGame.Start();
        Log.IsOn = false;
        ImageCacheSystem.Ask = WebRequest.GetPicture;
        TextureUtil.SaveTextureAsPNG(new Texture(600, 800), "photos", "photo.png");
        Fill(Architecture.Current.GetModel<TownMapModel>(), new Uri(Path.Combine(Application.PersistentDataPath, "photos", "photo.png")).AbsoluteUri);
        RunningGame.Open(PageNumber.P005TownMap);
        RunningGame.MeasureFrameTimes("at rest", Frames, static _ => { });
        RunningGame.MeasureFrameTimes("dragged", Frames, static frame =>
        {
            var place = new Vector3(0, 4.8f * MathF.Cos(frame * MathF.Tau / Frames * 3), 0);
            Architecture.Current.SendCommand(new CameraMoveCommand(place, isImmediately: true));
        });
    }

    static void Fill(TownMapModel town, string photo)
    {
        var people = Enumerable.Range(0, Homes).Select(i => new NpcSaveData
        {
            npcId = i < Orders ? 15 + i : 101 + i,
            npcType = i < Orders ? TownMapSystem.TaskNpcType : TownMapSystem.VisitableNpcType,
            location = i,
            roomId = i + 1,
            taskId = i + 1,
            headUrl = $"{photo}?{i}",
        }).ToList();
        town.AddNpcSaveData(people[..Orders]);
        town.AddNonTaskNpcData(people[Orders..]);
    }
}
