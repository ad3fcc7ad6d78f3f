namespace Engine;

/// <summary>
/// A branch of objects to make copies of. It is built once, never runs,
/// and each copy takes over all fields marked <see cref="LayoutAttribute"/>.
/// </summary>
public sealed class Template : Asset
{
    private readonly Func<SceneObject> _build;
    private SceneObject? _original;

    /// <summary>
    /// From data, as packs hold it. Assets that it names are looked up by <paramref name="find"/>,
    /// or among the open packs.
    /// </summary>
    public Template(TemplateNode root, Func<string, Type, Asset?>? find = null)
    {
        Name = root.Name;
        Node = root;
        _build = () => TemplateBuilder.Build(root, find ?? AssetPack.FindOpen);
    }

    /// <summary>
    /// From code: <paramref name="build"/> gets the root, where nothing runs yet.
    /// Make children with <see cref="SceneObject(string, Transform)"/>.
    /// </summary>
    public Template(string name, Action<SceneObject> build)
    {
        Name = name;
        _build = () =>
        {
            var root = new SceneObject(name, true);
            build(root);
            return root;
        };
    }

    /// <summary>The data that it was made from, if any.</summary>
    public TemplateNode? Node { get; }

    /// <summary>The object that copies are made of. It stands outside the scene.</summary>
    public SceneObject Original => _original ??= _build();

    /// <summary>A new copy, named after the template with "(Clone)".</summary>
    public SceneObject Make(Transform? parent = null) => Copier.Copy(Original, parent.OrNull());

    /// <summary>A copy outside the scene, in which nothing runs.</summary>
    internal SceneObject MakeSilently() => Copier.CopySilently(Original);

    /// <summary>Puts the objects below the root at the top level of the scene, under their own names.</summary>
    internal void MakeScene() => Copier.CopyChildren(Original);
}
