namespace Client;

/// <summary>The duel that a drill formation is for.</summary>
public class YanwuPendingFightingInfo
{
    /// <summary>Seconds to form up, and then to wait.</summary>
    public float BuzhenDuringTime { get; set; }
    public float BuzhenWaitingTime { get; set; }
}
