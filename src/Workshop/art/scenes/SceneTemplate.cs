using System.Globalization;
using System.Numerics;
using Engine;

namespace Workshop;

/// <summary>Puts the objects of a scene together.</summary>
public static class SceneTemplate
{
    /// <summary>Half the width of the ground that bears baked shadows.</summary>
    public const float ShadowReach = 48;

    const int GroundLayer = 9;

    /// <summary>Light of a lantern, and of the lit windows before a house.</summary>
    static readonly Color Flame = new(2.6f, 1.25f, .42f),
        Windows = new(1.5f, .85f, .36f);

    public static Vector3 SunOf(SceneVariant scene) => AirOf(scene).TowardsSun;

    internal static SceneLights.Air AirOf(SceneVariant scene) => SceneLights.All[scene.Lines.LastOrDefault(line => line.What == "light")?.Words[0] ?? (scene.IsNight ? "night" : "day")];

    public static Template Of(SceneVariant scene, SceneSolids solids, string folder)
    {
        var root = new TemplateNode(scene.Name);
        var settings = root.Add(new TemplateNode("Light")).Add(nameof(SceneSettings));
        AirOf(scene).Fill(settings);
        var lines = scene.Lines.ToList();
        if (lines.Exists(line => line.What == "ground"))
        {
            Land(root, lines, solids, folder);
        }

        foreach (var (mesh, _, spot) in solids.Large)
        {
            var node = root.Add(Placed(new TemplateNode(mesh), spot));
            Show(node, folder, mesh, "solid");
        }

        if (scene.IsNight)
        {
            Lamps(root.Add(new TemplateNode("Lamps")), lines);
        }

        Objects(root, lines);
        foreach (var view in lines.Where(line => line.What == "camera"))
        {
            root.Add(CameraOf(view.Words));
        }

        return new Template(root);
    }

    static void Land(TemplateNode root, List<SceneLine> lines, SceneSolids solids, string folder)
    {
        var ground = root.Add(new TemplateNode("Ground") { Layer = GroundLayer });
        float reach = SceneSolids.Option(lines, "reach", 66),
            area = SceneSolids.Option(lines, "area", 30);
        ground.Add(nameof(BoxCollider)).Set(nameof(BoxCollider.Size), new Vector3(reach * 2, .2f, reach * 2)).Set(nameof(BoxCollider.Centre), new Vector3(0, -.1f, 0));
        Show(ground, folder, "land", "solid");
        Show(ground.Add(new TemplateNode("Water")), folder, "water", "water");
        Show(ground.Add(new TemplateNode("Things")), folder, "rest", "solid");
        Show(ground.Add(new TemplateNode("Shadows")), folder, "shadow", "shadow");
        ground
            .Add(nameof(WalkArea))
            .Set(nameof(WalkArea.Outline), new[] { new Vector2(-area, -area), new(area, -area), new(area, area), new(-area, area) })
            .Set(nameof(WalkArea.Blocks), solids.Blocks.Where(block => block.All(corner => MathF.Abs(corner.X) < area && MathF.Abs(corner.Y) < area)).ToArray());
    }

    /// <summary>Shadows of what stands still are on the ground already; only moving things throw live ones.</summary>
    static void Show(TemplateNode node, string folder, string mesh, string material) =>
        node.Add(nameof(MeshDrawable)).Set(nameof(MeshDrawable.Mesh), new AssetName(folder + mesh)).Set(nameof(MeshDrawable.SharedMaterials), new[] { new AssetName(folder + material) }).Set(nameof(MeshDrawable.CastsShadow), false);

