using Shared;

namespace velmorprotocol;

/// <summary>Soldier levels and tech levels.</summary>
[Message(23)]
public sealed class SCDataSoldiresTech
{
    [Always(1)] public int prototype;
    [Field(2)] public List<OneSoldireTech>? soldires; // one entry per soldier type, indexed by EMiliType

    [Message(24)]
    public sealed class OneSoldireTech
    {
        [Always(1)] public int level; // soldier level, from 1 up to MAX_SOLDIER_LEVEL
        [Field(2)] public List<int>? itemsLevel; // level of each of the TECH_COUNT techs of this soldier type
    }
}
