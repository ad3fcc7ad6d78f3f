using Engine;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A battle that can be watched again: who fought whom, and who won.</summary>
public class UIBattleRecordItem : Component
{
    private const string WonWord = "UI/_Word/Bg_Win_Tex";
    private const string LostWord = "UI/_Word/Bg_Lose_Tex";

    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabTime;

    /// <summary>The attacker first.</summary>
    [Layout] public UILabel[] m_kLabNames = [];
    [Layout] public UILabel[] m_kLabPowers = [];
    [Layout] public UIPicture[] m_kTexResults = [];
    [Layout] public UIArmyHeads[] m_kCards = [];

    public void SetData(string title, BattleAbstract battle)
    {
        m_kLabTitle.text = title;
        m_kLabTime.text = UTF8String.GetTimeDes(UT_TimeSystem.Instance().GetServerTimeSpan((ulong)battle.time));
        ShowSide(0, battle.attack, battle.bwin);
        ShowSide(1, battle.defence, !battle.bwin);
    }

    private void ShowSide(int side, TroopAbstract? army, bool isWinner)
    {
        m_kLabNames[side].text = army?.pname ?? "";
        m_kLabPowers[side].text = $"{army?.zhanli ?? 0:N0}";
        RenderUtility.LoadUITextureColored(m_kTexResults[side], isWinner ? WonWord : LostWord, true);
        m_kCards[side].SetCards(army?.csvid, army?.cardskinid);
    }
}
