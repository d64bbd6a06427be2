using Casolet.Content.People;
using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.Scenes;

/// <summary>A drawn picture that fills a page of the game, or a part of one.</summary>
/// <param name="Draw">Draws the picture. The second argument is the number of rays per pixel for 3D models.</param>
public sealed record Scene(string Name, int Width, int Height, Action<SKCanvas, int> Draw);

public static class SceneList
{
    // Heights of the tallest supported screen and of a normal one, in pixels. Tall screens show more sky at the top.
    const int Highest = 2400;
    const int NormalScreenHeight = 1920;

    public static IReadOnlyList<Scene> All { get; } =
    [
        new("Launch", 1080, Highest, AlignToBottom(Launch.Draw)),
        new("Welcome", 1080, Highest, AlignToBottom(Welcome.Draw)),
        new("Quilt", 1080, Highest, Quilt.Draw),
        new("Bedspread", Bedspread.Side, Bedspread.Side, Bedspread.Draw),
        new("PaintingDay", 900, 900, LoadingPicture.Draw),
        new("Theatre", 1080, Highest, AlignToBottom(Advert.Draw)),
        Cut("TheatreBunny", new(430, 874, 666, 1238), static (canvas, _) => Advert.DrawBunny(canvas)),
        Cut("TheatreHatEdge", new(406, 1202, 674, 1262), Advert.DrawHatEdge),
        new("Hoop", 1000, 1060, static (canvas, rays) => EmbroideryHoop.Draw(canvas, new(500, 540), 424, rays)),
        Sitting("Cat", static () => Pets.Cat()),
        Sitting("Dog", static () => Figures.Posed(Pets.Dog(), (Bone.Face, -15), (Bone.EarL, -20), (Bone.EarR, 8))),
        Sitting("Bunny", static () => Pets.Bunny()),
        Sitting("BunnyInHat", RewardPopupPets.Bunny),
        Sitting("DogWithKey", RewardPopupPets.Dog),
        new("DiamondGarden", 1080, Highest, AlignToBottom(DiamondStoreBackground.Draw)),
        Cut("DiamondPlant", new(330, 130, 1080, 1090), DiamondStoreBackground.DrawPlant),
        Cut("DiamondCat", new(790, 740, 1080, 1080), static (canvas, _) => DiamondStoreBackground.DrawCat(canvas)),
        Cut("DiamondWater", new(530, 710, 650, 850), static (canvas, _) => DiamondStoreBackground.DrawWater(canvas)),
        new("Logo", 1040, 420, static (canvas, _) => Logo.Draw(canvas, new(520, 330), .74f)),
    ];

    /// <summary>The backgrounds that players can choose on the dress-up page. Tables refer to them by name. The first one is the default.</summary>
    public static IReadOnlyList<Scene> Backgrounds { get; } =
    [
        Background("DressingRoom", DressingRoomBackground.Draw, 0xF7A8B4),
        Background("Seaside", ThemedBackgrounds.DrawSeaside, 0x8FD3C1),
        Background("Meadow", ThemedBackgrounds.DrawMeadow, 0xF7A8B4),
        Background("FirstSnow", ThemedBackgrounds.DrawFirstSnow, 0x9FC0EC),
        Background("StarTower", ThemedBackgrounds.DrawStarTower, 0xB7A1EE),
        Background("TeaPavilion", ThemedBackgrounds.DrawTeaPavilion, 0xF3A58C),
        Background("CloudCastle", ThemedBackgrounds.DrawCloudCastle, 0xF5B3D0),
        Background("RoseSalon", ThemedBackgrounds.DrawRoseSalon, 0xD98A9C),
        Background("BigTop", ThemedBackgrounds.DrawBigTop, 0xF9CB62),
    ];

    static Scene Background(string name, Action<SKCanvas> scenery, uint podium) =>
        new(name, Stage.Wide, Stage.High, (canvas, _) => Stage.Draw(canvas, scenery, podium));

    /// <summary>A picture of a sitting pet, for example for the upper edge of a popup.</summary>
    static Scene Sitting(string pet, Func<FigureModel> draw) =>
        new("Sitting" + pet, 260, 260, (canvas, _) => Figures.Sit(canvas, draw(), new(130, 240), .68f, DrawingHelper.Hex(0x8A5A70, 110)));

    /// <summary>Creates a picture of one area of a page.</summary>
    /// <param name="at">The area in pixels, on a page of 1080 × 1920 pixels.</param>
    static Scene Cut(string name, SKRectI at, Action<SKCanvas, int> draw) => new(name, at.Width, at.Height, (canvas, rays) =>
    {
        canvas.Translate(-at.Left, -at.Top);
        draw(canvas, rays);
    });

    static Action<SKCanvas, int> AlignToBottom(Action<SKCanvas, int> draw) => (canvas, samples) =>
    {
        canvas.Translate(0, Highest - NormalScreenHeight);
        draw(canvas, samples);
    };
}
