namespace Casolet.Community;

/// <summary>Posts to be shown have come.</summary>
public readonly record struct PostRequestSuccessEvent(EPostPlayerType PostPlayerType, List<PostInfo> PostInfos);

public readonly record struct PostRequestFailEvent(EPostPlayerType PostPlayerType);

/// <summary>The phone is put away. Pictures that were still waiting to be loaded don't come any more, also those of others.</summary>
public readonly record struct PhoneClosedEvent;

/// <summary>The player has deleted a post.</summary>
public readonly record struct DeletePostEvent(int PostId);
