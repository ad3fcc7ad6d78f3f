namespace Shared;

/// <summary>The military type of a troop or warrior.</summary>
public enum EMiliType
{
    MT_QiangBing = 0,
    MT_GongBing = 1,
    MT_QiBing = 2,
    MT_Tower = 3,
    MT_Turret = 4,
    MT_Muniu = 5,
    MT_Renche = 6,
    MT_FangQiang = 7,
    MT_GongQiang = 8,
    MT_FangGong = 9,
    MT_GongGong = 10,
    MT_FangQi = 11,
    MT_GongQi = 12,
    MT_Count = 13,
}
