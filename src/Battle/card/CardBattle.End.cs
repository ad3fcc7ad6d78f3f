namespace Battle;

public sealed partial class CardBattle
{
    private const int MustFall = 2;

    private int _extraStar = -1;

    /// <summary>The red side gives up. That goes on the record as a cast of nobody, so that a replay ends there too.</summary>
    public void SetBlueWon()
    {
        if (_started && !IsFinished)
        {
            _casts[0].Add(new SkillCast(Round, 0));
            End(_blue);
        }
    }

    /// <summary>How many skills a side has cast of its own will.</summary>
    public int DrumHits(int side) => Casts(side).Count(static cast => !IsGivingUp(cast));

    /// <summary>The red side's stars, and the two scores they are made of.</summary>
    public (int Stars, int Troops, int Generals) Stars()
    {
        if (!IsFinished || !RedWon)
        {
            return default;
        }

        var kept = HpShare(_red);
        var troops = kept >= Tuning.KeptForTwoStars ? 2 : kept >= Tuning.KeptForOneStar ? 1 : 0;

        // A decoy whose fall is the goal costs no star, or all stars could never be had together.
        var decoys = _order.Count(warrior => warrior.Army == _red && warrior.State == WarriorState.Dead
            && _starConditions.Exists(goal => goal.Type == MustFall && goal.CsvId == warrior.Setup.CsvId));
        var generals = Math.Clamp(2 - _red.Fallen + decoys, 0, 2);
        return (1 + troops + generals, troops, generals);
    }

    public int ExtraStar(bool clear)
    {
        if (_extraStar < 0)
        {
            if (!IsFinished)
            {
                return 0;
            }

            _extraStar = RedWon ? _starConditions.Count(IsMet) : 0;
        }

        var star = _extraStar;
        _extraStar = clear ? 0 : star;
        return star;
    }

    private bool IsMet((int CsvId, int Type, long Value) condition)
    {
        var warrior = _order.Find(warrior => warrior.Setup.CsvId == condition.CsvId);
        if (warrior == null)
        {
            return false;
        }

        var value = condition.Value * (Fixed.One / Fixed.Unit);
        return condition.Type switch
        {
            1 => warrior.State != WarriorState.Dead,
            MustFall => warrior.State == WarriorState.Dead,
            3 => Fixed.Share(warrior.Dealt, warrior.Army.Warriors.Sum(friend => friend.Dealt)) > value,
            4 => Fixed.Share(warrior.Taken, warrior.Army.Warriors.Sum(friend => friend.Taken)) > value,
            _ => false,
        };
    }

    // In a record that was turned round, the first id of the blue side stands for nobody.
    private static bool IsGivingUp(SkillCast cast) => cast.Caster % BlueIds == 0;

    private void GiveUpAsRecorded()
    {
        for (var side = 0; side < 2 && IsReplay && !IsFinished; side++)
        {
            if (_queued[side] is [.., var last] && last.Round <= Round && IsGivingUp(last))
            {
                (IsFinished, RedWon) = (true, side == 1);
            }
        }
    }

    private void TestEnd()
    {
        var first = IsBeaten(_first);
        var second = IsBeaten(_second);
        if (first || second)
        {
            End(first && second ? (_second.LastShare > _first.LastShare ? _second : _first) : first ? _second : _first);
        }
        else if (Round >= (RoundLimit is > 0 and < Tuning.LastRound ? RoundLimit : Tuning.LastRound))
        {
            End(HpShare(_second) > HpShare(_first) ? _second : _first);
        }
    }

    private static bool IsBeaten(Army army)
    {
        foreach (var warrior in army.Warriors)
        {
            if (warrior.IsGeneral && warrior.State is not (WarriorState.Dead or WarriorState.OffField))
            {
                return false;
            }
        }

        return true;
    }

    private void End(Army winner)
    {
        IsFinished = true;
        RedWon = winner == _red;
        ShowWinners();
    }

    private void ShowWinners()
    {
        var shown = false;
        foreach (var warrior in (RedWon ? _red : _blue).Warriors)
        {
            if (warrior.IsAlive)
            {
                Actions.Add(warrior.Id, ActionType.Win);
                shown = true;
            }
        }

        // The battlefield waits for a win, so there is one even if nobody is left alive.
        if (!shown)
        {
            Actions.Add(0, ActionType.Win);
        }
    }
}
