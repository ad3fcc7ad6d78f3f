namespace Client;

/// <summary>An award of the world boss.</summary>
public class GlobalBossAwardItem
{
    public string title = "";
    public List<ResData> awardItems = [];

    /// <summary>1: can be taken, 2: not yet earned, 3: taken.</summary>
    public int awardState;

    public int awardId;
}
