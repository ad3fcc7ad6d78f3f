using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Gives the battle just seen a title, publishes it and tells a chat channel.</summary>
public class UIPublishBattleRecord : UIScriptBase
{
    private const int ShortestTitle = 1;

    [Layout] public UITextInput m_kInput;

    private bool _isUnderWay;

    protected void OnWorld() => Publish(EChatMsgType.CMT_World);

    protected void OnGuild() => Publish(EChatMsgType.CMT_Group);

    protected void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_PublishBattleRecord);

    protected override void OnFirstFrame()
    {
        m_kInput.Submitted.Add(OnWorld);
        m_kInput.Focused = true;
    }

    private void Publish(EChatMsgType channel)
    {
        var title = m_kInput.value.Trim();

        // The check is made for names, which have no blanks.
        if (SYSInfoSystem.Instance().CheckContent(title.Replace(" ", "", StringComparison.Ordinal), ShortestTitle,
            PublishedRecord.LongestTitle) is { Length: > 0 } why)
        {
            SYSInfoSystem.Toast(why);
        }
        else if (SYSBattleSystem.Instance().GetCleanBattleData() is { } battle && !_isUnderWay)
        {
            _isUnderWay = true;
            RecordCentre.Publish(title, battle, entry => OnPublished(channel, entry, title));
        }
    }

    private void OnPublished(EChatMsgType channel, PublishedRecord? entry, string title)
    {
        _isUnderWay = false;
        if (entry is null)
        {
            SYSInfoSystem.ToastKey("Record_NotTaken");
            return;
        }

        if (entry.title != title)
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("Record_KnownAs", entry.title));
        }

        SYSChat.Instance().SendBattleRecord(channel, entry.id, entry.title);
        if (this != null)
        {
            OnReturn();
        }
    }
}