    internal static TemplateNode Placed(TemplateNode node, Spot spot)
    {
        node.Position = new Vector3(spot.X, spot.Y, spot.Z);
        node.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, spot.Facing * MathF.PI / 180);
        node.Scale = new Vector3(spot.Size);
        return node;
    }

    static void Lamps(TemplateNode lamps, List<SceneLine> lines)
    {
        foreach (var line in lines.Where(line => line.What is "lantern" or "lanterns" or "shop" or "hall"))
        {
            var spot = Spot.Of(line.Words);
            bool isHouse = line.What is "shop" or "hall";
            var way = Vector3.Transform(Vector3.UnitZ, Quaternion.CreateFromAxisAngle(Vector3.UnitY, spot.Facing * MathF.PI / 180));
            var place = new Vector3(spot.X, line.What == "lanterns" ? 3.6f : 2, spot.Z) + way * (isHouse ? line.Words.Number("deep", 1.9f) + 1.6f : 0);
            lamps.Add(new TemplateNode("Lamp") { Position = place }).Add(nameof(Lamp)).Set(nameof(Lamp.Light), isHouse ? Windows : Flame).Set(nameof(Lamp.Reach), isHouse ? 6.5f : 5.6f);
        }
    }

    /// <summary>
    /// <c>object NAME x z facing layer=9 tag=NPC box=2,3,2 parts=City City.m_fShadowAngle=40</c>: an object that the game finds by its name or components.
    /// A name "doors/left" makes a child of "doors".
    /// </summary>
    internal static void Objects(TemplateNode root, List<SceneLine> lines)
    {
        var known = new Dictionary<string, TemplateNode>();
        foreach (var line in lines.Where(line => line.What == "object"))
        {
            var words = line.Words;
            var path = words[0].Split('/');
            var parent = path.Length == 1 ? root : known.TryGetValue(path[0], out var above) ? above : known[path[0]] = root.Add(new TemplateNode(path[0]));
            var node = parent.Add(new TemplateNode(path[^1]) { Layer = (int)words.Number("layer", 0), Tag = words.Option("tag", "Untagged"), Active = words.Option("active") != "no" });
            known[words[0]] = node;
            if (words.Count > 2)
            {
                Placed(node, new Spot(words.Value(1), words.Number("y", 0), words.Value(2), words.Count > 3 ? words.Value(3) : 0, words.Number("size", 1)));
            }

            if (words.Numbers("box") is [var wide, var high, var deep])
            {
                node.Add(nameof(BoxCollider)).Set(nameof(BoxCollider.Size), new Vector3(wide, high, deep)).Set(nameof(BoxCollider.Centre), new Vector3(0, high / 2, 0));
            }

            foreach (var name in words.Option("parts").Split(',', StringSplitOptions.RemoveEmptyEntries))
            {
                var part = node.Add(name);
                foreach (var (field, value) in words.Options.Where(option => option.Key.StartsWith(name + ".", StringComparison.Ordinal)))
                {
                    part.Set(field[(name.Length + 1)..], ValueOf(value, known));
                }
            }
        }
    }

    static object ValueOf(string text, Dictionary<string, TemplateNode> known) =>
        text[0] == '@' ? known[text[1..]]
        : text is "yes" or "no" ? text == "yes"
        : float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number
        : text;

    /// <summary><c>camera x y z towards-x y z field-of-view</c></summary>
    internal static TemplateNode CameraOf(Words words)
    {
        var from = new Vector3(words.Value(0), words.Value(1), words.Value(2));
        var way = Vector3.Normalize(new Vector3(words.Value(3), words.Value(4), words.Value(5)) - from);
        var node = new TemplateNode(words.Option("name", "Main Camera"))
        {
            Tag = "MainCamera",
            Position = from,
            Rotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(way.X, way.Z), -MathF.Asin(way.Y), 0),
        };
        // Windows have a camera of their own.
        node.Add(nameof(Camera)).Set(nameof(Camera.FieldOfView), words.Value(6)).Set(nameof(Camera.Clear), ClearKind.Sky)
            .Set(nameof(Camera.LayerMask), ~((1 << Widgets.Layers.NewUI) | (1 << Widgets.Layers.BlackFrame) | (1 << Widgets.Layers.NewUI1)));
        return node;
    }

    public static Mesh ShadowSheet()
    {
        const float y = .035f;
        var mesh = new Mesh
        {
            Points = [new(-ShadowReach, y, -ShadowReach), new(-ShadowReach, y, ShadowReach), new(ShadowReach, y, ShadowReach), new(ShadowReach, y, -ShadowReach)],
            Normals = [.. Enumerable.Repeat(Vector3.UnitY, 4)],
            Uv = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            Triangles = [0, 1, 2, 0, 2, 3],
        };
        mesh.RecalcBounds();
        return mesh;
    }
}
