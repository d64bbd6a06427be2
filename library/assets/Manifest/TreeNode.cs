namespace Casolet.Assets;

public enum NodeType : byte
{
    Default = 0,
    Directory = 1,
    File = 2,
    Scene = 3,
}

/// <summary>A folder or file in the asset tree.</summary>
public class TreeNode
{
    public const long NullChildrenCheck = 1001001323;
    public const long NullDataCheck = 124224222344568765;
    public const long NodeDataStart = 3453463453463423223;
    public const long NodeChildrenStart = 675345623452345243;

    /// <summary>Maximum length of an asset's path, in characters. Longer paths only occur in damaged files.</summary>
    const int MaxPathLength = 500;

    string? _fullPath;

    public virtual NodeType NodeType => NodeType.Default;
    public virtual BundleFileTree? Root { get; set; }
    public virtual string NodeName { get; set; } = "";
    public string Name => NodeName;
    public List<TreeNode>? childrenNodes { get; protected set; } = [];
    public NodeData? data { get; set; }
    public TreeNode? parentNode { get; set; }
    public int Count => (childrenNodes ??= []).Count;
    public TreeNode? this[int index] => childrenNodes?.ElementAtOrDefault(index);

    public virtual void AddChild(TreeNode child)
    {
        child.Root = Root;
        child.parentNode = this;
        Root?.AddToAll(child);
        (childrenNodes ??= []).Add(child);
    }

    public TreeNode? GetChild(string childName) => childrenNodes?.Find(child => child.Name == childName);

    public TreeNode? FindNodeByName(string name)
    {
        TreeNode? found = null;
        WalkNodes(node =>
        {
            if (node.Name == name)
                found = node;
            return found != null;
        });
        return found;
    }

    /// <summary>Visits this node and its descendants until the action returns true.</summary>
    public void WalkNodes(Func<TreeNode, bool>? action)
    {
        if (action == null || childrenNodes == null)
            return;
        var open = new Stack<TreeNode>([this]);
        while (open.TryPop(out var node) && !action(node))
            node.childrenNodes?.ForEach(open.Push);
    }

    public string GetFullPath() => _fullPath ??= parentNode == null ? Name : $"{parentNode.GetFullPath()}/{Name}";

    public override int GetHashCode() => GetFullPath().GetHashCode();

    public override bool Equals(object? other) => ReferenceEquals(this, other);

    public VariantValue? TryGetVariantResult(uint variant) => data?.TryGetVariantResult(variant);

    public virtual void ToBytes(BinaryWriter writer)
    {
        writer.Write(Name);
        writer.Write((byte)NodeType);
        writer.Write(data == null ? NullDataCheck : NodeDataStart);
        data?.ToBytes(writer);
        writer.Write(childrenNodes == null ? NullChildrenCheck : NodeChildrenStart);
        if (childrenNodes == null)
            return;
        writer.Write(childrenNodes.Count);
        childrenNodes.ForEach(child => child.ToBytes(writer));
    }

    public static TreeNode ReadFromBytes(BinaryReader reader, BundleFileTree root, TreeNode? parent) =>
        ReadFromBytes(reader, root, parent, MaxPathLength);

    static TreeNode ReadFromBytes(BinaryReader reader, BundleFileTree root, TreeNode? parent, int remainingLength)
    {
        var name = reader.ReadString();
        remainingLength -= name.Length + 1;
        if (remainingLength < 0)
            throw new FormatException($"A path has more than {MaxPathLength} characters");
        TreeNode node = reader.ReadByte() switch
        {
            0 or 1 => new DirectoryNode(name, root, parent),
            2 => new FileNode(name, root, parent),
            3 => new SceneNode(name, root, parent),
            _ => throw new FormatException("Error Bytes Parsing"),
        };
        if (node is SceneNode page)
            root.AddSceneNode(page);
        node.data = ReadPresence(reader, NodeDataStart, NullDataCheck) ? NodeData.ReadFromBytes(reader) : null;
        node.childrenNodes = null;
        if (!ReadPresence(reader, NodeChildrenStart, NullChildrenCheck))
            return node;
        node.childrenNodes = [];
        for (var left = reader.ReadInt32(); left > 0; left--)
            node.AddChild(ReadFromBytes(reader, root, node, remainingLength));
        return node;
    }

    static bool ReadPresence(BinaryReader reader, long presentMark, long missingMark)
    {
        var mark = reader.ReadInt64();
        return mark == presentMark || (mark == missingMark ? false : throw new FormatException("Error Bytes Parsing"));
    }
}

public sealed class DirectoryNode : TreeNode
{
    public DirectoryNode(string name, BundleFileTree root, TreeNode? parent) => (NodeName, Root, parentNode) = (name, root, parent);

    public override NodeType NodeType => NodeType.Directory;
}

public class FileNode : TreeNode
{
    public FileNode(string name, BundleFileTree root, TreeNode? parent) => (NodeName, Root, parentNode) = (name, root, parent);

    public override NodeType NodeType => NodeType.File;
    public string fileExtension => Name[(Name.LastIndexOf('.') + 1)..];
    public string fileNameWithOutExtension => Name.Replace("." + fileExtension, "");

    /// <summary>Whether the text is this file's name, with or without the extension.</summary>
    public bool IsMatchFileName(string s) => Name == s || $"{s}.{fileExtension}" == Name;

    public override void AddChild(TreeNode child) => throw new InvalidOperationException($"{Name}(FileNode) Adding {child.Name} is Invalid");
}

public sealed class SceneNode(string name, BundleFileTree root, TreeNode? parent) : FileNode(name, root, parent)
{
    public override NodeType NodeType => NodeType.Scene;
    public string SceneName => fileNameWithOutExtension;
}
