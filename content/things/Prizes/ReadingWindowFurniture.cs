/*
 * Builds a window between two bookshelves and a window seat with cubbies. The window is built
 * twice by one method, which takes the view as a function from a place on the pane to a color:
 * once with a day view and once with a night view, kept in AtNight. Both view functions use the
 * same hill outline, so the landscape stays in place when the model changes. The seat is built
 * separately and shares nothing with the window.
 */
namespace Casolet.Content.Things.Prizes;

[ObtainedBy(WayToObtain.Level)]
public static class ReadingWindowFurniture
{
    /// <summary>
    /// The trim uses these sizes, but the pane, the uprights and the shelves have fixed x positions
    /// made for a width of 44. The last upright, for instance, ends at 42.6 + 1.4 = 44.
    /// </summary>
    const float Wide = 44, WindowHeight = 27;

    /// <summary>A window between two bookshelves.</summary>
    public static Model3D RainyWindow()
    {
        var window = CreateWindow(GetDayViewColor);
        window.AtNight = CreateWindow(GetNightViewColor);
        return window;
    }

    /// <summary>
    /// Builds the whole window around the given view, which gets x and z as fractions of the
    /// opening. Pane x from 10 to 34 becomes 0 to 1, and z is divided by the full height. Apart
    /// from the view nothing varies between calls, so the day and night models have the same shape.
    /// </summary>
    static Model3D CreateWindow(Func<float, float, Vector3> view)
    {
        var window = Model3D.OnWall(104430, SubTab.Window, (int)Wide, 6);
        var paint = Surfaces.Painted(0x86C7B5);
        window.Add(new Surface(Vector3.One) { Emission = .3f, Pattern = p => view((p.X - 10) / 24, p.Z / WindowHeight) },
            Block(V(10, 0, 1), V(34, .3, WindowHeight - 1), .05));
        var frame = Surfaces.Painted(0xFFFAF0) with { Emission = .1f };
        window.Add(frame,
            Rod(V(22, .9, 1), V(22, .9, WindowHeight - 1), .65),
            Rod(V(10, .9, 17), V(34, .9, 17), .6),
            Block(V(10, 0, WindowHeight - 2.4), V(34, 1.6, WindowHeight), .4),
            Block(V(9.6, 0, 0), V(11, 1.6, WindowHeight), .4), Block(V(33, 0, 0), V(34.4, 1.6, WindowHeight), .4));
        window.Add(paint, Block(V(-.4, 0, WindowHeight - .8), V(Wide + .4, 6, WindowHeight + 1), .6), Block(V(-.4, 0, -.8), V(Wide + .4, 6, .9), .6));
        foreach (var x in new[] { 0, 8.4f, 34.2f, 42.6f })
            window.Add(paint, Block(V(x, 0, 0), V(x + 1.4, 5.6, WindowHeight), .45));
        var books = Model3D.Part();
        // The shelves are at z .9, 9.6 and 18.3. The lowest books stand on the sill board, so a
        // board is added just for the two above. A full row of 8.6 shrinks to about 6.7 and fits
        // between the uprights, and the shorter row at the top right leaves room for flowers.
        for (var i = 0; i < 3; i++)
        {
            var z = i * 8.7f + .9f;
            if (i > 0)
                window.Add(paint, Block(V(.8, 0, z - 1), V(9, 5.4, z), .35), Block(V(35, 0, z - 1), V(43.2, 5.4, z), .35));
            window.Add(Surfaces.Painted(0xFFF3DF), Block(V(1, 0, z - .2), V(9, .4, z + 8), .1), Block(V(35, 0, z - .2), V(43, .4, z + 8), .1));
            var row = Model3D.Part();
            row.AddBooks(0, i == 1 ? 6.2f : 8.6f, 0, 50 + i);
            window.Put(row, V(1.6, -.2, z), .78);
            var other = Model3D.Part();
            other.AddBooks(0, i == 2 ? 5.4f : 8.6f, 0, 70 + i);
            window.Put(other, V(35.8, -.2, z), .78);
        }
        window.Put(Leaves.Posy(0xF2A2B0, 0xFFF2C8, 1), V(39.6, 1, 18.3), .66);
        window.Put(Leaves.Posy(0xF3C65B, 0xF7A9B6, 4), V(12, 1.6, .9), .85);
        return window;
    }

    /// <summary>
    /// Row 0 is the near hill, from .13 to .27 of the height. Another row gives the far hill, from
    /// .26 to .42.
    /// </summary>
    static float GetHillHeight(float x, int row) => row == 0 ? .2f + .07f * MathF.Sin(x * 6 + 4) : .34f + .08f * MathF.Sin(x * 5 + 1);

    /// <summary>
    /// The first match wins, so the tests go from near to far: near hill, far hill, clouds, sky. In
    /// another order the clouds could cover the hills.
    /// </summary>
    static Vector3 GetDayViewColor(float x, float z)
    {
        if (z < GetHillHeight(x, 0))
            return Rgb(0x86C490);
        if (z < GetHillHeight(x, 1))
            return Rgb(0xA9D8BC);
        foreach (var (cx, cz, r) in new[] { (.16f, .86f, .13f), (.36f, .9f, .17f), (.58f, .86f, .15f), (.8f, .9f, .17f) })
            if ((x - cx) * (x - cx) + (z - cz) * (z - cz) < r * r)
                return Rgb(0xF7FBFF);
        return Vector3.Lerp(Rgb(0xB4DDF2), Rgb(0x8FBFE8), z);
    }

