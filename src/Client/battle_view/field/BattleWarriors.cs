using System.Numerics;
using Client.Shown;
using Engine;
using Shared;

namespace Client;

/// <summary>All warriors of a fight, by side.</summary>
public partial class BattleWarriors
{
    private static readonly ESide[] _blueThenRed = [ESide.SIDE_Blue, ESide.SIDE_Red];

    private readonly WarriorList?[] m_arrMilitaryInfo = new WarriorList?[(int)ESide.SIDE_Count];

    public bool IsInitialized { get; }

    public WarriorList? GetMilitary(ESide eMySide) =>
        eMySide is >= 0 and < ESide.SIDE_Count ? m_arrMilitaryInfo[(int)eMySide] : null;

    public WarriorList? GetEnemyMilitary(ESide eMySide) => m_arrMilitaryInfo[((int)eMySide + 1) % 2];

    public Warrior? GetWarriorByGlobalID(int nIndex) => GetWarriorByIndex(nIndex, MiliBase.SideOf(nIndex));

    public Warrior? GetWarriorByIndex(int nIndex, ESide side) => GetMilitary(side)?.GetWarriorByGlobalID(nIndex);

    public bool GetWarriorUnitSkill(ESide mSide, int index) => GetMilitary(mSide)?.m_unitSkill.ElementAtOrDefault(index) ?? false;

    /// <summary>One that is summoned, or with bWarrior false a creature of war equipment.</summary>
    public void AddWarrior(int gid, ESide side, WarriorDesc wdesc, bool bWarrior) =>
        GetMilitary(side)?.AddWarrior(gid, side, wdesc, bWarrior);

    public void SetMorale(ESide side, float fMorale) => GetMilitary(side)?.m_fMorale = fMorale;

    public float GetMorale(ESide side) => GetMilitary(side)?.m_fMorale ?? 0;

    public void UpdateFSM(float fDelta)
    {
        foreach (var list in m_arrMilitaryInfo)
        {
            list?.Update(fDelta);
        }
    }

    /// <summary>Neutral warriors go on.</summary>
    public void Pause()
    {
        GetMilitary(ESide.SIDE_Red)?.Pause();
        GetMilitary(ESide.SIDE_Blue)?.Pause();
    }

    public void Resume()
    {
        GetMilitary(ESide.SIDE_Red)?.Resume();
        GetMilitary(ESide.SIDE_Blue)?.Resume();
    }

    public void ClearSelfState(ESide side) => GetMilitary(side)?.ClearSelfState();

    public void SetAllRecvFadeMSG(ESide eSide, bool bRecv) => GetMilitary(eSide)?.Each(warrior => warrior.SetRecvFadeMSG(bRecv));

    public void SetRecvFadeMSG(int nGID, bool bRecv) => GetWarriorByGlobalID(nGID)?.SetRecvFadeMSG(bRecv);

    public void SetFadeType(int nGID, FadeBlackCtrl.FadeOP eType) => GetWarriorByGlobalID(nGID)?.SetFadeType(eType);

    /// <summary>Shows the circle of one warrior and hides those of the rest of his side.</summary>
    public void SetSkillCircle(ESide side, int nIndex, SkillTargetCircle.Color eClr, float fRadius) =>
        GetMilitary(side)?.SetSkillCircle(nIndex, eClr, fRadius);

    public void ClearSkillCircle(ESide side) => GetMilitary(side)?.ClearAllSkillCircle();

    /// <summary>Of the living commanders, blue before red.</summary>
    public List<Vector3> GetLiveWarriorPositions() =>
        [.. _blueThenRed.SelectMany(side => PlacesOf(GetMilitary(side)?.m_Warriors.Values))];

    /// <summary>How far the red troops have come.</summary>
    public Vector3 GetForwardLiveWarriorPosition()
    {
        var red = GetMilitary(ESide.SIDE_Red);
        var places = PlacesOf(red?.m_Warriors.Values.Take(red.GetWarriorCount()));
        return new Vector3(places.Select(place => place.X).DefaultIfEmpty(float.MinValue).Max(), 0, 0);
    }

    public void RelaseResource()
    {
        foreach (var list in m_arrMilitaryInfo)
        {
            list?.ReleaseResource();
        }
    }

    private static IEnumerable<Vector3> PlacesOf(IEnumerable<Warrior>? warriors) =>
        (warriors ?? []).Where(warrior => warrior.GetCommander()?.GetDeath() == false).Select(warrior => warrior.GetPos());
}
