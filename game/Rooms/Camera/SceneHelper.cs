using System.Collections;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>Tells the things of a page through which camera they are seen.</summary>
public sealed class SceneHelper : AbstractDataStagehandBehaviourController
{
    public static Camera? ChangePosCamera { get; private set; }

    protected override IEnumerator? Start()
    {
        ChangePosCamera = Camera.Main;
        return null;
    }
}
