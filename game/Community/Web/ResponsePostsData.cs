using System.Text.Json;
using System.Text.Json.Serialization;

namespace Casolet.Community;

/// <summary>The server's response to a request for a list of random players. The player who sent the request isn't in the list.</summary>
public sealed class ResponsePostsData : IJsonOnDeserialized
{
    public List<WebPostData> data { get; set; } = [];

    void IJsonOnDeserialized.OnDeserialized()
    {
        if (data.Count > CommunityContract.MaxPosts || data.Contains(null!))
            throw new JsonException("the list of players is too long or contains null");
    }
}
