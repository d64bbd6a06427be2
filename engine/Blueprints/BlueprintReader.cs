namespace Casolet.Engine;

/// <summary>Parses a template: a text file that describes objects of the game, such as a popup.</summary>
sealed class BlueprintReader(string file, Func<string, string?> findPart)
{
    const int MaxReuseDepth = 16;

    /// <summary>A line of a template, with the lines indented below it. Parameters and reused parts are not yet filled in.</summary>
    sealed record Line(int Number, bool IsComponent, string Name, string? ReusedPart, List<DataField> Fields, List<Line> Below);

    /// <summary>The parsed text of a template: its top-level objects, the reusable parts that it defines, and its parameters.</summary>
    sealed record Source(string File, List<Line> Roots, Dictionary<string, Line> Parts, List<DataField> Parameters);

    readonly Dictionary<string, Source> sources = [];
    int depth;

    public BlueprintNode[] Read(string text)
    {
        var source = Split(file, text);
        if (source.Roots.Count == 0)
            throw new DataTextException(file, 1, "the template has no object");
        return source.Roots.ConvertAll(root => Build(source, root, source.Parameters)).ToArray();
    }

    static Source Split(string file, string text)
    {
        var lines = new DataTextReader(file, text);
        var source = new Source(file, [], [], []);
        lines.ReadTree<Line>(above =>
        {
            var number = lines.Line;
            var isComponent = lines.Take('+');
            var name = lines.ReadWord();
            var isPart = above == null && name == "part";
            if (isPart)
                name = lines.ReadWord();
            var reused = lines.Take('=') ? lines.ReadWord() : null;
            var line = new Line(number, isComponent, name, reused, lines.ReadFields(), []);
            if (above != null)
                above.Below.Add(line);
            else if (isComponent)
                throw new DataTextException(file, number, "a component must be indented below its object");
            else if (isPart)
                source.Parts[name] = line;
            else if (name == "param")
                source.Parameters.AddRange(line.Fields);
            else
                source.Roots.Add(line);
            return line;
        });
        return source;
    }

    BlueprintNode Build(Source source, Line line, List<DataField> parameters)
    {
        var node = line.ReusedPart == null ? new BlueprintNode(line.Name) : BuildReusedPart(source, line, parameters);
        node.Name = line.Name;
        if (line.ReusedPart == null)
            node.Properties.AddRange(Fill(source, line.Fields, parameters));
        Continue(source, node, line, parameters);
        return node;
    }

    /// <summary>
    /// Adds the components and children that are listed below an object in the file. If the object's template already contains one of them, changes
    /// the existing one.
    /// </summary>
    void Continue(Source source, BlueprintNode node, Line line, List<DataField> parameters)
    {
        var ownParts = node.Parts.Count;
        var ownChildren = node.Children.Count;
        foreach (var below in line.Below)
        {
            if (below.IsComponent)
            {
                var fields = Fill(source, below.Fields, parameters);
                var known = node.Parts.FindIndex(0, ownParts, part => part.KindName == below.Name);
                if (known < 0)
                    node.Parts.Add(new BlueprintComponent(source.File, below.Name, below.Number, fields));
                else
                    node.Parts[known] = node.Parts[known].With(fields);
                continue;
            }
            var child = node.Children.FindIndex(0, ownChildren, child => child.Name == below.Name);
            if (child < 0 || below.ReusedPart != null)
            {
                node.Children.Add(Build(source, below, parameters));
                continue;
            }
            node.Children[child].Properties.AddRange(Fill(source, below.Fields, parameters));
            Continue(source, node.Children[child], below, parameters);
        }
    }

    BlueprintNode BuildReusedPart(Source source, Line line, List<DataField> parameters)
    {
        if (++depth > MaxReuseDepth)
            throw new DataTextException(source.File, line.Number, $"\"{line.ReusedPart}\" contains itself");
        var given = Fill(source, line.Fields, parameters);
        var (from, root, known) = FindPart(source, line);
        var arguments = known.ConvertAll(parameter =>
            given.FindLast(field => field.Name == parameter.Name) is { Name: not null } field ? field : parameter);
        var node = Build(from, root, arguments);
        node.Properties.AddRange(given.Where(field => !known.Exists(parameter => parameter.Name == field.Name)));
        depth--;
        return node;
    }

    (Source, Line Root, List<DataField> Parameters) FindPart(Source source, Line line)
    {
        if (source.Parts.TryGetValue(line.ReusedPart!, out var part))
            return part.Below is [{ IsComponent: false } root]
                ? (source, root, part.Fields)
                : throw new DataTextException(source.File, part.Number, $"the part {part.Name} must contain exactly one object");
        if (!sources.TryGetValue(line.ReusedPart!, out var other))
        {
            var text = findPart(line.ReusedPart!)
                ?? throw new DataTextException(source.File, line.Number, $"there is no part or template \"{line.ReusedPart}\"");
            sources[line.ReusedPart!] = other = Split(line.ReusedPart!, text);
        }
        return other.Roots is [var only]
            ? (other, only, other.Parameters)
            : throw new DataTextException(source.File, line.Number, $"\"{line.ReusedPart}\" must have exactly one root object to be reused");
    }

    /// <summary>Replaces each "$name" with the value of the parameter of that name.</summary>
    static List<DataField> Fill(Source source, List<DataField> fields, List<DataField> parameters) =>
        fields.ConvertAll(field => field with { Value = Fill(source, field.Value, parameters) });

    static DataValue Fill(Source source, DataValue value, List<DataField> parameters) => value switch
    {
        DataWord { IsQuoted: false, Text: ['$', .. var name] } => parameters.Find(parameter => parameter.Name == name).Value
            ?? throw value.Error($"there is no parameter \"{name}\" here"),
        DataList list => list with { Items = list.Items.ConvertAll(item => Fill(source, item, parameters)) },
        DataRecord record => record with { Fields = Fill(source, record.Fields, parameters) },
        _ => value,
    };
}
