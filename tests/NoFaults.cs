using System.Reflection;
using System.Runtime.CompilerServices;
using Xunit.v3;

[assembly: Casolet.Tests.NoFaults]

namespace Casolet.Tests;

/// <summary>
/// Fails each test during which the engine catches an exception, except tests with a <see cref="ExpectsLoggedErrorAttribute"/>.
/// An exception in a test's Dispose method is counted for the next test.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly)]
sealed class NoFaultsAttribute : BeforeAfterTestAttribute
{
    static readonly List<string> told = [];

    static int previousErrorCount;

    public NoFaultsAttribute() => Log.Written += static (level, text) =>
    {
        if (level == LogLevel.Error)
            lock (told)
                told.Add(text);
    };

    // The log is off by default, because it would hide the names of failed tests. Set the environment variable LOG to see it.
    [ModuleInitializer]
    internal static void ConfigureLog() => Log.IsOn = Environment.GetEnvironmentVariable("LOG") != null;

    [ModuleInitializer]
    internal static void DisableTimeouts() => WebRequest.AreTimeoutsDisabled = true;

    public override void After(MethodInfo methodUnderTest, IXunitTest test)
    {
        lock (told)
        {
            var expectsErrors = methodUnderTest.IsDefined(typeof(ExpectsLoggedErrorAttribute));
            var hasErrors = Log.UnexpectedErrorCount > previousErrorCount;
            var errors = string.Join('\n', told);
            previousErrorCount = Log.UnexpectedErrorCount;
            told.Clear();
            if (hasErrors != expectsErrors)
                throw new InvalidOperationException(hasErrors
                    ? $"The engine has logged these errors since the last test:\n{errors}"
                    : "This test expects the engine to log an error, but there was none");
        }
    }
}

/// <summary>Marks a test in which the engine must catch an exception. The test fails if there is none.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class ExpectsLoggedErrorAttribute : Attribute;
