using Engine;

namespace Client;

/// <summary>Colours of marks and numbers.</summary>
public static class CustomColor
{
    public static Color Yellow = new(0.99607843f, 0.8627451f, 0.43529412f, 1);
    public static Color Red = new(0.9647059f, 0.28235295f, 0.28235295f, 1);
    public static Color Blue = new(0.23529412f, 0.62352943f, 1, 1);
}
