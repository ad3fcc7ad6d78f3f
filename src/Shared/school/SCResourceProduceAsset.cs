using Shared;

namespace velmorprotocol;

/// <summary>The whole resource production state of the player.</summary>
[Message(88)]
public sealed class SCResourceProduceAsset
{
    [Always(1)] public int prototype;
    [Always(2)] public int successcount; // count of the player's successful plunders
    [Always(3)] public long lastsuccesstime; // server time of the last success
    [Always(4)] public long lastplundertime; // server time when the player last plundered another player
    [Always(5)] public long lastlosttime; // server time when the player was last plundered
    [Field(9)] public List<ResUnit>? arrUnit; // the production units
    [Field(10)] public int iRefreshCount; // task-list refreshes used
    [Field(11)] public List<ResTask>? arrTask; // the player's resource tasks, offered and started

    /// <summary>One production unit.</summary>
    [Message(89)]
    public sealed class ResUnit
    {
        [Always(1)] public int bValid; // validity flag
        [Always(2)] public int leftRes; // card souls held by the unit at harvesttime
        [Always(3)] public long harvesttime; // server time in seconds from which production is counted
        [Always(4)] public int iLevel; // unit level
        [Always(5)] public int iEventFlag; // event flag of the unit
    }
}
