using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using TVG;
using velmorprotocol;
using Widgets;

namespace Client;

// The player's own and all other teams on their ways, and the arrows of those that will go.
public partial class UICupCountry
{
    private const int Places = 50;
    private const int OwnPlace = 0;
    private const int AgainstRobbers = -1;
    private const int BuffBearer = 3;
    private const float SoldierSize = 4;
    private const float SoldierSizeWithBuff = 6;
    private const float ArrowShorter = 20;

    /// <summary>Many march at once, and the map's music goes on.</summary>
    private const float TeamLoudness = .4f;

    [Layout(Optional = true)]
    public Vector3[] m_moveTeamSoldiersOffset = [new(0, 0, 0), new(6, 0, -4), new(0, 0, -6), new(1.2f, 0, -6), new(-2.5f, 0, -9)];

    [Layout] public UICupCountryFight m_kPreparation;

    public readonly CCTeamModel?[] m_teamModels = new CCTeamModel?[Places];
    private readonly Dictionary<int, CCMoveTeam> m_moveTeamDict = [];
    private readonly Dictionary<string, UICupCountryFightArrow> m_arrowDict = [];
    private int m_MoveTeamSoldiersCount;

    /// <summary>The player's own team, once its members' list has been filled.</summary>
    private CCMoveTeam? m_kMoveTeamInfo;

    public void addInMoveTeamDict(CCMoveTeam team)
    {
        m_moveTeamDict[team.teamId] = team;
        if (team.teamId == War.findSelfTeam()?.teamId)
        {
            InitFightPanel();
            if (m_kFightPanel.OrNull() is not { Owner.Active: true })
            {
                OnInitTeammateInfo(team);
            }
        }

        if (team.faction == War.getMyselfFaction() && team.fromCity != team.tarCity && team.goTime > War.GetCCServerTime())
        {
            AddArrow(team);
        }
    }

    public void OnInitTeammateInfo(CCMoveTeam team)
    {
        if (War.findTeammateByPlayerID(team, War.getMyselfPlayerID()) is null)
        {
            return;
        }

        InitFightPanel();
        InitMemberPanel();
        var isNew = m_kMoveTeamInfo?.teamId != team.teamId;
        if (isNew && team.goTime < War.GetCCServerTime())
        {
            return;
        }

        // Once closed it stays closed, whoever else joins.
        m_kMoveTeamInfo = team;
        m_kFightPanel.OrNull()?.Owner.SetActive(false);
        m_kMemberPanel.OrNull()?.SetData(team, isNew);
        if (isNew)
        {
            m_kPreparation.OnCloseUI();
        }
    }

    public void InitFightPanel() =>
        m_kFightPanel = m_kFightPanel.OrNull() ?? LoadPanel<UICupCountryTeamList>("Prefab/UI_CupCountry_TeamList_Prefab", 3);

    public void InitMemberPanel()
    {
        if (m_kMemberPanel == null
            && LoadPanel<UICupCountryMemberList>("Prefab/UI_CupCountry_TeamMember_Prefab", 3) is { } members)
        {
            m_kMemberPanel = members;
            UIEventListener.Get(members.m_kBtnClose).onClick += _ => ShowPreparation();
        }
    }

    // Whoever has seen his team looks at the map again, and still knows when it leaves.
    private void ShowPreparation()
    {
        if (War.findSelfTeam() is { } team && WarUI.Until(team.goTime) > 0)
        {
            ClearMap();
            m_kPreparation.Owner.SetActive(true);
            m_kPreparation.InitTeammateInfo(team);
        }
    }

    public void _updateAddInTeamModels()
    {
        var now = War.GetCCServerTime();
        foreach (var team in m_moveTeamDict.Values.Select(static team => War.findMoveTeamByTeamID(team.teamId) ?? team)
            .Where(team => team.goTime < now).ToList())
        {
            var isMine = team.teamId == War.findSelfTeam()?.teamId;
            if (isMine)
            {
                SYSInfoSystem.Instance().AddGuideNotice(Messenger, ConstString.Lan("UI_CupCountry_Postman"),
                    ConstString.Lan("UI_CupCountry_MoveTeamGo"), "");
                WarUI.SayOne("Audio/CupCountry/voice/fight/cc_fight0", 3);
            }

            addMoveTeamModel(team, isMine);
            m_moveTeamDict.Remove(team.teamId);
        }
    }

