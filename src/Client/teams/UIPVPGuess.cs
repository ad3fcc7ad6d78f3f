using Engine;
using Widgets;

namespace Client;

/// <summary>Lets the player bet on a pair.</summary>
public class UIPVPGuess : Component
{
    public void Fill(int round, int teamid1, int teamid2) => Unfinished.Request();
}
