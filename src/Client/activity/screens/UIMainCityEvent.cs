using System.Collections;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Client.UIMainCityEvent.EPanelState;

namespace Client;

/// <summary>A celebration in the city: choosing a blessing, writing it, and accepting those of others.</summary>
public partial class UIMainCityEvent : UIScriptBase
{
    private const string Red = "f64848", Green = "73ff72";

    [Layout] public UIPicture m_kTexTitle;
    [Layout] public SceneObject m_kBtnClose;

    /// <summary>Choosing, writing, accepting.</summary>
    [Layout] public SceneObject[] m_kPanels;
    [Layout] public SceneObject m_kObjFigure;
    [Layout] public UIPicture m_kTexHost;
    [Layout] public UILabel m_kLabSendCount;
    [Layout] public UILabel m_kLabAcceptLeft;
    [Layout] public UILabel m_kLabAcceptCount;
    [Layout] public UIGridBox m_kGridEntrance;
    [Layout] public UIMainCityEventEntranceItem m_kItemEntrance;

    public readonly List<UIMainCityEventEntranceItem> m_kListEntrance = [];

    private readonly Stack<int> _awaited = new();
    private EPanelState m_eState;
    private int m_nActivityID;
    private int m_nSendCount;
    private int m_nAcceptCount;
    private CSVCelebratInfo.Item? m_kInfo;

    /// <summary>Whose blessing was accepted last.</summary>
    private (int Id, string Name) m_kSender;

    public enum EPanelState
    {
        ES_None = 0,
        ES_Chose_Blessing_Type = 1,
        ES_Send_Blessing = 2,
        ES_View_Others_Blessing = 3,
        ES_Max = ES_View_Others_Blessing,
    }

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    /// <summary>Whoever leads to the celebration in the city stands beside its window too.</summary>
    public static string? PictureOfHost(int activity) =>
        CSVActivity.Instance().GetItem(activity) is { } row ? CSVNPC.Instance().GetItem(row.nParam1)?.strTexture : null;

    /// <summary>A button of a row.</summary>
    public void OnAccept(int index, MainEventBlessingData blessing)
    {
        if (m_nAcceptCount >= m_kInfo?.nTopLimit2)
        {
            SYSInfoSystem.ToastKey("UI_Accept_Blessing_Count_Not_Enough");
            return;
        }

        m_kSender = (blessing.m_nPid, blessing.m_strName);
        _awaited.Push(index);
        Request(EBlessingOperation.Accept, index);
    }

    public void RequestOpen() => Request(EBlessingOperation.Open);

    public void RequestRefresh() => Request(EBlessingOperation.Refresh);

    protected override void OnCreated()
    {
        this.Listen(ProtocolType.SC_CELEBRAT, OnReply);
        UIEventListener.Get(m_kBtnClose).onClick = _ => OnReturn();
        UIEventListener.Get(m_kBtnSend).onClick = _ => OnSend();
        m_kInput.Submitted.Add(OnSend);
        UIEventListener.Get(m_kBtnRefresh).onClick = _ => OnRefresh();
    }

    protected override void OnEveryFrame()
    {
        if (m_eState == ES_None && m_nParam1 != 0)
        {
            var kind = m_nParam1;
            m_nParam1 = 0;
            SetUp(kind);
        }

        ShowFreeLooks();
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Main_City_Event);

    private void SetUp(int kind)
    {
        m_kInfo = CSVCelebratInfo.Instance().GetItem(kind);
        m_nActivityID = m_kInfo?.nActivityId ?? 0;
        RenderUtility.LoadUITextureColored(m_kTexTitle, $"UI/_Word/title_tex{kind}", true);
        RenderUtility.LoadUITextureColored(m_kTexHost, PictureOfHost(m_nActivityID), true);
        ShowRefreshCost();
        if (SYSActivitySystem.Instance().IsActivtiyOpen(m_nActivityID))
        {
            RequestOpen();
        }
        else
        {
            OnReturn();
        }
    }

    private void Request(EBlessingOperation operation, params int[] values) => Ask(operation, null, values);

    private void Ask(EBlessingOperation operation, string? text, params int[] values)
    {
        var request = Wire.Numbers([m_nActivityID, (int)operation, m_kInfo?.id ?? 0, .. values]);
        request.strparam = text is null ? null : [text];
        Wire.Ask(request, ProtocolType.CS_ACTIVITY_EVENT, ProtocolType.SC_CELEBRAT);
    }

