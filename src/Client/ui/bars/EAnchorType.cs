namespace Client;

/// <summary>A side of the screen.</summary>
public enum EAnchorType
{
    EAT_Left = 0,
    EAT_Right = 1,
}
