namespace Casolet.Ui;

/// <summary>Gives a person or pet the material with which people and pets are drawn in the user interface.</summary>
public sealed class MaterialChangeController : AbstractDataStagehandBehaviourController
{
    protected override void Start() => Run(ChangeMaterial());

    IEnumerator ChangeMaterial()
    {
        yield return null;
        if (Get<SkeletonRenderer>() is { } figure && ResourceUtil.LoadAsset<Material>("Boneweave/NPC/Role_Material_UI.mat") is { } material)
            figure.Material = material;
    }
}
