namespace Casolet.Community;

/// <summary>Pictures of the player's home and outfits. They are uploaded, and shown in the player's own posts.</summary>
static class Screenshots
{
    /// <summary>File names of the pictures that are uploaded with the current home and outfit. Each post has a picture of its own.</summary>
    public const string Home = "Casolet.png", Outfit = "DressUpBody.png";

    const string Folder = "BackGroundCapture";

    public static string GetPath(string fileName) => Path.Combine(Application.PersistentDataPath, Folder, fileName);

    public static void Save(Texture picture, string fileName) => TextureUtil.SaveTextureAsPNG(picture, Folder, fileName);
}
