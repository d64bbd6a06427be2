using System.Text.Json;
using System.Text.Json.Serialization;

namespace Casolet.Community;

/// <summary>The server's response with the data of random players, from which the game creates posts.</summary>
public sealed class ResponsePostsData : IJsonOnDeserialized
{
    public List<WebPostData> data { get; set; } = [];

    void IJsonOnDeserialized.OnDeserialized()
    {
        if (data.Count > CommunityContract.MaxPosts || data.Contains(null!))
            throw new JsonException("the list of players is too long or contains null");
    }
}
