using System.Numerics;
using Casolet.Engine;

namespace Casolet.Gallery.Entries;

/// <summary>The heroine and her cat as the content build makes them, before their house. Each tap is another motion.</summary>
sealed class Figures : Entry
{
    public override void Show(StageObject root)
    {
        Engine.Assets.Source = BuiltContent.Load;
        var scene = new StageObject("scene", root) { LocalPosition = new Vector3(0, 2.4f, 10) };
        scene.Add<SpriteRenderer>().Sprite = Engine.Assets.Load<Sprite>("Atlas/Scenes/Quilt.dyn#Quilt");
        Add(root, "Heroine", new(-1.2f, -6), "ani_Stand_Idle", "ani_Fashion001", "ani_Stand_Walk");
        Add(root, "Cat", new(2.6f, -6.2f), "ani_Stand_Idle", "ani_Stand_Show001");
    }

    static void Add(StageObject root, string name, Vector2 at, params string[] motions)
    {
        var figure = new StageObject(name, root) { LocalPosition = new Vector3(at, 0) }.Add<SkeletonRenderer>();
        figure.Data = Engine.Assets.Load<SkeletonData>($"Boneweave/{name}/{name}.skeleton");
        figure.Animation = motions[0];
        figure.Add<PolygonCollider2D>().Points = figure.GetOutline();
        figure.Add<Mover>().Motions = motions;
    }
}

sealed class Mover : Component, IPointerClick
{
    int next;

    public string[] Motions { get; set; } = [];

    public void OnPointerClick(PointerEvent e) => Get<SkeletonRenderer>()!.Skeleton!.Animations.Play(Motions[next = (next + 1) % Motions.Length], loops: true);
}
