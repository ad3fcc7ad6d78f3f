using System.Numerics;
using Engine;

namespace Workshop;

/// <summary>
/// A scene of content/lands while it is put together: its objects, and the meshes, materials and clips that they name.
/// Putting things on it is quick; their solids are made only when an asset is.
/// </summary>
public sealed class Stage
{
    readonly SceneVariant _scene;
    readonly Dictionary<string, Asset> _parts = [];
    readonly Dictionary<string, Func<Solid>> _kinds = [];
    readonly List<(string Mesh, Spot Spot)> _standing = [];

    public Stage(SceneVariant scene)
    {
        _scene = scene;
        Land = new Landscape(scene.Text.Lines);
        Root = new TemplateNode(scene.Name);
        var shader = Fades ? Client.FadeBlackCtrl.FadingShader : "Lit/Texture";
        Plain = Add("solid.mat", shader, () => new Material(shader));
    }

    public TemplateNode Root { get; }

    public Landscape Land { get; }

    /// <summary>The material of all that has its colours in its mesh.</summary>
    public AssetName Plain { get; }

    /// <summary><c>land fades=yes</c>: all of it goes dark while a skill is shown.</summary>
    public bool Fades => Line("land").Option("fades") == "yes";

    /// <summary>Trodden earth around buildings.</summary>
    public List<(Vector2 Middle, float Reach)> Yards { get; } = [];

    public IEnumerable<Asset> Parts => _parts.Values;

    /// <summary><c>light KIND fog=from,to exposure= sun=x,y,z</c></summary>
    public Vector3 TowardsSun =>
        Line("light").Numbers("sun") is [var x, var y, var z] ? new(x, y, z) : SceneTemplate.SunOf(_scene);

    public string Folder => $"Scenes/{_scene.Name}/";

    public IEnumerable<Words> Lines(string what) => _scene.Lines.Where(line => line.What == what).Select(line => line.Words);

    public Words Line(string what) => Lines(what).First();

    public static Spot At(Vector2 place, float facing = 0, float size = 1, float y = 0) => new(place.X, y, place.Y, facing, size);

    public static float FacingOf(Vector2 way) => MathF.Atan2(way.X, way.Y) * 180 / MathF.PI;

    public static TemplateNode Looking(string name, Vector3 from, Vector3 towards)
    {
        var way = Vector3.Normalize(towards - from);
        return new TemplateNode(name)
        {
            Position = from,
            Rotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(way.X, way.Z), -MathF.Asin(way.Y), 0),
        };
    }

    public static void Box(TemplateNode node, float wide, float high) =>
        node.Add(nameof(BoxCollider)).Set(nameof(BoxCollider.Size), new Vector3(wide, high, wide))
            .Set(nameof(BoxCollider.Centre), new Vector3(0, high / 2, 0));

    /// <summary>An asset that comes with the scene.</summary>
    public AssetName Add(string file, string recipe, Func<Engine.Asset> make)
    {
        _parts.TryAdd(file, Asset.Of(Folder + file, make) with { Recipe = recipe });
        return new AssetName(Folder + Path.GetFileNameWithoutExtension(file));
    }

    public AssetName Add(PoseClip clip) => Add(clip.Name + ".clip", "", () => clip);

    /// <summary>A group of objects, made when first named.</summary>
    public TemplateNode Group(string name) => Root.Children.Find(child => child.Name == name) ?? Root.Add(new TemplateNode(name));

    /// <summary>Puts a thing down for good: its shadow is painted on the ground. Its parent must lie at the origin.</summary>
    public TemplateNode Put(TemplateNode parent, string name, string thing, Spot spot)
    {
        var node = parent.Add(SceneTemplate.Placed(new TemplateNode(name), spot));
        Shade(Show(node, thing), spot);
        return node;
    }

    public void Shade(string mesh, Spot spot) => _standing.Add((mesh, spot));

    /// <summary>Lets an object show a thing of <see cref="LandThings"/>, and answers the name of its mesh.</summary>
    /// <param name="node">The object.</param>
    /// <param name="thing">As in a line of the land.</param>
    /// <param name="shades">It throws its shadow itself, since it may go, or others stand on it.</param>
    public string Show(TemplateNode node, string thing, bool shades = false)
    {
        var name = $"{thing.Split(' ')[0]}_{InputDigests.OfText(thing)[..6]}";
        _kinds.TryAdd(name, () => LandThings.Make(new Words(thing), Vector3.Zero));
        Draw(node, Add(name + ".mesh", thing, () => Shaded(LandThings.Split(new Words(thing)).Plain)), Plain, shades);
        return name;
    }

    /// <summary>Shows the roofs and banners of a thing, which take the colour of their material.</summary>
    public void Dye(TemplateNode parent, string thing, AssetName material) =>
        Draw(parent.Add(new TemplateNode("Colours")),
            Add($"dyed_{InputDigests.OfText(thing)[..6]}.mesh", thing, () => Shaded(LandThings.Split(new Words(thing)).Dyed)),
            material);

    public static void Draw(TemplateNode node, AssetName mesh, AssetName material, bool shades = false) =>
        node.Add(nameof(MeshDrawable)).Set(nameof(MeshDrawable.Mesh), mesh)
            .Set(nameof(MeshDrawable.SharedMaterials), new[] { material }).Set(nameof(MeshDrawable.CastsShadow), shades);

    /// <summary>With the light that the sky leaves in its corners, and in one part: what stands still needs no metal.</summary>
    static Mesh Shaded(Solid solid)
    {
        var copy = new Solid();
        copy.T.AddRange(solid.T.Select(face => face.Mat == FaceMesh.Grass ? face : face with { Mat = 0 }));
        new OpenSky(solid, 512).Shade(copy);
        var mesh = FaceMesh.Of(copy);
        mesh.PartStarts = [0];
        return mesh;
    }

    /// <summary>All that throws a shadow.</summary>
    public Solid Standing()
    {
        var all = new Solid();
        foreach (var kind in _standing.GroupBy(thing => thing.Mesh))
        {
            var solid = _kinds[kind.Key]();
            foreach (var (_, spot) in kind)
            {
                all.Append(solid, SceneSolids.PlaceOf(spot));
            }
        }

        return all;
    }
}
