namespace Client;

/// <summary>The battle arrays of the troops.</summary>
public class SYSBattleArraySystem : Singleton<SYSBattleArraySystem>
{
    public void Init()
    {
    }

    public int GetCurBattleArrayLevel(int exp) => 0;
    public int GetBattleArrayExp() => 0;

    public bool GetBattleArrayAttrAndBingli(int nLevel, int nRank, out int Attr, out int Bingli)
    {
        Attr = 0;
        Bingli = 0;
        return false;
    }
}
