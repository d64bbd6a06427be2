using System.Globalization;
using System.Text;
using Casolet.Art;
using Casolet.Content.People;
using Casolet.Solids;
using Casolet.Tables;
using SkiaSharp;

namespace Casolet.Build;

/// <summary>
/// Creates the textures of the clothes for people and pets. Also fills in the columns for tabs, dyes and icons in the table of clothes.
/// </summary>
sealed class Clothes(PictureStore pictures, BuildCache cache, TableBuilder tables)
{
    const string Bundle = "clothes", Root = "Atlas/DressUp/DressUpSlotImagePath/";

    /// <summary>Increase <c>Version</c> to create all files of clothes again. <c>SpriteVersion</c> only affects lists of sprites.</summary>
    const int Version = 1, SpriteVersion = 2;

    /// <summary>Resolution of clothes and of their shadows. Shadows are so soft that a quarter of the resolution is enough.</summary>
    const int PixelsPerUnit = 100, ShadowPixelsPerUnit = 25;

    // In pixels. All images of a garment, such as its trim, must be in the same row, because the color gradient of hair depends on the height.
    const int SpriteGap = 4, MaxTextureWidth = 2048;

    static readonly Dictionary<string, Wearable> pieces = Wearables.All.ToDictionary(static piece => piece.Key);

    /// <summary>
    /// Added to the sort number of clothes that every player has or can get by watching a video. These are listed last, so that players see new
    /// clothes without scrolling.
    /// </summary>
    const int OrderOfCommonClothes = 1000;

    /// <summary>The tab of the dress-up page for each kind of clothes.</summary>
    static readonly Dictionary<string, string> tabs = new()
    {
        ["Hairdo"] = "SubTab_FullSet",
        ["Fringe"] = "Fringes",
        ["HairBehind"] = "HairBehind",
        ["Skin"] = "Skins",
        ["Face"] = "Faces",
        ["Top"] = "Tops",
        ["Bottom"] = "Bottoms",
        ["Dress"] = "Dresses",
        ["Socks"] = "Socks",
        ["Shoes"] = "Shoes",
        ["Hat"] = "Hats",
        ["Glasses"] = "Glasses",
        ["Sticker"] = "Stickers",
        ["Pet"] = "Pets",
        ["PetOutfit"] = "PetOutfits",
        ["Background"] = "Backgrounds",
        ["Effect"] = "Effects",
    };

    static readonly string[] dyeableKinds = ["Fringe", "HairBehind", "Top", "Bottom", "Dress", "Socks", "Shoes"];

    // The hair dyes that all hairdos have in common. They include silver, so that every hairdo also suits older people.
    static readonly string[] hairDyes = ["#CB7648", "#8E5636", "#5A3A34", "#3C2A2E", "#4A4560", "#B9AFC9", "#F3CF7A", "#E9B868"];

    // Hair dyes with two colors, from the roots to the tips.
    static readonly string[] twoColorHairDyes = ["#5A3A34#E9B868", "#F3CF7A#F0A3B4", "#B9AFC9#8FC4C0", "#4A4560#A88CD6"];

    public IEnumerable<Func<IEnumerable<BuiltFile>>> Work =>
        from row in tables.Rows("DressAssets")
        where pieces.ContainsKey(row.Key)
        from behind in new[] { false, true }
        select (Func<IEnumerable<BuiltFile>>)(() => Make(row, pieces[row.Key], behind));

