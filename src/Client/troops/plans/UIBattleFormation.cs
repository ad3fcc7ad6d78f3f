using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The window in which the plan in use gets a battle formation, and its troops get the formation's five positions.
/// </summary>
public class UIBattleFormation : UIScriptBase
{
    private const int None = -1;

    [Layout] public SceneObject m_kAnchor;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIBattleFormationItem m_kItem;
    [Layout] public SceneObject m_kObjChosen;
    [Layout] public SceneObject m_kObjNone;
    [Layout] public UIPicture m_kTexFace;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabBonus;
    [Layout] public UILabel m_kLabCounters;
    [Layout] public UILabel m_kLabPlan;
    [Layout] public UIGridBox m_kGridSeats;
    [Layout] public UIBattleFormationSeat m_kSeat;
    [Layout] public SceneObject m_kBtnDrop;
    [Layout] public SceneObject m_kBtnChangeTroop;
    [Layout] public SceneObject m_kObjLevels;

    private readonly List<UIBattleFormationItem> _rows = [];
    private readonly List<UIBattleFormationSeat> _seatRows = [];
    private int _formation;

    // By position: the number of its troop from 1, or 0.
    private int[] _seats = [];

    // The position whose troop waits to change places with another.
    private int _lifted = None;

    // Asks whom an empty position gets.
    private UIBuduiCommanderSelect? _commanders;

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    private static List<CSVBattleFormation.Item> Held =>
        [.. CSVBattleFormation.Instance().m_kItems.Values.Where(row => Army.GetBattleFormationLevel(row.id) > 0)];

    private static int InUse => Army.GetCurTroopData()?.battle_formation ?? 0;

    /// <summary>Starts over from what the plan has. Troops without a position take the free ones.</summary>
    public void Refresh()
    {
        var stored = Army.GetCurTroopData()?.battle_formation_pos;
        var troops = Enumerable.Range(1, SYSBuduiSystem.ms_troopcount).Where(troop => Army.GetTroopGuid(troop - 1) != 0).ToList();
        var unseated = new Queue<int>(troops.Except(stored ?? []));
        _seats = [.. Enumerable.Range(0, SYSBuduiSystem.ms_troopcount).Select(seat =>
            troops.Contains(stored.At(seat)) ? stored.At(seat) : unseated.TryDequeue(out var troop) ? troop : 0)];
        _lifted = None;
        Choose(Held.Exists(row => row.id == InUse) ? InUse : Held.FirstOrDefault()?.id ?? 0);
    }

    /// <summary>The panel of commanders says who was tapped: he takes the empty position that asked for one.</summary>
    public void OnGuidChange(int guid)
    {
        var troop = Array.FindIndex([.. Army.Troops], other => other.commandercardguid == guid) + 1;
        var stood = Array.IndexOf(_seats, troop);
        if (stood != None && _lifted != None)
        {
            Exchange(stood);
        }
    }

    public void OnTitleReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Battle_Formation);

    protected void OnSave() => Send(_formation);

    protected void OnShowLevels() => m_kObjLevels.SetActive(true);

    protected void OnHideLevels() => m_kObjLevels.SetActive(false);

    protected void OnDrop() => Send(0);

    protected void OnChangePlan() =>
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_ChangeTroop, false, 0, 0, null, null)?.Get<UIBuduiPlan>()?.SetIsFormation();

    protected override void OnFirstFrame()
    {
        UIManager.Instance().AddTitleToPanel(m_kAnchor, ERewardType.RT_Money, ERewardType.RT_Junling,
            ERewardType.RT_CardSoul, false)
            ?.SetTitleText(ConstString.Lan("Formation_Array"));
        m_kBtnChangeTroop.SetActive(!SYSBuzhen.Instance().IsArrangingTopArenaDefence);
        Refresh();
    }

    private static string NamesOf(IEnumerable<int> formations) =>
        string.Join(ConstString.Lan("UI_Tip_And"), formations.Select(id => CSVBattleFormation.Instance().GetItem(id)?.strName).DefaultIfEmpty("-"));

    private void Send(int formation) => Wire.Ask(
        new velmorprotocol.GameEvent { intparam = [Army.GetUsingPlan(), formation, .. _seats] },
        ProtocolType.CS_SET_BATTLE_FORMATION, ProtocolType.SC_TROOPS);

    private void Choose(int formation)
    {
        var held = Held;
        _formation = formation;
        UIRows.Fill(_rows, m_kItem, m_kGrid.Owner, held.Count, (row, i) =>
        {
            row.SetData(held[i], Army.GetBattleFormationLevel(held[i].id), held[i].id == formation, held[i].id == InUse);
            UIEventListener.Get(row.Owner).onClick = _ => Choose(held[i].id);
        });
        m_kGrid.Reposition();
        m_kLabPlan.text = Army.GetTroopPlanName(Army.GetUsingPlan(), EBattleType.EBT_None);
        var level = CSVBattleFormationLevel.Instance().Find(formation, Army.GetBattleFormationLevel(formation));
        m_kObjNone.SetActive(level is null);
        m_kObjChosen.SetActive(level is not null);
        if (level is not null)
        {
            Describe(CSVBattleFormation.Instance().GetItem(formation)!, level);
        }
    }

    private void Describe(CSVBattleFormation.Item row, CSVBattleFormationLevel.Item level)
    {
        var pairs = CSVBattleFormationExtraPassiveSkill.Instance().m_kItems.Values;
        RenderUtility.LoadUITextureColored(m_kTexFace, row.strIcon, true);
        m_kLabTitle.text = $"{row.strName}  {level.strLevelName}";
        m_kLabBonus.text = ConstString.LanFormat("Array_Bonus", level.nWuli, level.nZhili, level.nBingli);
        m_kLabCounters.text = ConstString.LanFormat("Array_Counters",
            NamesOf(pairs.Where(pair => pair.nBFType1 == row.id).Select(pair => pair.nBFType2)),
            NamesOf(pairs.Where(pair => pair.nBFType2 == row.id).Select(pair => pair.nBFType1)));
        m_kBtnDrop.SetActive(InUse != 0);
        int[] skills = [level.nSkillID1, level.nSkillID2, level.nSkillID3, level.nSkillID4, level.nSkillID5];
        UIRows.Fill(_seatRows, m_kSeat, m_kGridSeats.Owner, _seats.Length, (seat, i) =>
        {
            seat.SetData(i, Army.GetTroopGuid(_seats[i] - 1), CSVPassiveSkill.Instance().GetItem(skills[i]), i == _lifted);
            UIEventListener.Get(seat.Owner).onClick = _ => Exchange(i);
        });
        m_kGridSeats.Reposition();
    }

    private void Exchange(int seat)
    {
        if (_lifted != None)
        {
            (_seats[seat], _seats[_lifted]) = (_seats[_lifted], _seats[seat]);
        }

        _lifted = _lifted == None ? seat : None;
        Choose(_formation);
        if (_lifted != None && _seats[seat] == 0)
        {
            _commanders = _commanders.OrNull() ?? UIManager.Instance().GetCommanderSelect(m_kAnchor);
            _commanders.OrNull()?.Owner.SetActive(true);
        }
    }
}
