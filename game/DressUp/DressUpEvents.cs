using Casolet.State;

namespace Casolet.DressUp;

// Events with which DressUpSystem notifies the characters, the catalogue and the buttons of the page.

/// <summary>Sets the image of a slot of a character's skeleton.</summary>
/// <param name="slot">A slot of the skeleton, "BG" for the background, or "Effect" for the effect around the character.</param>
/// <param name="imagePath">Path of the image for the front view. Empty to remove the image.</param>
/// <param name="bgImagePath">Path of the image for the back view. Empty to remove the image.</param>
/// <param name="hex">The color that tints the image. For hair, the text can contain several colors.</param>
/// <param name="uiHex">The color that is marked as selected in the color palette.</param>
/// <param name="colorValue">Minimum value of each color channel, from 0 to 1. It keeps details visible in dark colors.</param>
public readonly record struct DressUpChangeData(
    bool isPlayer, string slot, string imagePath, string bgImagePath, string hex, string uiHex, float colorValue);

/// <summary>Sets the color of a slot of a character's skeleton.</summary>
public readonly record struct DressUpColorChange(bool isPlayer, string slotName, string hex, float colorValue);

/// <summary>
/// Tells the catalogue which garment's colors to show. Raised when a garment is put on or taken off, and when another tab is opened.
/// </summary>
/// <param name="dressUpSystemInfo">
/// The garment itself, not a copy, so that the catalogue can change its color. Its id is 0 if the open tab has no worn garment that can be recolored.
/// </param>
public readonly record struct DressUpClothTabType(DressUpSystemInfo dressUpSystemInfo, bool dress);

/// <summary>Tells the catalogue to update which items of the open tab are marked as worn.</summary>
public readonly record struct RefreshSelectItemInfo;

/// <summary>Tells the catalogue to update the open tab: the marks on worn items, and the color palette.</summary>
public readonly record struct RefreshDressUpTabItemRefreshSelectState;

/// <summary>Tells the button that removes all clothes to update its image. The button is gray if there is nothing to remove.</summary>
public readonly record struct DressUpTabRefreshDelete;

/// <summary>Raised when another character is shown, or when the character turns around.</summary>
/// <param name="head">True for the front view, false for the back view.</param>
public readonly record struct NpcFlipShow(bool isPlayer, bool head);

/// <param name="angle">Rotation about the vertical axis, in degrees. 180 mirrors the character.</param>
public readonly record struct DressUpChangeRotation(float angle);

/// <param name="rotation">Horizontal scale of the pet: 1, or -1 if the pet is mirrored.</param>
public readonly record struct DressUpChangePetRotation(float rotation);

public readonly record struct ChangePersonEffect;

public readonly record struct ChangePetEffect;

public readonly record struct ChangeDressShowBigEffect;

public readonly record struct ChangeDressShowTopSmallEffect;

public readonly record struct ChangeDressShowBottomSmallEffect;

/// <summary>Tells the displayed character to play a random animation, for example after a change of clothes.</summary>
public readonly record struct ChangeCurrentShowNpcAnim;

public readonly record struct PetChangeCurrentShowNpcAnim;

/// <param name="imagePath">Path of the image, or empty to remove the current one.</param>
public readonly record struct PetDress(string slot, string imagePath);

/// <summary>Tells the dress-up page to show a pet next to the character.</summary>
/// <param name="petIntId">Id of the pet, or 0 for none.</param>
public readonly record struct ChangePetAnimShow(int petIntId);

/// <param name="imagePath">Path of the image, or empty for the default background.</param>
public readonly record struct DressUpImageChange(string? imagePath);

/// <param name="effectsPath">Path of the effect, or empty for none.</param>
public readonly record struct DressUpEffectsChange(string? effectsPath);

/// <summary>
/// The button that replaces the save button: Post to upload the outfit, Entry to enter it in a contest, or NotEntry for a gray Entry button.
/// </summary>
public enum BtnState { None, Post, Entry, NotEntry }

public readonly record struct SaveImageChange(BtnState canPost);

/// <summary>Tells the palette to mark a color as selected.</summary>
public readonly record struct SelectColorId(string? colorId);

/// <summary>Tells the characters to change to their size in photos.</summary>
public readonly record struct NpcScaleChange;

public readonly record struct NpcScaleReset;

/// <summary>Asks the dress-up page to save the characters' textures. Only sent by developer tools.</summary>
public readonly record struct NpcSaveCheat(Action? actionCallBack);
