using Shared;
using static Shared.ECCRewardGroup;

namespace Client;

// Values that the screens show and check before they ask the server, which decides.
public partial class SYSCupCountrySystem
{
    private const int ValuesOfABattle = 5;
    private const int Unlimited = 10_000_000;
    private const int Whole = 100;

    private static readonly Dictionary<ECCRewardGroup, (string Name, string Picture)> _resources = new()
    {
        [E_CC_RG_TIE] = ("UI_CupCOuntry_Resource01", "UI/Icon/icon_stone_tex"),
        [E_CC_RG_MU] = ("UI_CupCOuntry_Resource02", "UI/Icon/icon_wood_tex"),
        [E_CC_RG_SHI] = ("UI_CupCOuntry_Resource03", "UI/Icon/icon_grain_tex"),
        [E_CC_RG_ATTACK_BINGLI] = ("UI_CupCOuntry_Resource05", "UI/WorldWar/CityItem/icon_attack_tex"),
        [E_CC_RG_DEFENCE_BINGLI] = ("UI_CupCOuntry_Resource06", "UI/WorldWar/CityItem/icon_defend_tex"),
        [E_CC_RG_BASE_BINGLI] = ("UI_CupCOuntry_Resource04", "UI/Icon/icon_troops_tex"),
    };

    // The names of the costs, in the order iron, wood, grain.
    private static readonly string[] _costs = ["UI_CupCountry_Tie", "UI_CupCountry_Mu", "UI_CupCountry_LC"];

    public int GetMaxBingliByZhanli(velmorprotocol.CCPlayer? player) =>
        player is null ? 0 : CountryWarRules.MostTroops(player.zhanli, player.ba_level, player.ba_rank);

    public int GetMaxBingli() => GetMaxBingliByZhanli(m_MyInfo);

    public int GetCreateTeamMinBingli() =>
        m_nCreateTeamMinBingli = m_nCreateTeamMinBingli == -1 ? GetMaxBingli() : m_nCreateTeamMinBingli;

    public void SetCreateTeamMinBingli(int nZhanLi) => m_nCreateTeamMinBingli = nZhanLi;

    /// <summary>Troops that a team's buff brings each member.</summary>
    public int GetBingliBuffParam(int nBuffId) =>
        nBuffId == E_TB_BINGLI ? CSVCupCountryTeamBuff.Instance().GetItem(nBuffId)?.nBuffParam1 ?? 0 : 0;

    public int GetZengBingLimit(ECupCountryCityBuff eType, int nCityId) =>
        CSVCupCountryCitys.Instance().GetItem(nCityId) is not { } city ? 0
            : eType == ECupCountryCityBuff.ECCCB_Attack ? city.nAttackZengyiMax : city.nDefenceZengyiMax;

    /// <summary>Iron, wood and grain that the country's cities bring the player in an hour.</summary>
    public int[] getGDP()
    {
        var sum = new int[CountryWarRules.Resources];
        var periods = 3600f / (GetCupCountryConf()?.nResourcePeriod ?? 3600);
        foreach (var city in findMyFactionCitys())
        {
            if (CSVCupCountryCitys.Instance().GetItem(city.csvID) is not { } row)
            {
                DebugEx.Log($"没有ID为{city.csvID}的城池");
                continue;
            }

            if (row.nResRate is not { Length: CountryWarRules.Resources })
            {
                return sum;
            }

            for (var kind = 0; kind < sum.Length; kind++)
            {
                sum[kind] += (int)(periods * row.nResRate[kind]);
            }
        }

        return sum;
    }

    public int GetResLimit(int nIndex) => FindRules()?.arrResMax.ElementAtOrDefault(nIndex) ?? 0;

    public int getBuyResCost(int stall) =>
        CountryWarRules.PackPrice(m_BuyResCost, stall, SYSInfoSystem.Instance().GetZhanliLevel());

    /// <summary>The grain of a raid.</summary>
    public int GetHarassingResources() => FindRules()?.nRaoxiCostBingli ?? 0;

    public int GetCurResources(ECCRewardGroup eType) => eType is E_CC_RG_TIE or E_CC_RG_MU or E_CC_RG_SHI
        ? GetCupCountryResource((int)eType)
        : m_MyInfo?.bingli ?? 0;

    public int GetCupCountryResource(int eType) => (ECCRewardGroup)eType switch
    {
        E_CC_RG_TIE or E_CC_RG_MU or E_CC_RG_SHI => m_MyInfo?.resource.At(eType - (int)E_CC_RG_TIE) ?? 0,
        E_CC_RG_BASE_BINGLI => m_MyInfo?.bingli ?? 0,
        _ => 0,
    };

    public string GetCupCountryResourceName(int eType) => eType < (int)E_CC_RG_TIE
        ? SYSInfoSystem.Instance().GetResourceName((ERewardType)eType, 0, 0, 0)
        : _resources.TryGetValue((ECCRewardGroup)eType, out var resource) ? ConstString.Lan(resource.Name) : "";

