using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Leads through the panels of one adventure: the opening, the panel of its size, the rewards and the sum.</summary>
public class UIAdventure : UIScriptBase
{
    [Layout] public UIAdventureMsg m_kMsg;
    [Layout] public UIAdventureReward m_kReward;
    [Layout] public UIAdventureBig m_kBig;
    [Layout] public UIAdventureMedium m_kMedium;
    [Layout] public UIAdventureSmall m_kSmall;

    public SCAdventureResult m_kCurrentAdventureResult = new();

    public CSVAdventure.Item Row => CSVAdventure.Instance().GetItem(m_kCurrentAdventureResult.nAdventureID)!;

    public List<int> Codes => m_kCurrentAdventureResult.nAdventureResultList ?? [];

    public bool IsBig => Row.nSize == (int)EAdventureSize.AS_Big;

    public void RunAdventure(SCAdventureResult kResult)
    {
        m_kCurrentAdventureResult = kResult;
        m_kMsg.RunOnMessage();
    }

    public void ShowMsgReturned(AdventureMsgType eType)
    {
        if (eType == AdventureMsgType.AMT_PLAYER_REWARD)
        {
            UIManager.Instance().CloseAdventureUI(m_kCurrentAdventureResult);
            return;
        }

        AdventurePanel ofItsSize = IsBig ? m_kBig : Row.nSize == (int)EAdventureSize.AS_Medium ? m_kMedium : m_kSmall;
        ofItsSize.Run();
    }

    public void ShowAdventureReturn() => m_kReward.Run();

    public void RewardReturned() => m_kMsg.RunOnReward();

    // Not the panels' own affair: the key would also reach the panel that the first one opens.
    protected void OnReturn() => Owner.GetBelow<AdventurePanel>()?.Exit();
}
