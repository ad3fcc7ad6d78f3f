using System.Text;
using Shared;
using velmorprotocol;
using static System.FormattableString;
using Frame = velmorprotocol.SCBattleResult.Frame;

namespace Client;

// Reading a round out of the rules. The records are kept and refilled, so a round makes no garbage.
public partial class SYSBattleSystem
{
    private const int KindsPerFlag = 32;

    /// <summary>Its one frame is the round that is being played.</summary>
    public SCBattleResult? m_kBattleResult;

    /// <summary>The neutral side's values, in the blue lists; none without neutral warriors.</summary>
    public Frame? m_kNeutralFrame;

    private readonly List<int>[] m_lSideGids = [[], [], []];
    private readonly Dictionary<int, int> m_AccJianghunStat = [];
    private readonly Stack<SCBattleResult.Action> _spareActions = [];
    private readonly Stack<SCBattleResult.Action.TargetDetail> _spareTargets = [];
    private Frame? m_kLastFrame;

    public void RecieveBattleResult()
    {
        m_kBattleResult ??= new SCBattleResult();
        if ((m_kBattleResult.frames ??= []) is [])
        {
            m_kBattleResult.frames.Add(new Frame());
        }

        var frame = m_kBattleResult.frames[0];
        var isFirst = frame.redIntel is null;
        if (!isFirst)
        {
            KeepAsLast(frame);
        }

        ReadSide(m_lSideGids[Red], frame.redhp ??= [], frame.redForce ??= [], frame.redIntel ??= []);
        frame.redSideMorale = LogicDllInterface.GetMorale(Red);
        ReadSide(m_lSideGids[Blue], frame.bluehp ??= [], frame.blueForce ??= [], frame.blueIntel ??= []);
        frame.blueSideMorale = LogicDllInterface.GetMorale(Blue);
        ReadActions(frame.actions ??= []);
        m_kNeutralFrame = m_lSideGids[Neutral] is [] ? null : m_kNeutralFrame ?? new Frame();
        if (m_kNeutralFrame is { } neutral)
        {
            ReadSide(m_lSideGids[Neutral], neutral.bluehp ??= [], neutral.blueForce ??= [], neutral.blueIntel ??= []);
        }

        if (isFirst)
        {
            KeepAsLast(frame);
        }
    }

    /// <summary>Force and intelligence as they were before this round.</summary>
    public Frame? GetLastFrame() => m_kLastFrame;

    /// <summary>A side's ids in the order of the frame's lists.</summary>
    public List<int>? GetSideGids(ESide side) =>
        side is >= ESide.SIDE_Red and <= ESide.SIDE_Neutral ? m_lSideGids[(int)side] : null;

    public void AddSideGids(ESide side, int gid) => GetSideGids(side)?.Add(gid);

    /// <summary>The four flags hold a bit for each kind of passive skill in force.</summary>
    public bool GetWarriorState(int nIndex, out bool bDead, out int nFlag1, out int nFlag2, out int nFlag3, out int nFlag4)
    {
        bDead = false;
        return LogicDllInterface.GetWarriorState(nIndex, ref bDead, out nFlag1, out nFlag2, out nFlag3, out nFlag4);
    }

    public void AddJianghunAccStat(int id, int value) => m_AccJianghunStat[id] = m_AccJianghunStat.GetValueOrDefault(id) + value;

    public string GetJianghunAccStat() =>
        string.Concat(m_AccJianghunStat.Select(static total => Invariant($"{total.Key}{total.Value,6}\n")));

    /// <summary>For the developers' overlay: every warrior's passive skills, and whether they are in force.</summary>
    public string GetPassiveLog()
    {
        if (m_kBattleData is null)
        {
            return "";
        }

        var log = new StringBuilder();
        LogPassives(log.Append("Red:"), ESide.SIDE_Red);
        LogPassives(log.Append("Blue:"), ESide.SIDE_Blue);
        if (m_kBattleData.npc is not null)
        {
            LogPassives(log.Append("Netural:"), ESide.SIDE_Neutral);
        }

        return log.ToString();
    }

    private void LogPassives(StringBuilder log, ESide side)
    {
        foreach (var (warrior, id) in (GetInitBattleWarrior(side, null) ?? []).Zip(m_lSideGids[(int)side]))
        {
            if (warrior.passiveskills is not { } passives)
            {
                continue;
            }

            var flags = new int[4];
            GetWarriorState(id, out _, out flags[0], out flags[1], out flags[2], out flags[3]);
            log.Append('\n');
            foreach (var passive in passives)
            {
                var kind = CSVPassiveSkill.Instance().GetItem(passive)?.nType ?? 0;
                var works = ((flags[Math.Min(kind / KindsPerFlag, flags.Length - 1)] >> (kind % KindsPerFlag)) & 1) != 0;
                log.Append(side == ESide.SIDE_Neutral ? Invariant($"{passive} ") : Invariant($"{passive} {works}|"));
            }
        }

        log.Append('\n');
    }

    private void KeepAsLast(Frame frame)
    {
        var last = m_kLastFrame ??= new Frame();
        Copy(frame.redForce, last.redForce ??= []);
        Copy(frame.redIntel, last.redIntel ??= []);
        Copy(frame.blueForce, last.blueForce ??= []);
        Copy(frame.blueIntel, last.blueIntel ??= []);
    }

    private static void Copy(List<float>? from, List<float> to)
    {
        to.Clear();
        if (from is not null)
        {
            to.AddRange(from);
        }
    }

    private static void ReadSide(List<int> ids, List<float> hp, List<float> force, List<float> intelligence)
    {
        hp.Clear();
        force.Clear();
        intelligence.Clear();
        foreach (var id in ids)
        {
            hp.Add(LogicDllInterface.GetHP(id));
            force.Add(LogicDllInterface.GetForce(id));
            intelligence.Add(LogicDllInterface.GetIntelligence(id));
        }
    }

    private void ReadActions(List<SCBattleResult.Action> actions)
    {
        Resize(actions, LogicDllInterface.GetActionCount(), _spareActions);
        for (var k = 0; k < actions.Count; k++)
        {
            var action = actions[k];
            LogicDllInterface.GetActionBaseInfo(k, out action.warriorID, out action.actionType, out action.actionValue);
            LogicDllInterface.GetActionPosInfo(k, out action.posx, out action.posy);
            var targets = action.targetWarriors ??= [];
            Resize(targets, LogicDllInterface.GetActionTargetsCount(k), _spareTargets);
            for (var j = 0; j < targets.Count; j++)
            {
                var target = targets[j];
                LogicDllInterface.GetActionTarget(k, j, out target.nSkillIndex, out target.nParam1, out target.targetID,
                    out target.detailValue);
            }
        }
    }

    private static void Resize<T>(List<T> records, int count, Stack<T> spare) where T : new()
    {
        while (records.Count < count)
        {
            records.Add(spare.TryPop(out var kept) ? kept : new T());
        }

        while (records.Count > count)
        {
            spare.Push(records[^1]);
            records.RemoveAt(records.Count - 1);
        }
    }
}
