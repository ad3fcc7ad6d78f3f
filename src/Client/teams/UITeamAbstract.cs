using Engine;

namespace Client;

/// <summary>A team in a few words.</summary>
public class UITeamAbstract : Component
{
    public int m_nTeamid;
    public int m_nRound;

    public void FillTeam(int round, int teamid) => Unfinished.Request();
}
