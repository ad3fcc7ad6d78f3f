using Engine;
using Shared;
using velmorprotocol;
using static Shared.EActivityType;

namespace Client;

/// <summary>
/// Every activity that the tables know, made on first use and closed until the server lists it. The parts of this class
/// answer what is open and shown, what can be claimed, and keep what scripts store on the device.
/// </summary>
public partial class SYSActivitySystem : Singleton<SYSActivitySystem>
{
    private readonly Dictionary<int, SYSAcivityBase> m_kActivityMap = [];
    private readonly List<int> m_iOpendActivity = [];
    private int m_kCurActivity;
    private int m_nDirtyFlag = -1;
    private int m_nZhanli;
    private int m_kCurrentShowIndex;

    private static List<ActivityInfoData>? Listed =>
        PlayerData.Instance().GetDataObject<ActivityInfo>(DataTypeIndex.DTI_ActivityInfoData)?.kActivityInfo;

    public void Init()
    {
        m_strCachPath = System.IO.Path.Combine(Device.PersistentFolder, Md5Sum.Calc("ActivityCache"));
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_Activity, OnEventActivity);
        Listen<RichCardRepeate5Data>(ProtocolType.SC_RICH_CARD_REPEAT5, OnRichCardMulti);
        Listen<GameEvent>(ProtocolType.SC_FLEXIBLE_LOTTERY, OnFaLotteryHandle);
        Listen<GameEvent>(ProtocolType.SC_RECHARGE_MARATHON, OnRechargeMarathon);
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
            .OrderByDescending(static one =>
                (one.m_nNextCloseTime != 0, one.IsOpen(), (uint)Row(one.m_iAcivityID)!.nSortID, one.m_iAcivityID))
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
        EAT_GoldCard => new SYSActivityGoldCard(),
        EAT_YellowBattle => new SYSActivityYellowBattle(),
        EAT_LotteryStone => new SYSActivityLotteryStone(),
        EAT_ExtraReward => new SYSActivityExtraReward(),
        EAT_Accumulation => new SYSActivityAccumulation(),
        EAT_NormalRechargeBack => new SYSActivityNormalRechargeBack(),
        EAT_FirstRecharge => new SYSAcivityFirstRecharge(),
        EAT_Challenge => new SYSActivityChallenge(),
        EAT_Equipment => new SYSActivityEquipment(),
        EAT_TeamBattle => new SYSActivityTeamBattle(),
        EAT_ResProduce => new SYSActivityResProduce(),
        EAT_Jiuyan => new SYSActivityJiuyan(),
        EAT_FALottery or EAT_FALotteryPlus => new SYSFALottery(),
        _ => new SYSAcivityBase(),
    };

    public void JoinActivity(int iActivityID)
    {
        m_kCurActivity = iActivityID;
        GetAcivity(iActivityID)?.JoinIn();
    }

    public void OnJoinActivityCheckZhanli(int nActivityID)
    {
        if (!IsActivtiyOpen(nActivityID))
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("UI_Activity_JoinZhanli",
                GetAcivity(nActivityID)?.GetZhanliLimit() ?? UnknownPowerLimit));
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
}
