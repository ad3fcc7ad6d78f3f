using Shared;

namespace Client;

/// <summary>A general card.</summary>
public class Card(int nCsvId, int nLevel, int nAdvancedLevel, int skinID, int mingmenLvl, int mingweiExp)
{
    public int m_nWuli;
    public int m_nZhili;
    public int m_nBingli;
    public bool m_bLock;
    public int m_nRebelFateSkill;
    public int m_nSchoolSkill;

    public Card() : this(0, 0, 0, 0, 0, 0) { }

    /// <summary>The card's row.</summary>
    public CSVCard.Item? CsvCard => CSVCard.Instance().GetItem(nCsvId);

    public int GetCsvId() => nCsvId;
    public int GetLevel() => nLevel;
    public int GetAdvancedLevel() => nAdvancedLevel;
    public void SetAdvancedLevel(int level) => nAdvancedLevel = level;
    public void SetLevel(int level) => nLevel = level;
    public int GetSkinId() => skinID;
    public int SkillId() => 0;
    public int Quality() => 0;
    public int SubQuality() => 0;
    public int Country() => 0;
    public string Name() => "";
    public string Desc() => "";
    public int GetWuli() => m_nWuli;
    public int GetZhili() => m_nZhili;
    public int GetBingli() => m_nBingli;
    public void SetWuli(int value) => m_nWuli = value;
    public void SetZhili(int value) => m_nZhili = value;
    public void SetBingli(int value) => m_nBingli = value;
    public bool GetLock() => m_bLock;
    public void SetLock(bool value) => m_bLock = value;
    public bool GetKungfu() => false;
    public bool GetJueXingActive() => false;
    public bool GetIsFinishRebelFate() => false;
    public velmorprotocol.ValueGroup? GetRebelFateTalent() => null;
    public int GetStoneLevel(int nType) => 0;
    public int GetStoneStar(int nType) => 0;
    public int GetRebelFateSkill() => m_nRebelFateSkill;
    public void SetRebelFateSkill(int nSkillId) => m_nRebelFateSkill = nSkillId;
    public int GetWeightByAdvLevel() => nAdvancedLevel switch { 1 => 4, 2 => 16, 3 => 64, _ => 1 };

    public int SetTianMinInfo(int nMingmenLvl, int nMingweiExp)
    {
        mingmenLvl = nMingmenLvl;
        mingweiExp = nMingweiExp;
        return 0;
    }

    public int MingmenLevel() => mingmenLvl;
    public int MingweiExp() => mingweiExp;
    public Card Clone() => (Card)MemberwiseClone();
    public int Militype() => 1;
    public int GetSchoolSkill() => m_nSchoolSkill;
    public int TianMingZhanli() => 0;
    public int TianMingJiangli() => 0;
    public float BattleMoraleBonus() => 0;
    public int FriendSkillId() => 0;
}
