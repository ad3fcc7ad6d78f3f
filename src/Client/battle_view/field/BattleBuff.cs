namespace Client;

public enum EBattleBuffType
{
    EBBT_Weather = 1,
    EBBT_Tired = 2,
    EBBT_Inspire = 3,
    EBBT_PassiveSkill = 4,
}

/// <summary>Something that works on a whole side, as the fight panel lists it.</summary>
public class BattleBuff
{
    public EBattleBuffType eType;
    public int nParam1;
    public int nParam2;
}
