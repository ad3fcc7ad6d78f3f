using velmorprotocol;

namespace Client;

/// <summary>The generals and weapons that the player has drafted for this run, and the troops that he made of them.</summary>
public sealed class KungfuTroopPlanData
{
    /// <summary>Rows of CSVCard, in the order in which they were picked.</summary>
    public List<int> kPickedCards = [];

    /// <summary>Rows of CSVKungfuWeaponCard.</summary>
    public List<int> kPickedWeapons = [];

    public List<SimpleTroop> kTroopPlan = [];
}
