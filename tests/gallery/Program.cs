using Casolet.Gallery;

// An optional command line argument selects the demo that is shown first: its name, or the beginning of its name.
Stage.Run(new WindowOptions("Casolet gallery"), () =>
{
    GallerySetup.LoadFonts();
    GallerySetup.AddCameras();
    if (args.Length > 0 && GalleryMenu.All.FirstOrDefault(entry => entry.Name.StartsWith(args[0], StringComparison.OrdinalIgnoreCase)) is { } wanted)
        GalleryMenu.Show(wanted);
    else
        GalleryMenu.Open();
});
