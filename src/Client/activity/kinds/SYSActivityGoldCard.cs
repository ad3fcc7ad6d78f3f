using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Four generals, of whom the player wins one by fighting for him again and again.</summary>
public class SYSActivityGoldCard : SYSAcivityBase
{
    private const int Whole = GoldCardSets.Whole;

    /// <summary>Waits to be shown.</summary>
    private GoldCardResult? m_kResult;

    private string[] m_strDes = [];

    /// <summary>The row whose cards take the place of the activity's own; 0 for none.</summary>
    private int m_iExInfoIndex;

    public string m_strTime { get; private set; } = "";

    private CSVActivityGoldCardNew.Item? Set =>
        m_iExInfoIndex > 0 ? CSVActivityGoldCardNew.Instance().GetItem(m_iExInfoIndex) : null;

    private CSVActivity.Item? Row => CSVActivity.Instance().GetItem(m_iAcivityID);

    public override bool InitEx(CSVActivity.Item kItem)
    {
        m_strTime = kItem.strDefaultTimeDes;
        m_strDes = [kItem.strParam2, kItem.strParam3, kItem.strParam4, kItem.strParam5];
        return true;
    }

    public override bool SetInfoEx(ActivityInfoData kInfo) => true;

    public override bool JoinIn()
    {
        Send((int)EActivityGoldCardMsgType.GMT_DataReq);
        return true;
    }

    public void SelectCardDifficulty(int nCardIndex, EActivityGoldCardBattleMode eMode) =>
        Send((int)EActivityGoldCardMsgType.GMT_Select, nCardIndex, (int)eMode);

    public override void OnAcivityEvent(GameEvent kEvent)
    {
        switch (kEvent.intparam)
        {
            case null or { Count: < 3 }:
                DebugEx.LogError("Activity GoldCard GameEvent param not enough. server error");
                break;
            case [_, (int)EActivityGoldCardMsgType.GMT_DataReq, ..]:
                UIManager.Instance().ShowUI(FULLSCREENUI.UI_ACTIVITY_GOLD_CARD, 0, 0)
                    ?.Get<UIActivityGoldCard>()?.SetActivityID(m_iAcivityID);
                break;
            case [_, (int)EActivityGoldCardMsgType.GMT_Buzhen, var level, ..]:
                // On a slow line the player may have gone back to another activity's formation.
                SYSActivitySystem.Instance().RestoreBattle(m_iAcivityID);
                SYSBuzhen.Instance().EnterBuzhenScene(EBattleType.EBT_Activity, level, false, true, false, 0);
                break;
            case [_, (int)EActivityGoldCardMsgType.GMT_Result, var card, var before, var after, ..]:
                m_kResult = new GoldCardResult { m_nCardIndex = card, m_nOriPercent = before, m_nCurPercent = after };
                break;
            case [_, (int)EActivityGoldCardMsgType.GMT_ExInfo, var set, ..]:
                m_iExInfoIndex = set;
                break;
        }
    }

    public GoldCardResult? GetResult() => m_kResult;

    public void DeleteResult() => m_kResult = null;

    /// <summary>In percent; none before the server has sent them.</summary>
    public List<int>? GetPercents() => SYSActivitySystem.Instance().GetPlayerDataById(m_iAcivityID)?.iParam;

    /// <summary>The player has won as many as he can.</summary>
    public bool IsGotOneCard() =>
        Row is { } row && (GetPercents() ?? []).Take(GoldCardSets.Cards).Count(static percent => percent >= Whole) >= row.nParam6;

    public int GetCardCsvID(int nIndex) => Row is { } row ? GoldCardSets.CardsOf(row, Set).At(nIndex) : 0;

    public string GetCardDes(int nIndex) => (Set is { } set
        ? [set.nCardDes1, set.nCardDes2, set.nCardDes3, set.nCardDes4]
        : m_strDes).ElementAtOrDefault(nIndex) ?? "";

    private void Send(params int[] numbers) =>
        Wire.Send(Wire.Numbers([m_iAcivityID, .. numbers]), ProtocolType.CS_ACTIVITY_EVENT);
}
