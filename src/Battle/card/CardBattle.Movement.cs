namespace Battle;

public sealed partial class CardBattle
{
    private const long Slack = 500;
    private const int LastLeg = 4;

    private long _fieldX;
    private long _fieldY;

    private void Act(Warrior warrior)
    {
        if (warrior.StunnedUntil > Round)
        {
            warrior.State = WarriorState.Stunned;
            Halt(warrior);
            return;
        }

        ChooseTarget(warrior);
        if (warrior.Target == null)
        {
            warrior.State = WarriorState.Seeking;
            Halt(warrior);
            return;
        }

        var target = warrior.Target;
        var distance = Fixed.Distance(target.X - warrior.X, target.Y - warrior.Y);
        if (distance <= (warrior.Lacks(Ability.BlowsItselfUp) ? Math.Max(warrior.Range,
            _rules.Damage.BombRadius - Slack) : warrior.Range) + Slack)
        {
            Fight(warrior, target);
            return;
        }

        if (!warrior.CanWalk || warrior.HeldUntil > Round)
        {
            Halt(warrior);
        }
        else if (warrior.Leg < LastLeg && NearestEnemy(warrior) >= Math.Max(Tuning.SightRange, warrior.Range))
        {
            March(warrior);
        }
        else
        {
            warrior.Leg = LastLeg;
            warrior.State = WarriorState.Seeking;
            Walk(warrior, target.X, target.Y, distance, warrior.Range - Slack);
        }
    }

    private void ChooseTarget(Warrior warrior)
    {
        if (warrior.Taunter != null && warrior.TauntedUntil > Round && CanBeAttacked(warrior.Taunter))
        {
            SetTarget(warrior, warrior.Taunter);
        }
        else if (warrior.Target == null || !CanBeAttacked(warrior.Target)
            || (warrior.State != WarriorState.Fighting && (Round + warrior.Slot) % 8 == 0))
        {
            SetTarget(warrior, BestTarget(warrior));
        }
    }

    private static void SetTarget(Warrior warrior, Warrior? target)
    {
        if (warrior.Target != target)
        {
            warrior.Target = target;
            warrior.Blows = 0;
        }
    }

    private Warrior? BestTarget(Warrior warrior)
    {
        Warrior? best = null;
        var bestScore = long.MaxValue;
        foreach (var enemy in warrior.Army.Enemy.Warriors)
        {
            if (!CanBeAttacked(enemy))
            {
                continue;
            }

            var restraint = _rules.Restraint(warrior.Arm, enemy.Arm);
            var weight = enemy.IsMachine ? Tuning.MachineWeight
                : restraint > Fixed.One ? Tuning.PreyWeight
                : restraint < Fixed.One ? Tuning.HunterWeight
                : Fixed.One;
            var score = Fixed.Distance(enemy.X - warrior.X, enemy.Y - warrior.Y) * weight / Fixed.One;
            if (warrior.Arm != Arms.Archer && IsCrowded(warrior, enemy))
            {
                score += Tuning.CrowdMalus;
            }

            if (score < bestScore)
            {
                (best, bestScore) = (enemy, score);
            }
        }

        return best;
    }

    private static bool IsCrowded(Warrior warrior, Warrior enemy)
    {
        var others = 0;
        foreach (var friend in warrior.Army.Warriors)
        {
            others += friend != warrior && friend.Target == enemy && friend.Arm != Arms.Archer && friend.IsAlive ? 1 : 0;
        }

        return others >= Tuning.CrowdSize;
    }

    private bool CanBeAttacked(Warrior warrior) =>
        IsOnField(warrior) && warrior.UntouchableUntil <= Round && !warrior.Lacks(Ability.Untouchable);

    // The battlefield asks for a newcomer's strength when its round is over, so nothing may hurt it in that round.
    private bool IsOnField(Warrior warrior) =>
        warrior.IsAlive && warrior.State != WarriorState.OffField && warrior.ArrivalRound != Round;

