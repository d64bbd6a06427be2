namespace Casolet.Core;

/// <summary>What a post shows.</summary>
public enum EPostType { None, DressPost, DecorPost }

/// <summary>Whose post it is.</summary>
public enum EPostPlayerType { None, MyPost, OtherPost }
