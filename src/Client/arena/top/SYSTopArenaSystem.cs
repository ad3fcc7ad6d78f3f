using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The top arena as the server last told it. The script "system_toparena" gets all of its messages, too.</summary>
public class SYSTopArenaSystem : Singleton<SYSTopArenaSystem>
{
    private const string Script = "system_toparena";
    private const int TroopsLookedAt = 5;

    public SCTopList? kSCTopList = new();
    public SCTopList? kSCTopList_Last;
    public SCTopArena? kSCTopArena;
    public ETopArenaBuzhenMode m_eBuzhenMode;

    /// <summary>The plan that was in use before the formation changed to the defence plan.</summary>
    public int m_nLastBuduiPlan;

    /// <summary>The settings of the region that the game was made for.</summary>
    internal static CSVTopArenaConf.Item? Region =>
        CSVTopArenaConf.Instance().GetItem(UT_IniConfigSystem.Instance().GetIntValue("Misc", "RegionID", 0));

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    public void Init() => MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_TOPARENA, OnRecieveTopArenaAsset);

    public void Exit() => MessageDispatcher.Instance().UnRegeditMsgFunc((int)ProtocolType.SC_TOPARENA, OnRecieveTopArenaAsset);

    public void OnRecieveTopArenaAsset(int iMsgType, Stream kStream)
    {
        kSCTopArena = NetReciever.DeserializeResetPosition<SCTopArena>(kStream, true);
        if (kSCTopArena is not null)
        {
            ScriptMgr.Instance().CallLuaFunction(Script, "on_recv_toparena_info", kSCTopArena);
            PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_TopArenaAesst);
        }
    }

    public SCTopArena? GetSCTopArenaData() => kSCTopArena;

    // There is no state before the first answer.
    public int GetCurBattleChance() => kSCTopArena?.iBattleChance ?? 0;

    public int GetCurChanceBuyCount() => kSCTopArena?.iChanceBuyCount ?? 0;

    public bool GetIsNewSeason() => kSCTopArena?.bIsNewSeason ?? false;

    public int Get_Max_TopArena_Count() => Region?.nMaxBattleChance ?? 0;

    public void ReqInfo() => Request(ETopArenaOp.ETA_INFO);

    public void ReqFindTarget()
    {
        if (SYSInfoSystem.Instance().CheckResource(1, ERewardType.RG_NORMAL, (int)ENormalRewardType.RNT_TOPARENA_CHANCE)
            is { Length: > 0 } lack)
        {
            SYSInfoSystem.Toast(lack);
        }
        else if (!SYSBuzhen.Instance().AsksBeforeOther(ReqFindTarget))
        {
            Request(ETopArenaOp.ETA_FIND_TARGET);
        }
    }

    public void ReqDoBattle() => Request(ETopArenaOp.ETA_DO_BATTLE);

    public void ReqGetReward(int nType, int nLevel) =>
        Send(new GameEvent { eventtype = (int)ETopArenaOp.ETA_GET_REWARD, intparam = [nType, nLevel] }, ProtocolType.CS_TOPARENA);

    public void ReqCancelBattle() => Request(ETopArenaOp.ETA_CANCEL_BATTLE);

    public void ReqReadRecord() => Request(ETopArenaOp.ETA_READ_RECORD);

    public void ReqBuyChance()
    {
        if (Region is not { } region)
        {
            return;
        }

        var lack = SYSInfoSystem.Instance().GetMoney() < region.nBuyChancePrice ? "MoneyNotEnough"
            : GetCurBattleChance() >= region.nMaxBattleChance ? "UI_TopArena08"
            : GetCurChanceBuyCount() >= region.nBuyChanceMaxTime ? "UI_TopArena09"
            : null;
        if (lack is null)
        {
            Request(ETopArenaOp.ETA_BUY_CHANCE);
        }
        else
        {
            SYSInfoSystem.ToastKey(lack);
        }
    }

    public void ReqHaveOpenNewSeasonNotify() => Request(ETopArenaOp.ETA_OPEN_UI);

    public void ReqRankingListData() => SYSRankingSystem.Instance().RequestUpdate((int)ERankType.ERT_TopArena);

    public void ReqRankingListData_Last() => SYSRankingSystem.Instance().RequestUpdate((int)ERankType.ERT_TopArena_Last);

    public void ReqRankingListData_All()
    {
        ReqRankingListData_Last();
        ReqRankingListData();
    }

    public void SetRankingListData(SCTopList? kList)
    {
        kSCTopList = kList;
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_TopArenaRankingList);
    }

    public void SetRankingListData_Last(SCTopList? kList)
    {
        kSCTopList_Last = kList;
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_TopArenaRankingList_Last);
    }

    public SCTopList? GetRankingListData() => kSCTopList;

    public SCTopList? GetRankingListData_Last() => kSCTopList_Last;

    public CSVTopArenaTitle.Item? GetCSVTopArenaTitleItemByScore(int nScore) => TopArenaRules.TitleOf(nScore);

    public string GetTopArenaTitleForRich(int nRatio) => CSVTopArenaJifenRichRatio.Instance().m_kItems.Values
        .Where(row => row.nRatio == nRatio).Select(static row => TopArenaRules.TitleOf(row.nJiFen)?.strName)
        .FirstOrDefault(static name => name is not null) ?? "";

    public int GetGodWarriorThemeCount() =>
        CSVTopArenaGodWarrior.Instance().m_kItems.Values.DistinctBy(static row => row.nTheme).Count();

    public string GetSeasonTime() => kSCTopArena is { iSeasonId: not 0 } state
        ? SeasonTexts.Running(state.uiSeasonEndTime, (Region?.nPeriod ?? 0) * 86400L)
        : SeasonTexts.Opening(Region?.strOpenTime);

    /// <summary>A negative value gives its 32 digits.</summary>
    public string ConvertBinaryToString(int iRewardRecord) => Convert.ToString(iRewardRecord, 2);

    public int GetActiveRewardProgresses(int iRewardRecord) => Math.Max(0, ConvertBinaryToString(iRewardRecord).Length - 1);

    /// <summary>In percent, what the season adds to its generals.</summary>
    public string GetFavour() => Favoured().Select(static row => row.strAttrUp).FirstOrDefault("0");

    public List<int> GetFavouredCards() => Favoured().ConvertAll(static row => row.nCard);

    public bool HasNotice() => HasNewRecords() || HasRewards();

    public bool HasNewRecords() => kSCTopArena?.kTopArenaRecord?.Exists(static record => !record.bIsRead) == true;

    /// <summary>Something was earned and not taken yet.</summary>
    public bool HasRewards() => HasRewardsOf(ETopArenaReward.Title) || HasRewardsOf(ETopArenaReward.Advance);

    public bool HasRewardsOf(ETopArenaReward kind) => kSCTopArena is { } state
        && CSVTopArenaReward.Instance().m_kItems.Values.Any(row => row.nType == (int)kind && kind switch
        {
            ETopArenaReward.Title => (state.iRiseReward & (1 << row.nLevel)) == 0
                && TopArenaRules.TitleOf(state.iMaxScore)?.id >= row.nCond,
            ETopArenaReward.Advance => state.iStageRewardLevels?.Contains(row.nLevel) != true
                && state.iHistoryMaxScore >= row.nCond,
            _ => false,
        });

    /// <summary>The number of the player's own picture.</summary>
    public int GetFigure() => PlayerData.Instance().GetCharAvatarID();

    public ETopArenaBuzhenMode GetBuzhenMode() => m_eBuzhenMode;

    public void SetBuzhenMode(ETopArenaBuzhenMode eMode) => m_eBuzhenMode = eMode;

    public void SetBuzhenMode(int nMode) => m_eBuzhenMode = (ETopArenaBuzhenMode)nMode;

    public int GetLastBuduiPlan() => m_nLastBuduiPlan;

    public void SetLastBuduiPlan(int nPlan) => m_nLastBuduiPlan = nPlan;

    public int GetUsingDefendPlanIndex() => Army.GetDefendPlanIndex(EBattleType.EBT_TopArena);

    /// <summary>Prepares a defence plan that has no commander: the server does so when the plan comes into use.</summary>
    public void InitDefendTroop()
    {
        var (inUse, defence) = (Army.GetUsingPlan(), GetUsingDefendPlanIndex());
        if (Army.GetTroopData(defence) is { } plan
            && !(plan.troops ?? []).Take(TroopsLookedAt)
                .Any(static troop => troop.commandercardguid != SYSCardSystem.INVALID_GUID))
        {
            Army.OnReqChangePlan(defence);
            Army.OnReqChangePlan(inUse);
        }
    }

    /// <summary>The plan that comes into use next is only lent, so that it can be arranged.</summary>
    public void ReqArrangeDefence() => Send(
        new GameEvent { eventtype = (int)ProtocolType.CS_BUZHEN_TYPE, uintparam = [(uint)EBattleType.EBT_TopArena] },
        ProtocolType.CS_BUZHEN_TYPE);

    public void SetCitySound()
    {
        switch (SYSSceneHelp.Instance().GetCurDaySceneID(Game.Instance()!.GetCurScene()))
        {
            case ELevel.LVL_Town:
                AudioPlayer.PlayExternal(AUDIO_TYPE.AT_SCENE_BGM, "Audio/City/cityBG/city03", true, 1, null);
                break;
            case ELevel.LVL_Junying:
                AudioPlayer.PlayExternal(AUDIO_TYPE.AT_SCENE_BGM, "Audio/City/cityBG/city02", true, 1, null);
                break;
            default:
                AudioPlayer.Play(AUDIO_TYPE.AT_SCENE_BGM, "Audio/cityBG/city01", true, 0.5f, null);
                break;
        }
    }

    private List<CSVTopArenaGodWarrior.Item> Favoured() =>
        Region is { } region ? TopArenaRules.Favoured(region, kSCTopArena?.iSeasonId ?? 0) : [];

    private static void Request(ETopArenaOp operation) =>
        Send(new GameEvent { eventtype = (int)operation }, ProtocolType.CS_TOPARENA);
}
