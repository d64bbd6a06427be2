using Casolet.Ui;

namespace Casolet.Characters;

/// <summary>Base class of the dialogue popups, which open and close without an animation.</summary>
public abstract class BaseDialoguePopup : BasePopup
{
    protected override IEnumerator ShowWindowByAnimation()
    {
        container!.SetActive(true);
        container.LocalScale = new Vector3(frameScale);
        yield break;
    }

    protected override IEnumerator HideWindowByAnimation()
    {
        yield return null;
    }
}
