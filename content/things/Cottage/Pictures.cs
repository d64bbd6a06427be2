namespace Casolet.Content.Things.Cottage;

public static class Pictures
{
    public static Model3D HillsPicture() => Framed(103120, 13, 14, Wood.Honey, Paintings.Hills);

    public static Model3D CatPicture() => Framed(103121, 10, 10, Surfaces.Painted(0xF2919B), Paintings.Cat);

    public static Model3D TulipPicture() => Framed(103122, 13, 16, Wood.Honey, Paintings.Tulip);

    public static Model3D SeaPicture() => Framed(103123, 11, 10, Surfaces.Painted(0xFFF8EC), Paintings.Sea);

    public static Model3D PearPicture() => Framed(103124, 9, 9, Surfaces.Painted(0x9AD8C8), Paintings.Pear);

    static Model3D Framed(int key, int wide, int tall, Surface frame, Func<float, float, uint> paint)
    {
        var picture = Model3D.OnWall(key, SubTab.Picture, wide, 1);
        picture.Add(frame, Cut(Block(V(0, 0, 0), V(wide, 1.2, tall), .4), Block(V(1, .5, 1), V(wide - 1, 3, tall - 1), .1), .1));
        picture.Add(Surfaces.Paper with { Pattern = p => Rgb(paint((p.X - 1) / (wide - 2), (p.Z - 1) / (tall - 2))) },
            Block(V(.8, 0, .8), V(wide - .8, .6, tall - .8), .02));
        return picture;
    }
}