    public void addMoveTeamModel(CCMoveTeam team, bool isMyTeam)
    {
        removeFightArrow(team.fromCity, team.tarCity, team.teamId);
        if (FreePlace(isMyTeam) is not { } place)
        {
            return;
        }

        var model = new CCTeamModel
        {
            m_kTeamID = team.teamId,
            m_kTeamFaction = team.faction,
            fromCityID = team.fromCity,
            tarCityID = team.tarCity,
            m_nBuffId = team.buffID,
            m_kPathPointList = team.fromCity == team.tarCity
                ? War.getPathList(WayToCamp(team), m_moveTeamSoldiersOffset)
                : War.getPathList(team.fromCity, team.tarCity, m_moveTeamSoldiersOffset) ?? [],
        };
        Time(model, team.goTime, team.reachTime);
        if (!Muster(model, place, "Soldier/qiangbing_1_Prefab", m_MoveTeamSoldiersCount, "MoveTeamPrefab"))
        {
            return;
        }

        if (team.buffID > 0 && model.m_kTeamModels.Length > BuffBearer)
        {
            m_kPanelBuffMrg.AddBuff(new BuffItem
            {
                m_nMainIndex = place,
                m_nIndex = BuffBearer,
                m_kTeam = model.m_kTeamModels[BuffBearer],
                m_nBuffId = team.buffID,
            });
        }

        Sound(model.m_kTeamModels[0], "Audio/CupCountry/effect/StartedToFight");
    }

    public void _updateTeamModels()
    {
        foreach (var (place, model) in m_teamModels.Index())
        {
            if (model is not null)
            {
                Walk(model, place);
            }
        }
    }

    /// <summary>Where a part of the way ends: on which piece of it, and how far along that.</summary>
    public bool getNowPointAndDistanceByPercent(float percent, CCTeamModel? model, out int point, out float distance)
    {
        (point, distance) = (0, 0);
        var rest = (model?.m_kPathDistance ?? 0) * percent;
        foreach (var (piece, length) in (model?.m_kPathDistances ?? []).Index())
        {
            rest -= length;
            if (rest <= 0)
            {
                (point, distance) = (piece, rest + length);
                return true;
            }
        }

        return false;
    }

    public void removeMoveTeamModel(int id)
    {
        m_moveTeamDict.Remove(id);
        var place = Array.FindIndex(m_teamModels, model => model?.m_kTeamID == id);
        if (place >= 0)
        {
            Dismiss(place);
        }
    }

    public void removeFightArrow(int from, int to, int id)
    {
        var key = $"{from},{to}";
        if (!m_arrowDict.TryGetValue(key, out var arrow))
        {
            return;
        }

        if (arrow != null)
        {
            arrow.m_kMoveTeamIDList.Remove(id);
            if (arrow.m_kMoveTeamIDList.Count > 0)
            {
                return;
            }

            Scenes.Destroy(arrow.Owner);
        }

        m_arrowDict.Remove(key);
    }

    public void OnAttacked(CCDisbandTeam disbandTeam)
    {
        if (disbandTeam.city is not { } city)
        {
            return;
        }

        if (m_moveTeamDict.TryGetValue(disbandTeam.teamId, out var waiting))
        {
            removeFightArrow(waiting.fromCity, waiting.tarCity, waiting.teamId);
        }

        if (m_kMoveTeamInfo?.teamId == disbandTeam.teamId)
        {
            SayWhy(m_kMoveTeamInfo, disbandTeam, city);
            m_kFightPanel.OrNull()?.Owner.SetActive(false);
            m_kMemberPanel.OrNull()?.Owner.SetActive(false);
            m_kMoveTeamInfo = null;
        }

        removeMoveTeamModel(disbandTeam.teamId);
        TellOfDefence(disbandTeam, city);
    }

