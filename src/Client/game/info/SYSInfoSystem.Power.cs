using System.Globalization;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The player's power: its levels and titles, and what happens when it rises.</summary>
public partial class SYSInfoSystem
{
    private const int EvaluationDone = 2;
    private const int FirstOrderLimit = 60;

    public int m_iMaxJunLinLimit = FirstOrderLimit;
    public int m_iCurZhanli;
    public int m_iUnsureZhanliLevel;
    public string m_strTitleName = "";
    public int m_iNewZhanli;
    public int m_iNewZhanliLevel;
    public int m_iZhanliLevel;
    public bool m_bNewLevelUpZhanli;

    private static readonly DataTypeIndex[] _powerSources =
    [
        DataTypeIndex.DTI_Troops, DataTypeIndex.DTI_Tech, DataTypeIndex.DTI_MagicWeapon, DataTypeIndex.DTI_TrainingCardUpdate,
        DataTypeIndex.DTI_EquipmentAsset, DataTypeIndex.DTI_RebelFate, DataTypeIndex.DIT_BatFormationUp,
    ];

    private int[] _seenChanges = [];
    private bool m_bEvaluate;
    private bool m_bEvaluateShow;
    private List<int> m_lEvaluateZhanli = [];

    /// <summary>The power that the server has recorded.</summary>
    public int GetMaxZhanli() => PlayerData.Instance().GetReservedInt32Value((int)EReservedData32Type.RDT32_Zhanli_Max);

    public int GetMyZhanLi() => GetMaxZhanli();

    public int GetZhanliLevel() => GetZhanliLevel(GetMaxZhanli());

    public int GetZhanliLevel(int iZhanli) => CSVZhanliLevel.Instance().LevelOf(iZhanli);

    /// <summary>The powers where a power's level begins and where the next one does; 0 for none.</summary>
    public bool GetNextLevelZhanli(int iZhanli, out int nZhanliMin, out int nZhanliMax)
    {
        (nZhanliMin, nZhanliMax) = CSVZhanliLevel.Instance().BoundsOf(iZhanli);
        return CSVZhanliLevel.Instance().m_kItems.Count > 0;
    }

    public string GetZhanliTitle(int iZhanli) => CSVZhanliLevel.Instance().TitleOf(iZhanli);

    public string GetMyZhanliLevelTitle() => GetZhanliTitle(GetMaxZhanli());

    public string ZhanliLevelTitle(int zhanli) => CSVZhanliLevel.Instance().PassedBy(zhanli)?.strTitle ?? "";

    public string GetZhanliLevelTitle(int iZhanliLevel) => CSVZhanliLevel.Instance().GetItem(iZhanliLevel)?.strTitle ?? "";

    public int GetZhanliByLevel(int iZhanliLevel) => CSVZhanliLevel.Instance().GetItem(iZhanliLevel)?.nZhanliLimit ?? 0;

    public UIZhanliTitle? GetZhanliItem() => Make<UIZhanliTitle>("Prefab/UI_Zhanli_Prefab");

    /// <summary>Whether to ask the player for a rating of the game now; true once.</summary>
    public bool ResetShowEvaluteUI()
    {
        var isDue = m_bEvaluateShow;
        m_bEvaluateShow = false;
        return isDue;
    }

    public void UpdateZhanli()
    {
        if (!SYSBuduiSystem.Instance().IsNeedUpdateZhanli())
        {
            return;
        }

        // Not all that power comes from is counted, so the power itself is watched, too.
        var recorded = GetMaxZhanli();
        m_iCurZhanli = SYSBuduiSystem.Instance().GetTotalBattleWarriorZhanli();
        int[] changes =
        [
            .. _powerSources.Select(PlayerData.Instance().GetDataDirtyFlag), SYSCardSystem.Instance().GetDirtyFlag(), recorded,
            m_iCurZhanli,
        ];
        if (changes.SequenceEqual(_seenChanges))
        {
            return;
        }

        _seenChanges = changes;
        if (recorded <= 0)
        {
            m_iMaxJunLinLimit = FirstOrderLimit;
        }

        var levels = CSVZhanliLevel.Instance();
        if (levels.m_kItems.Count == 0)
        {
            return;
        }

        var passed = levels.PassedBy(recorded);
        m_iMaxJunLinLimit = passed?.nOrderLimit ?? m_iMaxJunLinLimit;
        m_strTitleName = passed?.strTitle ?? "";
        m_iUnsureZhanliLevel = levels.PassedBy(m_iCurZhanli)?.id ?? 0;
        if (m_iCurZhanli > recorded)
        {
            OnRisen(recorded, m_iCurZhanli);
        }
    }

    private void OnRisen(int from, int to)
    {
        Game.Instance()?.GetNetMsgSender()?.Send(new GameEvent(), ProtocolType.CS_ZHANLI_CHANGE);
        m_bEvaluateShow |= !m_bEvaluate && m_lEvaluateZhanli.Exists(threshold => from <= threshold && threshold <= to);
        MessageHelper.Broadcast(MessageName.MN_Zhanli_Upgrade, from, to);
        if (!UIManager.Instance().IsUIZhanliUpOpen())
        {
            UIManager.Instance().ShowZhanliUpUI(from, to);
        }

        SubmitPlayerInfo(SdkGameEvent.LvUp, to);
        if (GetZhanliLevel(to) > GetZhanliLevel(from))
        {
            SubmitPlayerInfoTVG(SdkGameEvent.LvUp, to);
        }
    }

    private void InitEvaluation()
    {
        m_bEvaluate = ConfigSystem.Instance().GetInt(ConfigSystem.ConfigType.Logic_EvaluateFlag) == EvaluationDone;
        m_lEvaluateZhanli = [.. (CSVEvaluateConfig.Instance().GetItem(0)?.strZhanliLimit.Split('|') ?? []).Select(limit =>
            int.Parse(limit, CultureInfo.InvariantCulture))];
    }

    private void OnEventZhanliLevel()
    {
        if (ServerEvent?.intparam is not [var power, var newLevel, var level, ..])
        {
            return;
        }

        (m_iNewZhanli, m_iNewZhanliLevel, m_iZhanliLevel, m_bNewLevelUpZhanli) = (power, newLevel, level, true);
        if (CSVZhanliLevel.Instance().GetItem(newLevel) is { } row)
        {
            AddNoticeText((int)ERewardSourceType.RST_Normal, ConstString.LanFormat("UI_Junlin_Limit", row.nOrderLimit));
        }
    }

    private bool OnBroadcastZhanliChange(int nBroadcastID, List<string> strParam, List<int> intParam, out string strOutput)
    {
        strOutput = "";
        if (nBroadcastID != (int)EBroadcastType.EB_ZhanLi || strParam is not [var player] || intParam is not [var power, ..])
        {
            return false;
        }

        strOutput = StringHelper.SafeStringFormat(UTF8String.BroadcastFormatter(EBroadcastType.EB_ZhanLi), player, power);
        return true;
    }
}
