namespace Client;

/// <summary>The challenge levels of cards.</summary>
public class SYSChallengeSystem : Singleton<SYSChallengeSystem>
{
    public void Init()
    {
    }

    public int GetChallengeCount() => 0;
    public string GetChallengeItemPath(int index) => "";
    public int GetChallengeItems(int index) => 0;
    public List<int> GetAllMeterialCardList() => [];

    public bool SendChangeIndexRequest()
    {
        Unfinished.Request();
        return false;
    }
}
