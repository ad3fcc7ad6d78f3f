using velmorprotocol;

namespace Client;

// Raids ride over the map as teams do.
public partial class UICupCountry
{
    private const int m_HarassingSoldiersCount = 3;

    private readonly Dictionary<int, CCRaoxiInfo> m_kDictMyHarassing = [];
    private bool m_bHarassingEventInit;

    /// <summary>The player's own raid is under way, so that he can't march or fight.</summary>
    public bool GetMyHarassingTeamFlag() => m_teamModels[OwnPlace] is { m_kTeamID: 0 };

    public void InitHarassingTeam() => War.GetAllHarassingList().ForEach(AddHarassingTeam);

    public void AddHarassingTeam(CCRaoxiInfo team) => m_kDictMyHarassing[team.creatorID] = team;

    public void UpdateAddHarassingTeam()
    {
        foreach (var raid in m_kDictMyHarassing.Values.ToList())
        {
            var isMine = raid.creatorID == War.getMyselfPlayerID();
            if (isMine)
            {
                WarUI.SayOne("Audio/CupCountry/voice/fight/cc_fight0", 3);
            }

            addHarassingTeamModel(raid, isMine);
            m_kDictMyHarassing.Remove(raid.creatorID);
        }
    }

    public void addHarassingTeamModel(CCRaoxiInfo? team, bool isMyTeam)
    {
        if (team is null || team.reachTime < War.GetCCServerTime() || FreePlace(isMyTeam) is not { } place)
        {
            return;
        }

        var model = new CCTeamModel
        {
            m_kTeamFaction = War.getMyselfFaction(),
            fromCityID = team.fromCity,
            tarCityID = team.tarCity,
            m_nCreatorId = team.creatorID,
            m_kPathPointList = War.getPathList(team.fromCity, team.tarCity, m_moveTeamSoldiersOffset) ?? [],
        };
        Time(model, team.goTime, team.reachTime);

        if (Muster(model, place, "Soldier/qibing_1_prefab", m_HarassingSoldiersCount, "HarassingTeamPrefab") && isMyTeam)
        {
            SYSInfoSystem.Instance().AddGuideNotice("Character/Npc/npc1006", ConstString.Lan("UI_CupCountry_Object04"),
                ConstString.Lan("UI_CupCountry_Harassing03"), "");
        }
    }

    public void removeHarassingTeamModel(int creatorID)
    {
        m_kDictMyHarassing.Remove(creatorID);
        var place = Array.FindIndex(m_teamModels, model => model is { m_kTeamID: 0 } && model.m_nCreatorId == creatorID);
        if (place >= 0)
        {
            Dismiss(place);
        }
    }

    public void InitHarassingEvent()
    {
        if (!m_bHarassingEventInit)
        {
            m_bHarassingEventInit = true;
            if (War.GetHarassingEvent() is [not 0, ..] waiting)
            {
                OnShowHarassingEvent(waiting);
            }
        }
    }

    public void OnShowHarassingEvent(List<int> list) =>
        Windows.ShowUI(FULLSCREENUI.UI_CupCountry_Event, 0, 0)?.Get<UICupCountryEvent>()?.SetData([.. list]);
}
