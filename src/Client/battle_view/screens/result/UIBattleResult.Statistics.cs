using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

// The other side of the screen: what each general did.
public partial class UIBattleResult
{
    private const int RoomyColumns = 5, ColumnGap = 10;
    private const float CrowdedLeft = -402, CrowdedWidth = 944;

    private static readonly Vector3 _crowdedCaptions = new(-508, 10, 0);

    [Layout] public SceneObject m_kPanelStatictis;
    [Layout] public UIGridBox m_kGridWarriors;
    [Layout] public SceneObject m_kGridLabels;
    [Layout] public UIBattleResultStatisticsItem m_kObjWarriorPrototype;
    [Layout] public UILabel m_kLabSwitch;

    public readonly List<UIBattleResultStatisticsItem> m_lUIBattleResultStatisticsItems = [];

    private bool _isShowStatictis;
    private (float Column, Vector3 Columns, Vector3 Captions)? _roomy;

    /// <summary>The seat whose generals are shown.</summary>
    private int m_nController;

    public void OnSwicthUI(SceneObject? go)
    {
        if (!TakesTaps)
        {
            return;
        }

        _isShowStatictis = !_isShowStatictis;
        disableAnimations();
        var showsTeam = _isShowStatictis && Battle.IsTeamBattleType(-1);
        ShowOutcome(!_isShowStatictis);
        m_kObjWinLose.SetActive(!showsTeam);
        m_kLabSwitch.text = ConstString.Lan(_isShowStatictis ? "BattleResult_Outcome" : "BattleResult_Statistics");
        m_kLabBattleTime.text =
            showsTeam && m_bWin ? ConstString.LanFormat("UI_GeneralTeam_Tip29", Battle.GetTeamFinishRoundTime()) : "";
        if (showsTeam)
        {
            ShowPlayerHead();
        }

        ShowStatisticsUI(_isShowStatictis);
    }

    /// <summary>Only a player who fought the battle himself, as its attacker, may turn the screen.</summary>
    public void EnableSwicthBtn()
    {
        var isAttacker = Battle.GetRecordBattleData()?.attack?.pid == PlayerData.Instance().GetPlayerID();
        m_kBtnSwitch.Get<BoxCollider>()?.Enabled = isAttacker && !Battle.m_bDemon
            && !Battle.GetModeRunning(EDllRunMode.RM_REPLAY);
    }

    public void ShowStatisticsUI(bool bActive)
    {
        m_kPanelStatictis.SetActive(bActive);
        if (bActive)
        {
            AddWarriorItems();
        }
    }

    public void AddWarriorItems()
    {
        var generals = BattleStatistics.GetStatictisData(m_nController);
        foreach (var general in generals.Where(static general => general.Dealt < 0))
        {
            DebugEx.LogError($"伤害值异常   {general.Dealt}");
        }

        if (BattleStatistics.HasNeutralGuest && BattleStatistics.ExtraWarrior() is null)
        {
            DebugEx.LogError("没有找到额外单位");
        }

        SpreadColumns(generals.Count);
        UIRows.Fill(m_lUIBattleResultStatisticsItems, m_kObjWarriorPrototype, m_kGridWarriors.Owner, generals.Count,
            (item, i) => item.SetData(generals[i], generals, (int)m_kGridWarriors.CellWidth - ColumnGap));
        m_kGridWarriors.Reposition();
    }

    /// <summary>The next player of a team may have fewer generals again.</summary>
    private void SpreadColumns(int count)
    {
        var (columns, captions) = (m_kGridWarriors.Transform, m_kGridLabels.Transform);
        _roomy ??= (m_kGridWarriors.CellWidth, columns.LocalPosition, captions.LocalPosition);
        (m_kGridWarriors.CellWidth, columns.LocalPosition, captions.LocalPosition) = _roomy.Value;
        if (count > RoomyColumns)
        {
            m_kGridWarriors.CellWidth = Math.Min(m_kGridWarriors.CellWidth, CrowdedWidth / count);
            columns.LocalPosition = new Vector3(CrowdedLeft + (m_kGridWarriors.CellWidth / 2), 0, 0);
            captions.LocalPosition = _crowdedCaptions;
        }
    }

    /// <summary>The victor and his stars are animated once; when they are shown again they just stand there.</summary>
    public void disableAnimations()
    {
        foreach (var player in m_kObjWin.GetAllBelow<ClipPlayer>().Concat(m_kObjStar.GetAllBelow<ClipPlayer>()))
        {
            player.AutoPlay = false;
        }
    }
}