    private void OnReply()
    {
        if (m_nActivityID == 0 || MainCityEventData.Of(m_nActivityID) is not { } reply)
        {
            return;
        }

        switch ((EBlessingOperation)reply.m_nSubType)
        {
            case EBlessingOperation.Open:
                OnOpened(reply);
                break;
            case EBlessingOperation.Send:
                ShowTip(reply);
                break;
            case EBlessingOperation.Accept:
                ShowAccepted(reply);
                OnAccepted();
                break;
            case EBlessingOperation.Refresh:
                _offered = reply.m_kListBlessing;
                ShowBlessings(reply);
                break;
            case EBlessingOperation.FreeLooks:
                TakeFreeLooks(reply);
                break;
        }
    }

    private void OnOpened(MainCityEventData reply)
    {
        _offered = reply.m_kListBlessing;
        ShowAccepted(reply);
        if (reply.m_nSendBlessingCount >= m_kInfo?.nTopLimit1 && reply.m_nReceiveBlessingCount < m_kInfo.nTopLimit2)
        {
            ShowBlessings(reply);
            GoTo(ES_View_Others_Blessing);
            return;
        }

        int[] kinds = CellNumbers.All(m_kInfo?.strSubEventId ?? "");
        UIRows.Fill(m_kListEntrance, m_kItemEntrance, m_kGridEntrance.Owner, kinds.Length,
            (entrance, place) => entrance.SetData(kinds[place]));
        m_kGridEntrance.Reposition();
        m_nSendCount = reply.m_nSendBlessingCount;
        m_kLabSendCount.text = Left("UI_Main_City_Event_Send_Blessing_Left_Count", m_nSendCount, m_kInfo?.nTopLimit1 ?? 0);
        GoTo(ES_Chose_Blessing_Type);
    }

    private void ShowTip(MainCityEventData reply)
    {
        if (UIManager.Instance().ShowUI(FULLSCREENUI.UI_Main_City_Event_Tip, false, 0, 0, null, null)
            ?.Get<UIMainCityEventTip>() is { } tip)
        {
            tip.SetText(m_kInfo?.strFollowEventStr ?? "");
            tip.SetClickCallback(() =>
            {
                GoTo(ES_View_Others_Blessing);
                ShowBlessings(reply);
            });
        }
    }

    private void ShowAccepted(MainCityEventData reply)
    {
        m_nAcceptCount = reply.m_nReceiveBlessingCount;
        m_kLabAcceptLeft.text = Left("UI_Main_City_Event_Receive_Blessing_Left_Count", m_nAcceptCount, m_kInfo?.nTopLimit2 ?? 0);
        m_kLabAcceptCount.text = Left("UI_Main_City_Event_Receive_Blessing_Count", m_nAcceptCount, m_kInfo?.nTopLimit2 ?? 0);
    }

    private void OnAccepted()
    {
        if (!_awaited.TryPop(out var index))
        {
            return;
        }

        MessageHelper.Broadcast(MessageName.MN_MainCityEventData, index);

        // A blessing from the book has no sender who could become a friend.
        if (m_kSender.Id != 0 && !SYSFriendSystem.Instance().IsFriend(m_kSender.Id))
        {
            RunRoutine(OfferFriendship(m_kSender.Id, m_kSender.Name));
        }
    }

    // After a look at what the blessing has brought.
    private static IEnumerator OfferFriendship(int sender, string name)
    {
        yield return new WaitSeconds(0.5f);
        while (SYSInfoSystem.Instance().ShowsReward)
        {
            yield return null;
        }

        UIManager.Instance().ShowConfirmAskUI(ConstString.LanFormat("UI_Main_City_Event_Add_Friend", name),
            () => SYSFriendSystem.Instance().AskForFriendship(sender, SYSServerSystem.Instance().GetRealServerID()), null);
    }

    private void GoTo(EPanelState state)
    {
        m_eState = state;
        foreach (var (place, panel) in m_kPanels.Index())
        {
            panel.SetActive(place + 1 == (int)state);
        }

        m_kObjFigure.SetActive(state != ES_View_Others_Blessing);
    }

    private static string Left(string key, int count, int limit) =>
        ConstString.LanFormat(key, $"[{(limit > count ? Green : Red)}]", limit - count, limit);
}
