using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>What a row shows.</summary>
public abstract class ScrollItemDataBase;

/// <summary>A row of a list: it shows one thing after the other as the list is scrolled.</summary>
public class ScrollListItem : Stagehand, IArchitectureMember
{
    LoadingRequest? mLoadingRequest;

    /// <summary>Its place in the list.</summary>
    [NotWired]
    public int index { get; internal set; }

    [NotWired]
    public ScrollItemDataBase? data { get; internal set; }

    public StageObject rectTransform => Object;

    public float width { get => Object.Size.X; set => UpdateRectSize(value, height); }

    public float height { get => Object.Size.Y; set => UpdateRectSize(width, value); }

    /// <summary>The row has come into view, or shows something else now.</summary>
    public virtual void Refresh() { }

    /// <summary>What it shows may have changed.</summary>
    public virtual void RefreshItem() { }

    public virtual void UpdateRectSize(float w, float h)
    {
        if (Object.Size != new Vector2(w, h))
            Object.Size = new Vector2(w, h);
    }

    public virtual void OnRecycled() { }

    /// <summary>Puts off work until a later frame.</summary>
    public void Register(Action callback) => mLoadingRequest = LazyLoadingManager.Instance.RegisterRequest(callback);

    public void UnRegister()
    {
        OnRecycled();
        LazyLoadingManager.Instance.UnRegisterRequest(mLoadingRequest);
        mLoadingRequest = null;
    }
}
