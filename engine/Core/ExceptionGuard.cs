/*
 * Each overload runs a delegate inside a try block and passes any exception to
 * Log.UnexpectedError, so the caller carries on with its next step or component. The overloads
 * differ in how they name the failing code in the log.
 */
namespace Casolet.Engine;

/// <summary>Calls game code, such as callbacks. Logs its exceptions, so that they don't stop the program.</summary>
static class ExceptionGuard
{
    /// <summary>
    /// Passing the target separately lets callers use static lambdas, which capture nothing. The
    /// description is only built after an exception.
    /// </summary>
    public static void Call<T>(T target, string callback, Action<T> call) where T : Destroyable
    {
        try
        {
            call(target);
        }
        catch (Exception problem)
        {
            Log.UnexpectedError(Describe(target, callback), problem);
        }
    }

    public static void Call(string where, Action call)
    {
        try
        {
            call();
        }
        catch (Exception problem)
        {
            Log.UnexpectedError(where, problem);
        }
    }

    /// <summary>Calls the handler of an event.</summary>
    public static void Call<T>(Action<T> handler, T argument)
    {
        try
        {
            handler(argument);
        }
        catch (Exception problem)
        {
            Log.UnexpectedError($"{handler.Method.DeclaringType?.Name}.{handler.Method.Name}, handling {typeof(T).Name}", problem);
        }
    }

    /// <summary>
    /// A component is named by its class and its object's path, other things by their ToString.
    /// </summary>
    public static string Describe(Destroyable target, string callback) =>
        target is Component component
            ? $"{component.GetType().Name}.{callback} on \"{component.Object.Path}\""
            : $"{target}.{callback}";
}
