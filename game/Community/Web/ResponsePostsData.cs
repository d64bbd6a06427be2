using System.Text.Json;
using System.Text.Json.Serialization;

namespace Casolet.Community;

/// <summary>The server's response to a request for a list: random players without duplicates, and without the player who sent the request.</summary>
public sealed class ResponsePostsData : IJsonOnDeserialized
{
    public List<WebPostData> data { get; set; } = [];

    void IJsonOnDeserialized.OnDeserialized()
    {
        if (data.Count > CommunityContract.MaxPosts || data.Contains(null!))
            throw new JsonException("the list of players is too long or contains null");
    }
}
