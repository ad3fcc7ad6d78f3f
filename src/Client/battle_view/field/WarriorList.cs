using Client.Shown;
using Engine;
using Shared;

namespace Client;

/// <summary>The warriors of one side by their global ids, in the order of their coming. The fallen stay.</summary>
public class WarriorList
{
    public Dictionary<int, Warrior> m_Warriors = [];
    public List<bool> m_unitSkill = [];
    public float m_fMorale;

    /// <summary>Troops of foot or horse that were there at the start.</summary>
    private readonly int m_nWarriorCount;

    /// <summary>Each warrior goes on loading by itself.</summary>
    public WarriorList(MilitaryDesc kDef, ESide eMySide)
    {
        var gids = SYSBattleSystem.Instance().GetSideGids(eMySide) ?? [];
        for (var i = 0; i < Math.Min(kDef.GetGroupDefCount(), gids.Count); i++)
        {
            if (kDef.GetGroupDefAt(i) is { } desc)
            {
                m_Warriors[gids[i]] = new Warrior(desc, false, this, eMySide, gids[i], kDef.GetUnitSkillBoolAt(i));
                m_unitSkill.Add(kDef.GetUnitSkillBoolAt(i));
                m_nWarriorCount += TroopOutfit.HasSoldiers(desc.m_eMiliType) ? 1 : 0;
            }
        }

        IsInitialized = true;
    }

    public bool IsInitialized { get; }

    public int GetWarriorCount() => m_nWarriorCount;

    public Warrior? GetWarriorAt(int nIndex) => m_Warriors.Values.ElementAtOrDefault(nIndex);

    public Warrior? GetWarriorByGlobalID(int nIndex) => m_Warriors.GetValueOrDefault(nIndex);

    public void AddWarrior(int gid, ESide side, WarriorDesc wdesc, bool bWarrior) =>
        m_Warriors[gid] = new Warrior(wdesc, side, gid, bWarrior);

    public void Update(float fDelta)
    {
        foreach (var warrior in m_Warriors.Values)
        {
            warrior.Update(fDelta);
        }
    }

    public void Pause() => Each(warrior => warrior.Pause());

    public void Resume() => Each(warrior => warrior.Resume());

    public void ClearSelfState() => Each(warrior => warrior.ClearSelfState());

    public void ClearAllSkillCircle() => Each(warrior => warrior.SetSkillRangeCircle(false));

    public void SetSkillCircle(int index, SkillTargetCircle.Color color, float fRadius) =>
        Each(warrior => warrior.SetSkillRangeCircle(warrior.GetGlobalIndex() == index, color, fRadius));

    public void ReleaseResource() => Each(warrior => warrior.ReleaseResource());

    public void Each(Action<Warrior> act)
    {
        foreach (var warrior in m_Warriors.Values)
        {
            act(warrior);
        }
    }
}