    public string GetCupCountryResourceTexName(int eType) => _resources.GetValueOrDefault((ECCRewardGroup)eType).Picture ?? "";

    /// <summary>What is short, or nothing.</summary>
    public string CheckCupCountryResource(int nNeedNum, int nType) => nType < (int)E_CC_RG_TIE
        ? SYSInfoSystem.Instance().CheckResource(nNeedNum, (ERewardType)nType, 0)
        : GetCupCountryResource(nType) >= nNeedNum ? ""
        : ConstString.LanFormat("UI_ResourceNotEnough", GetCupCountryResourceName(nType));

    public string GetNeedResourcesString(int[] res) =>
        string.Join(ConstString.Lan("Activity_Between"), res.Index().Where(static cost => cost.Item > 0)
            .Select(static cost => cost.Item + ConstString.Lan(_costs[cost.Index])));

    public CSVCupCountryJunjieConf.Item? getJunjieItem(int zhangong) => CSVCupCountryJunjieConf.Instance().RankOf(zhangong);

    public string getJunjie(int zhangong) => getJunjieItem(zhangong)?.strJunjie ?? "";

    public string GetMyJunJie() => getJunjie(m_MyInfo?.zhangong ?? 0);

    /// <summary>How far a merit is through its rank; the highest rank has no end.</summary>
    public int getExpPercent(int zhangong, out int thisLevelExp, out int nextLevelExp)
    {
        (thisLevelExp, nextLevelExp) = (zhangong, Unlimited);
        if (getJunjieItem(zhangong) is not { } rank)
        {
            return Whole;
        }

        var before = CSVCupCountryJunjieConf.Instance().GetItem(rank.id - 1)?.nExpValue ?? 0;
        (thisLevelExp, nextLevelExp) = (zhangong - before, rank.nExpValue - before);
        return CSVCupCountryJunjieConf.Instance().GetItem(rank.id + 1) is null ? Whole
            : nextLevelExp == 0 ? 0
            : thisLevelExp * Whole / nextLevelExp;
    }

    /// <summary>The first engine that the player owns.</summary>
    public int myselfOwnQixie() =>
        m_MyInfo?.qixies?.FindIndex(static count => count != 0) is { } own and >= 0 ? own : (int)eCCQixieType.E_CC_QX_COUNT;

    /// <summary>For each engine, and for all three: 1 when cities of the country strengthen it.</summary>
    public int[] findMyOwnQixieBuff()
    {
        var held = findMyFactionCitys().Select(static city => CSVCupCountryCitys.Instance().GetItem(city.csvID)?.nQixieType ?? 0)
            .ToHashSet();
        var engines = Enumerable.Range(0, CountryWarRules.Engines).Select(engine => held.Contains(engine) ? 1 : 0).ToList();
        return [.. engines, engines.Min()];
    }

    public string GetBuffDescription(int qixieID) => m_buffDescription.ElementAtOrDefault(qixieID) ?? "";

    public bool IsShanZeiFaction() => m_MyInfo is { faction: CC_FACTION_SHANZEI, isJoinedShanzei: true };

    /// <summary>A player who has booked robbers gets that price back when he joins others.</summary>
    public bool HasBookedRobbers() => m_MyInfo is { shanzeiJoinBookFaction: > 0 };

    public bool IsJoinShanzeiTeam() => m_MyInfo is { isJoinedShanzei: false, joinShanzeiCity: > 0 };

    public bool IsCanAllyRobber() => GetMyFactionState() == ECCMyFactionState.E_CC_MFS_NORMAL && m_kCCFactionInfo is { } country
        && getMyselfPlayerID() is var me && (country.king?.playerID == me || country.minister?.playerID == me);

    public bool IsAllyRobber(int nID) =>
        GetMyFactionState() == ECCMyFactionState.E_CC_MFS_NORMAL && m_kCCFactionInfo?.allyCitys?.Contains(nID) == true;

    /// <summary>The robbers have gathered: their attack is set.</summary>
    public bool IsRobberGatherd(int tarID)
    {
        if (findCityByCityID(tarID) is not { } city)
        {
            return false;
        }

        if (CSVCupCountryCitys.Instance().GetItem(tarID) is null)
        {
            DebugEx.LogError("CSVCupCountryCitys is null.");
            return false;
        }

        if (city.nextAttckTime < 0)
        {
            DebugEx.LogError($"city{tarID}nextAttckTime < 0");
            return false;
        }

        return city.nextAttckTime != 0;
    }

    public bool IsRobberGathering(int tarID) =>
        findCityByCityID(tarID) is { } city && (long)GetCCServerTime() < city.gatherEndTime;

    public bool IsRobberAttacking(int tarID) =>
        findCityByCityID(tarID) is { } city && (long)GetCCServerTime() is var now && now >= city.gatherEndTime
        && now <= city.szAttackEndTime;

    /// <summary>Robbers are on their way from their camp to the wall.</summary>
    public bool IsAttackBySZ(int nTarCityID) =>
        m_MoveTeamDict.Values.Any(team => team.fromCity == nTarCityID && team.tarCity == nTarCityID);

