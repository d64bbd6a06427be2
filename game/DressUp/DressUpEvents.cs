using Casolet.State;

namespace Casolet.DressUp;

// Events with which DressUpSystem notifies the characters, the catalogue and the buttons of the page.

/// <summary>Sets the image of a slot of a character.</summary>
/// <param name="slot">A slot of the character's skeleton, or "BG" for the background or "Effect" for the effect around the character.</param>
/// <param name="imagePath">Path of the front image; empty for none. bgImagePath is the same for the back.</param>
/// <param name="hex">One color, or several in one text for hair.</param>
/// <param name="uiHex">The color as the player has selected it.</param>
/// <param name="colorValue">How strongly the color tints the image.</param>
public readonly record struct DressUpChangeData(
    bool isPlayer, string slot, string imagePath, string bgImagePath, string hex, string uiHex, float colorValue);

/// <summary>Sets the color of a slot of a character.</summary>
public readonly record struct DressUpColorChange(bool isPlayer, string slotName, string hex, float colorValue);

/// <summary>Raised when a garment was put on or taken off, and as the answer when the catalogue asks what is worn in a tab.</summary>
/// <param name="dressUpSystemInfo">The worn garment itself, not a copy. Its id is 0 if nothing can be recolored.</param>
public readonly record struct DressUpClothTabType(DressUpSystemInfo dressUpSystemInfo, bool dress);

/// <summary>Makes the catalogue check again which garments of its tab are worn.</summary>
public readonly record struct RefreshSelectItemInfo;

/// <summary>Makes the catalogue update everything that it shows of its tab.</summary>
public readonly record struct RefreshDressUpTabItemRefreshSelectState;

/// <summary>Makes the button that removes all clothes check whether there is something to remove.</summary>
public readonly record struct DressUpTabRefreshDelete;

/// <summary>Raised when another character is shown, or when the character turns around.</summary>
/// <param name="head">Whether the character's face is visible.</param>
public readonly record struct NpcFlipShow(bool isPlayer, bool head);

/// <param name="angle">Rotation about the vertical axis in degrees. 180 shows the mirrored character.</param>
public readonly record struct DressUpChangeRotation(float angle);

/// <param name="rotation">1, or -1 for the mirrored pet.</param>
public readonly record struct DressUpChangePetRotation(float rotation);

public readonly record struct ChangePersonEffect;

public readonly record struct ChangePetEffect;

public readonly record struct ChangeDressShowBigEffect;

public readonly record struct ChangeDressShowTopSmallEffect;

public readonly record struct ChangeDressShowBottomSmallEffect;

/// <summary>Makes the character present its new clothes.</summary>
public readonly record struct ChangeCurrentShowNpcAnim;

public readonly record struct PetChangeCurrentShowNpcAnim;

/// <param name="imagePath">Empty to remove the current image.</param>
public readonly record struct PetDress(string slot, string imagePath);

/// <param name="petIntId">Id of the pet; 0 for none.</param>
public readonly record struct ChangePetAnimShow(int petIntId);

/// <param name="imagePath">Empty for the default background.</param>
public readonly record struct DressUpImageChange(string? imagePath);

/// <param name="effectsPath">Empty for no effect.</param>
public readonly record struct DressUpEffectsChange(string? effectsPath);

/// <summary>What the button in the top right corner does.</summary>
public enum BtnState { None, Post, Entry, NotEntry }

public readonly record struct SaveImageChange(BtnState canPost);

/// <summary>Makes the palette mark this color.</summary>
public readonly record struct SelectColorId(string? colorId);

/// <summary>Makes the characters stand still in their normal size, for a picture.</summary>
public readonly record struct NpcScaleChange;

public readonly record struct NpcScaleReset;

/// <summary>Saves the textures of both characters, front and back. Sent by a button for developers.</summary>
public readonly record struct NpcSaveCheat(Action? actionCallBack);
