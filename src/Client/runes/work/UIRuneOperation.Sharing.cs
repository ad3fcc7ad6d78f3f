using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Shared.EChatMsgType;

namespace Client;

/// <summary>Shows the rune to others in a chat channel.</summary>
public partial class UIRuneOperation
{
    private static readonly EChatMsgType[] _channels = [CMT_World, CMT_Group, CMT_Team, CMT_Country];

    [Layout] public SceneObject m_kBtnShare;
    [Layout] public SceneObject m_kObjShare;
    [Layout] public SceneObject m_kShareMask;

    /// <summary>World, guild, team and country.</summary>
    [Layout] public SceneObject[] m_kBtnChannels = [];

    private void PrepareSharing()
    {
        UIEventListener.Get(m_kBtnShare).onClick = _ => m_kObjShare.SetActive(true);
        UIEventListener.Get(m_kShareMask).onClick = _ => m_kObjShare.SetActive(false);
        foreach (var (place, button) in m_kBtnChannels.Index())
        {
            UIEventListener.Get(button).onClick = _ => Share(_channels[place]);
        }
    }

    private void Share(EChatMsgType channel)
    {
        var chat = SYSChat.Instance();
        if (chat.CheckCondition((int)channel) is { Length: > 0 } refusal)
        {
            SYSInfoSystem.Toast(refusal);
            return;
        }

        var rune = Runes.GetOneRune(_guid);
        List<ChatItem> items = Runes.FillRuneProto(rune) is { } record
            ? [new ChatItem { iType = (int)EChatItemType.ECIT_Rune, item = [.. new velmorSerializer().Serialize(record)] }]
            : [];
        var name = $"[0000FF][{ConstString.Lan("Rune_System")}{ConstString.Lan("CardNameDot")}{rune?.GetRuneName()}][-]";
        chat.SendMsg((int)channel, "", (int)channel, "", SYSServerSystem.Instance().GetRealServerID(), items, name,
            null, 0, null);
        SYSInfoSystem.ToastKey("UI_BattleRecord_Center_ShareSuccess");
        m_kObjShare.SetActive(false);
    }
}
