using Shared;

namespace Client;

/// <summary>A rune: one of the player's, or a bare kind to be shown. Its attributes are pairs of a row and a value.</summary>
public class RuneInfo(int guid, int set, int pos, int quality, bool locked)
{
    public stValueGroup BaseParam = new();
    public stValueGroup MainAttr = new();
    public stValueGroup SecondAttr = new();
    public stValueGroup EnchantAttr = new();

    // The rune plans that hold it.
    private readonly List<int> mPlanList = [];

    public int Guid { get; set; } = guid;
    public int Set { get; set; } = set;

    /// <summary>The one of the six positions that it fits, from 1 on.</summary>
    public int Pos { get; set; } = pos;
    public int Quality { get; set; } = quality;
    public bool Locked { get; set; } = locked;

    public bool GetLockState() => Locked;
    public void SetLockState(bool flag) => Locked = flag;
    public void SetBaseParam(int key, int value) => BaseParam.push_back_pair(key, value);
    public void SetMainAttr(int key, int value) => MainAttr.push_back_pair(key, value);
    public void SetSecondAttr(int key, int value) => SecondAttr.push_back_pair(key, value);
    public void SetEnchantAttr(int key, int value) => EnchantAttr.push_back_pair(key, value);
    public int GetRuneLevel() => BaseParam.get_value((int)ITEM_BASE_ATTR.EITEM_ATTR_LEVEL);
    public string GetRuneName() => CSVRuneSet.Instance().GetItem(Set)?.name ?? "";
    public int GetPlanCount() => mPlanList.Count;
    public int GetFirstPlanId() => mPlanList.FirstOrDefault();
    public void RemovePlan(int plan) => mPlanList.Remove(plan);

    public void AddPlan(int plan)
    {
        if (!mPlanList.Contains(plan))
        {
            mPlanList.Add(plan);
        }
    }

    internal void HandPlansTo(RuneInfo successor) => mPlanList.ForEach(successor.AddPlan);

    /// <summary>The values of the main and the secondary attributes that are of one kind.</summary>
    public int GetTotalAttrSum(int attrType) => MainAttr.m_arr_value_list.Take(1).Concat(SecondAttr.m_arr_value_list)
        .Where(pair => (SYSRuneSystem.SkillOfAttribute(pair.m_key)?.attrType ?? 0) == attrType).Sum(static pair => pair.m_value);

    /// <summary>The rune in the form that the rules of both ends read.</summary>
    public WornRune Worn() => new(Set,
        [.. new[] { MainAttr, SecondAttr, EnchantAttr }.SelectMany(static group => group.m_arr_value_list)
            .Select(static pair => (pair.m_key, pair.m_value))]);

    /// <summary>The copy is in no plan.</summary>
    public RuneInfo Clone() => new(Guid, Set, Pos, Quality, Locked)
    {
        BaseParam = Copy(BaseParam),
        MainAttr = Copy(MainAttr),
        SecondAttr = Copy(SecondAttr),
        EnchantAttr = Copy(EnchantAttr),
    };

    private static stValueGroup Copy(stValueGroup group) => stValueGroup.parse_vg_from_msg(stValueGroup.fill_msg_from_vg(group));
}
