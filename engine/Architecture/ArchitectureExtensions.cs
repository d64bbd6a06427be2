namespace Casolet.Engine;

/// <summary>Extension methods that models, systems, commands, queries and components use to access <see cref="Architecture"/>.</summary>
public static class ArchitectureExtensions
{
    extension(IModelAndSystemUser member)
    {
        public T GetModel<T>() where T : class => Architecture.Current.GetModel<T>();
        public T? FindModel<T>() where T : class => Architecture.Current.FindModel<T>();
        public T GetSystem<T>() where T : AbstractSystem, new() => Architecture.Current.GetSystem<T>();
        public void SendCommand(Command command) => command.Run();
        public T SendCommand<T>(Command<T> command) => command.Run();
        public T SendQuery<T>(Query<T> query) => query.Run();

        /// <summary>Calls all handlers of this event type synchronously. Handlers of its base types are not called.</summary>
        public void SendEvent<T>(T message) => Events<T>.Send(message);

        public void SendEvent<T>() where T : new() => Events<T>.Send(new T());
        public IDisposable RegisterEvent<T>(Action<T> handler) => Events<T>.Register(handler);

        /// <summary>Removes a handler. Does nothing if it isn't registered.</summary>
        public void UnRegisterEvent<T>(Action<T> handler) => Events<T>.Unregister(handler);

        public void LogInformation(string text) => Log.Information($"[{member.GetType().Name}] {text}");
        public void LogWarning(string text) => Log.Warning($"[{member.GetType().Name}] {text}");
        public void LogError(string text) => Log.Error($"[{member.GetType().Name}] {text}");
    }
}
