using System.Numerics;
using Engine;
using TVG;

namespace Client;

/// <summary>
/// Darkens the ground under a figure of the city with a picture that all figures share.
/// Its moving outline comes from the sun.
/// </summary>
public class ImposterShadow : Component
{
    private const float AboveGround = 0.02f;

    private static Material? _look;

    private string _animation = "";
    private readonly HashSet<string> _animations = [];
    private float _angle;
    private MeshDrawable? _shadow;

    /// <summary>The template of the figure that throws it.</summary>
    public string PrefabName { get; private set; } = "";

    /// <summary>The animation that the shadow follows; unknown ones leave it as it is.</summary>
    public string Animation => _animation;

    /// <summary>For the time of a city scene.</summary>
    public static void AllocShadowMaterials() =>
        _look = _look.OrNull() ?? new Material(ResourceMgr.FindShader("Unlit/Transparent"))
        {
            MainTexture = ResourceMgr.SyncLoadTexture("Misc/default_shadow_tex", false),
        };

    public static void ReleaseShadowMaterials() => _look = null;

    public void SetPrefabName(string name) => PrefabName = name;

    /// <summary>Where the light comes from, in degrees around the figure.</summary>
    public void SetShadowAngle(float angle)
    {
        _angle = angle;
        Turn();
    }

    /// <summary>Lays the shadow out for a figure's size.</summary>
    public void GenerateShadowMesh(Bounds bounds, float xScale, float zScale)
    {
        var (x, z) = (bounds.Size.X / 2 * xScale, bounds.Size.Z / 2 * zScale);
        var mesh = new Mesh
        {
            Points = [new(-x, AboveGround, -z), new(-x, AboveGround, z), new(x, AboveGround, z), new(x, AboveGround, -z)],
            Uv = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            Triangles = [0, 1, 2, 0, 2, 3],
        };
        mesh.RecalcBounds();
        if (_shadow == null)
        {
            _shadow = new SceneObject("Shadow", Transform).Add<MeshDrawable>();
            _shadow.CastsShadow = false;
        }

        _shadow.Mesh = mesh;
        _shadow.SharedMaterial = _look;
        Turn();
    }

    public void InsertAnimation(string name) => _animations.Add(name);

    public void PlayAnimation(string name, float length)
    {
        if (_animations.Contains(name))
        {
            _animation = name;
        }
    }

    private void Turn()
    {
        if (_shadow != null)
        {
            _shadow.Transform.LocalEuler = new Vector3(0, _angle, 0);
        }
    }
}
