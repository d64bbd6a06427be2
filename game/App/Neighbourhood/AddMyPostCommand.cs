using Casolet.Community;
using Casolet.Config;
using Casolet.Engine;
using Casolet.Progression;

namespace Casolet.App;

/// <summary>Shows a picture to the town: it stands among the player's own posts from now on.</summary>
/// <param name="url">Its file in the folder of captured pictures.</param>
/// <param name="postSource">1 from the phone, 2 from a photo.</param>
public sealed class AddMyPostCommand(EPostType postType, string url, int postId, int postSource) : Command
{
    /// <summary>Keeps the picture, and posts it.</summary>
    /// <param name="name">Of its file; the post's number follows.</param>
    public static void Post(Texture picture, EPostType postType, string name, int postSource)
    {
        var id = Architecture.Current.GetModel<CommunityModel>().CreatePostId();
        var file = $"{name}{id}.png";
        TextureUtil.SaveTextureAsPNG(picture, "BackGroundCapture", file);
        Architecture.Current.SendCommand(new AddMyPostCommand(postType, file, id, postSource));
    }

    protected override void OnExecute()
    {
        this.SendCommand(new DailyTaskCommand(postType == EPostType.DecorPost ? TaskType.DecorPos : TaskType.DressUpPost));
        this.GetModel<CommunityModel>().AddMyPost(new()
        {
            postId = postId,
            postType = postType,
            postPlayerType = EPostPlayerType.MyPost,
            likeMaxNum = TownRules.Between("10010", "10011"),
            playerName = "",
            postTexUrl = url,
        }, (int)this.GetSystem<ScheduleSystem>().GetTimeSpan().TotalMinutes);
        this.Report(new PostBvEvent { Behavior = 1, PostId = postId, PostSource = postSource, PostType = (int)postType });
    }
}
