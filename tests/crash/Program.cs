using System.Diagnostics;
using System.Text;
using Casolet.Assets;
using Casolet.Platform;
using Casolet.State;

// Simulates a power failure: the program kills itself after STEPS file changes.
//   Casolet.Crash file FILE TEXT STEPS               writes a file
//   Casolet.Crash save FOLDER TEXT STEPS             saves three files together
//   Casolet.Crash live FOLDER SAVED MILLISECONDS     saves a player's progress for a given time; SAVED is the number of earlier saves
//   Casolet.Crash track FOLDER NAME STEPS URL        sends analytics events to a server
//   Casolet.Crash launch FOLDER PROGRAM STEPS URL    starts the game and installs an update from a server

(Log.IsOn, WebRequest.AreTimeoutsDisabled) = (false, true);
var (kind, place, text, left) = (args[0], args[1], args[2], int.Parse(args[3]));
FileRetry.AfterFileChange = BrimvaleModel.AfterFileChange = AtomicFile.BeforeAndAfterReplace = () =>
{
    if (kind != "live" && Interlocked.Decrement(ref left) == 0)
        Process.GetCurrentProcess().Kill();
};
var bytes = Encoding.UTF8.GetBytes(text);
if (kind == "file")
{
    Application.PersistentDataPath = Path.GetDirectoryName(place)!;
    return new IOSystem().SafeWriteAllBytes(place, bytes, out _) ? 0 : 1;
}
Application.PersistentDataPath = place;
if (kind == "save")
{
    Architecture.Current.Register(new ArchiveManager()).Save(null, [("a", bytes), ("b", bytes), ("c", bytes)], immediately: true);
    return 0;
}
if (kind == "live")
    return SimulatedPlayer.Run(int.Parse(text), left);
if (kind == "track")
    return AnalyticsTestClient.Run(text, args[4]);
Application.CachePath = Path.Combine(place, "cache");
Application.StreamingAssetsPath = GameModules.PackagedFolder = text;
NetworkSettings.Instance.probeUrl = $"{args[4]}/";
Constants.UpdateServer = args[4];
int? end = null;
Architecture.Current.RegisterEvent<LaunchEvents.FailedEvent>(_ => end = 1);
Architecture.Current.RegisterEvent<LaunchEvents.SucceedEvent>(e => end = e.step == LaunchEvents.Step.Start ? 0 : end);
Architecture.Current.GetSystem<LaunchSystem>().Launch(hotUpdate: true, autoStart: true, forceUpdateCheck: false);
for (; end == null; Thread.Sleep(1))
    Stage.Step(.01);
return end.Value;
