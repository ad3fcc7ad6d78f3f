namespace Client;

/// <summary>The leaders of the great battle.</summary>
public enum EActivityYellowBattleNPC
{
    YBNPC_None = 0,
    YBNPC_Zhangmancheng = 1,
    YBNPC_Zhangliang = 2,
    YBNPC_Zhangbao = 3,
    YBNPC_Zhangjiao = 4,
    YBNPC_NormalStart = 5,
    YBNPC_MAX = 6,
}
