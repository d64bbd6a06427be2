using Casolet.DressUp;
using Casolet.State;

namespace Casolet.Wearers;

/// <summary>Shows a character in the outfit that the player has saved, or in the default outfit if that fails.</summary>
public abstract class DressedCharacterController : BaseStagehandBehaviourController
{
    /// <summary>The character to show, and whether it is the front or the back view.</summary>
    public NpcSaveType npcSaveType;

    // Keep these assets loaded while the character is visible.
    Texture? atlasTexture2D;
    TextAsset? skinInfoBytesTextAsset;

    protected abstract DynamicAtlasLoader? Loader { get; }

    protected override void Start()
    {
        this.RegisterEvent<SkinRebakedEvent>(e =>
        {
            if (e.Character == npcSaveType)
                LoadSkin();
        }).DisposeWith(this);
        LoadSkin();
    }

    /// <summary>Loads the saved skin. If that fails, shows the skin that comes with the game, and starts to recreate the saved one.</summary>
    public virtual void LoadSkin()
    {
        if (Loader is not { } loader || DressVisitedPet(loader))
            return;
        loader.InitId($"{npcSaveType}", (int)npcSaveType);
        if (loader.LoadSkinFromFile(""))
            return;
        LoadBuiltInSkin(loader);
        MissingSkinRestorer.Bake(npcSaveType);
    }

    protected void LoadBuiltInSkin(DynamicAtlasLoader loader)
    {
        atlasTexture2D = ResourceUtil.LoadAsset<Texture>($"DynamicAtlasData/{npcSaveType}.PNG");
        skinInfoBytesTextAsset = ResourceUtil.LoadAsset<TextAsset>($"DynamicAtlasData/{npcSaveType}_skin.bytes");
        if (atlasTexture2D != null && skinInfoBytesTextAsset != null)
            loader.LoadSkinFromAsset(skinInfoBytesTextAsset, atlasTexture2D);
    }

    // In another player's home, pets wear what their owner has chosen. The saved skins show the clothes of the player's own pets.
    bool DressVisitedPet(DynamicAtlasLoader loader)
    {
        if (this.GetSystem<DressUpSystem>().FindVisitedPetOutfit((int)npcSaveType) is not { } outfit)
            return false;
        if (Get<VisitedPetDresser>() == null)
            Object.Add<VisitedPetDresser>().Dress(loader.Host, outfit);
        return true;
    }
}

/// <summary>Shows a character and its outfit in the user interface.</summary>
public class DressUpHeadController : DressedCharacterController
{
    public SkeletonGraphic? skeletonGraphic;
    public DressUpSkeletonGraphicDynamicAtlasLoader? skeletonGraphicDynamicAtlasLoader;

    protected override DynamicAtlasLoader? Loader => skeletonGraphic.Exists() ? skeletonGraphicDynamicAtlasLoader : null;

    /// <summary>Loads the character's outfit again. Call this after changing <see cref="DressedCharacterController.npcSaveType"/>.</summary>
    public void RefreshDress() => LoadSkin();
}

/// <summary>
/// Shows a character in its saved outfit in the scene, for example in a room. In the user interface, <see cref="DressUpHeadController"/> does this.
/// </summary>
public class DressUpNewShowSceneController : DressedCharacterController
{
    public DressUpSkeletonRendererDynamicAtlasLoader? skeletonRendererDynamicAtlasLoader;

    protected override DynamicAtlasLoader? Loader => skeletonRendererDynamicAtlasLoader;
}

/// <summary>Dresses a pet in another player's home, and in dialogues there.</summary>
sealed class VisitedPetDresser : DressUpSwitchController
{
    ISkeletonHost? host;

    public override Skeleton? Skeleton => host?.Skeleton;

    public void Dress(ISkeletonHost? pet, DressUpData outfit)
    {
        host = pet;
        if (Skeleton == null)
            return;
        CreateCustomSkin();
        DressUpNpcController.Dress(this, outfit.dressAsset, behind: false);
    }

    // In these two methods, the base class counts the characters of the dress-up page that aren't ready yet. This pet isn't one of them.
    protected override void Created() { }

    protected override void OnCachedBoneweaveInfoUpdated() { }
}

public sealed class DressUpShowSceneController : DressUpNewShowSceneController;

/// <summary>Shows a character in its original outfit, not in the one that the player has chosen.</summary>
public sealed class DressUpPackController : DressUpHeadController
{
    public override void LoadSkin()
    {
        if (Loader is not { } loader)
            return;
        loader.InitId($"{npcSaveType}", (int)npcSaveType);
        LoadBuiltInSkin(loader);
    }
}
