using Shared;
using velmorprotocol;

namespace Client;

/// <summary>A magic weapon: one of the player's, or one that is only shown.</summary>
public class MagicWeapon
{
    public const int MW_ATTR_MAX = WeaponAbilities.Slots;
    public const int MW_MATERIAL_COUNT = 200;
    public const int MW_INVALID_ATTR_TYPE = WeaponAbilities.NoPassive;

    /// <summary>The lines of smelting: rows of their table, and the values rolled.</summary>
    public stValueGroup m_smeltAttrs = new();

    private readonly OneMagicWeapon _record;
    private readonly bool m_bDecomposed;
    private readonly bool m_bKungfu;

    /// <summary>Those of another player's weapon, which came with it. The scripts keep the player's own.</summary>
    private List<SpiritItem>? _foreignSpirits;

    /// <param name="iCsvID">For a weapon of the kungfu mode a row of that mode's table.</param>
    public MagicWeapon(
        int iGuid, int iCsvID, int iFormulaID, bool iLocked, bool bDecomposed, bool bKungfu, int strenghtenLv, int resonateLv,
        int resonateId, bool awake, List<int>? spiritIds)
    {
        _record = new OneMagicWeapon
        {
            guid = iGuid,
            csvID = iCsvID,
            formulaID = iFormulaID,
            locked = iLocked,
            nStrengthenLevel = strenghtenLv,
            nResonanceLevel = resonateLv,
            nResonanceSubtype = resonateId,
            bJueXing = awake,
            baseAttrs = [0, 0, 0],
            ultraAttrs = [0, 0, 0],
            ultraExps = [0, 0, 0],
            nSpiritID = [0, 0, 0],
        };
        (m_bDecomposed, m_bKungfu) = (bDecomposed, bKungfu);
        SetSpiritIds(spiritIds);
    }

    /// <summary>The weapon in the form that the rules of both ends read.</summary>
    public OneMagicWeapon Record
    {
        get
        {
            _record.smeltAttrs = stValueGroup.fill_msg_from_vg(m_smeltAttrs);
            return _record;
        }
    }

    /// <summary>As of the last <see cref="SetSpiritInfo"/>, so that reading it never calls a script.</summary>
    public SpiritBonus Spirits { get; private set; }

    public int Guid { get => _record.guid; set => _record.guid = value; }
    public int CsvID { get => _record.csvID; set => _record.csvID = value; }
    public int FormulaID { get => _record.formulaID; set => _record.formulaID = value; }
    public bool isAwake => _record.bJueXing;
    public bool isUnlockAwake => checkUnlockAwake();
    public int nStrengthenLevel => _record.nStrengthenLevel;
    public int nResonateLevel => _record.nResonanceLevel;
    public int nResonateCardId => _record.nResonanceSubtype;
    public int[] arrWeaponSpirit => [.. _record.nSpiritID!];
    public int SpiritSkillZhanli => Spirits.SkillPower;

    /// <summary>Its guid says nothing here: one of the player's own weapons may have the same.</summary>
    public bool IsForeign => _foreignSpirits is not null;

    /// <summary>The held weapon of this guid as it is now.</summary>
    public MagicWeapon? UpdataData => SYSMagicWeapon.Instance().GetMagicWeapon(Guid);

    private CSVMagicWeaponFormula.Item? Formula => CSVMagicWeaponFormula.Instance().GetItem(FormulaID);
    private CSVKungfuWeaponCard.Item? KungfuRow => CSVKungfuWeaponCard.Instance().GetItem(CsvID);

    public int GetEnhanceLev() => _record.enhanceLev;
    public void SetEnhanceLev(int nlevel) => _record.enhanceLev = nlevel;
    public bool GetLockState() => _record.locked;
    public void SetLockState(bool flag) => _record.locked = flag;
    public bool GetDescomposeState() => m_bDecomposed;
    public bool GetKungfu() => m_bKungfu;
    public void SetAwakeState(bool state) => _record.bJueXing = state;
    public void SetStrengthenLevel(int level) => _record.nStrengthenLevel = level;
    public void SetResonateLevel(int level) => _record.nResonanceLevel = level;
    public void SetResonateCardId(int id) => _record.nResonanceSubtype = id;
    public bool validAttrIndex(int iIndex) => iIndex is >= 0 and < MW_ATTR_MAX;
    public int GetBaseAttr(int iIndex) => _record.baseAttrs.At(iIndex);
    public void SetBaseAttr(int iIndex, int iValue) => Set(_record.baseAttrs!, iIndex, iValue);
    public int GetUltraAttr(int iIndex) => validAttrIndex(iIndex) ? _record.ultraAttrs![iIndex] : MW_INVALID_ATTR_TYPE;
    public void SetUltraAttr(int iIndex, int iAttrID) => Set(_record.ultraAttrs!, iIndex, iAttrID);
    public int GetUltraExp(int iIndex) => _record.ultraExps.At(iIndex);
    public void SetUltraExp(int iIndex, int iExp) => Set(_record.ultraExps!, iIndex, iExp);
    public int GetSpiritAttr(int iIndex) => Spirits.Abilities[iIndex];

