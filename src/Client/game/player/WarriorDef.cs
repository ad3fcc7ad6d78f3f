namespace Client;

/// <summary>Tells the two kinds of warrior ids apart: below the bound stand cards, above it level warriors.</summary>
public static class WarriorDef
{
    public static int ms_nMaxCardID = 10000;
}
