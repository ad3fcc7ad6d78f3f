namespace Client;

/// <summary>The qualifier of the world cup.</summary>
public class SYSCompetitor : Singleton<SYSCompetitor>
{
    public void Init()
    {
    }
}
