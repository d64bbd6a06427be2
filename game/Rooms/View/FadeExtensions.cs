using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>Fades out the parts of rooms that would hide the selected room, and fades them in again.</summary>
static class FadeExtensions
{
    public const double Seconds = .25;

    public static void Show(this SpriteRenderer part, bool isThere, bool atOnce)
    {
        var id = $"{part.GetHashCode()}[fade]";
        Motions.Kill(id);
        if (isThere)
            part.Object.SetActive(true);
        if (atOnce || !part.Object.IsActive || part.Color.A == (isThere ? 1 : 0))
            Arrive();
        else
            Tween.To(() => part.Color.A, alpha => part.Color = part.Color.WithAlpha(alpha), isThere ? 1 : 0, Seconds).Named(id).OnComplete(Arrive);

        void Arrive()
        {
            part.Color = part.Color.WithAlpha(isThere ? 1 : 0);
            part.Object.SetActive(isThere);
        }
    }
}
