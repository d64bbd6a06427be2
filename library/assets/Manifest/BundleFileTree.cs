using System.Text;

namespace Casolet.Assets;

/// <summary>Maps each asset path and each scene name to the bundle that contains it.</summary>
public sealed class BundleFileTree : TreeNode
{
    readonly Dictionary<string, FileNode> allFileNodeDict = [];
    readonly Dictionary<string, FileNode> cachedFileNodeDict = [];
    readonly Dictionary<string, SceneNode> sceneNodeDict = [];

    public string treeName { get; set; } = "VirtualFileTree";
    public uint activeVariant { get; set; }
    public List<GroupManifest> manifests { get; } = [];

    public override BundleFileTree? Root { get => this; set { } }

    /// <summary>Converts a path to lower case, with "/" as separator.</summary>
    public static string EnsurePath(string path) => path.Replace('\\', '/').ToLowerInvariant();

    public bool TryGetNode(string path, out FileNode? node)
    {
        path = EnsurePath(path);
        if (cachedFileNodeDict.TryGetValue(path, out node) || allFileNodeDict.TryGetValue(path, out node))
            return true;
        node = RecursiveFindFile(path.Split('/'), this, 0);
        if (node != null)
            cachedFileNodeDict[path] = node;
        return node != null;
    }

    public bool TryGetFile(string path, out VariantValue? value, uint variant)
    {
        var isThere = TryGetNode(path, out var node);
        value = node?.TryGetVariantResult(variant);
        return isThere;
    }

    public bool TryGetScene(string sceneName, out VariantValue? value, uint variant)
    {
        var isThere = sceneNodeDict.TryGetValue(sceneName, out var node);
        value = node?.TryGetVariantResult(variant);
        return isThere;
    }

    /// <summary>Finds a file by its path, with or without the extension.</summary>
    public FileNode? RecursiveFindFile(string[] path, TreeNode node, int depth)
    {
        if (depth == path.Length - 1)
            return node is FileNode file && file.IsMatchFileName(path[depth]) ? file : null;
        if (node.Name != path[depth] || node.childrenNodes == null)
            return null;
        foreach (var child in node.childrenNodes)
            if (RecursiveFindFile(path, child, depth + 1) is { } found)
                return found;
        return null;
    }

    public void AddTreeNode(string path, NodeData? nodeData, NodeType nodeType)
    {
        if (path.StartsWith("Packages", StringComparison.OrdinalIgnoreCase))
            return;
        var parts = EnsurePath(path).Split('/');
        if (NodeName.Length == 0)
            NodeName = parts[0];
        else if (NodeName != parts[0])
        {
            Log.Error("Error Add Node:" + path);
            return;
        }
        TreeNode at = this;
        for (var i = 1; i < parts.Length; i++)
        {
            var (name, isLast) = (parts[i].Trim(), i == parts.Length - 1);
            var next = at.GetChild(name);
            if (next == null)
            {
                next = isLast && nodeType == NodeType.File ? new FileNode(name, this, at)
                    : isLast && nodeType == NodeType.Scene ? new SceneNode(name, this, at)
                    : new DirectoryNode(name, this, at);
                at.AddChild(next);
            }
            if (isLast)
                next.data = nodeData;
            at = next;
        }
    }

    public void AddToAll(TreeNode node)
    {
        if (node is FileNode file)
            allFileNodeDict[file.GetFullPath()] = file;
    }

    public void AddSceneNode(SceneNode node) => sceneNodeDict[node.SceneName] = node;

    public override void ToBytes(BinaryWriter writer)
    {
        writer.Write(treeName);
        writer.Write(activeVariant);
        writer.Write(manifests.Count);
        manifests.ForEach(group => group.ToBytes(writer));
        base.ToBytes(writer);
    }

    public static BundleFileTree FromBytes(byte[] bytes) => FromBytes(new BinaryReader(new MemoryStream(bytes)));

    public static BundleFileTree FromBytes(BinaryReader reader)
    {
        var tree = new BundleFileTree { treeName = reader.ReadString(), activeVariant = reader.ReadUInt32() };
        for (var left = reader.ReadCount(); left > 0; left--)
            tree.manifests.Add(GroupManifest.FromBytes(reader));
        var top = ReadFromBytes(reader, tree, null);
        tree.NodeName = top.NodeName;
        tree.data = top.data;
        tree.childrenNodes = top.childrenNodes;
        tree.childrenNodes?.ForEach(child => child.parentNode = tree);
        return tree;
    }

    public static BundleFileTree? FromPath(string path) => File.Exists(path) ? FromBytes(File.ReadAllBytes(path)) : null;

    public void SaveToPath(string path)
    {
        try
        {
            using var writer = new BinaryWriter(File.Create(path), Encoding.UTF8);
            ToBytes(writer);
        }
        catch (Exception problem)
        {
            Log.Error(problem.ToString());
        }
    }
}