    private long NearestEnemy(Warrior warrior)
    {
        var nearest = long.MaxValue;
        foreach (var enemy in warrior.Army.Enemy.Warriors)
        {
            if (IsOnField(enemy))
            {
                var (dx, dy) = (enemy.X - warrior.X, enemy.Y - warrior.Y);
                nearest = Math.Min(nearest, (dx * dx) + (dy * dy));
            }
        }

        return Fixed.Root(nearest == long.MaxValue ? 0 : nearest);
    }

    private void March(Warrior warrior)
    {
        warrior.State = WarriorState.Marching;
        var (x, y) = warrior.Path[warrior.Leg + 1];
        var facing = warrior.Army.Facing;
        var (goalX, goalY) = (warrior.StartX + (facing * x), warrior.StartY + (facing * y));
        Walk(warrior, goalX, goalY, Fixed.Distance(goalX - warrior.X, goalY - warrior.Y), 0);
        if (Math.Abs(warrior.X - goalX) < Tuning.PointReached)
        {
            warrior.Leg++;
        }
    }

    private void Walk(Warrior warrior, long x, long y, long distance, long stop)
    {
        var step = Math.Min(warrior.Step, distance - stop);
        if (step <= 0 || distance == 0)
        {
            Rest(warrior);
            return;
        }

        var dx = (x - warrior.X) * step / distance;
        var dy = ((y - warrior.Y) * step / distance) + Sidestep(warrior, step);
        var newX = Math.Clamp(warrior.X + dx, -_fieldX, _fieldX);
        var newY = Math.Clamp(warrior.Y + dy, -_fieldY, _fieldY);
        if (newX == warrior.X && newY == warrior.Y)
        {
            Rest(warrior);
            return;
        }

        (warrior.X, warrior.Y) = (newX, newY);
        warrior.Run += step;
        warrior.Motion = Motion.Walks;
        Actions.Add(warrior.Id, ActionType.Move, 0, ShownX(warrior), ShownY(warrior));
    }

    // Half a step away from the first friend who stands too close.
    private long Sidestep(Warrior warrior, long step)
    {
        foreach (var friend in warrior.Army.Warriors)
        {
            if (friend == warrior || !IsOnField(friend))
            {
                continue;
            }

            var (dx, dy) = (warrior.X - friend.X, warrior.Y - friend.Y);
            if ((dx * dx) + (dy * dy) < Tuning.RoomBetween * Tuning.RoomBetween)
            {
                var away = dy == 0 ? (warrior.Slot > friend.Slot ? warrior.Army.Facing : -warrior.Army.Facing) : Math.Sign(dy);
                return away * step / 2;
            }
        }

        return 0;
    }

    // The battlefield's figures run on the spot until they are told to stand. Between two blows they go on striking.
    private void Rest(Warrior warrior)
    {
        if (warrior.Motion == Motion.Walks)
        {
            Halt(warrior);
        }
    }

    private void Halt(Warrior warrior)
    {
        if (warrior.Motion != Motion.Stands)
        {
            warrior.Motion = Motion.Stands;
            Actions.Add(warrior.Id, ActionType.Idle);
        }
    }

    private void Push(Warrior warrior, Warrior from, long distance)
    {
        if (warrior.IsMachine || warrior.Traits.Has(PassiveKind.Unmovable))
        {
            return;
        }

        var (dx, dy) = (warrior.X - from.X, warrior.Y - from.Y);
        var apart = Fixed.Distance(dx, dy);
        (dx, dy) = apart == 0 ? (from.Army.Facing * distance, 0) : (dx * distance / apart, dy * distance / apart);
        Actions.Add(warrior.Id, ActionType.Repel, 1);
        warrior.X = Math.Clamp(warrior.X + dx, -_fieldX, _fieldX);
        warrior.Y = Math.Clamp(warrior.Y + dy, -_fieldY, _fieldY);
        Actions.Add(warrior.Id, ActionType.Move, 0, ShownX(warrior), ShownY(warrior));
        warrior.IsRepelled = true;
        warrior.Motion = Motion.Walks;
        warrior.State = WarriorState.Seeking;
    }
}
