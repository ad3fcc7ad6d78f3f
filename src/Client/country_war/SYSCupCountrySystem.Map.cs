using Engine;
using Shared;
using velmorprotocol;
using static Client.MessageName;
using static Shared.ProtocolType;

namespace Client;

// News of cities, marches and teams, and the season's stages.
public partial class SYSCupCountrySystem
{
    public MapDoor Door { get; } = new();

    /// <summary>The country still fights, or the player is a robber.</summary>
    private bool IsInWar => GetMyFactionState() is not (ECCMyFactionState.E_CC_MFS_DEAD or ECCMyFactionState.E_CC_MFS_JOINSZ);

    public void ReqQueryInfo() => Ask(new GameEvent(), CC_QUERY_INFO, getServerToClientProtocolType(CC_QUERY_INFO));

    public void ReqCloseUI() => Order(CC_CLOSE_UI);

    /// <summary>Rides to a city of the player's own country. Robbers can go straight to any of theirs.</summary>
    public void ReqGoSelfCity(int cityID, bool isShanZeiMove)
    {
        var way = m_MyInfo is null ? null : isShanZeiMove ? [cityID] : SearchPath(m_MyInfo.city, cityID);
        if (way is not { Count: > 0 })
        {
            UIManager.Instance().ShowMessageUI(ConstString.Lan("UI_CupCountry_CannotGo"), MessageBoxType.Normal);
            return;
        }

        Order(CC_GO_SELF_CITY, [.. way]);
    }

    /// <param name="nTeamId">0 for a new team.</param>
    public void ReqJoinTeam(int nQiXieID, int nTeamId, int nCityID, int nMinZhanLi) =>
        Order(CC_JOIN_TEAM, nQiXieID, nTeamId, nCityID, nMinZhanLi);

    public void OnReqKickMember(int nPlayerID) => Order(CC_KICK_TEAM_MEMBER, nPlayerID);

    public void OnReqQuitTeam(int nPlayerID) => Order(CC_KICK_TEAM_MEMBER, nPlayerID);

    public void QuerySelfFactionTeamsFromCity(int fromCityID, int nTargetId) => Order(CC_QUERY_CITY_TEAMS, fromCityID, nTargetId);

    public void OnReqSelectBuff(int nId) => Order(CC_BUY_BUFF, nId);

    public void ReqImmediatelyAttack() => OrderAndWait(CC_TEAM_GO_NOW);

    public void ReqModifyQixie(int qixieID) => Order(CC_MODIFY_QIXIE, qixieID);

    public void OnReqCityBuff(int nCityId) => Order(CC_INFO_CITY_QUERY, nCityId);

    /// <summary>Plants the flag of the player's guild, which calls its people to a city at a time of the day.</summary>
    public void PlantFlag(int nCityID, int nHour, int nMinute) => Order(CC_PLANT_FLAG, nCityID, (nHour * 60) + nMinute);

    /// <summary>The guilds of the country that gather at a city.</summary>
    public CCGuildFlags FlagsOn(int nCityID) =>
        new() { guildFlag = [.. (m_kGuildFlags?.guildFlag ?? []).Where(flag => flag.cityId == nCityID)] };

    public void OnCloseAskUI() => UIManager.Instance().OnCloseConfirmAskUI();

    public void EnterCupcountryScene(bool needSave)
    {
        // The map may ask for its state again.
        if (Game.Instance() is { } game && game.GetCurScene() != ELevel.LVL_CupCountry)
        {
            AudioPlayer.Stop(AUDIO_TYPE.AT_SCENE_BGM);
            game.LoadScene(ELevel.LVL_CupCountry, true, false, 0);
        }
    }

    public void updateCity(CCCity? city)
    {
        if (city is null || !m_CitysDict.TryGetValue(city.csvID, out var before))
        {
            return;
        }

        var owner = before.faction;
        m_CitysDict[city.csvID] = city;
        MessageHelper.Broadcast(MN_CC_UpdateCity, city);
        MessageHelper.Broadcast(MN_CC_RefreshRobberDetail);
        if (owner != city.faction)
        {
            // The banner's screen may look for ways, so they are there first.
            _initPathFinder(m_CitysDict.Count);
            MessageHelper.Broadcast(MN_CC_CityFactionChangeWarning, new List<int> { city.csvID, city.faction, owner });
        }
    }

