using Casolet.State;

namespace Casolet.DressUp;

// What the wardrobe tells the stage, the catalogue and the buttons of its page.

/// <summary>A place of a person's figure has another picture.</summary>
/// <param name="slot">A place of the skeleton, or "BG" or "Effect" for what is around it.</param>
/// <param name="imagePath">From the front; empty for nothing, as the one from behind.</param>
/// <param name="hex">One color, or several in a row for hair.</param>
/// <param name="uiHex">The color as it was chosen.</param>
/// <param name="colorValue">How strongly it is dyed.</param>
public readonly record struct DressUpChangeData(
    bool isPlayer, string slot, string imagePath, string bgImagePath, string hex, string uiHex, float colorValue);

/// <summary>A place of a person's figure has another color.</summary>
public readonly record struct DressUpColorChange(bool isPlayer, string slotName, string hex, float colorValue);

/// <summary>A piece was put on or taken off, or the catalogue asked what is worn in a tab.</summary>
/// <param name="dressUpSystemInfo">The worn piece itself, no copy; one without a number where nothing can be dyed.</param>
public readonly record struct DressUpClothTabType(DressUpSystemInfo dressUpSystemInfo, bool dress);

/// <summary>The catalogue looks again what is worn in its tab.</summary>
public readonly record struct RefreshSelectItemInfo;

/// <summary>The catalogue asks anew for everything that it shows of its tab.</summary>
public readonly record struct RefreshDressUpTabItemRefreshSelectState;

/// <summary>There may be something to take off now, or nothing any more.</summary>
public readonly record struct DressUpTabRefreshDelete;

/// <summary>Another person comes onto the stage, or turns round.</summary>
/// <param name="head">One sees the face.</param>
public readonly record struct NpcFlipShow(bool isPlayer, bool head);

/// <param name="angle">Degrees about the vertical axis: half a turn shows the mirrored person.</param>
public readonly record struct DressUpChangeRotation(float angle);

/// <param name="rotation">1, or -1 for the mirrored pet.</param>
public readonly record struct DressUpChangePetRotation(float rotation);

public readonly record struct ChangePersonEffect;

public readonly record struct ChangePetEffect;

public readonly record struct ChangeDressShowBigEffect;

public readonly record struct ChangeDressShowTopSmallEffect;

public readonly record struct ChangeDressShowBottomSmallEffect;

/// <summary>The person shows off what is new.</summary>
public readonly record struct ChangeCurrentShowNpcAnim;

public readonly record struct PetChangeCurrentShowNpcAnim;

/// <param name="imagePath">Empty to take off what is there.</param>
public readonly record struct PetDress(string slot, string imagePath);

/// <param name="petIntId">0 for none.</param>
public readonly record struct ChangePetAnimShow(int petIntId);

/// <param name="imagePath">Empty for the usual one.</param>
public readonly record struct DressUpImageChange(string? imagePath);

/// <param name="effectsPath">Empty for none.</param>
public readonly record struct DressUpEffectsChange(string? effectsPath);

/// <summary>What the button at the top right does.</summary>
public enum BtnState { None, Post, Entry, NotEntry }

public readonly record struct SaveImageChange(BtnState canPost);

/// <summary>The palette marks this color.</summary>
public readonly record struct SelectColorId(string? colorId);

/// <summary>The people stand still and have their usual size, for a picture.</summary>
public readonly record struct NpcScaleChange;

public readonly record struct NpcScaleReset;

/// <summary>Developers save all four people at once.</summary>
public readonly record struct NpcSaveCheat(Action? actionCallBack);
