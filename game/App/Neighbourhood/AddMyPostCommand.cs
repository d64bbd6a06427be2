using Casolet.Community;
using Casolet.Config;
using Casolet.Progression;

namespace Casolet.App;

/// <summary>Adds a picture to the player's own posts on the in-game phone.</summary>
/// <param name="url">File name of the picture, see <see cref="Screenshots"/>.</param>
/// <param name="postSource">Where the player made the post, for analytics: 1 in the in-game phone, 2 after taking a photo.</param>
public sealed class AddMyPostCommand(EPostType postType, string url, int postId, int postSource) : Command
{
    /// <summary>Saves the picture to a file and posts it.</summary>
    /// <param name="fileName">File name to which the id of the post is added.</param>
    public static void Post(Texture picture, EPostType postType, string fileName, int postSource)
    {
        var id = Architecture.Current.GetModel<CommunityModel>().CreatePostId();
        var file = $"{Path.GetFileNameWithoutExtension(fileName)}{id}.png";
        Screenshots.Save(picture, file);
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
            likeMaxNum = CommunitySettings.RandomBetween("10010", "10011"),
            playerName = "",
            postTexUrl = url,
        }, (int)this.GetSystem<ScheduleSystem>().GetTimeSpan().TotalMinutes);
        this.Report(new PostBvEvent(Behavior: 1, PostId: postId, PostSource: postSource, PostType: (int)postType));
    }
}