    // Whoever waited for a fight that won't come hears what has become of it.
    private static void SayWhy(CCMoveTeam team, CCDisbandTeam end, CCCity target)
    {
        if (end.reason == (int)ECCTeamEnd.CityLost)
        {
            WarUI.Notice("War_TeamScattered");
        }
        else if (end.reason == (int)ECCTeamEnd.Dissolved && target.faction == team.faction)
        {
            WarUI.Notice("War_TeamMovesIn", War.GetCityName(target.csvID));
        }
        else if (end.reason == (int)ECCTeamEnd.Dissolved && team.creatorID != War.getMyselfPlayerID())
        {
            WarUI.Notice("War_TeamCalledOff", team.creatorName ?? "");
        }
    }

    /// <summary>The player's troop goes from the city to the robbers' camp.</summary>
    public void addDefeatRobberModel(int cityId)
    {
        var now = (uint)War.GetCCServerTime();
        var troop = new CCMoveTeam
        {
            teamId = AgainstRobbers,
            fromCity = cityId,
            tarCity = cityId,
            faction = War.getMyselfFaction(),
            goTime = now,
        };
        troop.reachTime = now + (uint)SYSCupCountrySystem.MoveRobberCost;
        addMoveTeamModel(troop, true);
    }

    public void OnShowRobberRewardsUI(int[]? info)
    {
        if (info is not [var kind, ..])
        {
            WarUI.Box("UI_CupCountry_RobberFightSlow");
            return;
        }

        War.ReqFocusEventInfo();
        if (kind == (int)ECCRobberActionType.E_CC_RAT_ATTACK)
        {
            addDefeatRobberModel(War.getMyselfCityID());
        }

        RunRoutine(ShowRewardsLater(info));
    }

    private IEnumerator ShowRewardsLater(int[] info)
    {
        yield return new WaitSeconds(SYSCupCountrySystem.MoveRobberCost);
        m_kRobberRewardsScript.Owner.SetActive(true);
        m_kRobberRewardsScript.SetData(info);
    }

    private void ShowOwnTeam()
    {
        if (War.findSelfTeam() is { } team)
        {
            // The list of all members takes the place of the small one.
            m_kPreparation.OnCloseUI();
            InitMemberPanel();
            m_kMemberPanel.OrNull()?.SetData(team, true);
        }
    }

    private void AddArrow(CCMoveTeam team)
    {
        var key = $"{team.fromCity},{team.tarCity}";
        if (!m_arrowDict.TryGetValue(key, out var arrow) || arrow == null)
        {
            if (LoadThing("Battlefield/Arrow")?.Get<UICupCountryFightArrow>() is not { } made)
            {
                return;
            }

            var (from, to) = (War.findCityBuildingByCityID(team.fromCity), War.findCityBuildingByCityID(team.tarCity));
            made.Transform.Position = (from + to) / 2;
            made.Transform.LookAt(to);
            made.SetData(Vector3.Distance(from, to) - ArrowShorter, 20, 1);
            m_arrowDict[key] = arrow = made;
        }

        if (!arrow.m_kMoveTeamIDList.Contains(team.teamId))
        {
            arrow.m_kMoveTeamIDList.Add(team.teamId);
        }
    }

    // The player's own place is always free; the others' may all be taken.
    private int? FreePlace(bool isMine)
    {
        if (isMine)
        {
            Dismiss(OwnPlace);
            return OwnPlace;
        }

        return Array.FindIndex(m_teamModels, OwnPlace + 1, static model => model is null) is var free and > 0 ? free : null;
    }

    // Robbers come from their camp, everybody else goes there.
    private static List<Vector3> WayToCamp(CCMoveTeam team)
    {
        var (city, camp) = (War.findCityBuildingByCityID(team.tarCity),
            War.getVector3(CSVCupCountryCitys.Instance().GetItem(team.tarCity)?.strShanzeiPos ?? "0|0|0"));
        return team.faction == SYSCupCountrySystem.CC_FACTION_SHANZEI ? [camp, city] : [city, camp];
    }

