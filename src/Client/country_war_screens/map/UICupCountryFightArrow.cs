using System.Numerics;
using Engine;

namespace Client;

/// <summary>The arrow on the map along which teams of the player's country will march.</summary>
public class UICupCountryFightArrow : Component
{
    private const int VERTICES_COUNT = 4;

    private static readonly int[] _corners = [0, 1, 3, 0, 3, 2];
    private static readonly Vector2[] _uv = [new(0, 1), new(1, 1), new(0, 0), new(1, 0)];

    [Layout] public MeshDrawable m_kHeadMeshFilter;
    [Layout] public MeshDrawable m_kBodyMeshFilter;

    public readonly List<int> m_kMoveTeamIDList = [];

    public void SetData(float arrowLength, float arrowWidth, float arrowHeight)
    {
        var (front, neck) = (arrowLength / 2, (arrowLength / 2) - arrowWidth);
        m_kHeadMeshFilter.Mesh = Quad(front, neck);
        m_kBodyMeshFilter.Mesh = Quad(neck, -arrowLength / 2);

        Mesh Quad(float to, float from)
        {
            var mesh = new Mesh
            {
                Points =
                [
                    new(-arrowWidth / 2, arrowHeight, to), new(arrowWidth / 2, arrowHeight, to),
                    new(-arrowWidth / 2, arrowHeight, from), new(arrowWidth / 2, arrowHeight, from),
                ],
                Triangles = _corners,
                Uv = _uv,
                Normals = [.. Enumerable.Repeat(Vector3.UnitY, VERTICES_COUNT)],
            };
            mesh.RecalcBounds();
            return mesh;
        }
    }
}
