using Battle;

namespace BattleTrials;

internal sealed record TrialWarrior(WarriorSetup Setup, int[] Passives)
{
    /// <summary>The passives that wake with the soul gauge.</summary>
    public int[] Soul { get; init; } = [];

    public float Strength => Setup.Force + Setup.Intelligence + Setup.Troops;

    public TrialWarrior Scaled(float factor) => this with
    {
        Setup = Setup with
        {
            Force = Setup.Force * factor,
            Intelligence = Setup.Intelligence * factor,
            Troops = Setup.Troops * factor,
        },
    };
}

/// <summary>An army as it stands on the red side.</summary>
internal sealed record TrialArmy(string Name, List<TrialWarrior> Warriors)
{
    /// <summary>How many of the warriors have the thing that is tried; 0 when it is the whole army's.</summary>
    public int Holders { get; init; }

    public Action<CardBattle, int, int>? Equip { get; init; }

    /// <summary>Two points for each of force, intelligence and troops, as the game weighs an army.</summary>
    public float Power => 2 * Warriors.Sum(warrior => warrior.Strength);

    public TrialArmy With(Func<WarriorSetup, WarriorSetup> change) =>
        this with { Warriors = Warriors.ConvertAll(warrior => warrior with { Setup = change(warrior.Setup) }) };

    public TrialArmy Stronger(float factor) => this with { Warriors = Warriors.ConvertAll(warrior => warrior.Scaled(factor)) };

    public TrialArmy WithoutSkills() => With(static setup => setup with { Skill = 0 });

    public TrialArmy WithPower(float power) => Stronger(power / Power);

    public void Join(CardBattle battle, int side)
    {
        var facing = side == 0 ? 1 : -1;
        foreach (var warrior in Warriors)
        {
            var setup = warrior.Setup;
            var id = battle.AddWarrior(setup with { Side = side, X = setup.X * facing, Y = setup.Y * facing });
            Array.ForEach(warrior.Passives, passive => battle.AddPassive(id, passive, false));
            Array.ForEach(warrior.Soul, passive => battle.AddPassive(id, passive, true));
        }

        Equip?.Invoke(battle, side, facing);
    }
}
