namespace Casolet.Build;

static class Steps
{
    /// <summary>A step of the build for each of these. Steps run beside each other.</summary>
    public static IEnumerable<Func<IEnumerable<Product>>> Each<T>(this IEnumerable<T> all, Func<T, IEnumerable<Product>> make) =>
        all.Select(one => (Func<IEnumerable<Product>>)(() => make(one)));
}
