namespace Client;

/// <summary>Sizes of the soldier tech.</summary>
public static class SoldierTechDef
{
    public static int SOLDIER_COUNT = 3;
    public static int TECH_COUNT = 4;
    public static int MAX_SOLDIER_LEVEL = 5;
    public static int MAX_TECH_LEVEL = 4;
}
