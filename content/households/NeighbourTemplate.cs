using Casolet.Content.People;
using Casolet.Content.Things;

namespace Casolet.Content.Households;

/// <summary>A template for computer-controlled neighbours with the same trade, such as bakers. `Cards.txt` explains the format.</summary>
public sealed class NeighbourTemplate
{
    const string File = "content/households/Cards.txt";

    static readonly Dictionary<string, Wearable> clothes = Wearables.All.ToDictionary(static piece => piece.Key);

    readonly int line;

    NeighbourTemplate(string trade, int line) => (Occupation, this.line) = (trade, line);

    public static IReadOnlyList<NeighbourTemplate> All { get; } = ReadAll();

    public string Occupation { get; }

    /// <summary>The rooms that the home of a neighbour with this occupation can have.</summary>
    public IReadOnlyList<RoomPlan> Rooms { get; private set; } = [];

    public IReadOnlyList<Wearable> Clothes { get; private set; } = [];

    /// <summary>Hats, glasses and stickers. Each neighbour wears one of them.</summary>
    public IReadOnlyList<Wearable> Accessories { get; private set; } = [];

    public IReadOnlyList<uint> Colors { get; private set; } = [];

    /// <summary>Furniture that is in the first room of every neighbour created from this template.</summary>
    public IReadOnlyList<Model3D> FavoriteItems { get; private set; } = [];

    /// <summary>The backgrounds of the neighbours' portraits: names of backgrounds from the dress-up page.</summary>
    public IReadOnlyList<string> PortraitBackgrounds { get; private set; } = [];

    public InvalidDataException CreateError(string message) => new($"{File}({line}): {message}");

    static List<NeighbourTemplate> ReadAll()
    {
        var cards = new List<NeighbourTemplate>();
        using var reader = new StreamReader(typeof(NeighbourTemplate).Assembly.GetManifestResourceStream("Cards.txt")!);
        foreach (var (number, text) in reader.ReadToEnd().Split('\n').Index())
        {
            var words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words is [] || text[0] == '#')
                continue;
            if (!char.IsWhiteSpace(text[0]))
                cards.Add(new(words[0], number + 1));
            else
                cards[^1].Read(words[0], words[1..], number + 1);
        }
        return cards;
    }

    static Wearable FindPiece(string name) => clothes.GetValueOrDefault(name) ?? throw new FormatException($"there is no piece of clothing {name}");

    void Read(string about, string[] words, int number)
    {
        try
        {
            switch (about)
            {
                case "home":
                    Rooms = [.. words.Select(static name => Catalogue.Rooms.FirstOrDefault(room => room.Name == name)
                        ?? throw new FormatException($"there is no room {name}"))];
                    break;
                case "wears":
                    Clothes = [.. words.Select(FindPiece)];
                    break;
                case "with":
                    Accessories = [.. words.Select(FindPiece)];
                    break;
                case "colors":
                    Colors = [.. words.Select(static color => Convert.ToUInt32(color, 16))];
                    break;
                case "loves":
                    // Large items are placed first, so that they don't hide the small ones.
                    FavoriteItems = [.. words.Select(Catalogue.FindFurniture).OrderBy(static item => item.Small)];
                    break;
                case "behind":
                    PortraitBackgrounds = words;
                    break;
                default:
                    throw new FormatException($"expected home, wears, with, colors, loves or behind, not {about}");
            }
        }
        catch (FormatException problem)
        {
            throw new InvalidDataException($"{File}({number}): {problem.Message}", problem);
        }
    }
}
