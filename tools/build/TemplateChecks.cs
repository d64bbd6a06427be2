using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.RegularExpressions;
using Casolet.Engine;
using Casolet.Tables;

namespace Casolet.Build;

/// <summary>Creates each template, page and data asset once, to find errors in them during the build.</summary>
sealed partial class TemplateChecks(IReadOnlyList<BuiltFile> products, TableBuilder tables)
{
    readonly BuiltAssets builtAssets = new(products, hasPixels: false);

    public List<string> FindFaults()
    {
        var faults = new List<string>();
        var keys = tables.Rows("Locale").Select(static row => row.Key).ToHashSet();
        Engine.Assets.Source = builtAssets.Load;
        // Load resources from the source folder, because the build copies them to the output folder later.
        Resources.Folder = "content/resources";
        // The module constructor registers the program's types, which some templates use.
        RuntimeHelpers.RunModuleConstructor(Assembly.Load("Casolet").ManifestModule.ModuleHandle);
        var written = products.Where(static product => product.Source != null);
        foreach (var (_, _, bytes, source) in written.OrderBy(static product => product.Source, StringComparer.Ordinal))
        {
            try
            {
                // Use the path of the source file, so that error messages name the file to correct.
                var asset = AssetFormats.Read(new(source!, bytes), typeof(Asset));
                (asset as Blueprint)?.Check();
            }
            catch (DataTextException problem)
            {
                faults.Add(problem.Message);
            }
            foreach (var (number, line) in Encoding.UTF8.GetString(bytes).Split('\n').Index())
            {
                foreach (Match key in TextKey().Matches(line))
                    if (!keys.Contains(key.Groups[1].Value))
                        faults.Add($"{source}({number + 1}): there is no text {key.Groups[1].Value}");
                foreach (Match sound in Sound().Matches(line))
                    if (!builtAssets.Has($"{Sounds.Events}{sound.Value}.asset"))
                        faults.Add($"{source}({number + 1}): there is no sound {sound.Value}");
            }
        }
        return faults;
    }

    [GeneratedRegex(@"\b(?:mLocaleKey|key)=(\w+)")]
    private static partial Regex TextKey();

    [GeneratedRegex(@"\b(?:SFX|BGM|VO)_\w+")]
    private static partial Regex Sound();
}
