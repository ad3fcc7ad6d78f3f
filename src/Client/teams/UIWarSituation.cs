using Engine;
using Widgets;

namespace Client;

/// <summary>A pair of the finals.</summary>
public class UIWarSituation : Component
{
    public void Fill(int round, int teamid1, int teamid2) => Unfinished.Request();
}
