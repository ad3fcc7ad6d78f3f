using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Heads and names that turn like a reel, and stop on a general or on the player.</summary>
public class UILantern : Component
{
    public const int PLAYER_ID = -1;

    [Layout] public UISprite m_kHeadSpr;
    [Layout] public UIPicture m_kHeadTexture;
    [Layout] public UILabel m_kName;
    [Layout] public UILabel m_kRewardName;

    /// <summary>The first is the one that is shown.</summary>
    public readonly List<int> m_kCardList = [];

    private bool m_bStopWithPlayer;

    private bool IsTurning => IsCallPending(nameof(Step));

    public void SetActive(bool bActive) => Owner.SetActive(bActive);

    /// <param name="nMaxID">The first id that is not drawn.</param>
    public void Run(
        bool bResetWithPlayer, bool bStopWithPlayer, int nCount, int nMinID, int nMaxID, float fInterval, string strRewardName)
    {
        m_bStopWithPlayer = bStopWithPlayer;
        m_kRewardName.text = strRewardName;

        // The ids of generals have gaps.
        var generals = CSVCard.Instance().m_kItems.Keys.Where(id => id >= nMinID && id < nMaxID)
            .DefaultIfEmpty(PLAYER_ID).ToArray();
        m_kCardList.Clear();
        m_kCardList.AddRange(Enumerable.Range(0, Math.Max(1, nCount)).Select(_ => generals[Chance.Range(0, generals.Length)]));
        if (bResetWithPlayer)
        {
            m_kCardList.RemoveAt(0);
            m_kCardList.Add(PLAYER_ID);
        }

        if (IsTurning)
        {
            DebugEx.LogError("you have to stop lantern first");
            return;
        }

        CallEvery(nameof(Step), 0, fInterval);
    }

    public void Stop()
    {
        if (!IsTurning)
        {
            DebugEx.LogError("you have to run lantern first");
            return;
        }

        CancelCalls(nameof(Step));
        if (m_bStopWithPlayer)
        {
            m_kCardList.Remove(PLAYER_ID);
            m_kCardList.Insert(0, PLAYER_ID);
        }
        else if (m_kCardList[0] == PLAYER_ID)
        {
            Step();
        }

        Draw();
    }

    public string GetCurName() =>
        m_kCardList[0] == PLAYER_ID ? PlayerData.Instance().GetPlayerName() : CSVCard.Instance().GetItem(m_kCardList[0])!.strName;

    protected void Step()
    {
        m_kCardList.Add(m_kCardList[0]);
        m_kCardList.RemoveAt(0);
        Draw();
    }

    // The player's head is a sprite; those of generals are pictures of their own.
    private void Draw()
    {
        var general = CSVCard.Instance().GetItem(m_kCardList[0]);
        m_kHeadSpr.Owner.SetActive(general is null);
        m_kHeadTexture.Owner.SetActive(general is not null);
        if (general is null)
        {
            m_kHeadSpr.Sprite = $"player{PlayerData.Instance().GetCharAvatarID() + 1}";
        }
        else
        {
            RenderUtility.LoadUITextureColored(m_kHeadTexture, general.strSprite, true);
        }

        m_kName.text = GetCurName();
    }
}
