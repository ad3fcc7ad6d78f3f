using System.Collections;
using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>
/// Plays the effects of a skill on its targets, or flies them there from the caster.
/// They switch themselves off.
/// </summary>
public class SkillFXPool : Component
{
    public enum FxType { Normal, Shoot }

    private const int PartsOfASkill = 2;

    private readonly EffectStock m_kFxPool = new("SkillFxRoot");
    private readonly List<(int Target, WarriorFxInfo Info)> m_kWarriorFxs = [];

    /// <param name="kWarriorIds">The target.</param>
    /// <param name="nWarriorFire">The caster.</param>
    public void AddSkillTarget(int nSkillId, int nSkillIndex, int kWarriorIds, int nWarriorFire, SkillType type)
    {
        if (SYSBattleSystem.Instance().GetSkill(nSkillId, nSkillIndex, type) is not { } part)
        {
            DebugEx.LogError($"Skill id is not found: {nSkillId}");
        }
        else if (!string.IsNullOrEmpty(part.strFX))
        {
            m_kWarriorFxs.Add((kWarriorIds,
                new(part.strFX, MiliBase.SideOf(nWarriorFire), nSkillIndex != 0, part.fxDelayTime, nWarriorFire, part.nFxType)));
        }
    }

    public void ShowFx()
    {
        foreach (var (target, info) in m_kWarriorFxs)
        {
            if (Battlefield.Find(target) is { } warrior)
            {
                PlayAfterDelay(info, warrior.GetCommander(), target);
            }
        }

        m_kWarriorFxs.Clear();
    }

    public void PlayFx(WarriorFxInfo info, Unit? commander, int commanderId)
    {
        if (commander is null)
        {
            DebugEx.LogError("obj commander is null ----");
            return;
        }

        if (GetFreeFx(info.m_strFxName, info.m_eSide) is not { } effect)
        {
            DebugEx.LogError($"obj skill fx is null ----{info.m_strFxName}");
            return;
        }

        info.m_FxPlayTime++;
        var holder = effect.Transform.Parent!;
        holder.Position = commander.GetPos();
        holder.LocalEuler = new Vector3(0, info.m_eSide == ESide.SIDE_Blue ? 180 : 0, 0);
        effect.Transform.LocalPosition = EffectStock.Lift;
        if (info.m_FxType is [(int)FxType.Shoot, var height, ..] && Battlefield.Find(info.m_castId) is { } caster
            && effect.Get<BezierCurve>() is { } flight)
        {
            var (from, to) = (caster.GetPos(), commander.GetPos());
            effect.Transform.Position = from;
            effect.SetActive(true);
            flight.SetVectorPostion([from, ((from + to) / 2) with { Y = height }, to]);
            flight.Run(false, true, false);
            if (info.m_FxPlayTime < SYSBattleSystem.Instance().m_kChargeData.GetValueOrDefault(info.m_castId))
            {
                PlayAfterDelay(info, commander, commanderId);
            }
        }

        Active(effect, info.m_bMute);
    }

    public SceneObject? GetFreeFx(string name, ESide side) => m_kFxPool.Free(name);

    public void Active(SceneObject kGo, bool bMute) => EffectStock.Start(kGo, bMute);

    public void prepareFXPool(int nSkillIndex)
    {
        for (var side = ESide.SIDE_Red; side < ESide.SIDE_Count; side++)
        {
            loadFxOnSide(side, nSkillIndex);
        }
    }

    /// <summary>So that the first cast doesn't wait for its effect.</summary>
    public void loadFxOnSide(ESide side, int nSkillIndex)
    {
        var battle = SYSBattleSystem.Instance();
        foreach (var warrior in battle.GetInitBattleWarrior(side, null) ?? [])
        {
            if (battle.GetSkill(warrior.nSkillID, nSkillIndex, SkillType.NormalSkill)?.strFX is { } path)
            {
                GetFreeFx(path, side);
            }
        }
    }

    protected override void OnCreated()
    {
        for (var part = 0; part < PartsOfASkill; part++)
        {
            prepareFXPool(part);
        }
    }

    protected override void OnDestroyed() => m_kFxPool.DestroyAll();

    private void PlayAfterDelay(WarriorFxInfo info, Unit? commander, int commanderId)
    {
        IEnumerator Later()
        {
            yield return new WaitSeconds(info.delayTime);
            PlayFx(info, commander, commanderId);
        }

        if (info.delayTime > 0)
        {
            RunRoutine(Later());
        }
        else
        {
            PlayFx(info, commander, commanderId);
        }
    }

    /// <param name="delayTime">Before it plays, and between the shots of a charged skill.</param>
    /// <param name="m_FxType">Its kind, and how high a shot flies.</param>
    public sealed record WarriorFxInfo(
        string m_strFxName, ESide m_eSide, bool m_bMute, float delayTime, int m_castId, int[]? m_FxType)
    {
        public int m_FxPlayTime { get; set; }
    }
}
