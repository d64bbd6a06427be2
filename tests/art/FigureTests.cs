using System.Text.RegularExpressions;
using Casolet.Content.People;
using Casolet.Core;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art.Tests;

public sealed class FigureTests : IDisposable
{
    readonly Func<Type, string, Asset?> source = Engine.Assets.Source;

    public FigureTests()
    {
        Engine.Assets.Source = static (_, path) => new Sprite(new Texture(1, 1)) { Name = path };
        // Pixels aren't compared here, so a low sampling density is enough.
        Figures.Part.DefaultSamplesPerUnit = .5f;
    }

    public void Dispose() => Engine.Assets.Source = source;

    [Theory]
    [InlineData("Main", "ani_Stand_Idle ani_Stand_Walk ani_Stand_Sing ani_Stand_Sign ani_Stand_Sweety ani_Stand_Happy ani_Stand_Dance "
        + "ani_Stand_Task ani_Stand_Show ani_Drag ani_Loading ani_Fashion001:2.967 ani_Fashion002:3.333 "
        + "ani_Sit_Play ani_Sit_Idle ani_Sit_Book ani_Shower ani_Bed_Sleep")]
    [InlineData("Main_B", "ani_Stand_Idle ani_Stand_Walk")]
    [InlineData("Npc_Naomi", "ani_Stand_Idle ani_Stand_Walk ani_Stand_Show")]
    [InlineData("Pet_Garden_GingeCat", "ani_Stand_Idle ani_Stand_Walk ani_Drag ani_Stand_Happy ani_Sit_Play "
        + "ani_Stand_Show ani_Stand_Show001:4.167 ani_Stand_Show002:2 ani_Sit_Sleep")]
    [InlineData("Pet_Garden_GingeCat_B", "ani_Stand_Idle ani_Stand_Walk")]
    public void Characters_have_every_animation_that_the_game_plays(string name, string animations)
    {
        var (data, _) = Read(name);
        foreach (var wanted in animations.Split(' '))
        {
            var (animation, seconds) = wanted.Split(':') is [var known, var wait] ? (known, float.Parse(wait)) : (wanted, 0);
            var found = data.FindAnimation(animation);
            Assert.True(found is { Duration: > 0 }, wanted);
            // The game waits for a fixed time while this animation plays, so its duration must match.
            if (seconds > 0)
                Assert.Equal(seconds, found.Duration, 0.001);
        }
    }

    /// <summary>If an animation names a missing attachment, the body part disappears without an error: for example, the head has no face.</summary>
    [Fact]
    public void Animations_show_only_attachments_that_exist()
    {
        Parallel.ForEach(FigureList.All, static figure => _ = figure.Parts);
        foreach (var figure in FigureList.All)
        {
            var (data, text) = Read(figure.Name);
            foreach (Match line in Regex.Matches(text, @"^  (\w+) .*?show=\[(?:[\d.]+:(\w+) ?)+\]", RegexOptions.Multiline))
            {
                var slot = data.Slots.Single(slot => slot.Name == line.Groups[1].Value);
                foreach (var picture in line.Groups[2].Captures.Select(static picture => picture.Value).Where(static picture => picture != "none"))
                    Assert.True(data.DefaultSkin.Find(slot.Index, picture) != null, $"{figure.Name}: {picture}");
            }
        }
    }

    [Theory]
    [InlineData("Main")]
    [InlineData("Main_B")]
    public void Player_skeletons_have_all_slots_and_bones_that_the_game_uses(string name)
    {
        var (data, _) = Read(name);
        Assert.All([.. GameConst.bodySlots, .. GameConst.faceSlots, .. GameConst.hairSlots, .. GameConst.hairDecorationSlot], wanted =>
        {
            var slot = data.Slots.Single(slot => slot.Name == wanted);
            Assert.NotNull(data.DefaultSkin.Find(slot.Index, slot.AttachmentName));
        });
        Assert.All(GameConst.fairBones, bone => Assert.Contains(data.Bones, known => known.Name == bone));
        // The game caches materials by attachment name, so these names must be unique.
        Assert.Distinct(data.DefaultSkin.Entries.Select(static entry => entry.Name));
    }

    static (SkeletonData Data, string Text) Read(string name)
    {
        var figure = FigureList.All.Single(figure => figure.Name == name);
        var pictures = figure.Parts.SelectMany(static part => part.Looks)
            .ToDictionary(static look => look.Name, static _ => new Picture(new SKBitmap(1, 1), default));
        var text = FigureRenderer.WriteSkeleton(figure, SkeletonPart.Of(figure.Parts), pictures, "figure");
        return (SkeletonData.Parse(name, text), text);
    }
}
