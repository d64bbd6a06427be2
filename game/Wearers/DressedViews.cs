using System.Collections;
using Casolet.Engine;

namespace Casolet.Wearers;

/// <summary>Shows somebody in the skin that was saved last, or in the one that comes with the game.</summary>
public abstract class DressedViewController : BaseStagehandBehaviourController
{
    /// <summary>Whose skin it is.</summary>
    public NpcSaveType npcSaveType;

    // Held as long as somebody is seen in them.
    Texture? atlasTexture2D;
    TextAsset? skinInfoBytesTextAsset;

    protected abstract DynamicAtlasLoader? Loader { get; }

    protected override IEnumerator? Start()
    {
        this.RegisterEvent<SkinMadeAnew>(e =>
        {
            if (e.Wearer == npcSaveType)
                LoadSkin();
        }).EndWith(this);
        LoadSkin();
        return null;
    }

    /// <summary>A saved skin that can't be read doesn't leave anybody naked, and is made anew.</summary>
    public virtual void LoadSkin()
    {
        if (Loader is not { } loader)
            return;
        loader.InitId($"{npcSaveType}", (int)npcSaveType);
        if (loader.LoadSkinFromFile(""))
            return;
        LoadBuiltIn(loader);
        LostSkins.Make(npcSaveType);
    }

    protected void LoadBuiltIn(DynamicAtlasLoader loader)
    {
        atlasTexture2D = ResourceUtil.LoadAsset<Texture>($"DynamicAtlasData/{npcSaveType}.PNG");
        skinInfoBytesTextAsset = ResourceUtil.LoadAsset<TextAsset>($"DynamicAtlasData/{npcSaveType}_skin.bytes");
        if (atlasTexture2D != null && skinInfoBytesTextAsset != null)
            loader.LoadSkinFromAsset(skinInfoBytesTextAsset, atlasTexture2D);
    }
}

/// <summary>Somebody in the interface.</summary>
public class DressUpHeadController : DressedViewController
{
    public SkeletonGraphic? skeletonGraphic;
    public DressUpSkeletonGraphicDynamicAtlasLoader? skeletonGraphicDynamicAtlasLoader;

    protected override DynamicAtlasLoader? Loader => skeletonGraphic.Exists() ? skeletonGraphicDynamicAtlasLoader : null;

    /// <summary>Shows them anew: for whoever changes the wearer while the figure is seen.</summary>
    public void RefreshDress() => LoadSkin();
}

/// <summary>Somebody in the world.</summary>
public class DressUpNewShowSceneController : DressedViewController
{
    public DressUpSkeletonRendererDynamicAtlasLoader? skeletonRendererDynamicAtlasLoader;

    protected override DynamicAtlasLoader? Loader => skeletonRendererDynamicAtlasLoader;
}

public sealed class DressUpShowSceneController : DressUpNewShowSceneController;

/// <summary>Shows an outfit that comes with the game, whatever the player has saved.</summary>
public sealed class DressUpPackController : DressUpHeadController
{
    public override void LoadSkin()
    {
        if (Loader is not { } loader)
            return;
        loader.InitId($"{npcSaveType}", (int)npcSaveType);
        LoadBuiltIn(loader);
    }
}
