namespace Casolet.Core;

/// <summary>What a post shows: an outfit or a home.</summary>
public enum EPostType { None, DressPost, DecorPost }

/// <summary>The author of a post: the player or somebody else.</summary>
public enum EPostPlayerType { None, MyPost, OtherPost }
