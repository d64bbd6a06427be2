namespace Casolet.Core;

/// <summary>What a post shows: an outfit or a home.</summary>
public enum EPostType { None, DressPost, DecorPost }

/// <summary>Whose post it is: the player's own or that of somebody else.</summary>
public enum EPostPlayerType { None, MyPost, OtherPost }
