namespace Client;

/// <summary>Which warriors of a battle troop a list offers.</summary>
public enum BuduiFilterType
{
    E_NO_FILTER = 0,

    /// <summary>Those whose skill fits a budget of morale.</summary>
    E_MORAL = 1,

    /// <summary>Those who are awakened.</summary>
    E_JUEXING = 2,
}
