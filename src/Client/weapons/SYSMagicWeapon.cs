namespace Client;

/// <summary>The player's magic weapons.</summary>
public class SYSMagicWeapon : Singleton<SYSMagicWeapon>
{
    private static readonly string[] _frames = ["White", "Black", "Silver", "Golden", "Diamond", "Platinum", "Master", "King"];

    public Dictionary<int, MagicWeapon> m_kWeaponMap = [];

    public int MAX_WEAPON_COUNT => SYSInfoSystem.Instance().GetBagLimit(SYSInfoSystem.EExpandType.EET_WEAPON);

    public void Init()
    {
    }

    public MagicWeapon? GetMagicWeapon(int iGuiD) => GetMagicWeaponList().GetValueOrDefault(iGuiD);
    public Dictionary<int, MagicWeapon> GetMagicWeaponList() => m_kWeaponMap;
    public MagicWeapon? ParseWeapon(velmorprotocol.OneMagicWeapon? protocol, bool isChat) => null;
    public MagicWeapon? KungfuMagicWeapon(int nCsvID) => null;
    public int GetMagicWeaponPosition(int iWeaponID, bool changeRole) => -1;
    public string GetQualityIcon(int nQuality) => nQuality is >= 1 and <= 8 ? $"UI/Weapon/{_frames[nQuality - 1]}Frame_Tex" : "";
    public string GetTypeIcon(int nType) => "UI/Weapon/All_Tex";
    public Shared.CSVPassiveSkill.Item? GetSkill(int iAttrType, int iAttrLev) => null;
    public bool IsOtherPSkill(int pSkillType) => pSkillType == 1000;

    public void GetBaseAttrMax(int iWeaponCsvID, out int iWuliMax, out int iZhiliMax, out int iBingliMax)
    {
        iWuliMax = 0;
        iZhiliMax = 0;
        iBingliMax = 0;
    }

    public bool GetAddAttrsWithOutEnhance(int iCardCsvID, int iWeaponFormulaID, out float fBaseAttr, out int iAttrType, out int iAddLev)
    {
        fBaseAttr = 0;
        iAttrType = 0;
        iAddLev = 0;
        return false;
    }

    public int GetAddAttrsByPassiveSkill(int nWeaponiGuiD, int nAttrType) => 0;
    public int GetEnhanceSingleAttr(int iWeaponType, int eAttrType, int iEnhanceLev) => 0;
    public string FormatAttrValue(int csvId, int nValue) => "";
    public int GetWeaponSkillZhanli(MagicWeapon? kweapon) => 0;
    public int GetSmeltTexiaoZhanli(MagicWeapon? kweapon) => 0;
    public int WeaponResonateLevel(int weaponId) => -1;
    public void UpDataWeaponSpiritAttr(int weaponId) => Unfinished.Request();
    public UIMagicWeapon? GetUIWeaponIcon() => null;
    public velmorprotocol.OneMagicWeapon? FillWeaponProto(MagicWeapon? weapon) => null;
    public int GetCardEquipedWeapon(int cardGuid) => SYSBuduiSystem.Instance().GetOneTroop(cardGuid)?.magicweaponguid ?? 0;

    public bool EquipWeapon(int iTroopPos, int iWeaponID)
    {
        SYSBuduiSystem.SendNumbers(Shared.ProtocolType.CS_TROOPS_MWEAPON_EUIP, iTroopPos, iWeaponID);
        return true;
    }

    public bool DequipWeapon(int iTroopPos)
    {
        SYSBuduiSystem.SendNumbers(Shared.ProtocolType.CS_TROOPS_MWEAPON_EUIP, iTroopPos);
        return true;
    }

    public float GetWeaponZhanLiFromMap(int guid) => 0;
    public void ClearWeaponZhanLiMap() => Unfinished.Request();
    public List<(int Id, int Count)> GetSortedMaterialId2Count() => [];
    public List<(int Id, int Count)> GetSortedResonanceID2Count() => [];

    public bool CalcWeaponAttrLev(MagicWeapon? weapon, out int[] lev)
    {
        lev = [];
        return false;
    }

    public float[] WeaponAwakeAttr(int nType) => [];
    public float[] WeaponStrengthenAttr(int nLevel, int nType) => [];
    public bool CheckCondition(int nOperation, int nGuid) => false;
    public bool CanFuse(int nGuid) => false;
    public bool CanRecast(int nGuid) => false;
    public bool CanUpgrade(int nGuid) => false;
    public bool CanSmelt(int nGuid) => false;
    public bool CanAwake(int nGuid) => false;
    public bool CanForge(int nGuid) => false;
    public bool CanResonate(int nGuid) => false;
    public int GetWeaponZhanli(MagicWeapon? weapon) => 0;
    public void Enhance(int nGuid, int nKind) => Unfinished.Request();
    public void Upgrade(int nGuid, int nSlot) => Unfinished.Request();

    public bool GetKungfuWeaponAttrLev(int iCsvID, out int[] lev)
    {
        lev = [];
        return false;
    }

    public UIMagicWeapon? GetUIWeapon() => null;

    public bool TryGetPSkillType(int csvId, out int nType)
    {
        nType = 0;
        return false;
    }
}
