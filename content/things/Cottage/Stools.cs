namespace Casolet.Content.Things.Cottage;

public static class Stools
{
    public static Model3D RoseStool() => Stool(103012, 0xF2A2B0);

    public static Model3D CreamStool() => Stool(103013, 0xFFF3E2);

    public static Model3D MintStool() => Stool(103014, 0x9AD8C8);

    static Model3D Stool(int key, uint seat)
    {
        var stool = Model3D.OnFloor(key, SubTab.Stool, 9, 9).Sit(4.5, 4.5, 10.2).AddTopSurface(10.2, 1, 1, 8, 8).MarkAsRound();
        stool.Add(Cloth.Felt(seat), Drum(V(4.5, 4.5, 8.6), 4.4, 1.6, .7));
        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI / 4 + i * MathF.PI / 2);
            stool.Add(Wood.Pale, Rod(V(4.5 + cos * 4, 4.5 + sin * 4, .5), V(4.5 + cos * 2.8, 4.5 + sin * 2.8, 8.8), .5));
        }
        return stool;
    }
}
