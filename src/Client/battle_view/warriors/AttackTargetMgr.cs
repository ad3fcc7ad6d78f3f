using System.Numerics;

namespace Client;

/// <summary>
/// Tells each soldier of a troop which enemy to close in on:
/// the nearest that stands, and no more than three on one.
/// </summary>
public class AttackTargetMgr
{
    private const int MostAttackers = 3;

    private readonly Warrior m_kWarrior;

    /// <summary>The enemy unit of each own unit that has one.</summary>
    private readonly Dictionary<int, int> _foes = [];
    private Warrior? _enemy;

    public AttackTargetMgr(Warrior kWarrior)
    {
        m_kWarrior = kWarrior;
        MessageHelper.AddListener<int, int>(MessageName.MN_SoldireDead, OnMSGSoldireDead);
    }

    /// <summary>The troop that was named last.</summary>
    public Warrior? Enemy => _enemy;

    public void SetTargetWarrior(int nWarrior) => SetTargetWarrior(Battlefield.Find(nWarrior));

    /// <summary>Every blow names the enemy again; the men are reassigned only when it is another enemy.</summary>
    public void SetTargetWarrior(Warrior? enemy)
    {
        if (enemy != _enemy)
        {
            _enemy = enemy;
            _foes.Clear();
        }
    }

    public bool GetUnitAttackTarget(int nUnitAttack, out Vector3 kTargetPos)
    {
        var foe = _enemy?.GetUnitAt(_foes.TryGetValue(nUnitAttack, out var known) ? known : assignATarget(nUnitAttack));
        kTargetPos = foe?.GetPos() ?? default;
        return foe is not null;
    }

    public void OnMSGSoldireDead(int gid, int unit)
    {
        if (gid == _enemy?.GetGlobalIndex())
        {
            _foes.Where(pair => pair.Value == unit).ToList().ForEach(pair => _foes.Remove(pair.Key));
        }
        else if (gid == m_kWarrior.GetGlobalIndex())
        {
            _foes.Remove(unit);
        }
    }

    public void Release() => MessageHelper.RemoveListener<int, int>(MessageName.MN_SoldireDead, OnMSGSoldireDead);

    private int assignATarget(int attacker)
    {
        var (best, nearest, from) = (-1, float.MaxValue, m_kWarrior.GetUnitAt(attacker)?.GetPos() ?? default);
        for (var i = 0; _enemy?.GetUnitAt(i) is { } foe; i++)
        {
            if (!foe.m_bDeath && Vector3.Distance(from, foe.GetPos()) is var distance && distance < nearest
                && AttackersOf(i) < MostAttackers)
            {
                (best, nearest) = (i, distance);
            }
        }

        if (best >= 0)
        {
            _foes[attacker] = best;
        }

        return best;
    }

    private int AttackersOf(int foe)
    {
        var count = 0;
        foreach (var taken in _foes.Values)
        {
            count += taken == foe ? 1 : 0;
        }

        return count;
    }
}
