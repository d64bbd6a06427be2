using Casolet.State;

namespace Casolet.Community;

/// <summary>Whom one visits, and what one finds there.</summary>
public sealed class OtherHomeData
{
    /// <summary>The post's number, or that of the town's neighbour.</summary>
    public int PlayerId { get; init; }

    /// <summary>A row of the names that are given to others here.</summary>
    public string PlayerNameId { get; init; } = "";
    public int LikeNum { get; set; }
    public bool IsLike { get; set; }

    /// <summary>The post that led here; 0 for none.</summary>
    public int postId { get; init; }
    public string deviceId { get; init; } = "";
    public string accountId { get; init; } = "";

    /// <summary>None for whoever was found on the town's map.</summary>
    public EPostType PostType { get; init; }

    /// <summary>The rooms, looked through before anything is built of them.</summary>
    public Dictionary<string, DecorRoomBinaryObject> Rooms { get; set; } = [];

    /// <summary>None if the owner wears something that doesn't exist here: then they are met in the base clothes.</summary>
    public OwnerLook? Look { get; set; }
}

/// <summary>How the owner of a home is dressed.</summary>
/// <param name="Atlas">The skin that the owner has baked; empty for one that is to be dressed piece by piece.</param>
/// <param name="Version">Of the program that baked it.</param>
public sealed record OwnerLook(DressUpData Outfit, byte[] Atlas, byte[] Layout, string Version);
