using System.Numerics;
using Casolet.Widgets;

namespace Casolet.Gallery.Entries;

/// <summary>
/// Demonstrates particles: petals in the wind, a fountain of sparks, smoke from a sprite sheet, and confetti between the elements of a canvas.
/// </summary>
sealed class Particles : Entry
{
    public override void Show(StageObject root)
    {
        var dot = Pictures.Dot();
        var petals = Add(root, "petals", 0, 10.5f);
        (petals.Sprite, petals.Shape, petals.Extent) = (Pictures.Petal(), ParticleShape.Box, new Vector2(14, 0.5f));
        (petals.Rate, petals.Loops, petals.Prewarms, petals.Duration) = (7, true, true, 10);
        (petals.Life, petals.Direction, petals.Speed, petals.Spread) = (ParticleValue.Parse("9..12"), -100, ParticleValue.Parse("1.5..2.2"), 20);
        petals.DriftX = ParticleValue.Parse("0:0.8..1.5,0.25:-1.5..-0.8,0.5:0.8..1.5,0.75:-1..0,1:0..1");
        (petals.Spin, petals.Tumble) = (ParticleValue.Parse("-60..60"), ParticleValue.Parse("60..200"));
        (petals.Size, petals.Colors) = (ParticleValue.Parse("0.25..0.5"), ParticleColor.Parse("#F7B9C4..#FFE3E8"));

        var night = new StageObject("night", root) { LocalPosition = new Vector3(-2.6f, -4, 1) }.Add<SpriteRenderer>();
        (night.Sprite, night.Mode, night.Size) =
            (Pictures.Card(Color.Parse("#3A3560"), Color.Parse("#2C284A")), SpriteMode.Sliced, new Vector2(4.8f, 7));
        var sparks = Add(root, "sparks", -2.6f, -6.8f);
        (sparks.Sprite, sparks.IsAdditive, sparks.Loops, sparks.Rate) = (dot, true, true, 90);
        (sparks.Spread, sparks.Speed, sparks.Gravity, sparks.Life) = (24, ParticleValue.Parse("5..7"), 7, ParticleValue.Parse("1.2..1.8"));
        (sparks.Size, sparks.Trail) = (ParticleValue.Parse("0:0.12..0.25,1:0.05"), 0.06f);
        sparks.Colors = ParticleColor.Parse("0:#FFB05060,0.3:#FF9A4A..#FF6FA0,1:#C040FF00");

        var smoke = Add(root, "smoke", 2.6f, -7);
        (smoke.Sprite, smoke.Tiles, smoke.Frame) = (Pictures.SmokeFrames(), new Vector2Int(4, 2), ParticleValue.Parse("0:0,1:1"));
        (smoke.Loops, smoke.Rate, smoke.Life, smoke.Speed, smoke.Spread) = (true, 5, 4, ParticleValue.Parse("1..1.4"), 30);
        (smoke.Size, smoke.Spin) = (ParticleValue.Parse("0:0.5,1:2..2.6"), ParticleValue.Parse("-30..30"));
        smoke.Colors = ParticleColor.Parse("0:#FFFFFF00,0.1:#FFFFFF,1:#AFC4DC00");

        var canvas = UiBuilder.Canvas(root);
        UiBuilder.AddRectangle(canvas, 260, 300, 440, 300, "#FFF9F1");
        var party = UiBuilder.AddObject(canvas, "confetti", 260, 300, 10, 10).Add<ParticleSystem>();
        party.Object.LocalScale = new Vector3(100, 100, 1);
        (party.Loops, party.Duration, party.Rate) = (true, 2, 0);
        party.Bursts = [new ParticleBurst(0.2f, 60)];
        (party.Spread, party.Speed, party.Drag, party.Gravity) = (120, ParticleValue.Parse("4..9"), 2, 5);
        (party.Life, party.Size) = (ParticleValue.Parse("1.2..1.8"), ParticleValue.Parse("0:0.15..0.25,0.8:0.15..0.25,1:0"));
        (party.Tumble, party.Spin) = (ParticleValue.Parse("200..700"), ParticleValue.Parse("-200..200"));
        party.Colors = ParticleColor.Parse("#EF6F8A..#F6C455");
        party.Add<GlasspaneParticle>();
        UiBuilder.Text(canvas, "Hooray!", 260, 300, 440, 120, 90);
        foreach (var system in root.GetAllInChildren<ParticleSystem>())
            system.Begin(1);
    }

    static ParticleSystem Add(StageObject root, string name, float x, float y) =>
        new StageObject(name, root) { LocalPosition = new Vector3(x, y, 0) }.Add<ParticleSystem>();
}
