using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>All battle formations, to be learned, raised, and bound to one another.</summary>
public class UIFormationLevels : Component
{
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIFormationLevelItem m_kItem;

    private readonly List<UIFormationLevelItem> _rows = [];

    protected override void OnFirstFrame() => this.Watch(
        () => (SYSBuduiSystem.Instance().FormationChanges, SYSBuduiSystem.Instance().GetDirty(),
            PlayerData.Changes(DataTypeIndex.DTI_Base_Assets)), Refresh);

    private void Refresh()
    {
        var formations = CSVBattleFormation.Instance().m_kItems.Values.ToList();
        UIRows.Fill(_rows, m_kItem, m_kGrid.Owner, formations.Count, (row, i) => row.SetData(formations[i]));
        m_kGrid.Reposition();
    }
}

/// <summary>One battle formation: what it gives now and at its next level, and what that costs.</summary>
public class UIFormationLevelItem : Component
{
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabBonus;
    [Layout] public UILabel m_kLabBound;
    [Layout] public UICost[] m_kPrices = [];
    [Layout] public SceneObject m_kBtnRaise;
    [Layout] public SceneObject m_kBtnBind;

    private int _id;

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    private CSVBattleFormationLevel.Item? Next =>
        CSVBattleFormationLevel.Instance().Find(_id, Army.GetBattleFormationLevel(_id) + 1);

    public void SetData(CSVBattleFormation.Item row)
    {
        _id = row.id;
        var level = Army.GetBattleFormationLevel(_id);
        var (now, next) = (CSVBattleFormationLevel.Instance().Find(_id, level), Next);
        RenderUtility.LoadUITextureColored(m_kTexIcon, row.strIcon, true);
        m_kTexIcon.Greyed = now is null;
        m_kLabName.text = $"{row.strName}  {now?.strLevelName ?? ConstString.Lan("Array_Unlearned")}"
            + (Army.GetCurTroopData()?.battle_formation == _id ? $"  [7fe08a]{ConstString.Lan("UI_TagItemZhenRong")}[-]" : "");
        m_kLabBonus.text = ConstString.LanFormat(
            "Array_Growth", Step(now?.nWuli, next?.nWuli), Step(now?.nZhili, next?.nZhili), Step(now?.nBingli, next?.nBingli));
        m_kBtnRaise.SetActive(next is not null);
        foreach (var (index, price) in m_kPrices.Index())
        {
            price.ShowPrice(next?.Prices[index] ?? default);
        }

        m_kBtnBind.SetActive(level >= row.nBindLevelLimit);
        m_kLabBound.text = CSVBattleFormation.Instance().GetItem(Army.GetBattleFormationBind(_id)) is { } bound
            ? ConstString.LanFormat("Array_Bound", bound.strName, (int)MathF.Round(bound.fTransRatio * 100))
            : m_kBtnBind.Active ? ConstString.Lan("Array_Unbound")
            : ConstString.LanFormat("Array_BindsFrom", row.nBindLevelLimit);
    }

    protected void OnRaise()
    {
        if (Next is { } next && UICost.CanPay(next.Prices))
        {
            Ask(ProtocolType.CS_BATTLE_FORMATION_LEVEL_UP, _id);
        }
    }

    /// <summary>Each tap binds the next of the learned formations; after the last, none.</summary>
    protected void OnBind() => Ask(ProtocolType.CS_BATTLE_FORMATION_BIND, _id, CSVBattleFormation.Instance().m_kItems.Keys.Order()
        .FirstOrDefault(other =>
            other > Army.GetBattleFormationBind(_id) && other != _id && Army.GetBattleFormationLevel(other) > 0));

    private static string Step(int? now, int? next) => next is null ? $"{now}" : $"{now ?? 0} [7fe08a]> {next}[-]";

    private static void Ask(ProtocolType request, params int[] numbers) =>
        Wire.Ask(new velmorprotocol.GameEvent { intparam = [.. numbers] }, request, ProtocolType.SC_BATTLE_FORMATION_DATA);
}
