namespace Casolet.Core;

/// <summary>Ids of tabs and sub-tabs of the wardrobe that are used in code.</summary>
public static class DressUpTabs
{
    /// <summary>Each skin color is an item in this tab, so the tab has no color palette. Skin images are white and always tinted.</summary>
    public const int Skin = 111002;
    /// <summary>The tab that new players see first.</summary>
    public const int Dresses = 111006;
    /// <summary>This tab shows all its items in one list, without sub-tabs.</summary>
    public const int FaceAccessories = 111009;
    /// <summary>The tab that contains the sub-tabs <see cref="Pets"/> and <see cref="PetOutfits"/>.</summary>
    public const int PetsAndPetOutfits = 111010;
    public const int Background = 111011;
    public const int Effects = 111012;
    /// <summary>This tab lists pets instead of clothes.</summary>
    public const int Pets = 112006;
    public const int PetOutfits = 112007;
    public const int AllFaceAccessories = 112999;
}
