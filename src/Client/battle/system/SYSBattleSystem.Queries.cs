using System.Numerics;
using Shared;
using velmorprotocol;
using Desc = velmorprotocol.WarriorDesc;

namespace Client;

// What the battle's screens ask about it.
public partial class SYSBattleSystem
{
    private const int LeadingPlace = 4;
    private const int LowestTroopDepth = 95;

    private readonly Vector3[] m_kWarriorPos = new Vector3[TroopsPerSide];
    private readonly bool[] m_kTroopsHasPos = new bool[TroopsPerSide];
    private EBattleAttrType m_eShowAttrType = EBattleAttrType.EBAT_Wu;

    /// <summary>The warriors on the field from the start; of the given battle or, without one, of the current one.</summary>
    public List<Desc>? GetInitBattleWarrior(ESide side, BattleData? battleData) =>
        GetBattleWarrior(side, battleData)?.FindAll(static warrior => warrior.nJoinRound == 0);

    public int GetWarriorLevel(ESide side, int csvid) =>
        GetBattleWarrior(side is ESide.SIDE_Red or ESide.SIDE_Blue ? side : ESide.SIDE_Neutral, null)?.Find(w => w.csvid == csvid)
            ?.nLevel ?? 0;

    public CSVPassiveSkill.Item? GetCardPassiveItemByIndex(ESide side, int index, EPassiveSkill eType) =>
        PassiveOf(GetInitBattleWarrior(side, null)?.ElementAtOrDefault(index), eType);

    public CSVPassiveSkill.Item? GetCardPassiveItemByCSVID(ESide side, int csvid, EPassiveSkill eType) =>
        PassiveOf(GetInitBattleWarrior(side, null)?.Find(warrior => warrior.csvid == csvid), eType);

    public bool IsMiliUsing(EMiliType mili) => m_UsingMili.ContainsKey(mili);

    /// <summary>Seconds of battle so far.</summary>
    public ulong GetRoundTime() => (ulong)(LogicDllInterface.GetCurResolvedRound() / m_nFramesPerSecond);

    public ulong GetTeamFinishRoundTime() => (ulong)((m_kSCBattleInfo?.iround ?? 0) / m_nFramesPerSecond);

    public EBattleAttrType GetBattleAttrType() => m_eShowAttrType;

    public void SetBattleAttrType()
    {
        var toForce = m_eShowAttrType != EBattleAttrType.EBAT_Wu;
        m_eShowAttrType = toForce ? EBattleAttrType.EBAT_Wu : EBattleAttrType.EBAT_Zhi;
        SYSInfoSystem.Toast(ConstString.LanFormat("UI_BattleInfo01", ConstString.Lan(toForce ? "Wuli" : "Zhili")));
    }

    /// <summary>The warrior at whose place a side's formation is shown.</summary>
    public Desc? GetOnFormationWarrior(ESide side)
    {
        var troop = side == ESide.SIDE_Blue ? m_kRecordData?.defence : m_kRecordData?.attack;
        var warriors = troop?.warriors ?? [];
        if (side != ESide.SIDE_Blue && troop?.pid == PlayerId)
        {
            var leader = SYSCardSystem.Instance().FindOneCard(LeaderOfPlan())?.GetCsvId();
            return warriors.Find(warrior => warrior.csvid == leader) ?? warriors.FirstOrDefault();
        }

        var isTeam = SYSBuzhen.Instance().GetBuzhenBattleType() == EBattleType.EBT_Bandit;
        return warriors.Find(warrior => isTeam && warrior.nController == 1) ?? warriors.FirstOrDefault();
    }

    /// <summary>Not when the red side has none: its battle opens with the plain call to arms.</summary>
    public bool CheckNeedShowFormation() =>
        m_kRecordData is not null && !m_bDemon && BattleStateFormation.FormationOf(ESide.SIDE_Red) is not null
        && SYSBuzhen.Instance().GetBuzhenBattleType() is not (EBattleType.EBT_Cupcountry_PVP or EBattleType.EBT_Kungfu)
        && (m_kRecordData.attack?.pid != PlayerId || ELimitIndex.LI_BattleFormation.IsOpen());

