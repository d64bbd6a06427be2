using Casolet.Engine;
using Casolet.Gallery;

// An entry's name, or its beginning, shows that one at once.
Stage.Run(new WindowOptions("Casolet gallery"), () =>
{
    Scenery.LoadFonts();
    Scenery.AddCameras();
    if (args.Length > 0 && EntryList.All.FirstOrDefault(entry => entry.Name.StartsWith(args[0], StringComparison.OrdinalIgnoreCase)) is { } wanted)
        EntryList.Show(wanted);
    else
        EntryList.Open();
});
