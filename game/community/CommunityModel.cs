using Casolet.Engine;

namespace Casolet.Community;

/// <summary>What the player has posted. Nothing can be posted yet.</summary>
public sealed class CommunityModel : AbstractModel
{
    /// <summary>There is somebody to post to.</summary>
    public bool IsOpen => false;

    /// <summary>The player can't post any more until a post is deleted.</summary>
    public bool IsPostFull => false;

    /// <summary>Others like what was posted, minute by minute.</summary>
    public void RefreshLikeNum(int minute) { }
}
