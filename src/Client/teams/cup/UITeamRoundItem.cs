using Engine;
using ResourcePaths;
using Widgets;

namespace Client;

/// <summary>The title of a round.</summary>
public class UITeamRoundItem : Component
{
    private const int maxround = SYSTeamBattleSystem.MaxRound;

    [Layout] public UIPicture m_kTexBig;

    public int m_nRound = -1;

    public void SetRound(int round)
    {
        if (round is >= 0 and < maxround)
        {
            m_nRound = round;
            RenderUtility.LoadUITextureColored(m_kTexBig, TexturePath.UI_CUPTEAM_FINALS[round], true);
        }
    }
}
