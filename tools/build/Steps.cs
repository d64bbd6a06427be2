namespace Casolet.Build;

static class Steps
{
    /// <summary>Creates a build step for each element. Steps run in parallel.</summary>
    public static IEnumerable<Func<IEnumerable<Product>>> ToSteps<T>(this IEnumerable<T> all, Func<T, IEnumerable<Product>> make) =>
        all.Select(one => (Func<IEnumerable<Product>>)(() => make(one)));
}
