using System.Collections;
using System.Numerics;
using Shared;

namespace Client;

/// <summary>The troops of all sides on the formation field.</summary>
public class BuzhenWarriors
{
    private const float AnyHealth = 1000;

    private static readonly ESide[] _sides = [ESide.SIDE_Red, ESide.SIDE_Blue, ESide.SIDE_Neutral];

    private readonly BuzhenWarriorList?[] m_arrMilitaryInfo = new BuzhenWarriorList?[_sides.Length];

    public BuzhenWarriors() => Game.Instance()!.RunRoutine(Initialize());

    public bool IsInitialized { get; private set; }

    public BuzhenWarriorList? GetMilitary(ESide eSide) => m_arrMilitaryInfo.ElementAtOrDefault((int)eSide);

    public WarriorInBuzhen? GetWarriorByGlobalID(int nIndex) =>
        GetMilitary(MiliBase.SideOf(nIndex))?.GetWarriorByGlobalID(nIndex);

    /// <returns>False when the side has its list already.</returns>
    public bool AddMilitaryInfo(BuzhenWarriorList kInfo, ESide eSide) => (m_arrMilitaryInfo[(int)eSide] ??= kInfo) == kInfo;

    public void UpdateFSM(float fDelta)
    {
        foreach (var side in m_arrMilitaryInfo)
        {
            side?.Update(fDelta);
        }
    }

    public void RelaseResource() => Array.ForEach(m_arrMilitaryInfo, side => side?.ReleaseResource());

    /// <summary>Shows the way that each troop of a side will march.</summary>
    public void initPathArrow(ESide eSide)
    {
        foreach (var (index, warrior) in SYSBuzhen.Instance().GetBuzhenWarriors(eSide).Index())
        {
            if (TroopOutfit.HasSoldiers((EMiliType)warrior.nMiliType)
                && SYSBuduiSystem.Instance().GetPathID(warrior.nMiliType, warrior.nZhanfa) is > 0 and var path)
            {
                Game.Instance()?.GetBattleBuzhen()?.GetPathArrow()?.ShowArrow(index, PlaceOf(warrior), path);
            }
        }
    }

    private static Vector3 PlaceOf(velmorprotocol.WarriorDesc warrior) => new(warrior.fStartPosX, 0, warrior.fStartPosY);

    private static MilitaryDesc _LoadWarriors(ESide side) => new()
    {
        m_SkillData = SYSBuzhen.Instance().GetBuzhenWarriorSkillDatas(side).ConvertAll(data => data is { enableSkill: true }),
        m_lsGroupDefs = SYSBuzhen.Instance().GetBuzhenWarriors(side).ConvertAll<Shown.WarriorDesc?>(warrior =>
        {
            var type = (EMiliType)warrior.nMiliType;
            return new Shown.WarriorDesc(
                type, Shown.WarriorDesc.GetBossModel(type), Shown.WarriorDesc.GetSoldireModel(type),
                AnyHealth, PlaceOf(warrior), warrior.nZhanfa,
                warrior.csvid, warrior.nSkillID, 0, warrior.nAdvLevel, warrior.nLevel, warrior.hasMatchWeapon, warrior.ability,
                false, warrior.nSoldierLevel, warrior.nJoinRound, warrior.nController, warrior.nCardSkin);
        }),
    };

    private IEnumerator Initialize()
    {
        foreach (var side in _sides)
        {
            AddMilitaryInfo(new BuzhenWarriorList(_LoadWarriors(side), side), side);
        }

        while (!Array.TrueForAll(m_arrMilitaryInfo, side => side!.IsInitialized))
        {
            yield return null;
        }

        initPathArrow(ESide.SIDE_Red);
        IsInitialized = true;
    }
}

/// <summary>The troops of one side, by their place in it from 1.</summary>
public class BuzhenWarriorList
{
    public readonly Dictionary<int, WarriorInBuzhen> m_Warriors = [];

    public BuzhenWarriorList(MilitaryDesc kDef, ESide eMySide)
    {
        foreach (var (index, warrior) in kDef.m_lsGroupDefs.OfType<Shown.WarriorDesc>().Index())
        {
            m_Warriors[index + 1] = new WarriorInBuzhen(warrior, eMySide, index + 1, kDef.GetUnitSkillBoolAt(index));
        }
    }

    public bool IsInitialized => m_Warriors.Values.All(warrior => !warrior.IsLoading);

    public WarriorInBuzhen? GetWarriorByGlobalID(int nIndex) => m_Warriors.GetValueOrDefault(nIndex);

    public void Update(float fDelta)
    {
        foreach (var warrior in m_Warriors.Values)
        {
            warrior.Update(fDelta);
        }
    }

    public void ReleaseResource()
    {
        foreach (var warrior in m_Warriors.Values)
        {
            warrior.ReleaseResource();
        }
    }
}
