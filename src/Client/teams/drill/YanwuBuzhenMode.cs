namespace Client;

/// <summary>How the drill formation was opened.</summary>
public enum YanwuBuzhenMode
{
    AwayFighting = 0,
    PendingFighting = 1,
}