    /// <summary>
    /// Tests from near to far like the day view: hills, moon, stars, sky.
    /// </summary>
    static Vector3 GetNightViewColor(float x, float z)
    {
        if (z < GetHillHeight(x, 0))
            return Rgb(0x4E7C92);
        if (z < GetHillHeight(x, 1))
            return Rgb(0x6A93B4);
        bool Disc(float cx, float cz, float r) => (x - cx) * (x - cx) + (z - cz) * (z - cz) < r * r;
        // The second disc bites the upper left out of the first and leaves a crescent. The point
        // (.36, .74) is lit, while the moon's center (.3, .78) is inside both discs and stays
        // dark.
        if (Disc(.3f, .78f, .1f) && !Disc(.25f, .82f, .085f))
            return Rgb(0xFFF6D2);
        // The sky is a grid of nine by nine cells. A cell whose hash is above .72 has one small
        // star at its center, so the stars stay in the same places.
        int column = (int)MathF.Floor(x * 9), row = (int)MathF.Floor(z * 9);
        return HashNoise(column, row, 4) > .72f && Disc((column + .5f) / 9, (row + .5f) / 9, .014f)
            ? Rgb(0xFFFBE6)
            : Vector3.Lerp(Rgb(0x7F8CDE), Rgb(0x3C4BA6), z);
    }

    /// <summary>A window seat with cushions, a blanket and an open book.</summary>
    public static Model3D WindowSeat()
    {
        const float length = 42, deep = 15;
        var seat = Model3D.OnFloor(104433, SubTab.Chair, 42, 15).Sit(12, 9, 10.8).Sit(28, 9, 10.8);
        var paint = Surfaces.Painted(0x86C7B5);
        var cubbies = new Shape[3];
        // The cubbies are 12 wide with walls of 1.2 between them. They start at y 5 and run far
        // past the front at y 14.4, so they are closed at the back and open in front.
        for (var i = 0; i < 3; i++)
            cubbies[i] = Block(V(1.8 + i * 13.2, 5, 1.8), V(13.8 + i * 13.2, 30, 7.6), .6);
        seat.Add(paint, Cut(Block(V(0, 0, 0), V(length, deep - .6, 9), .8), Blend(0, cubbies), .3));
        seat.Add(Surfaces.Painted(0xFFF3DF), Block(V(1.6, 4.6, 1.4), V(length - 1.6, 5.3, 8), .1));
        foreach (var x in new[] { .6f, 14.2f, 27.8f })
            seat.Add(Cloth.Felt(0xFFF3DF), Block(V(x, .4, 8.6), V(x + 13.6, deep, 10.9), 1.1));
        var row = Model3D.Part();
        row.AddBooks(0, 13.6f, 0, 31);
        seat.Put(row, V(2.6, 5.2, 1.9), .8);
        var more = Model3D.Part();
        more.AddBooks(0, 9, 0, 38);
        seat.Put(more, V(29, 5.2, 1.9), .8);
        seat.Put(FurnitureAnimals.SleepingCat(0xFFF3E2, 0xE9C9A6), V(21, 9.4, 1.9), 1);
        seat.Add(Cloth.Velvet(0xEF9BAA), Pillow(V(5.4, 4.4, 14.4), 4.6, 10));
        seat.Add(Cloth.Striped(0xFFF8EA, 0xF3C65B, Vector3.UnitX, 1.9), Pillow(V(36.6, 4.4, 14.2), 4.3, -12));
        seat.Add(Cloth.Velvet(0x8FB8E8), Pillow(V(30.8, 4.8, 13.6), 3.6, 10));
        // The blanket is a slightly grown block around the cushions, kept just where a second
        // block overlaps it. So it lies close on the seat and hangs over the front edge down to z
        // 4.
        seat.Add(Cloth.Checked(0xFFF6E6, 0xE98A6B, Vector3.UnitX, V(0, .7, .7), 2.6),
            Both(Block(V(.6, .4, 3), V(length - .6, deep, 11.3), 1.2).Grow(.2), Block(V(33, 6, 4), V(40.6, 20, 13), .3), .3));
        // An open book lies on the seat.
        seat.Add(Surfaces.Painted(0x6F8FD8), Block(V(-4, -2.8, 0), V(4, 2.8, .4), .2).Turn(Vector3.UnitZ, 18).Move(20.4, 9.6, 10.8));
        // The factors .95 and -.31 are the cosine and minus the sine of 18 degrees, the book's
        // turn, so the printed lines run along the page. The 40 keeps the remainder positive.
        var print = Surfaces.Paper with { Pattern = p => Rgb((p.Y * .95f - p.X * .31f + 40) % 1.1f < .3f ? 0xCDB19Cu : 0xFFFAEEu) };
        foreach (var side in new[] { -1, 1 })
            seat.Add(print,
                Block(V(-1.75, -2.5, 0), V(1.75, 2.5, .9), .4)
                    .Turn(Vector3.UnitY, side * 9).Move(side * 1.8, 0, .2).Turn(Vector3.UnitZ, 18).Move(20.4, 9.6, 10.9));
        return seat;
    }
}
