using System.Diagnostics;
using Casolet.Assets;
using Casolet.Platform;

// Simulates a power failure: the program kills itself after STEPS file changes.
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
Application.PersistentDataPath = place;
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
