using System.Diagnostics;
using System.Reflection;
using Casolet.Config;

namespace Casolet.Benchmarks.Config;

/// <summary>Measures the first load of all 38 tables, with 6,000 rows in total. Each run is a new process.</summary>
sealed class TableLoading : IBenchmark
{
    const int Rows = 6000;
    const int Runs = 21;

    // Numbers of rows in the tables that grow with the game. The other tables share the remaining rows equally.
    static readonly Dictionary<string, int> large = new()
    {
        ["PutItem"] = 1400,
        ["DressAssets"] = 1200,
        ["Locale"] = 1200,
        ["DialogueContentsConfig"] = 800,
        ["DialogueGroupsConfig"] = 300,
        ["EventConfig"] = 200,
        ["GuideConfig"] = 150,
        ["MatchTask"] = 150,
    };

    public void Run(string[] arguments)
    {
        if (arguments is [var folder])
        {
            Load(folder);
            return;
        }
        folder = Directory.CreateDirectory(Path.Combine(Application.PersistentDataPath, "tables")).FullName;
        WriteTables(folder);
        var times = Enumerable.Range(0, Runs).Select(_ => LoadInNewProcess(folder)).Order().ToArray();
        Console.WriteLine($"first load of all tables, {Rows} rows: {times[Runs / 2]:0.0} ms (best {times[0]:0.0}, worst {times[^1]:0.0})");
    }

    static double LoadInNewProcess(string folder)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, [nameof(TableLoading), folder]) { RedirectStandardOutput = true };
        using var process = Process.Start(start)!;
        return double.Parse(process.StandardOutput.ReadToEnd());
    }

    static void Load(string folder)
    {
        var files = Directory.GetFiles(folder).ToDictionary(path => Path.GetFileName(path), File.ReadAllBytes);
        TableFiles.ReadBundled = path => files[Path.GetFileNameWithoutExtension(path)];
        var watch = Stopwatch.StartNew();
        foreach (var load in ExcelConfig.GetActionList())
            load();
        LocaleTemplateByte.ReloadByBytes(files[nameof(LocaleTemplateByte)], "German");
        Console.WriteLine(watch.Elapsed.TotalMilliseconds);
    }

    static void WriteTables(string folder)
    {
        var rowTypes = typeof(ExcelConfig).Assembly.GetTypes()
            .Where(type => type.IsAssignableTo(typeof(IKey)) && type.BaseType != typeof(object)).ToList();
        var small = (Rows - large.Values.Sum()) / (rowTypes.Count - large.Count);
        foreach (var type in rowTypes)
        {
            var rows = large.GetValueOrDefault(type.Name.Replace("Template", ""), small);
            using var writer = new BinaryWriter(File.Create(Path.Combine(folder, type.Name + "Byte")));
            writer.Write(rows);
            for (var row = 0; row < rows; row++)
                Row(type, row).WriteToStream(writer);
        }
    }

    static IRawData Row(Type type, int number)
    {
        var row = (IRawData)Activator.CreateInstance(type)!;
        foreach (var column in type.GetProperties())
            column.SetValue(row, Value(column, number));
        return row;
    }

    static object Value(PropertyInfo column, int number) => column.PropertyType.Name switch
    {
        "String" => $"{column.Name} of row {number}",
        "Int32" => number,
        "Single" => number / 2f,
        "Boolean" => number % 2 == 0,
        "Int32[]" => new[] { number, number + 1 },
        _ => new[] { $"{column.Name}_{number}", $"{column.Name}_{number + 1}" },
    };
}
