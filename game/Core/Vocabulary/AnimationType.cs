namespace Casolet.Core;

/// <summary>What changes when the player switches an item on or off.</summary>
public enum AnimationType
{
    None = 0,
    ChangeLightImageAndLight = 1,
    NormalLight = 2,
    ChangeLightImageAndEffectAndLight = 3,
    ChangeBoneweaveAnimAndEffect = 4,
    NormalBoneweaveAnim = 5,
    Effect = 6,
    NormalEffect = 7,
    LightAndEffect = 8,
}
