using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using TVG;

namespace Client;

// The players on the map, and their fights.
public partial class GuildBattleLevel
{
    private const float RecordWithin = 30;
    private const float SecondsOfMeeting = 7;
    private const float RingSize = .33f;

    /// <summary>By player.</summary>
    public readonly Dictionary<int, GuildBattleWarrior> m_kWarriorList = [];

    public SceneObject? m_kSoldierDustFx;
    public SceneObject? m_kSoldierBuffFx;

    /// <summary>Dust and sparks where two fight, to be seen from afar.</summary>
    internal SceneObject? Duel;

    /// <summary>The ring under the player's own warrior.</summary>
    public SceneObject? m_kFxMyFlag;

    /// <summary>The men behind the warriors.</summary>
    [Layout(Optional = true)] public WarColumns? Columns;

    private readonly List<GuildBattleWarrior> m_kFreeModels = [];
    private readonly Dictionary<(EGuildType, int), Material> _coats = [];

    private static uint OwnId => PlayerData.Instance().GetPlayerID();

    /// <summary>Plays a fight of the war, once its record has come and the player has seen whom he met.</summary>
    public void DisplayBattle(string battleid) => RunRoutine(GetBattleData(battleid));

    /// <summary>Whether a warrior's state has an effect.</summary>
    public static bool ShowBuffFx(uint nBuffId) => CSVGlobalBuff.Instance().GetItem((int)nBuffId)?.strEffect is not null;

    private static IEnumerator GetBattleData(string battle)
    {
        var form = new WebForm()
            .Add(CSVUtility.GetUrlParamName(EUrlParamType.EUPT_Method),
                CSVUtility.GetPhpMethodName(EUrlMethodType.EUMT_GETBRECORD))
            .Add(CSVUtility.GetUrlParamName(EUrlParamType.EUPT_Battleid), battle);
        using var request = new HttpRequest(UT_IniConfigSystem.Instance().GetUrl("BattleRecordUrl"),
            HttpRequest.RequestMethod.POST, form, (int)RecordWithin);
        yield return request.Send();
        if (!request.Success || request.Data is not { } body || SYSBattleSystem.ReadRecord(body) is not { } record)
        {
            War.ForgetFight();
            yield break;
        }

        yield return new WaitSeconds(SecondsOfMeeting);
        SYSBattleSystem.Instance().WatchRecordAsFight(record);
        War.m_bFighting = true;
    }

    /// <summary>Those who wear the same are drawn together. Null when there is no picture of that coat.</summary>
    internal Material? CoatOf(EGuildType side, int coat, Material? plain)
    {
        if (!_coats.TryGetValue((side, coat), out var made) && plain is not null
            && ResourceMgr.SyncLoadTexture($"soldiers_{(side == EGuildType.EGT_BLUE ? "b" : "r")}_00{coat}", false)
                is { } picture)
        {
            _coats[(side, coat)] = made = new Material(plain) { MainTexture = picture };
        }

        return made;
    }

    /// <summary>Whoever is at home in a building isn't drawn; everybody else has a figure.</summary>
    private void RefreshWarriors()
    {
        foreach (var data in War.GetWarriorDataList().Values)
        {
            if (data.m_iFromBuilding == data.m_iToBuilding)
            {
                if (War.GetBuildingData(data.m_iFromBuilding) is not { } building)
                {
                    continue;
                }

                if (building.m_iOwnerID == data.m_iGuildID && data.m_iState == (int)player_state.STATE_IDLE && !data.m_bDead)
                {
                    Retire(data);
                    continue;
                }
            }

            Draw(data);
        }
    }

    private void Retire(T_BattleWarriorData data)
    {
        if (!m_kWarriorList.Remove((int)data.m_iID, out var warrior))
        {
            return;
        }

        if (data.m_iID == OwnId && m_kFxMyFlag.OrNull() is { } ring)
        {
            ring.Transform.SetParent(null);
            ring.SetActive(false);
        }

        data.m_fEndTime = 0;
        warrior.Leave();
        m_kFreeModels.Add(warrior);
    }

    private void Draw(T_BattleWarriorData data)
    {
        if (m_kWarriorList.TryGetValue((int)data.m_iID, out var warrior))
        {
            warrior.SetData(data);
            return;
        }

        warrior = m_kFreeModels.FirstOrDefault() ?? GuildBattleWarrior.Make(this);
        if (warrior is null)
        {
            DebugEx.LogError($"Guild Battle Get Warrior Error:{data.m_iID}");
            return;
        }

        m_kFreeModels.Remove(warrior);
        m_kWarriorList[(int)data.m_iID] = warrior;
        if (data.m_iID == OwnId)
        {
            m_kFxMyFlag = m_kFxMyFlag.OrNull() ?? Load("Fx/Ghz/Fx_MyRound_001");
            PutOn(m_kFxMyFlag, warrior.m_SceneObject, default, true);
            m_kFxMyFlag.OrNull()?.Transform.LocalScale = new Vector3(RingSize);
        }

        warrior.Take(data);
        cpPlayerName.OrNull()?.AddName(data.m_iID, (int)data.m_eGroup, War.FormatNameByBuff(data.m_iBuffId, data.m_strName));
    }

    /// <summary>Moves all figures on, and ends the way shown for the player's own when he has marched it.</summary>
    private void UpdateWarriors()
    {
        Columns.OrNull()?.Clear();
        foreach (var warrior in m_kWarriorList.Values)
        {
            warrior.Update();
            if (Columns.OrNull() is { } columns)
            {
                warrior.Lead(columns);
            }
        }

        if (m_vLineStrip.Count == 0)
        {
            return;
        }

        var marches = m_kWarriorList.GetValueOrDefault((int)OwnId)?.m_iState == (int)player_state.STATE_IDLE;
        if (marches && War.GetPreviewPath() == EGuideState.Preview)
        {
            War.SetPreviewPath(EGuideState.Guiding);
        }
        else if (!marches && War.GetPreviewPath() == EGuideState.Guiding)
        {
            m_vLineStrip.Clear();
            War.SetPreviewPath(EGuideState.Over);
        }
    }
}
