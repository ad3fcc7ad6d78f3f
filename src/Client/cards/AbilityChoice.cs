using Shared;

namespace Client;

/// <summary>The rules work out all three abilities at once; screens ask for one.</summary>
public static class AbilityChoice
{
    /// <summary>0 for anything but the three.</summary>
    public static int Of(this Abilities abilities, ECardAbility ability) => abilities[ability.Index()];

    public static int OrPower(this Abilities abilities, ECardAbility ability) =>
        ability == ECardAbility.CA_Zhanli ? abilities.Power : abilities.Of(ability);

    public static int Index(this ECardAbility ability) => ability - ECardAbility.CA_Wuli;

    public static bool IsAbilityOrPower(this ECardAbility ability) =>
        ability is >= ECardAbility.CA_Wuli and <= ECardAbility.CA_Zhanli;
}
