using System.Diagnostics;
using Casolet.Art;
using Casolet.Content.Contests;
using Casolet.Content.Households;
using Casolet.Content.Interface;
using Casolet.Content.People;
using Casolet.Content.Scenes;
using Casolet.Content.Things;
using SkiaSharp;

// This program only adds new pictures to the folder for drafts. "tools/build --keep" adds pictures to the repository.
const string kept = "content/rendered", drafts = "artifacts/drafts", output = "artifacts/art";

var store = new PictureStore(kept, drafts);
var rays = 0;
var words = new List<string>();
for (var i = 0; i < args.Length; i++)
    if (args[i] == "--rays" && i + 1 < args.Length)
        rays = int.Parse(args[++i]);
    else
        words.Add(args[i]);

try
{
    _ = Catalogue.Furniture;
    _ = FigureList.All;
}
catch (TypeInitializationException problem) when (problem.GetBaseException() is InvalidDataException or ArgumentException)
{
    Console.Error.WriteLine(problem.GetBaseException().Message);
    return 1;
}

switch (words)
{
    case []:
        Console.Error.WriteLine("""
            Usage: dotnet run -c Release --project tools/art -- ARGUMENTS
              NAME...        items whose name contains NAME, or all items of a style, in all rotations
              moments NAME   the moving parts of items whose name contains NAME, in rotations 0 and 3
              sheet          all items
              papers         all wallpapers and floorings
              room [NAME]    furnished rooms, by name or style
              home [NAME...] the six rooms in their garden; with names of rooms, only these are unlocked
              scene [NAME]   pictures of whole pages
              town           the town, with and without its homes
              neighbours     the neighbours and their homes; with a trade, only those who have it
              contests       the cards of the contests, and the first entries to vote on
              kit            all parts of the interface
              figures        people and pets, from the front and the back
              figures NAME   all animations of the figures whose name contains NAME
              clothes [NAME] the clothes of people
              hats           every hat with every hairdo
              chance [7]     random outfits, with this number as the seed
              worn           draws all missing clothes for the game's figures
              outfits        the clothes of pets, from the front and the back
              seats          every seat and bed with a person on it
              --rays 4       draws a quick preview
            """);
        return 1;
    case ["moments", var name]:
        var moving = Catalogue.Furniture.Where(thing => thing.MovingParts.Count > 0 && Has(thing.Name, name)).ToList();
        foreach (var thing in moving)
        {
            var moments = new[] { 0, 3 }.Select(degree => MovingPartPictures.DrawMoments(thing, degree, rays));
            Save($"moments-{thing.Name}", ContactSheet.Draw([.. moments]));
        }
        return moving.Count > 0 ? 0 : Missing("item with moving parts", name);
    case ["sheet"]:
        return Draw("sheet", Catalogue.Furniture);
    case ["papers"]:
        Save("papers", ContactSheet.Draw([Catalogue.Papers.Select(paper => TakePaper(paper).FitInto(456, 476)).ToList()]));
        return 0;
    case ["home", .. var names]:
        var open = names.Count > 0
            ? names.Select(name => Catalogue.Rooms.Single(r => r.Name == name))
            : Catalogue.Rooms.Where(r => r.Name != "NextRoom").OrderBy(r => r.Name != "LivingRoom").Take(6);
        Save("home", new RoomRenderer(Take, store, store).DrawHome([.. open]));
        return 0;
    case ["scene", ..]:
        foreach (var scene in SceneList.All.Concat(SceneList.Backgrounds).Where(scene => IsAsked(scene.Name)))
            Save($"scene-{scene.Name}", rays > 0 ? SceneRenderer.Draw(scene, rays) : SceneRenderer.Get(scene, store));
        return 0;
    case ["town"]:
        var map = rays > 0 ? TownRenderer.DrawMap(rays) : TownRenderer.GetMap(store);
        Save("town", TownRenderer.Draw(map, rays > 0 ? TownRenderer.DrawHomes(rays) : TownRenderer.GetHomes(store)));
        Save("town-empty", map);
        return 0;
    case ["neighbours", .. var trades]:
        var renderer = new NeighbourRenderer(store);
        var neighbours = Neighbour.All.Where(one => trades.Count == 0 || trades.Exists(trade => Has(one.Name, trade))).ToList();
        Save("neighbours", ContactSheet.Draw([Photos(renderer.DrawOutfit, 300, 400), Photos(renderer.DrawHome, 400, 400)]));
        return neighbours.Count > 0 ? 0 : Missing("neighbour", words[^1]);

        SKBitmap[] Photos(Func<Neighbour, SKBitmap> take, int wide, int high) =>
            [.. neighbours.AsParallel().AsOrdered().Select(one => take(one).Resize(new SKSizeI(wide, high), Scaling.Smooth))];
    case ["contests"]:
        var contests = new ContestRenderer(store);
        Save("contests", ContactSheet.Draw(ContestCards.All.Chunk(3).Select(row => row.Select(contests.DrawCard).ToList())));
        Save("entries", ContactSheet.Draw([Guests.Entries.Select(contests.DrawEntry).ToList(), Guests.RoomNames.Select(contests.DrawHome).ToList()]));
        return 0;
    case ["figures"]:
        Save("figures", FigureContactSheet.Draw(store));
        return 0;
    case ["figures", var name]:
        var figures = FigureList.All.Where(figure => Has(figure.Name, name)).ToList();
        if (figures.Count == 0)
            return Missing("figure", name);
        Save($"figures-{name}", FigureContactSheet.DrawMotions(figures, store));
        return 0;
    case ["clothes"]:
        Save("clothes", ContactSheet.Draw(SceneRenderer.GetClothesIcons(store).Append(SceneRenderer.GetPetIcons(store))
            .Select(static list => list.Values.Select(static icon => icon.Bitmap).ToList())));
        return 0;
    case ["clothes", var name]:
        var icons = ClothesIcons.Lists.SelectMany(static list => list.Icons).Where(icon => Has(icon.Name, name)).ToList();
        if (icons.Count == 0)
            return Missing("piece of clothing", name);
        Save($"clothes-{name}", ContactSheet.Draw([icons.Select(SceneRenderer.Draw).ToList()]));
        return 0;
    case ["hats"]:
        Save("hats", ContactSheet.Draw(OutfitPreviews.Hats));
        return 0;
    case ["chance", .. var throws]:
        Save("chance", ContactSheet.Draw([OutfitPreviews.DrawRandomOutfits(throws is [var seed] ? int.Parse(seed) : 1)]));
        return 0;
    case ["worn"]:
        Parallel.ForEach(Wearables.All, new() { MaxDegreeOfParallelism = Environment.ProcessorCount / 2 },
            piece => ClothesRenderer.GetPictures(piece, store));
        return 0;
    case ["outfits"]:
        Save("outfits", FigureContactSheet.DrawOutfits(store));
        return 0;
    case ["seats"]:
        Save("seats", new SeatContactSheet(Take, store).Draw(Catalogue.Furniture.Where(static thing => thing.Seats.Count > 0)));
        return 0;
    case ["kit"]:
        Save("kit", ContactSheet.Draw(UiSprites.Atlases.Select(static atlas => atlas.Sprites().Select(SceneRenderer.Draw).ToList())));
        return 0;
    case ["room", ..]:
        var rooms = Catalogue.Rooms.Where(r => IsAsked(r.Style) || IsAsked(r.Name)).ToList();
        foreach (var room in rooms)
            Save($"room-{room.Name}", new RoomRenderer(Take, store, store).Draw(room));
        return rooms.Count > 0 ? 0 : Missing("room", words[^1]);
    default:
        var things = Catalogue.Furniture
            .Where(t => words.Exists(w => Has(t.Name, w) || t.Style.Equals(w, StringComparison.OrdinalIgnoreCase))).ToList();
        return things.Count > 0 ? Draw(words[0], things) : Missing("item", words[0]);
}

