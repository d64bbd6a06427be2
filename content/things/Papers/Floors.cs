namespace Casolet.Content.Things.Papers;

public static class Floors
{
    public static Paper HoneyBoards() => Paper.Floor(17, Laid(Boards(0xDDAE7C, 0xCB9662)));

    static Surface Laid(Func<float, float, Vector3> colours) => new(Vector3.One)
    {
        Gloss = .35f,
        Rough = .4f,
        Pattern = p => colours(p.X, p.Y),
    };

    /// <summary>Boards along x, each with its own tone, their ends scattered.</summary>
    static Func<float, float, Vector3> Boards(uint pale, uint deep, float wide = 5.5f, float length = 31) => (x, y) =>
    {
        int row = (int)MathF.Floor(y / wide);
        float shift = x + Dice(row, 7) * length, tone = Dice(row, (int)MathF.Floor(shift / length));
        float rings = Noise(new(x * .09f, y * .8f, tone * 50)) * 5;
        var wood = Vector3.Lerp(Rgb(pale), Rgb(deep), tone * .55f + .3f * Smooth(.55f, 1, rings - MathF.Floor(rings)));
        float joint = MathF.Min(y - row * wide, (shift / length - MathF.Floor(shift / length)) * length);
        return joint < .22f ? wood * .72f : wood;
    };
}
