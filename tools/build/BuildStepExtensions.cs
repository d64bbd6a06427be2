namespace Casolet.Build;

static class BuildStepExtensions
{
    /// <summary>Creates a build step for each element. Steps run in parallel.</summary>
    public static IEnumerable<Func<IEnumerable<BuiltFile>>> ToSteps<T>(this IEnumerable<T> all, Func<T, IEnumerable<BuiltFile>> make) =>
        all.Select(one => (Func<IEnumerable<BuiltFile>>)(() => make(one)));
}
