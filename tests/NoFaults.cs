using System.Reflection;
using System.Runtime.CompilerServices;
using Casolet.Engine;
using Xunit.v3;

[assembly: Casolet.Tests.NoFaults]

namespace Casolet.Tests;

/// <summary>
/// Where something throws and play goes on, a test must not: it fails, unless it says <see cref="FaultsAttribute"/>. What the end of a test
/// raises falls to the next one.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly)]
sealed class NoFaultsAttribute : BeforeAfterTestAttribute
{
    static readonly List<string> told = [];

    static int faults;

    public NoFaultsAttribute() => Log.Written += static (level, text) =>
    {
        if (level == LogLevel.Error)
            lock (told)
                told.Add(text);
    };

    // In the whole log the name of a test that fails would be hard to find.
    [ModuleInitializer]
    internal static void BeQuiet() => Log.IsOn = Environment.GetEnvironmentVariable("LOG") != null;

    [ModuleInitializer]
    internal static void BePatient() => WebRequest.IsPatient = true;

    public override void After(MethodInfo methodUnderTest, IXunitTest test)
    {
        lock (told)
        {
            var (wants, has, errors) = (methodUnderTest.IsDefined(typeof(FaultsAttribute)), Log.Faults > faults, string.Join('\n', told));
            faults = Log.Faults;
            told.Clear();
            if (has != wants)
                throw new InvalidOperationException(has
                    ? $"Since the last test the engine has caught:\n{errors}"
                    : "Nothing was caught, though this test is about that");
        }
    }
}

/// <summary>The test is about something that throws where play must go on.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class FaultsAttribute : Attribute;