    private void ListenToMap()
    {
        Hear<CCGroupInfo>(CC_QUERY_INFO, OnRecQueryInfo);
        Hear<GameEvent>(CC_GO_SELF_CITY, OnRecGoSelfCity);
        Hear<CCMoveTeam>(CC_CREATE_TEAM, OnRecCreateTeam);
        Hear<CCMoveTeam>(CC_JOIN_TEAM, OnRecJoinTeam);
        Hear<CCDisbandTeam>(CC_DISBAND_TEAM, OnRecDisbandTeam);
        Hear<CCCity>(CC_SYNC_CITY, OnRecSyncCity);
        Hear<GameEvent>(CC_JOIN_GROUP, OnRecJoinGroup);
        Hear<GameEvent>(CC_BATTLE_FINISH, OnRecBattleFinish);
        Hear<GameEvent>(CC_UPDATE_SEASON_STATE, OnRecUpdateSeasonState);
        Hear<GameEvent>(CC_PERIOD_ADD_SZ, OnRecPeriodAddSZ);
        Hear<CCBattleData>(CC_NEW_BATTLE, OnFight);
        Hear<CCGuildFlags>(CC_GUILD_FLAGS, OnGuildFlags);
        Hear<GameEvent>(CC_FACTION_OUT, OnRecFactionOut);
        Hear<GameEvent>(CC_KICK_TEAM_MEMBER, OnRecKickMember);
        Hear<CCGroupInfo>(CC_QUERY_CITY_TEAMS, OnRecCityTeams);
        Hear<CCMoveTeam>(CC_BUY_BUFF, OnRecSelectBuff);
        Hear<GameEvent>(CC_INFO_CITY_QUERY, OnRecCityInfo);
        Hear<GameEvent>(CC_TEAM_GO_NOW, OnRecGoNow);
        Hear<GameEvent>(CC_MODIFY_QIXIE, OnRecModifyQixie);
    }

    private void OnRecQueryInfo(CCGroupInfo snapshot)
    {
        _initCitysDict(snapshot);
        m_MyInfo = snapshot.selfInfo ?? m_MyInfo;
        m_MoveTeamDict = (snapshot.teams ?? []).ToDictionary(static team => team.teamId);
        m_kListRaoxi = snapshot.raoxiList ?? [];
        (m_winFaction, m_rewardInfo, m_kAutoBingliData) = (snapshot.winFaction, snapshot.rewardInfo, snapshot.autoBuyBingli);
        if (Door.Opens())
        {
            EnterCupcountryScene(false);
        }
        else
        {
            ReqCloseUI();
        }

        m_initOver = true;
    }

    private void _initCitysDict(CCGroupInfo snapshot)
    {
        if (snapshot.citys is { Count: > 0 } cities)
        {
            m_CitysDict.Clear();
            cities.ForEach(city => m_CitysDict[city.csvID] = city);
        }
    }

    private void OnRecGoSelfCity(GameEvent news)
    {
        if (!m_initOver || !IsInWar
            || news.intparam is not [var from, var to, _, var player, var fromTroops, var fromCount, var toTroops,
                var toCount, ..]
            || news.strparam is not [var name, ..])
        {
            return;
        }

        if (player == getMyselfPlayerID())
        {
            m_MyInfo?.city = to;
        }
        else if (goToMyFactionCity(from, to, out var way))
        {
            MessageHelper.Broadcast(MN_CC_OtherPlayerMove, new CCGoSelfCityModel
            {
                m_kPlayerID = player,
                m_kPlayerName = name,
                m_kMovePointList = way,
                m_kGoSelfCityGoTime = FrameTime.RealNow,
            });
        }
        else
        {
            DebugEx.LogError($"无法取到cityID{from}至cityID{to}的路径点");
            return;
        }

        foreach (var (id, troops, count) in new[] { (from, fromTroops, fromCount), (to, toTroops, toCount) })
        {
            if (findCityByCityID(id) is not { } city)
            {
                return;
            }

            (city.totalZhanli, city.playerCnt) = (troops, count);
            MessageHelper.Broadcast(MN_CC_UpdateCity, city);
        }
    }

    private void OnRecCreateTeam(CCMoveTeam team)
    {
        if (m_initOver && m_MoveTeamDict.TryAdd(team.teamId, team))
        {
            MessageHelper.Broadcast(MN_CC_FightTeamNew, team);
        }
    }

    private void OnRecJoinTeam(CCMoveTeam team)
    {
        if (!m_initOver)
        {
            return;
        }

        m_MoveTeamDict[team.teamId] = team;
        if (team.players is not { Count: > 0 })
        {
            return;
        }

        if (team.fromCity != team.tarCity || team.faction == CC_FACTION_SHANZEI)
        {
            m_kPrebattleData = new CCPrebattleData(team.tarCity, findCityFactionIDByCityID(team.tarCity), findMyOwnQixieBuff());
        }

        MessageHelper.Broadcast(MN_CC_FightTeamInit, team);
    }

    private void OnRecDisbandTeam(CCDisbandTeam end)
    {
        if (!m_initOver)
        {
            return;
        }

        if (end.teamId > 0 && m_MoveTeamDict.Remove(end.teamId))
        {
            MessageHelper.Broadcast(MN_CC_DisbandTeam, end);
        }

        updateCity(end.city);
    }

    private void OnRecCityTeams(CCGroupInfo answer)
    {
        answer.teams?.ForEach(team => m_MoveTeamDict[team.teamId] = team);
        MessageHelper.Broadcast(MN_CC_RefreshTeamlist);
    }

