using Casolet.Engine;

namespace Casolet.Ui;

/// <summary>The page that covers the screen during a page change.</summary>
public interface ILoadingPage
{
    /// <summary>Whether the loading page is visible. It still covers a new page for a moment after the page has started.</summary>
    static bool IsVisible => Pages.GetAll<ILoadingPage>().Count > 0;
}
