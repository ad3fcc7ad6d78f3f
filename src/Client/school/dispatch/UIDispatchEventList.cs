using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The generals who have met something.</summary>
public class UIDispatchEventList : Component
{
    [Layout] public SceneObject m_kItem;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kClose;
    [Layout] public SceneObject m_kBtnAutoEvent;
    [Layout] public SceneObject m_kObjNone;

    private readonly List<UIDispatchEventListItem> kList = [];

    public void RefreshUI()
    {
        InitUI();
        if (SysDispatch.Instance().GetAccreditCardInfo() is not { } state || state.AccreditCards?.Count > kList.Count)
        {
            return;
        }

        var cards = state.AccreditCards ?? [];
        kList.ForEach(static row => row.Owner.SetActive(false));
        foreach (var (row, card) in kList.Zip(cards).Where(static pair => pair.Second.event_id != 0))
        {
            row.SetData(card);
            row.Owner.SetActive(true);
        }

        m_kObjNone.SetActive(!cards.Exists(static card => card.event_id != 0));
        UIManager.Instance().SetWidgetGray(m_kBtnAutoEvent, !SysDispatch.Instance().HasAutoEvent());
        m_kGrid.Reposition();
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kClose).onClick = _ => OnClose();
        UIEventListener.Get(m_kBtnAutoEvent).onClick = _ => OnAutoEvent();
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_AccreditCard), RefreshUI);
    }

    private void InitUI()
    {
        TrainingLook.FitRows(kList, m_kGrid.Owner, m_kItem, SysDispatch.Instance().GetMaxEventCount());
        m_kItem.SetActive(false);
    }

    private void OnClose() => Owner.SetActive(false);

    private void OnAutoEvent()
    {
        if (SysDispatch.Instance().HasAutoEvent())
        {
            UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("UI_Dispatch02"), OnDoAutoEvent, OnCloseAskUI);
        }
        else
        {
            SYSInfoSystem.ToastKey(SysDispatch.Instance().HasEvent ? "UT_DispatchNotice3" : "UT_DispatchNotice1");
        }
    }

    private void OnDoAutoEvent()
    {
        SysDispatch.Instance().OnReqAutoFinishEvent();
        OnClose();
    }

    private static void OnCloseAskUI() => UIManager.Instance().OnCloseConfirmAskUI();
}

/// <summary>Who has met what, and where.</summary>
public class UIDispatchEventListItem : Component
{
    private const int EventDepth = 2;

    [Layout] public UILabel m_kCardName;
    [Layout] public UILabel m_kMapName;
    [Layout] public UILabel m_kEventName;
    [Layout] public SceneObject m_kHeadRoot;
    [Layout] public SceneObject m_kBtnEvent;
    [Layout] public UIDispatchEventList m_kEventPanel;

    private UIPortraitById? m_kHead;
    private AccreditCardNode _entry = new();

    public void SetData(AccreditCardNode kInfo)
    {
        _entry = kInfo;
        if (CSVCard.Instance().GetItem((int)kInfo.card_id) is not { } card)
        {
            return;
        }

        (m_kHead = m_kHead.OrNull() ?? UICardFactory.PortraitIn(m_kHeadRoot)).SetId(card.id, 0, null, 0);
        if (CSVAccreditMap.Instance().GetItem((int)kInfo.map_id) is not { } map)
        {
            return;
        }

        m_kMapName.text = map.strName;
        if (CSVEvent.Instance().GetItem((int)kInfo.event_id) is { } met)
        {
            (m_kEventName.text, m_kCardName.text) =
                (met.name, ConstString.LanFormat("UI_Dispatch_EventDesc", card.strName, map.strName));
        }
    }

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBtnEvent).onClick = _ => OnEvent();

    private void OnEvent()
    {
        Owner.SendUp(nameof(UIDispatch.MoveToMapById), (int)_entry.map_id);
        if (_entry.event_id == 0)
        {
            return;
        }

        var manager = UIManager.Instance();
        var window = manager.ShowUI(FULLSCREENUI.UI_Event, 0, 0);
        manager.SetDepth(window, Math.Max(EventDepth, manager.GetDepth(window)));
        window?.Get<UIEvent>()?.SetAdventureInfo((int)_entry.event_id);
        window?.Get<UIEvent>()?.SetDispatchGuid((int)_entry.card_guid);
        m_kEventPanel.Owner.SetActive(false);
    }
}
