namespace Client;

/// <summary>The opponent for whom a drill formation is made, and the time that is left for it.</summary>
public class YanwuPendingFightingInfo(List<int> csvIds, float time, string name, int zhanli)
{
    private const float Waiting = 5;

    /// <summary>Rows of CSVCard; 0 for a troop that the opponent doesn't have.</summary>
    public List<int> EnemyTroopCsvIds { get; set; } = csvIds;

    /// <summary>Seconds until the fight.</summary>
    public float PreparationTime { get; set; } = time;

    public string PlayerName { get; set; } = name;
    public int PlayerZhanLi { get; set; } = zhanli;

    /// <summary>Seconds to form up, and then to wait.</summary>
    public float BuzhenDuringTime => PreparationTime - Waiting;

    public float BuzhenWaitingTime => Waiting;
}
