using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Draws crowds: near figures as models, far ones as flat pictures of them.</summary>
internal sealed class CrowdDrawer(GL gl, Textures textures, Programs programs, ViewBlock block) : IDisposable
{
    private static readonly Shader _figures = new() { Name = "Lit/Texture", Lit = true };
    private static readonly Shader _boards = new() { Name = "Boards", TwoSided = true };
    private readonly ShaderValues _air = new();
    private ShaderProgram? _flat;

    /// <summary>Sees to the flat pictures that the view needs. Draws elsewhere, so it comes before the view.</summary>
    public void Prepare(CameraView view)
    {
        Prepare(view.Items, view);
        Prepare(view.Casters, view);
    }

    /// <summary>The program for the near ones is in use already. Answers the number of draw calls.</summary>
    public int Draw(in DrawItem item, CameraView view, in Onlooker onlooker, DrawState state)
    {
        var crowd = item.Crowd!;
        var copy = BakedCopy.Of(gl, textures, crowd.Model);
        int calls = 0;
        if (crowd.Near.Length > 0)
        {
            copy.Draw(crowd.Model, crowd.Near);
            calls++;
        }

        if (crowd.Far.Length == 0)
        {
            return calls;
        }

        _flat ??= new ShaderProgram(gl, ShaderSource.Build([], "view.glsl", "impostor.vert"), ShaderSource.Build([], "impostor.frag"));
        _flat.Use();
        _air.Set("_Fog", view.Look.FogColor);
        _flat.Take(_air, _air, textures, null);
        state.Take(_boards, false);
        return calls + copy.Impostors!.Draw(crowd.Far, item.Material.MainTexture, onlooker);
    }

    public void Dispose() => _flat?.Dispose();

    private void Prepare(DrawList items, CameraView view)
    {
        for (int i = 0; i < items.Count; i++)
        {
            ref readonly var item = ref items[i];
            if (item.Crowd is { Far.Length: > 0 } crowd)
            {
                var copy = BakedCopy.Of(gl, textures, crowd.Model);
                copy.Impostors ??= new Impostors(gl, textures);
                copy.Impostors.Prepare(crowd, item.Material, view, block, programs.Of(_figures, Form.Crowd), copy);
            }
        }
    }
}
