using velmorprotocol;

namespace Shared;

/// <summary>Everything of a player that makes his generals strong, as one end of the connection keeps it.</summary>
public interface IHoldings
{
    /// <summary>The troop plan that is weighed.</summary>
    SCDataTroops? Plan { get; }

    EquipmentAsset? Equipment { get; }

    int SchoolLevel { get; }

    (int Experience, int Rank) BattleArray { get; }

    OneCard? Card(int guid);

    (OneMagicWeapon Record, SpiritBonus Spirits)? Weapon(int guid);

    WornRune? Rune(int guid);

    TrainingCardData? Training(int guid);

    SCDataSoldiresTech.OneSoldireTech? Tech(int arm);

    /// <summary>The level of a battle formation, and the one that is bound to it.</summary>
    (int Level, int Bound) Formation(int id);
}
