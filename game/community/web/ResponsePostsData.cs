namespace Casolet.Community;

/// <summary>Answers a request for a list: players by chance, each once, never the one who asks.</summary>
public sealed class ResponsePostsData
{
    public List<WebPostData> data { get; set; } = [];
}
