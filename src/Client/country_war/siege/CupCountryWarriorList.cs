/*
 * Keeps the troops of one side so that a troop's place in m_lsGroups equals the index it was made
 * with. The constructor only starts Load, which makes the described troops one after another over
 * several frames and then sets IsInitialized. AddWarrior appends and ReplaceWarrior swaps in
 * place, so neither shifts another troop's index. Both go through Note, which keeps the look-up by
 * player in step with the list.
 */
using System.Collections;
using System.Numerics;
using Shared;

namespace Client;

/// <summary>The troops of one side. Their places are the battle library's indices.</summary>
public class CupCountryWarriorList
{
    private const float FieldEnd = 680;

    public List<CupCountryBattleWarrior> m_lsGroups = [];
    public Dictionary<int, CupCountryBattleWarrior> m_players = [];

    public CupCountryWarriorList(CCMilitaryDesc desc, ESide side)
    {
        Side = side;
        Game.Instance()!.RunRoutine(Load(desc));
    }

    public bool IsInitialized { get; private set; }

    public ESide Side { get; }

    public List<CupCountryBattleWarrior> GetWarriors() => m_lsGroups;

    public CupCountryBattleWarrior? GetWarriorByIndex(int index) => m_lsGroups.ElementAtOrDefault(index);

    public CupCountryBattleWarrior? GetWarriorByID(int id) => m_players.GetValueOrDefault(id);

    public List<Vector3> GetPositions() =>
        [.. m_lsGroups.Select(static troop => troop.GetWarriorPosition()).Where(static place => place.X < FieldEnd)];

    public CupCountryBattleWarrior AddWarrior(CCWarriorDesc desc)
    {
        // Count is read before the troop is added: with 5 troops the new one gets index 5 and
        // lands there.
        var troop = new CupCountryBattleWarrior(desc, this, m_lsGroups.Count);
        m_lsGroups.Add(troop);
        Note(desc, troop);
        return troop;
    }

    /// <summary>
    /// Needs an index already in use, as the list's indexer throws otherwise.
    /// </summary>
    public CupCountryBattleWarrior ReplaceWarrior(CCWarriorDesc desc, int prevIndex)
    {
        m_lsGroups[prevIndex].Dismiss();
        var troop = new CupCountryBattleWarrior(desc, this, prevIndex);
        m_lsGroups[prevIndex] = troop;
        Note(desc, troop);
        return troop;
    }

    public void ResetAction(bool setAll)
    {
        // Without setAll a climbing or fighting troop only counts its round down, the dead are
        // left alone and the rest go idle. With setAll every troop goes idle, the dead too.
        foreach (var (index, troop) in m_lsGroups.Index())
        {
            if (!setAll && troop.IsClimbingUp())
            {
                troop.DecreaseClimbingRound();
            }
            else if (!setAll && troop.IsFighting())
            {
                troop.DecreaseFightingRound();
            }
            else if (setAll || !troop.IsDead())
            {
                troop.SetCurrentAction(CCTroopStateType.CC_ACT_IDLE, index, 0, 0, 0, 0);
            }
        }
    }

    public void Update(float delta) => m_lsGroups.ForEach(troop => troop.Update(delta));

    public void StopAudio() => m_lsGroups.ForEach(static troop => troop.StopAudio());

    public void OnFinish()
    {
        m_lsGroups.ForEach(static troop => troop.OnFinish());
        m_lsGroups.Clear();
        m_players.Clear();
    }

    private void Note(CCWarriorDesc desc, CupCountryBattleWarrior troop)
    {
        // Engines and the wall share one player number, so they would overwrite each other in the
        // dictionary.
        if (desc.m_playerID != SiegeSetup.Nobody)
        {
            m_players[desc.m_playerID] = troop;
        }
    }

    private IEnumerator Load(CCMilitaryDesc desc)
    {
        for (var index = 0; index < desc.GetGroupDefCount(); index++)
        {
            var troop = new CupCountryBattleWarrior(desc.GetGroupDefAt(index), this, index);
            // Looks again each frame; adding the troop only afterwards keeps one that is still
            // loading out of the list.
            while (!troop.IsInitialized)
            {
                yield return null;
            }

            m_lsGroups.Add(troop);
            Note(desc.GetGroupDefAt(index), troop);
        }

        IsInitialized = true;
    }
}
