using System.Diagnostics;
using System.Numerics;
using Casolet.App;
using Casolet.Community;
using Casolet.Core;
using Casolet.Widgets;

namespace Casolet.Benchmarks.Community;

/// <summary>
/// Measures the home page while 100 pictures are downloaded, then opening the phone and scrolling through
/// 200 posts. The pictures are local files, so that the network has no influence. By default, OpenGL
/// calls do nothing, so that only our own code is measured. The argument "Window" enables drawing.
/// </summary>
sealed class PhoneScrolling : IBenchmark
{
    const int Posts = 200, Stock = 100, Opening = 90, FlingFrames = 900;
    const float Speed = 6000;

    static CommunityModel Model => Architecture.Current.GetModel<CommunityModel>();

    public void Run(string[] arguments)
    {
        if (arguments is ["Window"])
            Window.Open(new WindowOptions("Phone"));
        RunningGame.Start();
        Log.IsOn = false;
        TextureUtil.SaveTextureAsPNG(new Texture(885, 1180), "photos", "photo.png");
        var photo = new Uri(Path.Combine(Application.PersistentDataPath, "photos", "photo.png")).AbsoluteUri;
        ImageCacheSystem.Ask = (_, patience) => WebRequest.GetPicture(photo, patience);
        RunningGame.Open(PageNumber.P001Main);
        var pictures = Architecture.Current.GetSystem<ImageCacheSystem>();
        RunningGame.MeasureFrameTimes("home", Opening, static _ => { });
        var (clock, frames) = (Stopwatch.StartNew(), 0);
        for (var i = 0; i < Stock; i++)
            pictures.LoadImage(UrlOf(i));
        for (var ready = 0; ready < Stock; ready = Enumerable.Range(0, Stock).Count(i => pictures.HasDiskCache(UrlOf(i))))
            RunningGame.MeasureFrameTimes($"home while pictures load ({ready} of {Stock})", 60, _ => frames++);
        Console.WriteLine($"{Stock} pictures loaded in {clock.Elapsed.TotalSeconds:0.0} s");
        Architecture.Current.GetModel<ImageCacheModel>().ClearTextureCache();

        Model.AddOtherPostList([.. Enumerable.Range(0, Posts).Select(static i => new PostInfo
        {
            postId = i + 1,
            postPlayerType = EPostPlayerType.OtherPost,
            postType = EPostType.DressPost,
            playerName = "en01",
            likeNum = i,
            postTexUrl = UrlOf(i % Stock),
        })]);
        // The game also creates some rows in advance, while it loads the first page.
        ResourceUtil.LoadAsset<ScrollListItemPools>("Common/ScrollListItemPools.asset")?.WarmUp()?.ForEach(static make => make());
        RunningGame.MeasureFrameTimes("opening the phone", Opening, static frame =>
        {
            if (frame == 0)
                CommunityView.Open(source: 1);
        });
        var list = Pages.GetAll<PostScrollAdaptor>()[0].Object.Get<ScrollView>()!;
        RunningGame.MeasureFrameTimes("fling through the posts", FlingFrames,
            frame => list.Velocity = new Vector2(0, frame < FlingFrames / 2 ? Speed : -Speed));
    }

    static string UrlOf(int number) => $"/media/{number:D8}";
}
