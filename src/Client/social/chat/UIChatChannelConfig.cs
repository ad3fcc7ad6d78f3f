using Engine;
using Shared;
using Widgets;
using static Shared.EChatMsgType;

namespace Client;

/// <summary>Lets the player choose the channels that the chat strip shows.</summary>
public class UIChatChannelConfig : Component
{
    [Layout] public UIMainChatPanel m_kMainPanel;
    [Layout] public SceneObject m_kBtnAll;
    [Layout] public SceneObject m_kBtnConfirm;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UIChatChannelConfigItem m_kItem;
    [Layout] public UIGridBox m_kGrid;

    public List<UIChatChannelConfigItem> m_kListConfigItem = [];
    public List<int> m_kListSelect = [];

    /// <summary>The strip's own list: what is chosen counts even without confirming.</summary>
    public void SetFliter(List<int> kList) => m_kListSelect = kList;

    public void ChooseButton(EChatMsgType eType, bool bSelect)
    {
        m_kListSelect.Remove((int)eType);
        if (bSelect)
        {
            m_kListSelect.Add((int)eType);
        }

        RefreshUI();
    }

    public void RefreshUI() =>
        m_kListConfigItem.ForEach(row => row.SetSelected(m_kListSelect.Contains((int)row.GetItemChatMsg())));

    protected override void OnFirstFrame()
    {
        EChatMsgType[] channels =
        [
            .. SYSChat.Instance().GetChatRecords(null, 0).Select(static record => (EChatMsgType)record.channelType)
                .Append(CMT_Friend).Except([CMT_Kungfu_System, CMT_Kungfu, CMT_SingleArena]),
        ];
        UIRows.Fill(m_kListConfigItem, m_kItem, m_kGrid.Owner, channels.Length, (row, i) => row.SetData(channels[i]));
        m_kGrid.Reposition();
        RefreshUI();
        UIEventListener.Get(m_kBtnAll).onClick = _ => ChooseAllOrNone();
        UIEventListener.Get(m_kBtnClose).onClick = _ => Owner.SetActive(false);
        UIEventListener.Get(m_kBtnConfirm).onClick = _ =>
        {
            m_kMainPanel.SetFilterList(m_kListSelect);
            Owner.SetActive(false);
        };
    }

    private void ChooseAllOrNone()
    {
        if (m_kListSelect.Count < m_kListConfigItem.Count)
        {
            // What is chosen may have no row just now, such as the boss's channel between his hours.
            m_kListSelect.AddRange(m_kListConfigItem.Select(static row => (int)row.GetItemChatMsg()).Except(m_kListSelect));
        }
        else
        {
            m_kListSelect.Clear();
        }

        RefreshUI();
    }
}
