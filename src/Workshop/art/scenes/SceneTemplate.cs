using System.Globalization;
using System.Numerics;
using Engine;

namespace Workshop;

/// <summary>What scenes, towns and lands have in common: light, objects and the camera.</summary>
public static class SceneTemplate
{
    /// <summary>Half the width of the ground that bears baked shadows.</summary>
    public const float ShadowReach = 48;

    public static Vector3 SunOf(SceneVariant scene) => AirOf(scene).TowardsSun;

    internal static SceneLights.Air AirOf(SceneVariant scene) =>
        SceneLights.All[scene.Lines.LastOrDefault(line => line.What == "light")?.Words[0] ?? (scene.IsNight ? "night" : "day")];

    internal static TemplateNode Placed(TemplateNode node, Spot spot)
    {
        node.Position = new Vector3(spot.X, spot.Y, spot.Z);
        node.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, spot.Facing * MathF.PI / 180);
        node.Scale = new Vector3(spot.Size);
        return node;
    }

    /// <summary>
    /// <c>object NAME x z facing layer=9 tag=NPC box=2,3,2 parts=City City.m_fShadowAngle=40</c>:
    /// an object that the game finds by its name or components. A name "doors/left" makes a child of "doors".
    /// </summary>
    internal static void Objects(TemplateNode root, List<SceneLine> lines)
    {
        var known = new Dictionary<string, TemplateNode>();
        foreach (var line in lines.Where(line => line.What == "object"))
        {
            var words = line.Words;
            var path = words[0].Split('/');
            var parent = path.Length == 1 ? root
                : known.TryGetValue(path[0], out var above) ? above
                : known[path[0]] = root.Add(new TemplateNode(path[0]));
            var node = parent.Add(new TemplateNode(path[^1])
            {
                Layer = (int)words.Number("layer", 0),
                Tag = words.Option("tag", "Untagged"),
                Active = words.Option("active") != "no",
            });
            known[words[0]] = node;
            if (words.Count > 2)
            {
                Placed(node, new Spot(words.Value(1), words.Number("y", 0), words.Value(2), words.Count > 3 ? words.Value(3) : 0,
                    words.Number("size", 1)));
            }

            if (words.Numbers("box") is [var wide, var high, var deep])
            {
                node.Add(nameof(BoxCollider)).Set(nameof(BoxCollider.Size), new Vector3(wide, high, deep))
                    .Set(nameof(BoxCollider.Centre), new Vector3(0, high / 2, 0));
            }

            foreach (var name in words.Option("parts").Split(',', StringSplitOptions.RemoveEmptyEntries))
            {
                var part = node.Add(name);
                foreach (var (field, value) in words.Options.Where(option =>
                    option.Key.StartsWith(name + ".", StringComparison.Ordinal)))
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
            .Set(nameof(Camera.LayerMask), ~((1 << Widgets.Layers.NewUI) | (1 << Widgets.Layers.BlackFrame)
                | (1 << Widgets.Layers.NewUI1) | (1 << Widgets.Layers.Hiden)));
        return node;
    }

    public static Mesh ShadowSheet()
    {
        const float y = .035f;
        var mesh = new Mesh
        {
            Points =
            [
                new(-ShadowReach, y, -ShadowReach), new(-ShadowReach, y, ShadowReach),
                new(ShadowReach, y, ShadowReach), new(ShadowReach, y, -ShadowReach),
            ],
            Normals = [.. Enumerable.Repeat(Vector3.UnitY, 4)],
            Uv = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            Triangles = [0, 1, 2, 0, 2, 3],
        };
        mesh.RecalcBounds();
        return mesh;
    }
}
