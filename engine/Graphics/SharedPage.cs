namespace Casolet.Engine;

/// <summary>Finds room in a square for pictures that come and go: as far down as there is some, and then as far left.</summary>
sealed class SharedPage(int side)
{
    readonly List<Place> pictures = [];
    readonly SortedSet<int> heights = [0];
    int free = side * side;

    readonly record struct Place(int X, int Y, int Width, int Height)
    {
        public int Right => X + Width;
        public int Top => Y + Height;

        public bool Overlaps(Place other) => X < other.Right && other.X < Right && Y < other.Top && other.Y < Top;
    }

    public bool TryLay(int width, int height, out int x, out int y)
    {
        (x, y) = (0, 0);
        if (width * height > free || Find(width, height) is not { } place)
            return false;
        (x, y) = (place.X, place.Y);
        pictures.Add(place);
        heights.Add(place.Top);
        free -= width * height;
        return true;
    }

    /// <param name="x">With <paramref name="y"/> anywhere in the picture.</param>
    public void GiveBack(int x, int y)
    {
        var at = pictures.FindIndex(picture => picture.Overlaps(new Place(x, y, 1, 1)));
        free += pictures[at].Width * pictures[at].Height;
        var top = pictures[at].Top;
        pictures.RemoveAt(at);
        if (!pictures.Exists(other => other.Top == top))
            heights.Remove(top);
    }

    Place? Find(int width, int height)
    {
        foreach (var y in heights)
        {
            if (y + height > side)
                return null;
            for (var place = new Place(0, y, width, height); place.Right <= side;)
            {
                var inTheWay = pictures.FindIndex(place.Overlaps);
                if (inTheWay < 0)
                    return place;
                place = place with { X = pictures[inTheWay].Right };
            }
        }
        return null;
    }
}
