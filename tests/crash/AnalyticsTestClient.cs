using System.Diagnostics;
using Casolet.Platform;

/// <summary>
/// Sends analytics events to a server. Prints the name of each event after it was saved to the disk: from then on, it must not get lost.
/// </summary>
public static class AnalyticsTestClient
{
    public const string Key = "secret", Player = "player-1";

    const int Most = 150;

    public static int Run(string name, string url)
    {
        Use(url);
        var system = Architecture.Current.GetSystem<BrimvaleSystem>();
        system.Run();
        for (var told = 0; told < Most;)
        {
            var before = told;
            for (var left = Random.Shared.Next(20); left > 0 && told < Most; left--)
                system.Track(new Sample($"{name}-{told++}") { Priority = (EnumEventPriority)Random.Shared.Next(2) });
            system.SaveMessageToDisk(true);
            Console.WriteLine(string.Join('\n', Enumerable.Range(before, told - before).Select(i => $"{name}-{i}")));
            Stage.Step(.1);
        }
        // Wait until all event files have been sent, but at most a minute.
        var folder = Path.Combine(Application.PersistentDataPath, "BVSaveData");
        for (var began = Stopwatch.StartNew(); began.Elapsed.TotalSeconds < 60; Thread.Sleep(10))
        {
            Stage.Step(.01);
            if (Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Length == 0)
                return 0;
        }
        return 1;
    }

    public static void Use(string url)
    {
        var settings = BrimvaleSettings.Instance;
        (settings.appID, settings.appKey, settings.brimvaleUrlPrefix) = ("sample", Key, $"{url}/v2/track/");
        (settings.logEnable, settings.checkMainlandIp, settings.overrideSendDomesticActiveUser, settings.timeOut) = (false, false, true, 1);
        // About half of the requests fail in this test. Short intervals between the attempts keep it fast.
        (settings.Cycle, settings.sendGapTime) = (TimeSpan.FromMilliseconds(50), .1f);
        VTNative.Host = new Host();
    }

    public sealed class Sample : BrimvaleEvent
    {
        public Sample(string id) : base(id) => ActionName = "sample";
    }

    public sealed class Host : IPlatformServices
    {
        public void Send(int action, string parameter) { }

        public void SendWithCallback(int action, int callbackTag, string parameter) { }

        public string Ask(int action, string parameter) => action switch
        {
            VTNativeAction._ACTION_RETSTR_MAX_SDK_INITED => "1",
            VTNativeAction.ACTION_RETSTR_GET_IDFA_ORIGINAL => Player,
            _ => "",
        };
    }
}
