using System.Collections;
using System.Numerics;
using Casolet.Ui;

namespace Casolet.Characters;

/// <summary>It is there at once, and gone at once: a talk is a cut, not a window.</summary>
public abstract class TalkPopup : BasePopup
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
