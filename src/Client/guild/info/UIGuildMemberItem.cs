using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A member of the guild. A tap chooses him.</summary>
public class UIGuildMemberItem : Component
{
    [Layout] public UIGuildMember m_kMemberPanel;
    [Layout] public UILabel m_kLabPost;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kZhanli;
    [Layout] public UILabel m_kContribution;
    [Layout] public UILabel m_kLastLoginTime;
    [Layout] public SceneObject m_kChecked;

    public int nPlayerID;

    public void SetParam(GuildMemberInfo member)
    {
        var post = SYSGuild.Instance().GetPostName((int)member.title);
        m_kLabPost.text = (EGuildTitleType)member.title switch
        {
            EGuildTitleType.GUILD_TITLE_MASTER => $"[FF3333]{post}[-]",
            EGuildTitleType.GUILD_TITLE_VICE_MASTER => $"[FFD633]{post}[-]",
            _ => post,
        };
        m_kLabName.text = member.name ?? "";
        m_kZhanli.text = SYSInfoSystem.Instance().GetZhanliLevelTitle(SYSInfoSystem.Instance().GetZhanliLevel(
            (int)member.fighting));
        m_kContribution.text = $"{member.total_contribution:N0}";
        m_kLastLoginTime.text = member.last_online_time == 0
            ? ConstString.Lan("UI_GuildMemberOnline")
            : DateOf(member.last_online_time);
        nPlayerID = (int)member.uid;
        Owner.SetActive(true);
    }

    protected void OnClick() => m_kMemberPanel.Choose(this);

    private static string DateOf(uint time) => UT_TimeSystem.FormatTime(time, UT_TimeSystem.Day);
}