    /// <summary>Recasting renames a weapon, and so may each level of resonance.</summary>
    public string? GetName() => FormulaID == 0 ? m_bKungfu ? KungfuRow?.strName : RowOf(CsvID)?.strName
        : Formula?.arrResonateName.ElementAtOrDefault(nResonateLevel - 1) is { Length: > 0 } resonant ? resonant
        : Formula?.strName;

    public int GetQuality()
    {
        if (m_bKungfu)
        {
            return WeaponStages.Gold;
        }

        if (nResonateLevel > 0 && CSVMagicWeaponResonance.Instance().GetItem(nResonateLevel) is null)
        {
            DebugEx.LogError($"no resonance csv,level={nResonateLevel}");
        }

        return WeaponStages.Quality(_record);
    }

    /// <summary>An EEquipType.</summary>
    public int GetWeaponType() => m_bKungfu ? KungfuRow?.iType ?? 0 : WeaponAbilities.Type(_record);

    public bool checkUnlockAwake() => WeaponStages.CanAwaken(_record);

    public int GetPassiveSkillCount() => _record.ultraAttrs!.TakeWhile(static type => type != MW_INVALID_ATTR_TYPE).Count();

    /// <summary>Of the first slot that holds a skill, not a plain attribute.</summary>
    public string GetPassiveSkillName() =>
        Enumerable.Range(0, MW_ATTR_MAX).Select(SkillOf).FirstOrDefault(static skill => skill is { nPassive: not 0 })?.strName
        ?? "";

    public string GetPassiveSkillName(int nIndex) => SkillOf(nIndex)?.strName ?? "";

    public int GetPassiveSkillId(int nIndex) => SkillOf(nIndex)?.id ?? -1;

    public void SetSpiritIds(List<int>? spiritIds)
    {
        Fill(_record.nSpiritID!, spiritIds);
        SetSpiritInfo();
    }

    /// <summary>Works out again what the spirits of an awakened weapon add. The scripts keep the spirits.</summary>
    public void SetSpiritInfo()
    {
        if (isAwake)
        {
            Spirits = SpiritBonus.Of(WeaponAbilities.Own(_record, GetWeaponType()), BoundSpirits());
        }
    }

    /// <summary>By slot.</summary>
    public List<SpiritItem?> BoundSpirits() => _record.nSpiritID!.ConvertAll(id => id == 0 ? null
        : _foreignSpirits is { } told ? told.Find(spirit => spirit.guid == id)
        : AskScript("GetSpiritData", id) as SpiritItem);

    public bool IsSuitEnable() =>
        SpiritBonus.Suit([.. _record.nSpiritID!.Select(static id =>
            AskScript("GetSpiritDataCsvId", id) is double row ? (int)row : 0)]) is not null;

    /// <summary>For previews, which set the enhance level that they want to show: the copy has none.</summary>
    public MagicWeapon DeepCopy()
    {
        var copy = new MagicWeapon(Guid, CsvID, FormulaID, GetLockState(), m_bDecomposed, m_bKungfu, nStrengthenLevel,
            nResonateLevel, nResonateCardId, isAwake, null);
        copy.TakeValues(Record, 0);
        return copy;
    }

    /// <summary>Takes what a record has besides the numbers that a weapon is made with.</summary>
    internal void TakeValues(OneMagicWeapon record, int enhanceLevel, bool isForeign = false)
    {
        _foreignSpirits = isForeign ? record.spirits ?? [] : null;
        Fill(_record.baseAttrs!, record.baseAttrs);
        Fill(_record.ultraAttrs!, record.ultraAttrs);
        Fill(_record.ultraExps!, record.ultraExps);
        m_smeltAttrs = stValueGroup.parse_vg_from_msg(record.smeltAttrs);
        SetEnhanceLev(enhanceLevel);
        SetSpiritIds(record.nSpiritID);
    }

    private static CSVMagicWeapon.Item? RowOf(int id) => CSVMagicWeapon.Instance().GetItem(id);

    private static object? AskScript(string function, int spirit) =>
        ScriptMgr.Instance().CallScript(function, spirit)?.FirstOrDefault();

    private CSVPassiveSkill.Item? SkillOf(int slot) =>
        validAttrIndex(slot) && SYSMagicWeapon.Instance().CalcWeaponAttrLev(this, out var levels)
            ? SYSMagicWeapon.Instance().GetSkill(GetUltraAttr(slot), levels[slot])
            : null;

    private void Fill(List<int> slots, List<int>? values)
    {
        foreach (var (slot, value) in (values ?? []).Index())
        {
            Set(slots, slot, value);
        }
    }

    private void Set(List<int> slots, int slot, int value)
    {
        if (validAttrIndex(slot))
        {
            slots[slot] = value;
        }
    }
}