    public int GetCityEnemyNum(int nCityID) =>
        m_MoveTeamDict.Values.Count(team =>
            team.tarCity == nCityID && team.fromCity != nCityID && team.goTime < GetCCServerTime());

    public void SetZhanGongDoubled() => m_bEventZhangongDoubled = IsRunning(ECCEventKind.DoublesMerit);

    private bool IsRunning(ECCEventKind kind) => (m_focusEventInfo ?? []).Chunk(3)
        .Any(group => group is [var id, (int)ECCEventState.Running, _]
            && CSVCupCountryEvent.Instance().GetItem(id)?.nEventType == (int)kind);

    /// <summary>The names of the cities of the present event.</summary>
    public List<string>? getNowFocusEventCityIDList() =>
        m_nowFocusEventCityList is null ? null : [.. m_nowFocusEventCityList.Select(static id =>
            CSVCupCountryCitys.Instance().GetItem((int)id)?.strName).OfType<string>()];

    public CSVCupCountryFollowKingWill.Item? GetFollowKingWillItem(int nCount) =>
        CSVCupCountryFollowKingWill.Instance().TierOf(nCount);

    /// <summary>Why a declaration can't be sent, or nothing.</summary>
    public string OnCheckContent(string strName, int nLimit) =>
        CountryWarRules.HasForbiddenSign(strName) ? ConstString.Lan("UI_Guild_Content_Err01")
        : strName.Trim().Length == 0 || strName.Length > nLimit ? ConstString.LanFormat("UI_Guild_Content_Err02", nLimit)
        : SYSSensitiveWord.Instance().CheckSensitiveWord(strName) ? ConstString.Lan("UI_Guild_Content_Err03") : "";

    public Dictionary<int, CSVCupCountryServers.Item> GetCurSeasonServersDict() =>
        CSVCupCountryServers.Instance().OfSeason(getSeasonID());

    public CSVCupCountryServers.Item? GetCSVCupCountryServersItemByServerID(int nServerID)
    {
        if (GetCurSeasonServersDict().TryGetValue(nServerID, out var row))
        {
            return row;
        }

        DebugEx.LogError($"Server can not find ! SeasonID: {getSeasonID()} ServerID{nServerID}");
        return null;
    }

    public string GetServerName(int nServerId) => GetCSVCupCountryServersItemByServerID(nServerId)?.nServerName ?? "";

    /// <summary>1 for a defender of the present siege.</summary>
    public int GetMyselfSide() =>
        getMyselfPlayerID() is > 0 and var me && m_battleData?.tarCreatures?.Exists(man => man.playerId == me) == true ? 1 : 0;

    public int GetCreatureZhanli(int side, int playerId) => Fighter(side, playerId)?.zhanli ?? 0;

    public string GetCreatureName(int playerId, int side, int type, int index)
    {
        if (m_battleData is null || type >= (int)CCMiliType.CC_DLLMT_Yunti)
        {
            return "";
        }

        if (playerId >= 1)
        {
            return Fighter(side, playerId)?.playerName ?? "";
        }

        var name = GetFaction(side != 0 ? m_battleData.tarFaction : m_battleData.fromFaction)?.strName;
        return string.IsNullOrEmpty(name) ? ConstString.Lan("UI_CupCountry_ZhuShouJun") : name;
    }

    public bool IsBattleZhangongDouble() => m_battleData?.zhangongdouble ?? false;

    /// <summary>What a country saw of a city in its last battle there.</summary>
    public bool GetCityLastBattleInfo(
        List<int>? lastBattleInfo, int faction, out int lbDate, out int lbChengfang, out int lbTotalBingli, out int lbCreCnt)
    {
        var seen = (lastBattleInfo ?? []).Chunk(ValuesOfABattle)
            .FirstOrDefault(group => group.Length == ValuesOfABattle && group[0] == faction);
        (lbDate, lbChengfang, lbTotalBingli, lbCreCnt) = seen is null ? default : (seen[1], seen[2], seen[3], seen[4]);
        return seen is not null;
    }

    private velmorprotocol.CCBattleCreature? Fighter(int side, int playerId) =>
        (side == 0 ? m_battleData?.fromCreatures : m_battleData?.tarCreatures)?.Find(man => man.playerId == playerId);

    private void _initBuffDescription()
    {
        if (GetCupCountryConf() is not { } rules)
        {
            return;
        }

        var engines = Enumerable.Range(0, CountryWarRules.Engines)
            .Select(static engine => CSVCupCountryQixie.Instance().GetItem(engine)?.strName ?? "").ToList();
        foreach (var (engine, name) in engines.Index())
        {
            m_buffDescription[engine] = StringHelper.SafeStringFormat(rules.strBuff1Description, name,
                rules.arrQixieRate[engine]);
        }

        m_buffDescription[CountryWarRules.Engines] = StringHelper.SafeStringFormat(rules.strBuff4Description,
            [.. engines.SelectMany((name, engine) =>
                new object[] { name, rules.arrQixieRate[engine] + rules.arrQixieFinalRate[engine] })]);
    }
}
