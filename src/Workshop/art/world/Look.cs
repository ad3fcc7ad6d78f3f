using System.Numerics;
using SkiaSharp;

namespace Workshop;

public record PLight(Vector3 P, Vector3 C, float R);

public class Look
{
    public Vector3 Sun = new(1.9f, 1.62f, 1.2f),
        SunDir = Vector3.Normalize(new(-.55f, .8f, .45f)),
        Sky = new(.42f, .5f, .66f),
        Ground = new(.3f, .24f, .2f),
        Fog = Solid.C(0xCFE0E4);
    public float FogA = 30,
        FogB = 140,
        Expo = .8f,
        Sat = 1.14f;
    public List<PLight> L = new();
    public bool Night;
}
