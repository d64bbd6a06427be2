/*
 * Starts the game in a hidden window, clears the room and writes a picture for each seat,
 * direction and outfit, and one with the cat, wherever the character finds a free place. Run bakes
 * the outfits into skins first, then makes one seat at a time, dresses the heroine's skeletons and
 * calls Draw. Draw seats the character through Seat, lets the stage run, saves the picture and
 * moves the character off again, so that the seat is free for the next one and can be removed at
 * the end.
 */
using System.Numerics;
using Casolet.Characters;
using Casolet.Config;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Gallery;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Tabs;
using Casolet.Ui;
using Casolet.Wearers;

namespace Casolet.Benchmarks.Home;

/// <summary>
/// Draws the heroine and a cat on every seat, bed and tub, as the game shows them at home. The heroine
/// wears trousers, a short skirt and a long gown, and each seat is drawn in two directions. The first
/// argument selects items by a part of their name; further arguments name clothes to wear instead.
/// </summary>
sealed class EverySeat : IBenchmark
{
    const int PictureSize = 400;
    const float Size = 1.25f;
    const GameCharacterName cat = GameCharacterName.Pet_Garden_GingeCat;

    static readonly (string Name, string[] Pieces)[] outfits =
    [
        ("trousers", ["Top_Plain", "Bottom_HeartJeans", "Shoes_Trainers"]),
        ("skirt", ["Top_Sailor", "Bottom_Tutu", "Shoes_Straps"]),
        ("gown", ["Dress_BallGown", "Shoes_RoseHeels"]),
    ];

    Camera camera = null!;

    static Architecture Game => Architecture.Current;

    static DecorSystem Decor => Game.GetSystem<DecorSystem>();

    public void Run(string[] arguments)
    {
        Window.Open(new WindowOptions("Seats") { IsHidden = true });
        RunningGame.Start();
        // The first argument is the filter for seats, so clothes count from the second, and
        // together they form a single outfit named "own".
        var wardrobe = (arguments.Length > 1 ? [("own", arguments[1..])] : outfits)
            .Select(static outfit => (outfit.Name, Skin: Bake(outfit.Name, outfit.Pieces))).ToArray();
        RunningGame.Open(PageNumber.P001Main);
        var room = Decor.GetNowSelectRoom();
        // Creatures stay, because the characters are items too. The matches are copied to an array
        // first, so that removing items can't disturb the iteration.
        foreach (var item in room.Model.Items.Where(static item => item is { Type: not PutItemType.Creature, Parent: null }).ToArray())
            item.Remove();
        Game.SendCommand(new CreatePetSkeletonPutItemCommand(cat, PutItemTemplateByte.Instance!.Lis("").First(static row => row.useKey == (int)cat)));
        // The cat can be looked up only after the command above has created it.
        var (girl, pet) = (Decor.GetSkeletonItem(GameCharacterName.Main)!, Decor.GetSkeletonItem(cat)!);
        Decor.GetSkeletonItem(GameCharacterName.Follower)!.Item.Remove();
        camera = new StageObject("Camera").Add<Camera>();
        (camera.Size, camera.ViewLayers) = (Size, Camera.Main!.ViewLayers);
        // The filter looks for the argument anywhere in the asset path and ignores case. Without
        // arguments, each row that can hold a character is used.
        var seats = PutItemTemplateByte.Instance!.Lis("").Where(row => row.canPutNpc
            && (arguments.Length == 0 || row.dataAssetPath.Contains(arguments[0], StringComparison.OrdinalIgnoreCase))).ToArray();
        // This query runs again for each outfit, so it sees the children that exist at that time.
        // OfType drops those without a skeleton.
        var figures = girl.Object.Find("Scale")!.Children.Select(static child => child.Get<SkeletonRenderer>()?.Skeleton).OfType<Skeleton>();
        foreach (var row in seats)
            foreach (var degree in (Degree[])[Degree.Zero, Degree.TwoSeventy])
            {
                var record = new PutItemBinaryObject(row.useKey, row.dataAssetPath, degree, NowState.Creat, (PutItemType)row.type, row.belongTab,
                    row.canPutItem, row.canPutNpc, row.canSet, animationState: 1, AnimationType.None)
                { Children = [] };
                var seat = PutItem.Make(room.Model, record, row)!;
                // The cell is sought with the seat's own length and width, and only then is the
                // direction replaced in the result.
                seat.Put(room.Model.FloorCellManager.SeekCanPutDownCell(seat.Place.Length, seat.Place.Wide, 120, 120) with { Degree = degree });
                foreach (var (name, skin) in wardrobe)
                {
                    // Only the skeletons that the check accepts for this skin are dressed and set
                    // to the idle animation; the others keep what they have.
                    foreach (var figure in figures.Where(figure => BoneweaveDynamicAtlas.CheckSkinInfo(skin, figure)))
                    {
                        BoneweaveDynamicAtlas.SetSkin(figure, null, name, skin);
                        figure.Animations.Play("ani_Stand_Idle", loops: true);
                    }
                    Draw(girl, seat, name);
                }
                Draw(pet, seat, "cat");
                seat.Remove();
            }
    }

