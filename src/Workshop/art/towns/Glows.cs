using System.Numerics;
using Engine;

namespace Workshop;

/// <summary>
/// The soft light around a town's lanterns, turned to the camera, and the trails that lights draw on the water before them.
/// </summary>
public static class Glows
{
    const float HaloSize = 1.6f,
        TrailLength = 7;

    static readonly Vector2[] Square = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];
    static readonly int[] Halves = [0, 1, 2, 0, 2, 3];

    sealed record Glow(Vector3 Middle, Vector3 Right, Vector3 Up, Color Colour);

    public static Mesh Of(Solid standing, Solid water)
    {
        var glows = new List<Glow>();
        foreach (var light in Town.LightsOf(standing))
        {
            var (place, colour) = (FaceMesh.Place(light.Place),
                FaceMesh.Colour(light.Colour * new Vector3(.7f, .45f, .25f) + new Vector3(.3f, .11f, .02f), .55f));
            if (light.IsLantern)
            {
                glows.Add(new(place - new Vector3(0, 0, .3f), Vector3.UnitX * HaloSize, Vector3.UnitY * HaloSize, colour));
            }

            // Where there is land, it hides the trail.
            var mirrored = light.Place with { Y = Town.WaterLevel + .02f, Z = place.Z - 2 - place.Y * .8f };
            if (place.Y < 3 && water.T.Exists(face => Vector3.Distance(face.A, mirrored) < 1.5f))
            {
                glows.Add(new(FaceMesh.Place(mirrored), Vector3.UnitX * 1.1f, Vector3.UnitZ * TrailLength, colour));
            }
        }

        var mesh = new Mesh
        {
            Points = [.. glows.SelectMany(glow =>
                Square.Select(corner => glow.Middle + glow.Right * (corner.X - .5f) + glow.Up * (corner.Y - .5f)))],
            Colours = [.. glows.SelectMany(glow => Square.Select(_ => glow.Colour))],
            Uv = [.. glows.SelectMany(_ => Square)],
            Triangles = [.. glows.SelectMany((_, i) => Halves.Select(corner => i * 4 + corner))],
        };
        mesh.RecalcBounds();
        return mesh;
    }
}
