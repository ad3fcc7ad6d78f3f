namespace Client;

/// <summary>Asks whether anything can be improved, for the red dots.</summary>
public class SYSRedPoint : Singleton<SYSRedPoint>
{
    public void Init()
    {
    }

    public int GetCardAdvId() => 0;
    public bool CheckBattleArray() => false;

    public bool CheckCardCanAdv(out int uid)
    {
        uid = 0;
        return false;
    }

    public bool CheckCardCanJueXing(out int uid)
    {
        uid = 0;
        return false;
    }

    public bool CheckCardCanLevelUp(out int uid)
    {
        uid = 0;
        return false;
    }

    public bool CheckCardStoneCanLevelUp(out int uid)
    {
        uid = 0;
        return false;
    }

    public bool CheckEquipmentLevelCanUp(out int targetID)
    {
        targetID = 0;
        return false;
    }

    public bool CheckRebelfateCanLevelUp(out int uid)
    {
        uid = 0;
        return false;
    }

    public bool CheckRuneSuitesCanFixed(out int uid)
    {
        uid = 0;
        return false;
    }

    public bool CheckRuneSuitesCanLevelUp(out int uid)
    {
        uid = 0;
        return false;
    }

    public bool CheckRuneSuitesCanRefine(out int uid)
    {
        uid = 0;
        return false;
    }

    public bool CheckSystemLimitCanReward(out int uid)
    {
        uid = 0;
        return false;
    }

    public bool CheckTechCanLevelUp() => false;

    public bool CheckWarriosCanEquipment(out int uid)
    {
        uid = 0;
        return false;
    }

    public bool CheckZhanyiCanTrain() => false;
    public bool CheckZhanyiLevelUp() => false;
    public int GetCurTroopWeaponByType(int type) => 0;
}
