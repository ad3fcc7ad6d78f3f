/*
 * Loads the attackers and defenders of a siege and passes calls on to both. The constructor starts
 * Load, which reads the battle data, has _GetWarriorDesc place a side through SiegeSetup, and
 * finishes the red list before it begins the blue one. Until IsInitialized is true a side may be
 * null or partly filled, which is why the look-ups can answer null or an empty list. The lists lie
 * in m_arrMilitaryInfo under the number of their ESide.
 */
using System.Collections;
using System.Numerics;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Both sides of a siege. They enter the battle library in the order that gives each troop its index.</summary>
public class CupCountryWarriors
{
    public CupCountryWarriorList?[] m_arrMilitaryInfo = new CupCountryWarriorList?[3];
    public CupCountryBattleWarrior? m_wall;

    public CupCountryWarriors() => Game.Instance()!.RunRoutine(Load());

    public bool IsInitialized { get; private set; }

    public CupCountryWarriorList? GetMilitary(ESide side) => m_arrMilitaryInfo.ElementAtOrDefault((int)side);

    public CupCountryWarriorList? GetWarriorListBySide(ESide side) => GetMilitary(side);

    public CupCountryBattleWarrior? GetWarriorByIndex(ESide side, int index) => GetMilitary(side)?.GetWarriorByIndex(index);

    /// <summary>
    /// Blue is asked only when red has no troop of that player.
    /// </summary>
    public CupCountryBattleWarrior? FindWarrior(int playerID) =>
        GetMilitary(ESide.SIDE_Red)?.GetWarriorByID(playerID) ?? GetMilitary(ESide.SIDE_Blue)?.GetWarriorByID(playerID);

    public List<Vector3> GetWarriorPositions(ESide side) => GetMilitary(side)?.GetPositions() ?? [];

    public int GetChengfang(out int maxChengfang)
    {
        // The wall is kept once found. While there is none, each call searches the blue troops
        // again and the answer is -1.
        m_wall ??= GetMilitary(ESide.SIDE_Blue)
            ?.GetWarriors().Find(static troop => troop.GetWarriorMiliType() == CCMiliType.CC_DllMT_Wall);
        return maxChengfang = m_wall?.GetWarriorData().m_nMaxBingli ?? -1;
    }

    public void ResetActions(bool setAll) => Each(side => side.ResetAction(setAll));

    public void UpdateFSM(float delta) => Each(side => side.Update(delta));

    public void StopAudio() => Each(static side => side.StopAudio());

    public void OnFinish()
    {
        Each(static side => side.OnFinish());
        // Without this GetChengfang would go on reading a wall that its list has already dropped.
        m_wall = null;
    }

    private void Each(Action<CupCountryWarriorList> act)
    {
        // OfType leaves out the empty slots, so act never gets a null side.
        foreach (var side in m_arrMilitaryInfo.OfType<CupCountryWarriorList>())
        {
            act(side);
        }
    }

    private IEnumerator Load()
    {
        if (SYSCupCountrySystem.Instance().GetBattleData() is not { } siege
            || SYSCupCountrySystem.Instance().GetCupCountryConf() is not { } rules)
        {
            // The routine ends here and IsInitialized stays false.
            DebugEx.LogError("Battle data is empty");
            yield break;
        }

        CupCountryConfig.S_IS_CITYWALL = siege.tarCityId != 0;
        foreach (var side in (ESide[])[ESide.SIDE_Red, ESide.SIDE_Blue])
        {
            var list = m_arrMilitaryInfo[(int)side] ??= new CupCountryWarriorList(_GetWarriorDesc(siege, rules, side), side);
            while (!list.IsInitialized)
            {
                yield return null;
            }
        }

        IsInitialized = true;
    }

    private static CCMilitaryDesc _GetWarriorDesc(CCBattleData siege, CSVCupCountryConf.Item rules, ESide side)
    {
        if ((side == ESide.SIDE_Red ? siege.fromCreatures : siege.tarCreatures)?.Exists(static man =>
            man.miliType > SiegeSetup.LastArm) == true)
        {
            // Only logs; the side is set up all the same.
            DebugEx.LogError("Invalid militype in CupCountryWarriors:_LoadTroop");
        }

        var desc = new CCMilitaryDesc();
        foreach (var post in SiegeSetup.AddSide(new SiegeLibrary(), siege, rules, (int)side))
        {
            var isTroop = post.Player != SiegeSetup.Nobody;
            // A place on the wall counts before the kind of troop. Elsewhere a player's troop
            // stands at Ground, and engines and the wall at S_GROUND_HEIGHT.
            var height = post.IsOnWall ? CupCountryConfig.S_WALL_HEIGHT
                : isTroop ? CupCountryConfig.Ground
                : CupCountryConfig.S_GROUND_HEIGHT;
            desc.AddGroupDef(new CCWarriorDesc(
                post.Player, (CCMiliType)post.Type, side, post.Strength, post.Most, post.Power,
                new Vector3(post.X, height, post.Z)));
        }

        return desc;
    }
}
