using Engine;
using Shared;

namespace Client;

/// <summary>Definitions that the whole game shares.</summary>
public static class VelmorDef
{
    public static float ms_fMinAttackDist = 1.5f;
    public static float ms_fMinAttackTowerDist = 5f;
    public static int INVALID_CARD_GUID;
    public static int INVALID_CHARID = -1;
    public static int MAX_SOLDIRE_QIBING = 7;
    public static int MAX_SOLDIRE_QIANGBING = 12;
    public static int MAX_SOLDIRE_GONGBING = 10;
    public const int MAX_WARRIORS_PER_SIDE = 10000;
    public const int PERCENT_2_ABSOLUTE_OFFSET = 10000;

    public static bool canTouch() => !Device.InEditor;
    public static bool HasBit(int nType, ESkillTypeBit eTypebit) => (nType & (int)eTypebit) != 0;
    public static bool HasBit(ESkillTypeBit eBit, ESkillTypeBit eDest) => (eBit & eDest) != 0;
}