    private void OnRecKickMember(GameEvent news)
    {
        if (news.intparam is [var id, var player, ..] && findMoveTeamByTeamID(id) is { players: { } members }
            && members.RemoveAll(member => member.playerID == player) > 0)
        {
            MessageHelper.Broadcast(MN_CC_KICKMEMBER, id, player, news.eventtype);
        }
    }

    private void OnRecSelectBuff(CCMoveTeam news)
    {
        if (findMoveTeamByTeamID(news.teamId) is { } team)
        {
            (team.buffID, team.reachTime) = (news.buffID, news.reachTime);
            if (findTeammateByPlayerID(getMyselfPlayerID()) is { } me)
            {
                MessageHelper.Broadcast(MN_CC_FightTeamUpdate, me);
            }
        }
    }

    private void OnRecModifyQixie(GameEvent news)
    {
        if (m_initOver && news.intparam is [var player, var engine, ..] && findTeammateByPlayerID(player) is { } member)
        {
            member.equipQixie = engine;
            MessageHelper.Broadcast(MN_CC_FightTeamUpdate, member);
        }
    }

    private void OnRecGoNow(GameEvent news)
    {
        if (m_initOver && news.intparam is [var id, var leaves, var arrives, ..] && findMoveTeamByTeamID(id) is { } team)
        {
            (team.goTime, team.reachTime) = ((uint)leaves, (uint)arrives);
            MessageHelper.Broadcast(MN_CC_TEAMGONOW, id);
        }
    }

    private void OnRecJoinGroup(GameEvent news)
    {
        if (m_initOver && IsInWar && news.intparam is [var player, var id, var power] && power > 0
            && player != getMyselfPlayerID() && findCityByCityID(id) is { } city)
        {
            (city.playerCnt, city.totalZhanli) = (city.playerCnt + 1, city.totalZhanli + power);
            MessageHelper.Broadcast(MN_CC_UpdateCity, city);
        }
    }

    private void OnRecSyncCity(CCCity city)
    {
        if (m_initOver)
        {
            updateCity(city);
        }
    }

    private void OnRecCityInfo(GameEvent answer)
    {
        if (answer.intparam is not [not 0 and var id, _, ..])
        {
            return;
        }

        MessageHelper.Broadcast(MN_CC_CityBuff, answer);
        if (answer.uintparam is [var wall, var pending, var attack, ..] && findCityByCityID(id) is { } city)
        {
            (city.chengfang, city.chengfangPend, city.nextAttckTime) = ((int)wall, (int)pending, (int)attack);
            updateCity(city);
        }
    }

    private void OnRecPeriodAddSZ(GameEvent news)
    {
        if (m_initOver && m_MyInfo is not null && news.intparam is [var id, var robbers, ..] && findCityByCityID(id) is { } city)
        {
            city.shanzei = robbers;
            MessageHelper.Broadcast(MN_CC_UpdateCity, city);
        }
    }

    private void OnRecUpdateSeasonState(GameEvent news)
    {
        if (news.intparam is [var season, var stage, var date, var now])
        {
            if (stage < m_countryData.m_kStageID)
            {
                ForgetLastSeason();
            }

            updateSeasonInfo(season, stage, date, now);
            MessageHelper.Broadcast(MN_CC_SeasonSwitch);
        }
    }

    private void OnFight(CCBattleData siege)
    {
        if (Game.Instance() is { } game && game.GetCurScene() == ELevel.LVL_CupCountry)
        {
            (m_battleData, m_nKingWillCount, m_enginesBefore) = (siege, m_MyInfo?.followKingWillCount ?? 0, m_MyInfo?.qixies);
            game.LoadCupCountryBattleScene(siege);
        }
    }

    private void OnGuildFlags(CCGuildFlags flags)
    {
        m_kGuildFlags = flags;
        MessageHelper.Broadcast(MN_CC_ShowGuildFlags);
    }

    private void OnRecBattleFinish(GameEvent news)
    {
        if (m_initOver)
        {
            ReqQueryFinalRewardInfo();
        }
    }

    private void OnRecFactionOut(GameEvent news)
    {
        if (!m_initOver || news.intparam is not [var fallen, var winner, _] || GetFaction(fallen) is not { } country
            || GetFaction(winner) is not { } by)
        {
            return;
        }

        var (name, killer) = (StringHelper.GetRgbaTextStr(country.strName, country.nTextColor, true),
            StringHelper.GetRgbaTextStr(by.strName, by.nTextColor, true));
        if (fallen == getMyselfFaction())
        {
            KillerName = killer;
            MessageHelper.Broadcast(MN_CC_YOURFACTIONDEAD,
                StringHelper.SafeStringFormat(ConstString.Lan("UI_CupCountry_YourNationDead"), killer));
        }
        else
        {
            MessageHelper.Broadcast(MN_CC_OTHERFACTIONDEAD,
                StringHelper.SafeStringFormat(ConstString.Lan("UI_CupCountry_DeadNation"), name, killer));
        }
    }
}
