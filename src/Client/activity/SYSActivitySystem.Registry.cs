using System.Globalization;
using Engine;
using Shared;
using velmorprotocol;
using static Client.EActivityType;

namespace Client;

/// <summary>One object for each activity, and the order in which the server's list is shown.</summary>
public partial class SYSActivitySystem
{
    private const int UnknownPowerLimit = 99999;
    private const int WorldHeroBag = (int)ECardLotteryType.CLT_WorldHero;

    private readonly Dictionary<int, SYSAcivityBase> m_kActivityMap = [];
    private readonly List<int> m_iOpendActivity = [];
    private readonly Dictionary<int, SCNormalRewardInfo?> activityStageRewards = [];
    private int m_kCurActivity;
    private int m_nDirtyFlag = -1;
    private int m_nZhanli;
    private int m_kCurrentShowIndex;
    private string m_strCachPath = "";

    private static List<ActivityInfoData>? Listed =>
        PlayerData.Instance().GetDataObject<ActivityInfo>(DataTypeIndex.DTI_ActivityInfoData)?.kActivityInfo;

    public void Init()
    {
        m_strCachPath = System.IO.Path.Combine(Device.PersistentFolder, Md5Sum.Calc("ActivityCache"));
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_Activity, OnEventActivity);
        Listen<RichCardRepeate5Data>(ProtocolType.SC_RICH_CARD_REPEAT5, OnRichCardMulti);
        Listen<GameEvent>(ProtocolType.SC_FLEXIBLE_LOTTERY, OnFaLotteryHandle);
        Directory.CreateDirectory(m_strCachPath);
        m_kActivityMap.Clear();
    }

    public void Update()
    {
        // A copy, because an activity may ask for another that isn't made yet.
        foreach (var activity in m_kActivityMap.Values.Where(static activity => activity.IsOpen()).ToList())
        {
            activity.Update();
        }

        if (SYSInfoSystem.Instance().GetMaxZhanli() is var power && power != m_nZhanli)
        {
            m_nZhanli = power;
            RefreshOrder();
        }
    }

    public void OnActivityInfoUpdate()
    {
        if (Listed is not { } listed)
        {
            return;
        }

        m_nDirtyFlag++;
        foreach (var activity in m_kActivityMap.Values)
        {
            activity.SetOpen(false);
        }

        listed.ForEach(entry => GetAcivity(entry.iID)?.SetInfo(entry));
        ClearAllActivityExcept([.. m_kActivityMap.Where(static pair => pair.Value.m_bOpen).Select(static pair => pair.Key)]);
        RefreshOrder();
    }

    public void OnActivityAessetUpdate() => MessageHelper.Broadcast(MessageName.MN_DLX_FacebookInivte);

    /// <summary>Those with an end first, of them the open ones, then by the table's rank and the newest.</summary>
    public void RefreshOrder()
    {
        if (Listed is not { } listed)
        {
            return;
        }

        var activities = listed.Select(entry => GetAcivity(entry.iID)).OfType<SYSAcivityBase>().ToList();
        activities.ForEach(PrepareScripts);
        m_iOpendActivity.Clear();
        m_iOpendActivity.AddRange(activities
            .OrderByDescending(static one => (one.m_nNextCloseTime != 0, one.IsOpen(), (uint)Row(one.m_iAcivityID)!.nSortID, one.m_iAcivityID))
            .Select(static one => one.m_iAcivityID));
    }

    /// <summary>Made on first use, and closed until the server lists it; none without a row.</summary>
    public SYSAcivityBase? GetAcivity(int iActivityID)
    {
        if (!m_kActivityMap.TryGetValue(iActivityID, out var activity) && Row(iActivityID) is { } row)
        {
            activity = CreatAcivity(row.nType);
            activity.Init(row);
            activity.SetOpen(false);
            m_kActivityMap[iActivityID] = activity;
        }

        return activity;
    }

    public SYSAcivityBase CreatAcivity(int nType) => (EActivityType)nType switch
    {
        EAT_RichCard => new SYSAcivityRichCard(),
        EAT_YellowBattle => new SYSActivityYellowBattle(),
        EAT_LotteryStone => new SYSActivityLotteryStone(),
        EAT_ExtraReward => new SYSActivityExtraReward(),
        EAT_Accumulation => new SYSActivityAccumulation(),
        EAT_NormalRechargeBack => new SYSActivityNormalRechargeBack(),
        EAT_ResProduce => new SYSActivityResProduce(),
        EAT_Jiuyan => new SYSActivityJiuyan(),
        EAT_FALottery or EAT_FALotteryPlus => new SYSFALottery(),
        _ => new SYSAcivityBase(),
    };

    public Dictionary<int, SYSAcivityBase> GetAllActivitys() => m_kActivityMap;

    public List<int> GetOpenActivity() => m_iOpendActivity;

    public int GetDirtyFlag() => m_nDirtyFlag;

    public bool IsActivtiyOpen(int nId) => GetAcivity(nId)?.IsOpen() == true;

    public int GetCurrentActivityID() => m_kCurActivity;

    public void RestoreBattle(int activityId) => m_kCurActivity = activityId;

    public int GetCurrentShowIndex() => m_kCurrentShowIndex;

    public void SetCurrentShowIndex(int nIndex) => m_kCurrentShowIndex = nIndex;

    public CSVActivity.Item[] GetActivityCfgByType(EActivityType eType) =>
        [.. CSVActivity.Instance().m_kItems.Values.Where(row => row.nType == (int)eType)];

    /// <summary>The row of the first open activity of a kind.</summary>
    public CSVActivity.Item? OpenRow(EActivityType eType) => Array.Find(GetActivityCfgByType(eType), row => IsActivtiyOpen(row.id));

    public int GetActivityIDByType(EActivityType eType) => OpenRow(eType)?.id ?? 0;

    /// <summary>The open activity that sells a month card.</summary>
    public int GetLunaCardActivityID(int nGoodsId) => Array.Find(
        GetActivityCfgByType(EAT_LunaCard), row => IsActivtiyOpen(row.id) && row.strParam1.Split('|').Contains($"{nGoodsId}"))?.id ?? 0;

    public int GetActivityOpenIDByType(int nType) => GetActivityIDByType((EActivityType)nType);

    /// <summary>Open or not.</summary>
    public SYSAcivityBase? GetActivityByType(EActivityType eType) => GetActivityCfgByType(eType) is [var first, ..] ? GetAcivity(first.id) : null;

    public EActivityType GetActivityTypeByID(int nId) => (EActivityType)(Row(nId)?.nType ?? 0);

    public int GetActivityShowUIType(int id) =>
        int.TryParse(Row(id)?.strUIIndex.Split('|')[0], CultureInfo.InvariantCulture, out var window) ? window : 0;

    public void JoinActivity(int iActivityID)
    {
        m_kCurActivity = iActivityID;
        GetAcivity(iActivityID)?.JoinIn();
    }

    public void OnJoinActivityCheckZhanli(int nActivityID)
    {
        if (!IsActivtiyOpen(nActivityID))
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("UI_Activity_JoinZhanli", GetAcivity(nActivityID)?.GetZhanliLimit() ?? UnknownPowerLimit));
        }
        else if (GetActivityShowUIType(nActivityID) != 0)
        {
            UIManager.Instance().ShowUIByActivity(nActivityID);
        }
        else
        {
            JoinActivity(nActivityID);
        }
    }

    public void OnEventActivity()
    {
        if (PlayerData.Instance().GetGameEvent() is { intparam: [var id, ..] } heard)
        {
            GetAcivity(id)?.OnAcivityEvent(heard);
        }
        else
        {
            DebugEx.LogError("Activity GameEvent param not enough. server error");
        }
    }

    /// <summary>What is left of it, rounded up to the minute.</summary>
    public string GetActivityLastTime(int nId)
    {
        if (Row(nId)?.strDefaultTimeDes is { Length: > 0 } written)
        {
            return written;
        }

        if (GetAcivity(nId) is not { } activity || activity is { m_nNextOpenTime: 0, m_nNextCloseTime: 0 })
        {
            return "";
        }

        var seconds = Math.Max(0, activity.m_nNextCloseTime - (long)UT_TimeSystem.Instance().GetServerTime());
        var left = TimeSpan.FromMinutes(Math.Ceiling(seconds / 60.0));
        return left.Days > 0 ? ConstString.LanFormat("UI_ACTIVITY_OVER_DAY", left.Days)
            : left.Hours > 0 ? ConstString.LanFormat("UI_ACTIVITY_OVER_HOUR", left.Hours, left.Minutes)
            : ConstString.LanFormat("UI_ACTIVITY_OVER_MIN", left.Minutes);
    }

    public SYSFALottery? GetCurrentRecruitActivityData() =>
        DrawOf(Array.Find(GetActivityCfgByType(EAT_FALottery), row => row.nParam5 != WorldHeroBag && IsActivtiyOpen(row.id)));

    /// <summary>Open or not.</summary>
    public SYSFALottery? GetCurrentWorldHeroActivityData() => DrawOf(GetActivityCfgByType(EAT_FALotteryPlus).FirstOrDefault()
        ?? Array.Find(GetActivityCfgByType(EAT_FALottery), static row => row.nParam5 == WorldHeroBag));

    public void SetStageRewards(int activityId, SCNormalRewardInfo? rewards) => activityStageRewards[activityId] = rewards;

    /// <summary>Hands them over once.</summary>
    public SCNormalRewardInfo? GetStageRewards(int nActivityID) => activityStageRewards.Remove(nActivityID, out var rewards) ? rewards : null;

    /// <summary>Deletes what the other activities have kept on the device.</summary>
    public void ClearAllActivityExcept(HashSet<int> kept)
    {
        foreach (var folder in Directory.Exists(m_strCachPath) ? Directory.GetDirectories(m_strCachPath) : [])
        {
            if (!int.TryParse(System.IO.Path.GetFileName(folder), CultureInfo.InvariantCulture, out var id) || !kept.Contains(id))
            {
                Directory.Delete(folder, true);
            }
        }
    }

    public void OnRichCardMulti(RichCardRepeate5Data? sweep)
    {
        if (sweep is not null && GetAcivity(sweep.ActivityCacheId) is SYSAcivityRichCard rich)
        {
            (rich.m_lLuckList, rich.m_nLevelRatio, rich.m_nTopArenaRatio) = (sweep.Luck ?? [], sweep.ZhanRatio, sweep.ArenaRatio);
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_RichCard, 0, 0);
        }
    }

    public void OnFaLotteryHandle(GameEvent? score)
    {
        if (score?.intparam is [var id, var draws, ..])
        {
            (GetAcivity(id) as SYSFALottery)?.SetScore(draws);
        }
    }

    private static CSVActivity.Item? Row(int id) => CSVActivity.Instance().GetItem(id);

    private static void PrepareScripts(SYSAcivityBase activity)
    {
        var scripts = ScriptMgr.Instance();
        if (activity is { m_iAcivityType: (int)EAT_AllianceAct, m_bOpen: true })
        {
            scripts.CallLuaFunction("system_player_return", "Init_alliance_csv_data");
            scripts.CallLuaFunction("system_alliance", "req_player_identity");
            scripts.CallLuaFunction("system_alliance", "req_player_apply_list");
            scripts.CallLuaFunction("system_alliance", "req_alliance_info");
            scripts.CallLuaFunction("system_alliance", "reqInviteInfo", activity.m_iAcivityID);
            scripts.CallLuaFunction("system_alliance", "req_get_gift_list");
        }
        else if (activity.m_iAcivityType == (int)EAT_CustomCard)
        {
            scripts.CallLuaFunction("system_custom_card", "init_csv");
        }
    }

    private SYSFALottery? DrawOf(CSVActivity.Item? row) => row is null ? null : GetAcivity(row.id) as SYSFALottery;
}
