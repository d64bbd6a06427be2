namespace Casolet.Core;

/// <summary>How the player gets an item or a pack. These are values of the column getType in the game's data tables.</summary>
static class WayToObtain
{
    public const int Video = 2;

    /// <summary>The player owns the item, either from the start or because it was unlocked.</summary>
    public const int Owned = 3;

    public const int Visitor = 4;
    public const int GiftBox = 6;

    /// <summary>As a part of a pack, which the player gets for watching several videos.</summary>
    public const int VideoPack = 7;

    /// <summary>In the style store, alone or as a part of a pack.</summary>
    public const int Diamonds = 8;

    public const int SignIn = 10;

    /// <summary>The item is a pet that visits the player, or a pet's outfit.</summary>
    public const int PetVisit = 13;

    /// <summary>As thanks for furnishing a friend's room.</summary>
    public const int Friend = 14;
}