    private static void Time(CCTeamModel model, long leaves, long arrives)
    {
        var way = model.m_kPathPointList.FirstOrDefault() ?? [];
        model.m_kPathDistances = [.. way.Zip(way.Skip(1), Vector3.Distance)];
        model.m_kPathDistance = model.m_kPathDistances.Sum();
        model.m_kGoTime = FrameTime.RealNow - ((long)War.GetCCServerTime() - leaves);
        model.m_kNeedTime = Math.Max(1, arrives - leaves);
    }

    private bool Muster(CCTeamModel model, int place, string soldier, int count, string name)
    {
        if (model.m_kPathPointList.Length == 0)
        {
            DebugEx.LogError("路线生成失败，清空缓存池");
            return false;
        }

        List<SceneObject> men = [];
        foreach (var number in Enumerable.Range(0, Math.Min(count, model.m_kPathPointList.Length)))
        {
            if (LoadThing(soldier) is not { } man)
            {
                DebugEx.LogError("模型加载失败，清空缓存池");
                men.ForEach(static made => Scenes.Destroy(made));
                return false;
            }

            man.Name = $"{name}_{place}_{number}";
            man.Transform.LocalScale = new Vector3(model.m_nBuffId > 0 ? SoldierSizeWithBuff : SoldierSize);
            man.Transform.Position = model.m_kPathPointList[number][0];
            if (model.m_kTeamFaction == War.getMyselfFaction())
            {
                Dress(man);
            }

            man.GetBelow<ClipPlayer>()?.Play("run");
            men.Add(man);
        }

        model.m_kTeamModels = [.. men];
        m_teamModels[place] = model;
        return true;
    }

    /// <summary>The look of the player's own country.</summary>
    private static void Dress(SceneObject man) =>
        Array.ForEach(man.GetAllBelow<BakedDrawable>(), static body => TroopOutfit.Dye(body, "Soldier/soldiers_b_004"));

    private static void Sound(SceneObject man, string path)
    {
        if (ResourceMgr.SyncLoadAudioClip(path, false) is { } clip)
        {
            var source = man.GetOrAdd<SoundSource>();
            (source.Clip, source.Loop, source.Spatial, source.MinDistance, source.MaxDistance) = (clip, true, true, 300, 600);
            source.Volume = TeamLoudness;
            Sounds.Start(man);
        }
    }

    private void Walk(CCTeamModel model, int place)
    {
        var part = (FrameTime.RealNow - model.m_kGoTime) / model.m_kNeedTime;
        if (part > 1)
        {
            if (model.m_kTeamID is AgainstRobbers or 0)
            {
                RemoveArrived(model, place);
            }
            else
            {
                Array.ForEach(model.m_kTeamModels, static man => MotorTools.CrossfadeAnimation(man, "idle2", false));
            }

            return;
        }

        if (!getNowPointAndDistanceByPercent(Math.Max(0, part), model, out var piece, out var along))
        {
            return;
        }

        foreach (var (man, way) in model.m_kTeamModels.Zip(model.m_kPathPointList))
        {
            var (from, to) = (way[piece], way[piece + 1]);
            var length = Vector3.Distance(from, to);
            man.Transform.Position = length > 0 ? Vector3.Lerp(from, to, Math.Min(1, along / length)) : to;
            man.Transform.LookAt(to);
        }
    }

    private void RemoveArrived(CCTeamModel model, int place)
    {
        if (model.m_kTeamID == 0)
        {
            removeHarassingTeamModel(model.m_nCreatorId);
        }
        else
        {
            Dismiss(place);
        }
    }

    private void Dismiss(int place)
    {
        Array.ForEach(m_teamModels[place]?.m_kTeamModels ?? [], static man => Scenes.Destroy(man));
        m_teamModels[place] = null;
    }
}
