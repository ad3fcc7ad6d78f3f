using System.Numerics;
using Engine;

namespace Client;

/// <summary>A trap lies flat on the ground. This shows its picture upright, turned toward the camera.</summary>
public class UIEquipTrapTextureLoader : Component
{
    private const string path = "UI/WarEquipment/";
    private const int OverTheGrid = 3020;

    private static readonly Quaternion _halfTurn = Quaternion.CreateFromYawPitchRoll(MathF.PI, 0, 0);

    [Layout] public SceneObject m_kTexNode;
    [Layout] public FuntionBtn m_kToward;

    private string m_sTexPath = "";
    private bool m_bInitialed;

    /// <param name="texPath">The name of a picture of war equipment.</param>
    public void SetTexture(string texPath) => (m_sTexPath, m_bInitialed) = (texPath, false);

    protected override void OnCreated()
    {
        var board = m_kTexNode.Add<MeshDrawable>();
        (board.Mesh, board.CastsShadow) = (Square(), false);
        board.SharedMaterial = RenderUtility.CreateMaterial(RenderUtility.MATERIALTYPE.MT_UNLIT_TRANSPARENT);
        board.SharedMaterial.OrNull()?.Queue = OverTheGrid;
        m_kToward.kBtn = m_kTexNode.Transform.Parent!.Owner;
        m_kToward.kCamera = Camera.Main.OrNull()?.Owner;
    }

    protected override void OnEveryFrame()
    {
        if (!m_bInitialed)
        {
            m_bInitialed = true;
            RenderUtility.LoadMeshRenderer(m_kTexNode.Get<MeshDrawable>(), path + m_sTexPath, false);
        }

        // What only faces the camera leans toward the edges of the screen.
        if (m_kToward.kCamera.OrNull() is { } camera)
        {
            m_kTexNode.Transform.Rotation = camera.Transform.Rotation * _halfTurn;
        }
    }

    // Seen from the front, where the camera is.
    private static Mesh Square()
    {
        const float Half = 0.5f;
        var mesh = new Mesh
        {
            Points = [new(Half, -Half, 0), new(Half, Half, 0), new(-Half, Half, 0), new(-Half, -Half, 0)],
            Uv = [new Vector2(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            Triangles = [0, 1, 2, 0, 2, 3],
        };
        mesh.RecalcBounds();
        return mesh;
    }
}
