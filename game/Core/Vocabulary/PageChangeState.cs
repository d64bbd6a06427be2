namespace Casolet.Core;

/// <summary>Whether the loading page can open the next page.</summary>
public enum PageChangeState
{
    /// <summary>The next page can't be prepared. The loading page returns to the previous one.</summary>
    Failed = -1,

    /// <summary>Work such as saving or a download must be finished first.</summary>
    Waiting = 0,

    Ready = 1,
}
