namespace Widgets;

/// <summary>The layers that windows use.</summary>
public static class Layers
{
    public const int NewUI = 8;
    public const int BlackFrame = 10;
    public const int Name = 11;
    public const int NewUI1 = 17;
    public const int Hiden = 23;
    public const int UI_3D = 24;
}
