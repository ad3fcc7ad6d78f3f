using Engine;

namespace Client;

/// <summary>The result of a battle.</summary>
public class UIBattleResult : Component
{
    public void ShowResult(bool bWin, int nStars, int nTroopsScore, int nMiliScore, int extraStar, long damage) => Unfinished.Request();
}
