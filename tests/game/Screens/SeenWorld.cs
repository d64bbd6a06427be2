using Casolet.Decor;
using Casolet.Rooms;
using Casolet.Ui;
using Casolet.Wearers;

namespace Casolet.Game.Tests.Screens;

/// <summary>The characters and furniture that the player sees on a page.</summary>
static class SeenWorld
{
    static Architecture Game => Architecture.Current;

    /// <summary>Returns a line for each figure that is being dressed, one for the furniture, and one for all other characters.</summary>
    public static IEnumerable<string> Describe()
    {
        if (Game.GetSystem<PopupSystem>().HasPopups)
            return [];
        var (figures, others) = (new List<string>(), new List<string>());
        var characters = Engine.Pages.GetAll<SkeletonRenderer>()
            // The moving parts of furniture are skeletons, too.
            .Where(static shown => shown.IsActiveAndEnabled && !shown.Object.Get<SkeletonAnimationHelper>().Exists());
        foreach (var shown in characters)
            if (shown.Object.Get<DressUpSwitchController>() is not { } figure)
                // Walking characters have another skeleton for their back view.
                others.Add($"{shown.Data?.Name.Replace("_B", "")}");
            else if (Camera.IsInView(shown))
                figures.Add($"Figure: {figure.npcSaveType}{DescribeMovement(shown.Skeleton)}{DescribeDirection(shown)} "
                    + GetClothes(shown.Skeleton!));
        var furniture = Engine.Pages.GetAll<BasePutItemController>().Count(static item => item.IsActiveAndEnabled);
        if (furniture > 0)
            figures.Add($"Furniture: {furniture}{DescribeSelectedItem()}");
        if (others.Count > 0)
            figures.Add($"Characters: {string.Join(' ', others.Order(StringComparer.Ordinal))}");
        return figures.Order(StringComparer.Ordinal);
    }

    public static string DescribeMovement(Skeleton? skeleton) => skeleton != null && skeleton.Animations.Current == null ? " (still)" : "";

    static string DescribeDirection(SkeletonRenderer figure) => figure.Object.WorldMatrix.GetDeterminant() < 0 ? " (mirrored)" : "";

    /// <summary>Returns the images and colors of the figure's clothes and body.</summary>
    static string GetClothes(Skeleton skeleton) => string.Join(' ', skeleton.Slots.Where(static slot => slot.Attachment?.Sprite != null)
        .Select(static slot => slot.Attachment!.Sprite!.Texture.Name + SeenScreen.Describe(slot.Color)).Where(name => name != skeleton.Data.Name)
        .Distinct().Order(StringComparer.Ordinal));

    static string DescribeSelectedItem() => Game.GetSystem<DecorSystem>().SelectedItem is not { ItemCreatData: var item } selected ? ""
        : $", selected {Path.GetFileNameWithoutExtension(item.ScriptObjectPath)} {selected.degree} at {item.IndexX},{item.IndexY}";
}
