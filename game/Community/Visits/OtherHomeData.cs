using Casolet.State;

namespace Casolet.Community;

/// <summary>The home that the player visits, and its owner.</summary>
public sealed class OtherHomeData
{
    /// <summary>Id of the post from which the visit started. If it started on the town map, the id of the resident.</summary>
    public int PlayerId { get; init; }

    /// <summary>Key of the home owner's name in the table of invented player names.</summary>
    public string PlayerNameId { get; init; } = "";
    public int LikeNum { get; set; }
    public bool IsLike { get; set; }

    /// <summary>Id of the post from which the visit started; 0 for none.</summary>
    public int postId { get; init; }
    public string deviceId { get; init; } = "";
    public string accountId { get; init; } = "";

    /// <summary>Type of the post from which the visit started. None if it started on the town map.</summary>
    public EPostType PostType { get; init; }

    /// <summary>Saved data of the rooms, by room key. The data is already validated.</summary>
    public Dictionary<string, DecorRoomBinaryObject> Rooms { get; set; } = [];

    /// <summary>The owner's outfit. Null if there is none or if it contains unknown items; the owner then wears the default clothes.</summary>
    public HomeOwnerAppearance? Look { get; set; }

    /// <summary>The outfits of the owner's pets, by pet id. Pets without an outfit may be missing.</summary>
    public Dictionary<int, DressUpData> PetOutfits { get; set; } = [];
}

/// <summary>The outfit of the owner of a visited home.</summary>
/// <param name="Atlas">
/// Texture atlas of the dressed character, as uploaded by the owner. If it is empty, the outfit has to be put together from its items.
/// </param>
/// <param name="Version">Version of the program that created the atlas.</param>
public sealed record HomeOwnerAppearance(DressUpData Outfit, byte[] Atlas, byte[] Layout, string Version);
