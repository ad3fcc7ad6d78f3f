namespace Client;

/// <summary>Offsets of docked widgets on wide screens.</summary>
public static class UIUtility
{
    public static float GetDockOffsetX() => 0;
    public static float GetDockOffsetXForBG() => 0;
    public static float GetDockOffsetY() => 0;
}
