using Casolet.Base;
using Casolet.Community;
using Casolet.DressUp;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Wearers;

namespace Casolet.App;

/// <summary>
/// Takes missing pictures of the player's home and outfit, because friends can't see a player without them. The game normally takes them when the
/// player saves changes, but not during the first tutorials. They can also be missing if the disk was full, or after an update from an old version.
/// </summary>
sealed class TakeMissingPicturesCommand(bool isHomeFurnished) : Command
{
    // A layer that no other camera draws.
    const int ViewLayer = 30;

    // The layout of the outfit's picture, in world units. It is the same as on the dress-up page.
    const float CharacterScale = 1.03f, CharacterY = -5.2f, BackgroundScale = 1.5f, BackgroundY = -3.7f, HalfHeight = 5.9f;

    static readonly Vector2Int outfitSize = new(885, 1180);

    protected override void OnExecute()
    {
        var isHomeMissing = isHomeFurnished && IsMissing(Screenshots.Home);
        var isOutfitMissing = IsMissing(Screenshots.Outfit);
        // Don't use IOSystem.IsDiskEnough, because it would show an error message on each visit to the main page.
        if (!isHomeMissing && !isOutfitMissing || !DiskUtility.IsDiskEnough())
            return;
        try
        {
            if (isHomeMissing)
                this.SendEvent(new CameraBackgroundCaptureEvent(CameraCaptureSource.CasoletBackGround));
            if (isOutfitMissing)
                DrawOutfit(this.GetModel<PlayerModel>().PlayerDressUpData);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            this.LogError($"The missing pictures of the player can't be saved: {problem.Message}");
        }
    }

    static bool IsMissing(string picture) => !File.Exists(Screenshots.GetPath(picture));

    void DrawOutfit(DressUpData outfit)
    {
        var stage = new StageObject("OutfitPicture", isActive: false);
        var target = new RenderTarget(outfitSize.X, outfitSize.Y);
        try
        {
            var background = new StageObject("Background", stage)
            {
                ViewLayer = ViewLayer,
                LocalPosition = new(0, BackgroundY, 10),
                LocalScale = new(BackgroundScale),
            };
            background.Add<SpriteRenderer>().Sprite = LoadBackground(outfit);
            var figure = new StageObject("Character", stage)
            {
                ViewLayer = ViewLayer,
                LocalPosition = new(0, CharacterY, 0),
                LocalScale = new(CharacterScale),
            };
            var character = MissingSkinRestorer.AddDressedCharacter(figure, NpcSaveType.PlayerHead, outfit);
            character.Skeleton?.Animations.Play(GameConst.IdleAnimName, loops: true);
            var camera = stage.Add<Camera>();
            (camera.ViewLayers, camera.Size) = (1u << ViewLayer, HalfHeight);
            stage.SetActive(true);
            camera.DrawTo(target);
            Screenshots.Save(target, Screenshots.Outfit);
        }
        finally
        {
            target.Destroy();
            stage.DestroyNow();
        }
    }

    Sprite? LoadBackground(DressUpData outfit)
    {
        var chosen = outfit.dressAsset.Where(static item => item.belongTabId == DressUpTabs.Background)
            .SelectMany(item => this.GetSystem<DressUpSystem>().ConversionDressUpData(item, isPlayer: true))
            .Select(static change => change.imagePath);
        return GarmentSprites.Load(chosen.FirstOrDefault(DressUpSystem.DefaultBackgroundPath)) is { } picture
            ? picture.RectAt(0)?.CreateSprite(picture.texture)
            : null;
    }
}
