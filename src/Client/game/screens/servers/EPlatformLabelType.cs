namespace Client;

/// <summary>The platform areas that a server can belong to.</summary>
public enum EPlatformLabelType
{
    Universal = 0,
    Android = 1,
    IOS = 2,
    Tencent = 3,
}
