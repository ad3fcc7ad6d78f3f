using Engine;

namespace Workshop;

/// <summary>Builds the scenes of content/scenes, which show only windows: a light and some objects.</summary>
public sealed class SceneMaker : IAssetMaker
{
    public IEnumerable<Asset> Assets() =>
        SceneText.All().SelectMany(text => text.Variants)
            .Select(scene => Asset.Of($"Scenes/{scene.Name}.scene", () => TemplateOf(scene)) with { Inputs = [scene.Text.File] });

    static Template TemplateOf(SceneVariant scene)
    {
        var root = new TemplateNode(scene.Name);
        SceneTemplate.AirOf(scene).Fill(root.Add(new TemplateNode("Light")).Add(nameof(SceneSettings)));
        SceneTemplate.Objects(root, [.. scene.Lines]);
        return new Template(root);
    }
}