    /// <summary>Fills the columns for tabs, dyes and icons in the table of clothes, and creates the table with the dyes of hairdos.</summary>
    public static void Complete(TableBuilder build)
    {
        var order = 0;
        build.FillEmptyCells("DressAssets", row =>
        {
            var kind = KindOf(row.Key);
            var color = kind == "Skin"
                ? Wearables.SkinColors[int.Parse(row.Key[(kind.Length + 1)..]) - 1]
                : pieces.GetValueOrDefault(row.Key)?.Color ?? 0xFFFFFF;
            var baseColor = row["baseColor"] == "" ? $"#{color:X6}" : row["baseColor"];
            var canChange = kind == "Skin" || dyeableKinds.Contains(kind);
            return new Dictionary<string, string>
            {
                ["belongTab"] = tabs.GetValueOrDefault(kind, ""),
                ["canChangeColor"] = canChange ? "yes" : "no",
                ["baseColor"] = canChange ? baseColor : "",
                ["colors"] = kind == "Skin" || !canChange
                    ? ""
                    : string.Join("; ", kind is "Fringe" or "HairBehind" ? GetHairDyeColors(baseColor) : GetDyeColors(baseColor)),
                ["order"] = $"{++order + (row["getType"] is "2" or "3" ? OrderOfCommonClothes : 0)}",
                ["imagePath"] = kind switch
                {
                    "Pet" or "PetOutfit" => "Pets.dyn",
                    "Background" or "Effect" => "Stage.dyn",
                    _ => $"Icon_{row.Key}.dyn",
                },
                ["imageName"] = $"Icon_{row.Key}",
                ["bgImagePath"] = "Atlas/Common/Common.dyn",
                ["bgImageName"] = "Img_Decor_Cell",
            };
        });
        var hair = new StringBuilder("key, baseColor, colors\n");
        foreach (var piece in Wearables.All.Where(static piece => piece.Kind == "Hairdo"))
            hair.Append($"{piece.Key}, #{piece.Color:X6}, {string.Join("; ", GetHairDyeColors($"#{piece.Color:X6}"))}\n");
        build.Add("HairColorConfig.csv", hair.ToString());
    }

    // Returns the colors that players can choose. The game shows the list in reverse order.
    static IEnumerable<string> GetDyeColors(string ownColor) =>
        Wearables.Dyes.Select(static dye => $"#{dye:X6}").Where(dye => dye != ownColor).Take(9).Prepend(ownColor).Reverse();

    static IEnumerable<string> GetHairDyeColors(string ownColor) =>
        hairDyes.Where(dye => dye != ownColor).Take(hairDyes.Length - 1).Prepend(ownColor).Concat(twoColorHairDyes).Reverse();

    static string KindOf(string key) => key[..key.IndexOf('_')];

    IEnumerable<BuiltFile> Make(TableRow row, Wearable piece, bool behind)
    {
        // Clothes of pets are only drawn from the front.
        if (behind && piece.Kind == "PetOutfit")
            return [];
        var number = row["id"][^3..];
        var folder = $"{Root}{(behind ? "Role_B" : "Role")}/images/";
        var recipe = $"{Version} {number} {behind} {piece.Key} {piece.Color} {SceneRenderer.DigestOf(piece)}";
        var sheet = new Lazy<Sheet>(() => new(ClothesRenderer.GetPictures(piece, pictures), behind));
        var texture = $"{folder}cloth{number}{(behind ? "_B" : "")}.webp";
        var slots = SlotsOf(row["belongTab"]);
        var places = tables.Rows("DressUpTab").Concat(tables.Rows("DressUpSubTab")).SelectMany(static tab => tab.GetList("slot")).Distinct().ToList();
        // Create the sprite lists of all slots (body parts) as one cached text, and write each list to its own file.
        var text = cache.Get("clothes", $"sprites {SpriteVersion} {recipe}" + string.Join(' ', slots), () =>
            string.Join('\n', slots.Select(slot => $"{slot}\t{sheet.Value.WriteSprites(slot, places, texture, piece.Color)}")));
        var shown = Encoding.UTF8.GetString(text).Split('\n').Select(static line => line.Split('\t')).Where(static line => line[1] != "");
        return
        [
            new(Bundle, texture, cache.Get("clothes", "picture " + recipe, () => sheet.Value.Encode())),
            .. shown.Select(line => new BuiltFile(Bundle, GetImagePath(row, line[0], behind), Encoding.UTF8.GetBytes(line[1]))),
        ];
    }

    /// <summary>Returns the path from which the game loads the images of a piece of clothing for one slot (body part).</summary>
    public string GetImagePath(TableRow row, string slot, bool behind) =>
        $"{Root}{(behind ? "Role_B" : "Role")}/images/{FolderOf(slot)}cloth{row["id"][^3..]}_{(behind ? "B_" : "")}{slot}.dyn";

    public string[] SlotsOf(string tab) =>
        tables.Rows("DressUpTab").Concat(tables.Rows("DressUpSubTab")).First(row => row.Key == tab).GetList("slot");

    /// <summary>Returns the folder that contains the images of one body part (slot).</summary>
    string FolderOf(string slot)
    {
        var tab = tables.Rows("DressUpTab").First(tab =>
            tab.GetList("slot").Contains(slot) || tab.GetList("subTab").Any(subTab => SlotsOf(subTab).Contains(slot)));
        return slot == tab["pathKey"] ? $"{slot}/" : $"{tab["pathKey"]}/{slot}/";
    }

    /// <summary>A texture with all images of a piece of clothing, seen either from the front or from behind.</summary>
    sealed class Sheet
    {
        // The name of a transparent sprite. A piece of clothing uses it to hide another one, such as the collar under a neckerchief.
        const string BlankSpriteName = "blank";

        readonly Dictionary<string, (Picture Picture, SKPointI At)> places = [];
        readonly HashSet<string> undyed = [];
        readonly int width, height;

        public Sheet(IReadOnlyDictionary<string, Picture> all, bool behind)
        {
            var mine = all.Where(picture => picture.Key.EndsWith(ClothesRenderer.BackSuffix, StringComparison.Ordinal) == behind)
                .Select(picture => (Name: NameOf(behind ? picture.Key[..^ClothesRenderer.BackSuffix.Length] : picture.Key), Picture: picture.Value))
                .ToList();
            var groups = mine
                .Where(static picture => !picture.Name.EndsWith(ClothesRenderer.TrimImageSuffix, StringComparison.Ordinal)
                    && !picture.Name.EndsWith(ClothesRenderer.ShineSuffix, StringComparison.Ordinal))
                .Select(picture => mine.Where(other => other.Name == picture.Name
                    || other.Name == picture.Name + ClothesRenderer.TrimImageSuffix
                    || other.Name == picture.Name + ClothesRenderer.ShineSuffix).ToList())
                .Append([(BlankSpriteName, new Picture(new SKBitmap(2, 2), default))])
                .OrderByDescending(static group => group[0].Picture.Bitmap.Height).ToList();
            var area = groups.Sum(static group => WidthOf(group) * (group[0].Picture.Bitmap.Height + SpriteGap));
            var limit = Math.Max(Math.Min((int)Math.Sqrt(area * 1.15), MaxTextureWidth), groups.Max(WidthOf));
            int x = 0, y = 0, row = 0;
            foreach (var group in groups)
            {
                if (x > 0 && x + WidthOf(group) > limit)
                    (x, y, row) = (0, y + row, 0);
                foreach (var (name, picture) in group)
                {
                    places.Add(name, (picture, new(x, y)));
                    x += picture.Bitmap.Width + SpriteGap;
                }
                row = Math.Max(row, group[0].Picture.Bitmap.Height + SpriteGap);
                width = Math.Max(width, x);
            }
            height = y + row;

            static int WidthOf(List<(string Name, Picture Picture)> group) => group.Sum(static part => part.Picture.Bitmap.Width + SpriteGap);

            string NameOf(string picture)
            {
                if (!picture.EndsWith(ClothesRenderer.UndyedSuffix, StringComparison.Ordinal))
                    return picture;
                var name = picture[..^ClothesRenderer.UndyedSuffix.Length];
                undyed.Add(name);
                return name;
            }
        }

        public byte[] Encode()
        {
            using var sheet = new SKBitmap(width, height);
            using (var canvas = new SKCanvas(sheet))
                foreach (var (picture, at) in places.Values)
                    canvas.DrawBitmap(picture.Bitmap, at.X, at.Y, SKSamplingOptions.Default);
            return Atlas.Encode(sheet);
        }

        /// <summary>Returns the data file that lists the sprites of one body part (slot). Empty if it has no sprites.</summary>
        /// <param name="all">The names of all slots.</param>
        public string WriteSprites(string slot, IReadOnlyList<string> all, string texture, uint color)
        {
            // A neckerchief hides the pet's collar, so replace the collar with an empty sprite.
            var clears = slot == "collar" && places.ContainsKey("kerchief");
            var sprites = places.Where(place => all.Where(place.Key.StartsWith).MaxBy(static name => name.Length) == slot).ToList();
            if (sprites.Count == 0 && !clears)
                return "";
            var text = new StringBuilder($"DynamicTexture {{ texture={texture} width={width} height={height} ")
                .Append($"originWidth={FigureRenderer.Wide} originHeight={FigureRenderer.High} ")
                .Append($"baseColor=#{color:X6}{(undyed.Contains(slot) ? " keepsColors=yes" : "")} spriteInfos=[");
            if (clears)
                text.Append(WriteSprites(slot, places[BlankSpriteName]));
            foreach (var (name, place) in sprites.OrderBy(sprite => sprite.Key != slot))
                text.Append(WriteSprites(name, place));
            return text.Append("]}").ToString();
        }

        string WriteSprites(string name, (Picture Picture, SKPointI At) place)
        {
            var ((bitmap, origin), at) = place;
            var isShadow = name.EndsWith(ClothesRenderer.ShadowSuffix, StringComparison.Ordinal);
            var step = isShadow ? PixelsPerUnit / ShadowPixelsPerUnit : 1;
            // Every sprite has its pivot at the center of the whole figure, so that the sprites line up.
            var (x, y) = (origin.X / bitmap.Width,
                (bitmap.Height - origin.Y + (FigureRenderer.FeetY - FigureRenderer.High / 2f) / step) / bitmap.Height);
            return $"{{name={name} rect={at.X},{height - at.Y - bitmap.Height},{bitmap.Width},{bitmap.Height} pivot={Write(x)},{Write(y)} "
                + $"pixelsPerUnit={(isShadow ? ShadowPixelsPerUnit : PixelsPerUnit)}{FormatHairGradient(name, place)}}}";
        }

        // Returns the heights in the texture at which the color gradient of two-colored hair begins and ends. Empty for other images.
        string FormatHairGradient(string name, (Picture Picture, SKPointI At) place)
        {
            if (!name.StartsWith("fa", StringComparison.Ordinal) || name.StartsWith("face", StringComparison.Ordinal))
                return "";
            const float crown = 780, tips = 400;
            var foot = height - place.At.Y - place.Picture.Origin.Y;
            return $" border=0,{Write(foot + tips)},0,{Write(height - foot - crown)}";
        }

        static string Write(float number) => number.ToString("0.#####", CultureInfo.InvariantCulture);
    }
}
