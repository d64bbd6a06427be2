namespace Casolet.Core;

/// <summary>Tabs and sub-tabs of the wardrobe that are not like all others.</summary>
public static class DressUpTabs
{
    /// <summary>Never tinted white, and without a palette: people need a color.</summary>
    public const int Skin = 111002;
    /// <summary>What new players see first.</summary>
    public const int Dresses = 111006;
    /// <summary>It shows what its two sub-tabs hold in one list.</summary>
    public const int FaceAccessories = 111009;
    /// <summary>Only analytics speaks of it.</summary>
    public const int PetSummary = 111010;
    public const int Background = 111011;
    public const int Effects = 111012;
    public const int Hairdos = 112001;
    public const int Fringes = 112002;
    public const int HairBehind = 112003;
    /// <summary>What it lists are the pets themselves.</summary>
    public const int Pets = 112006;
    public const int PetOutfits = 112007;
    public const int AllFaceAccessories = 112999;
}