    /// <summary>1 when the first formation counters the second, 2 the other way round, else 0.</summary>
    public int GetFormationCounter(int formationId1, int formationId2) =>
        CSVBattleFormationExtraPassiveSkill.Instance().m_kItems.Values
            .Select(row => (row.nBFType1, row.nBFType2))
            .Select(pair => pair == (formationId1, formationId2) ? 1 : pair == (formationId2, formationId1) ? 2 : 0)
            .FirstOrDefault(static counter => counter != 0);

    public void SetTroopsPos(int index, Vector3 pos)
    {
        if (index is >= 0 and < TroopsPerSide)
        {
            (m_kWarriorPos[index], m_kTroopsHasPos[index]) = (pos, true);
        }
    }

    public bool IsHaveTroopsPos(Vector3 pos) =>
        m_kWarriorPos.Where((_, at) => m_kTroopsHasPos[at]).Any(set => IsNothing(set.X - pos.X) && IsNothing(set.Y - pos.Y));

    /// <summary>The drawing order of a troop among the five: rows first, then columns.</summary>
    public int GetTroopsDepth(int index)
    {
        for (var at = 0; at < TroopsPerSide; at++)
        {
            m_kWarriorPos[at].Z = (m_kWarriorPos[at].X * 100) + (m_kWarriorPos[at].Y * 1000);
        }

        var own = m_kWarriorPos.ElementAtOrDefault(index).Z;
        return LowestTroopDepth + m_kWarriorPos.Count(other => other.Z < own);
    }

    public void _getPassiveSkillParams(int nCSVID, ref int nSkill0, ref int nSkill1, ref int nSkill2)
    {
        if (nCSVID <= WarriorDef.ms_nMaxCardID && CSVCard.Instance().GetItem(nCSVID) is { } card)
        {
            (nSkill0, nSkill1, nSkill2) = (card.nPassiveSkill1, card.nPassiveSkill2, card.nPassiveSkill3);
        }
        else if (nCSVID > WarriorDef.ms_nMaxCardID && CSVLevelWarriors.Instance().GetItem(nCSVID) is { } row)
        {
            (nSkill0, nSkill1, nSkill2) = (row.nPassiveSkill1, row.nPassiveSkill2, row.nPassiveSkill3);
        }
    }

    public void _getGender(int nCSVID, ref int nGender) => nGender =
        (nCSVID <= WarriorDef.ms_nMaxCardID ? CSVCard.Instance().GetItem(nCSVID)
            ?.nGender : CSVLevelWarriors.Instance().GetItem(nCSVID)?.nGender) ?? nGender;

    /// <summary>A difference that only rounding made.</summary>
    internal static bool IsNothing(float difference) => MathF.Abs(difference) < 1e-4f;

    private static CSVPassiveSkill.Item? PassiveOf(Desc? warrior, EPassiveSkill kind) =>
        warrior?.passiveskills?.Select(CSVPassiveSkill.Instance().GetItem).FirstOrDefault(row => row?.nType == (int)kind);

    private static int LeaderOfPlan()
    {
        var troops = SYSBuduiSystem.Instance();
        var plan = troops.GetTroopData(troops.GetUsingPlan());
        var places = plan?.battle_formation_pos ?? [];
        var place = places.ElementAtOrDefault(LeadingPlace) >= 1 ? places[LeadingPlace] : Math.Max(1, places.FirstOrDefault());
        var commanders = (plan?.troops ?? []).ConvertAll(static troop => troop.commandercardguid);
        return commanders.ElementAtOrDefault(place - 1) >= 1 ? commanders[place - 1] : commanders.Find(static guid => guid > 0);
    }
}
