// Ends itself, as a power cut would, after a number of changes on the disk: Casolet.Crash FILE TEXT STEPS
using System.Diagnostics;
using System.Text;
using Casolet.Platform;

var left = int.Parse(args[2]);
IOSystem.Stepped = () =>
{
    if (--left == 0)
        Process.GetCurrentProcess().Kill();
};
Casolet.Engine.Application.PersistentDataPath = Path.GetDirectoryName(args[0])!;
return new IOSystem().SafeWriteAllBytes(args[0], Encoding.UTF8.GetBytes(args[1]), out _) ? 0 : 1;
