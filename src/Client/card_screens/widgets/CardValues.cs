using Shared;

namespace Client;

/// <summary>The four numbers of a card, as screens show them.</summary>
public readonly record struct CardValues(int Force, int Intelligence, int Troops, int Power)
{
    public int this[int place] => place switch { 0 => Force, 1 => Intelligence, 2 => Troops, _ => Power };

    public int[] ToArray() => [Force, Intelligence, Troops, Power];

    public static CardValues From(Func<ECardAbility, int> read) =>
        new(read(ECardAbility.CA_Wuli), read(ECardAbility.CA_Zhili), read(ECardAbility.CA_Bingli), read(ECardAbility.CA_Zhanli));

    /// <param name="changed">Stands in for the held card, in its troop.</param>
    /// <param name="sources">All when there is no list.</param>
    public static CardValues Of(int guid, Card? changed = null, List<ECardBonusType>? sources = null)
    {
        if (changed is null)
        {
            return From(ability => SYSCardSystem.Instance().GetCardAbility(guid, null, ability, out var value, sources, 0) ? value : 0);
        }

        var army = new ArmyPower(new OwnHoldings(changed.GetKungfu(), guid, changed));
        var three = army.Of(guid, changed.Record, sources);
        return new(three.Force, three.Intelligence, three.Troops, army.Power(guid, changed.Record, sources));
    }

    /// <summary>Three values and the power that they alone give.</summary>
    public static CardValues Plain(int force, int intelligence, int troops) =>
        new(force, intelligence, troops, 2 * (force + intelligence + troops));

    /// <summary>Of a card that the player doesn't hold.</summary>
    public static CardValues OfStranger(Card card, MagicWeapon? weapon)
    {
        if (card.GetKungfu())
        {
            return From(ability =>
            {
                Dictionary<ECardBonusType, int>? shares = null;
                SYSCardSystem.Instance().GetKungfuCardAbility(card, ability, out var value,
                    SYSCardSystem.FullAbilityBonusType, ref shares);
                return value;
            });
        }

        if (card.KnownPower > 0)
        {
            return new(card.GetWuli(), card.GetZhili(), card.GetBingli(), card.KnownPower);
        }

        var (own, weapons) = (Plain(card.GetWuli(), card.GetZhili(), card.GetBingli()), SYSMagicWeapon.Instance());
        return own with { Power = own.Power + weapons.GetWeaponSkillZhanli(weapon) + weapons.GetSmeltTexiaoZhanli(weapon) };
    }
}
