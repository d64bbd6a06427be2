using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>Small things that are sewn on.</summary>
static class Trims
{
    // High enough to stand clear of the cloth below: a piece that lies lower than its neighbours gets their shadow.
    const float Clear = 48;

    public static void Bow(Part part, float x, float y, float size, Clay surface, bool tails = true)
    {
        foreach (var side in new[] { -1, 1 })
        {
            float X(float by) => x + side * by * size;
            float Y(float by) => y + by * size;
            if (tails)
                part.Band(.35f, surface, (X(.05f), Y(.05f), .10f * size), (X(.28f), Y(.55f), .17f * size), (X(.34f), Y(1.05f), .21f * size)).Lift(Clear);
            part.Cushion(Trace.Closed((X(0), Y(-.12f)), (X(.35f), Y(-.42f)), (X(.82f), Y(-.46f)), (X(.98f), Y(-.05f)), (X(.80f), Y(.36f)), (X(.35f), Y(.28f)), (X(0), Y(.12f))), .42f, surface)
                .Crease(.05f * size, .05f * size, .05f * size, Trace.Open((X(.1f), Y(-.02f)), (X(.35f), Y(-.10f)), (X(.62f), Y(-.12f))), Trace.Open((X(.1f), Y(.04f)), (X(.32f), Y(.10f)), (X(.5f), Y(.16f))))
                .Lift(Clear + .08f * size);
        }
        part.Cushion(Trace.Oval(x, y, .17f * size, .21f * size), .7f, surface).Lift(Clear + .2f * size);
    }

    public static void Button(Part part, float x, float y, float radius, Clay surface)
    {
        using var dark = new SKPaint { IsAntialias = true, Color = new(0x904A2C2A) };
        part.Cushion(Trace.Oval(x, y, radius, radius), .45f, surface)
            .Press(radius * .22f, radius * .2f, c => c.DrawCircle(x, y, radius * .58f, dark))
            .Paint(c =>
            {
                c.DrawCircle(x - radius * .25f, y, radius * .15f, dark);
                c.DrawCircle(x + radius * .25f, y, radius * .15f, dark);
            })
            .Cling(.6f);
    }

    /// <summary>Five petals of felt round a heart.</summary>
    public static void Blossom(Part part, float x, float y, float size, uint petal, uint heart, float lift)
    {
        var cloth = Clay.Felt.In(petal);
        for (var i = 0; i < 5; i++)
        {
            var turn = i * 72 - 90 + x * .3f;
            var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
            part.Cushion(Trace.Oval(x + cos * size * .54f, y + sin * size * .54f, size * .50f, size * .43f, turn), .5f, cloth).Lift(lift + i % 2 * 2)
                .Crease(size * .07f, size * .07f, size * .05f, Trace.Open((x + cos * size * .3f, y + sin * size * .3f), (x + cos * size * .75f, y + sin * size * .75f)));
        }
        part.Cushion(Trace.Oval(x, y, size * .27f, size * .25f), .9f, Clay.Felt.In(heart)).Lift(lift + size * .3f);
    }
}
