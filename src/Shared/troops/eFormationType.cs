namespace Shared;

/// <summary>The arms that a formation is drawn up for.</summary>
public enum eFormationType
{
    FT_QI = 0,
    FT_QIANG = 1,
    FT_GONG = 2,
}
