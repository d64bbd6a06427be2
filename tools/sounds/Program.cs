using System.Collections.Concurrent;
using Casolet.Sounds;
using Casolet.Sounds.Audio;
using Casolet.Sounds.Check;

// dotnet run -c Release --project tools/sounds            writes all music and sound effects to artifacts/sounds
// dotnet run -c Release --project tools/sounds -- Home    writes only the files with "Home" in their names
// dotnet run -c Release --project tools/sounds -- check   also prints measurements, such as the volume of each file
var check = args.Contains("check");
var only = args.FirstOrDefault(static arg => arg != "check") ?? "";
var reports = new SortedDictionary<string, string>(StringComparer.Ordinal);
var tapes = new ConcurrentDictionary<string, StereoSound>();
List<Recording> recordings;
try
{
    recordings = [.. GameAudio.All.Where(recording => recording.Name.Contains(only))];
}
catch (InvalidDataException wrong)
{
    Console.Error.WriteLine(wrong.Message);
    return 1;
}
Directory.CreateDirectory("artifacts/sounds");
Parallel.ForEach(recordings, recording =>
{
    var tape = tapes[recording.Name] = recording.Record();
    File.WriteAllBytes($"artifacts/sounds/{recording.Name}.wav", tape.ToWave());
    if (!check)
        return;
    var report = AudioMeter.Read(recording.Name, tape, recording.IsLoop);
    if (GameAudio.TuneOf(recording.Name) is { } tune)
        report += $"\n    {Reader.Read(tune, new(tune))}\n    {MelodyChecker.Compare(new(tune), tape)}";
    lock (reports)
        reports[recording.Name] = report;
});
if (check)
    Console.WriteLine(AudioMeter.Heading + "\n" + string.Join("\n", reports.Values));
if (check && only == "")
    new Events(tapes).Report();
return 0;
