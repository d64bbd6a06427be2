namespace Casolet.Community;

/// <summary>Raised when the requested posts have arrived.</summary>
public readonly record struct PostRequestSuccessEvent(EPostPlayerType PostPlayerType, List<PostInfo> PostInfos);

public readonly record struct PostRequestFailEvent(EPostPlayerType PostPlayerType);

/// <summary>Raised when the in-game phone closes. This cancels all picture downloads, so other views have to request their pictures again.</summary>
public readonly record struct PhoneClosedEvent;

public readonly record struct DeletePostEvent(int PostId);
