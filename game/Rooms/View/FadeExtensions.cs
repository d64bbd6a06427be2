using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>Fades out the parts of rooms that would hide the selected room, and fades them in again.</summary>
static class FadeExtensions
{
    const double Seconds = .25;

    public static void Show(this SpriteRenderer part, bool isThere, bool atOnce) =>
        part.Object.Show(isThere, atOnce, () => part.Color.A, alpha => part.Color = part.Color.WithAlpha(alpha));

    public static void Show(this StageObject part, bool isThere, bool atOnce, Func<float> getOpacity, Action<float> setOpacity)
    {
        var (id, opacity) = ($"{part.GetHashCode()}[fade]", isThere ? 1 : 0);
        Motions.Kill(id);
        if (isThere)
            part.SetActive(true);
        if (atOnce || !part.IsActive || getOpacity() == opacity)
            Arrive();
        else
            Tween.To(getOpacity, setOpacity, opacity, Seconds).Of(part).Named(id).OnComplete(Arrive);

        void Arrive()
        {
            setOpacity(opacity);
            part.SetActive(isThere);
        }
    }
}