// Returns whether to draw an item with this name. The first word is the command; if no names follow, everything is drawn.
bool IsAsked(string name) => words.Count == 1 || words.Contains(name, StringComparer.OrdinalIgnoreCase);

static bool Has(string name, string part) => name.Contains(part, StringComparison.OrdinalIgnoreCase);

int Draw(string name, IReadOnlyList<Model3D> things)
{
    Save(name, ContactSheet.Draw(things.Select(Take), things.Count > 6 ? .5f : 1));
    return 0;
}

RenderedFurniture Take(Model3D thing) => Measure($"{thing.Style}/{thing.Name}",
    () => rays > 0 ? RenderedFurniture.Render(thing, "", rays) : RenderedFurniture.Get(thing, store));

SKBitmap TakePaper(Paper paper) => Measure(paper.Name,
    () => paper.IsFloorCovering ? WallAndFloorRenderer.GetFloor(paper, store) : WallAndFloorRenderer.GetWall(paper, left: false, store));

static T Measure<T>(string name, Func<T> draw)
{
    var clock = Stopwatch.StartNew();
    var drawn = draw();
    if (clock.ElapsedMilliseconds > 300)
        Console.WriteLine($"{name}: {clock.Elapsed.TotalSeconds:0.0} s");
    return drawn;
}

void Save(string name, SKBitmap picture)
{
    Directory.CreateDirectory(output);
    using var file = File.Create($"{output}/{name}.png");
    picture.Encode(file, SKEncodedImageFormat.Png, 90);
    Console.WriteLine(file.Name);
}

static int Missing(string what, string name)
{
    Console.Error.WriteLine($"There is no {what} called {name}.");
    return 1;
}
