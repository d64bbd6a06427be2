// Ends itself, as a power cut would, after a number of changes on the disk:
//   Casolet.Crash file FILE TEXT STEPS     one file, written safely
//   Casolet.Crash save FOLDER TEXT STEPS   three saves in one step
using System.Diagnostics;
using System.Text;
using Casolet.Engine;
using Casolet.Platform;
using Casolet.State;

var (kind, place, bytes, left) = (args[0], args[1], Encoding.UTF8.GetBytes(args[2]), int.Parse(args[3]));
IOSystem.Stepped = ArchiveManager.Stepped = () =>
{
    if (--left == 0)
        Process.GetCurrentProcess().Kill();
};
if (kind == "file")
{
    Application.PersistentDataPath = Path.GetDirectoryName(place)!;
    return new IOSystem().SafeWriteAllBytes(place, bytes, out _) ? 0 : 1;
}
Application.PersistentDataPath = place;
Architecture.Current.Register(new ArchiveManager()).Save(null, [("a", bytes), ("b", bytes), ("c", bytes)], immediately: true);
return 0;
