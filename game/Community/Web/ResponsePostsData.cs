using System.Text.Json;
using System.Text.Json.Serialization;

namespace Casolet.Community;

/// <summary>Answers a request for a list: players by chance, each once, never the one who asks.</summary>
public sealed class ResponsePostsData : IJsonOnDeserialized
{
    public List<WebPostData> data { get; set; } = [];

    void IJsonOnDeserialized.OnDeserialized()
    {
        if (data.Count > CommunityContract.MostPosts || data.Contains(null!))
            throw new JsonException("it isn't a list of players");
    }
}
