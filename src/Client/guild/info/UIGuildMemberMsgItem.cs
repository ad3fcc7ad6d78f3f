using Engine;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A visit, to the player or by him. The first he can return from here.</summary>
public class UIGuildMemberMsgItem : Component
{
    /// <summary>What a message tells of.</summary>
    public enum EMsgType
    {
        EMT_None = 0,
        EMT_Visit = 1,
    }

    [Layout] public UILabel m_kLabConten;
    [Layout] public SceneObject m_kBtnConfirm;
    [Layout] public UILabel m_kLabVisit;

    public GuildMemberMsgNode? m_kData;
    public uint m_nOpUserId;

    private static uint OwnId => PlayerData.Instance().GetPlayerID();

    public void SetData(GuildMemberMsgNode? message)
    {
        if (message is null)
        {
            return;
        }

        m_kData = message;
        if (message.op_type == (uint)EMsgType.EMT_Visit)
        {
            var time = $"[FFCC33]{UT_TimeSystem.FormatTime(message.op_time, UT_TimeSystem.Moment)}[-]";
            var isOwn = message.op_uid == OwnId;
            m_kLabConten.text = isOwn
                ? ConstString.LanFormat("UI_Guild_MemberMsg02", time, message.char_name)
                : ConstString.LanFormat("UI_Guild_MemberMsg01", time, message.op_name);
            m_kBtnConfirm.SetActive(!isOwn);
            if (!isOwn)
            {
                m_nOpUserId = message.op_uid;
                m_kLabVisit.text = ConstString.Lan(IsReturned(message) ? "UI_Guild_MemberMsg05" : "Guild_VisitBack");
            }
        }

        Owner.SetActive(true);
    }

    protected override void OnFirstFrame() => GuildLook.Listen(m_kBtnConfirm, () =>
    {
        if (m_kData is { } message && m_kLabVisit.text != ConstString.Lan("UI_Guild_MemberMsg05"))
        {
            GuildLook.Guild.OnReqVisitByMsg(message.op_time, message.op_type, message.op_uid, message.char_uid);
        }
    });

    /// <summary>The player has been there since.</summary>
    private static bool IsReturned(GuildMemberMsgNode message) => GuildLook.Guild.GetMemberMsg()?.msg_list?
        .Exists(other => other.op_uid == OwnId && other.char_uid == message.op_uid && other.op_time >= message.op_time) == true;
}
