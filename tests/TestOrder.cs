using System.Security.Cryptography;
using System.Text;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCollectionOrderer(typeof(Casolet.Tests.TestOrder))]
[assembly: TestClassOrderer(typeof(Casolet.Tests.TestOrder))]
[assembly: TestMethodOrderer(typeof(Casolet.Tests.TestOrder))]
[assembly: TestCaseOrderer(typeof(Casolet.Tests.TestOrder))]

namespace Casolet.Tests;

/// <summary>
/// Runs the tests in a random order that is the same on every machine. xUnit's own order depends on the folder of the sources,
/// so a failure might not be reproducible elsewhere. For another order, set the environment variable ORDER to any text.
/// </summary>
sealed class TestOrder : ITestCollectionOrderer, ITestClassOrderer, ITestMethodOrderer, ITestCaseOrderer
{
    static readonly string seed = Environment.GetEnvironmentVariable("ORDER") ?? "";

    public IReadOnlyCollection<T> OrderTestCollections<T>(IReadOnlyCollection<T> testCollections) where T : ITestCollection =>
        // Ignore the ID at the end of the name, so that the order is the same on every computer.
        Shuffle(testCollections, static collection => collection.TestCollectionDisplayName.Split(" (id: ")[0]);

    public IReadOnlyCollection<T?> OrderTestClasses<T>(IReadOnlyCollection<T?> testClasses) where T : notnull, ITestClass =>
        Shuffle(testClasses, static one => one?.TestClassName);

    public IReadOnlyCollection<T?> OrderTestMethods<T>(IReadOnlyCollection<T?> testMethods) where T : notnull, ITestMethod =>
        Shuffle(testMethods, static method => method?.MethodName);

    public IReadOnlyCollection<T> OrderTestCases<T>(IReadOnlyCollection<T> testCases) where T : notnull, ITestCase =>
        Shuffle(testCases, static test => test.TestCaseDisplayName);

    static T[] Shuffle<T>(IEnumerable<T> tests, Func<T, string?> nameOf) =>
        [.. tests.OrderBy(test => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(seed + nameOf(test)))), StringComparer.Ordinal)];
}
