namespace Casolet.Community;

/// <summary>Everything that a player has uploaded.</summary>
public sealed class WebGameData : WebPostData
{
    /// <summary>The outfit as a ZIP archive in Base64; empty if none was uploaded.</summary>
    public string dressingData { get; set; } = "";

    /// <summary>The rooms as a ZIP archive in Base64; empty if none were uploaded.</summary>
    public string decorationData { get; set; } = "";
}
