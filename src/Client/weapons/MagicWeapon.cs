namespace Client;

/// <summary>A magic weapon of the player.</summary>
public class MagicWeapon
{
    public stValueGroup m_smeltAttrs = new();
    public int mResonateLevel;
    public int mResonateCardId;

    public velmorprotocol.OneMagicWeapon Record { get; } = new();
    public Shared.SpiritBonus Spirits { get; private set; }
    public int Guid { get; set; }
    public int CsvID { get; set; }
    public int FormulaID { get; set; }
    public bool isAwake { get; set; }
    public int nStrengthenLevel { get; set; }

    public int GetWeaponType() => 0;
    public int GetEnhanceLev() => 0;
    public int GetQuality() => 0;
    public string GetName() => "";
    public int GetBaseAttr(int nIndex) => 0;
    public int GetSpiritAttr(int nIndex) => 0;
    public int GetUltraAttr(int nIndex) => 0xFFFF;
    public int GetPassiveSkillCount() => 0;
    public string GetPassiveSkillName(int nIndex) => "";
    public int GetPassiveSkillId(int nIndex) => 0;
    public void SetAwakeState(bool state) => isAwake = state;
    public void SetStrengthenLevel(int level) => nStrengthenLevel = level;
    public void SetResonateLevel(int level) => mResonateLevel = level;
    public void SetResonateCardId(int id) => mResonateCardId = id;

    public int nResonateCardId;
    public int nResonateLevel => mResonateLevel;
    public int[]? arrWeaponSpirit { get; set; }

    public bool checkUnlockAwake() => false;
    public void SetEnhanceLev(int nLevel) => Unfinished.Request();

    public void SetSpiritInfo() => Unfinished.Request();
}