    /// <summary>
    /// Dresses a temporary person and packs the clothes into a skin, which is stored under the
    /// outfit's name and fetched by it afterwards. The person is destroyed once the skin is at
    /// hand.
    /// </summary>
    static SkinInfo Bake(string name, string[] pieces)
    {
        var person = DressedByDice.Make("Main", default, .2f);
        DressUpNpcController.Dress(person,
        [
            new(112001, Dress("Hairdo_Bob").id, HairColorConfigTemplateByte.Instance!.Tem("Hairdo_Bob")!.baseColor),
            new(111003, 200201, ""), new(111002, 200001, "#FFDDC8"), .. pieces.Select(Worn),
        ], behind: false);
        var work = BoneweaveDynamicAtlas.PackSkin(person, name, 4096, true, TextureFormat.Rgba32);
        // Packing advances only when it is asked for the next step, so it is driven to its end
        // here. Sleep(0) offers the processor to other threads between steps.
        while (work.MoveNext())
            Thread.Sleep(0);
        BoneweaveDynamicAtlas.TryGetSkinInfo(name, out var skin);
        person.Object.DestroyNow();
        return skin!;
    }

    /// <summary>
    /// Throws on an unknown name, so a mistyped argument ends the run instead of leaving out a
    /// piece.
    /// </summary>
    static DressAssetsTemplate Dress(string key) => DressAssetsTemplateByte.Instance!.Tem(key) ?? throw new ArgumentException($"Unknown item {key}");

    static DressUpSystemInfo Worn(string key)
    {
        var row = Dress(key);
        // The base color wins if there is one, otherwise the first of the listed colors. If both
        // are missing, the color stays empty.
        var color = row.baseColor.Length > 0 || row.colors.Length == 0 ? row.baseColor : row.colors[0];
        return new(Game.SendQuery(new DressUpTabIntIdQuery(row.belongTab)), row.id, color);
    }

    void Draw(SkeletonPutItemController who, PutItem seat, string outfit)
    {
        // Without a free place there is no picture, and the character stays where it was.
        if (!Seat(who, seat))
            return;
        // Forty steps are two thirds of a second of game time, in which the character can change
        // to its pose on the seat.
        for (var i = 0; i < 40; i++)
            Stage.Step(1 / 60.0);
        camera.Object.Position = who.Object.Position + new Vector3(0, .25f, -10);
        var picture = new RenderTarget(PictureSize, PictureSize);
        camera.DrawTo(picture, camera.Background);
        Directory.CreateDirectory("artifacts/art/seats");
        // Tab, asset name and direction tell the seats apart. A picture from an earlier run with
        // the same name is overwritten.
        var thing = $"{seat.Record.BelongTab}-{Path.GetFileNameWithoutExtension(seat.Record.ScriptObjectPath)}-{(int)seat.Place.Degree}";
        File.WriteAllBytes($"artifacts/art/seats/{thing}-{outfit}.png", picture.EncodePng());
        picture.Destroy();
        // Takes the character off the seat, because the next one needs the place and Run removes
        // the seat after the last picture.
        who.Item.Lift();
        who.Item.Put(seat.Room.FloorCellManager.SeekCanPutDownCell(who.Item.Place.Length, who.Item.Place.Wide, 88, 176), ItemChangeCause.Walking);
    }

    /// <summary>Puts a character on a seat, as if the player had dragged them there. Returns false if no place is free.</summary>
    static bool Seat(SkeletonPutItemController who, PutItem seat)
    {
        // The pattern also rejects null, so a seat that offers no place at all is treated like an
        // occupied one.
        if (seat.GetPlaceOnSeat(who.Item) is not { CanPut: true } place)
            return false;
        who.Item.Lift();
        who.Item.Put(place);
        // The character already has its new place when the state changes to Dragged and the event
        // reports the end of the drag.
        Game.SendCommand(new CharacterChangeStateCommand(CharacterFsmType.Room, who.CharacterName, CharacterState.Dragged));
        Game.SendEvent(new Collider2dEndDragEvent(who.polygonCollider2D.Object, new()));
        return true;
    }
}
