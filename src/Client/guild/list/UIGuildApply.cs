using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>Who wants to join the guild. Its leaders let them in one by one, or whoever comes.</summary>
public class UIGuildApply : Component
{
    private const uint TakesAnybody = 1;

    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnRefuseAll;
    [Layout] public SceneObject m_kBtnAutoAgree;
    [Layout] public SceneObject m_kAutoAgreeRight;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIGuildApplyItem m_kItem;
    [Layout] public SceneObject m_kObjNone;

    public List<UIGuildApplyItem> m_kList = [];
    public int m_nSApplyListFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildApplyList);
    public int m_nSRefuseFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildRefuseAll);

    public void RequestChangeAutoAgree()
    {
        if (GuildLook.Guild.Own is { } guild)
        {
            Wire.Send(Wire.Numbers((int)(guild.recuit_type ^ TakesAnybody)), ProtocolType.CS_REQ_GUILD_CONFIG);
            SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.SC_GUILD_CONFIG, 0.1f, 3);
        }
    }

    protected override void OnCreated()
    {
        ShowAutoAgree();
        this.Listen<GameEvent>(ProtocolType.SC_GUILD_CONFIG, OnReceiveConifg);
    }

    protected override void OnSwitchedOn() => GuildLook.Guild.OnReqApplyList();

    protected override void OnFirstFrame()
    {
        GuildLook.Listen(m_kBtnClose, Hide);
        GuildLook.Listen(m_kBtnRefuseAll, RefuseAll);
        GuildLook.Listen(m_kBtnAutoAgree, RequestChangeAutoAgree);
    }

    protected override void OnEveryFrame()
    {
        if (PlayerData.Moved(ref m_nSApplyListFlag, DataTypeIndex.DTI_GuildApplyList))
        {
            ShowApplicants();
        }

        if (PlayerData.Moved(ref m_nSRefuseFlag, DataTypeIndex.DTI_GuildRefuseAll))
        {
            Hide();
        }
    }

    private void Hide() => Owner.SetActive(false);

    private void OnReceiveConifg(GameEvent answer)
    {
        if (answer is { intparam: [var type, ..] } && GuildLook.Guild.OnGetGuildBaseInfo()?.guild_info is { } guild)
        {
            guild.recuit_type = (uint)type;
            ShowAutoAgree();
        }
    }

    private void ShowAutoAgree() => m_kAutoAgreeRight.SetActive(
        (GuildLook.Guild.OnGetGuildBaseInfo()?.guild_info?.recuit_type & TakesAnybody) == TakesAnybody);

    private void ShowApplicants()
    {
        m_kItem.Owner.SetActive(false);
        var applicants = GuildLook.Guild.OnGetApplyList()?.applicants ?? [];

        // A row shows nothing of somebody without a power level: it stays as it was, even if hidden.
        var shown = m_kList.FindAll(static row => row.Owner.Active);
        UIRows.Fill(m_kList, m_kItem, m_kGrid.Owner, applicants.Count, (row, place) =>
        {
            row.SetParam(applicants[place]);
            row.Owner.SetActive(row.m_nPlayerID == applicants[place].uid || shown.Contains(row));
        });
        m_kObjNone.SetActive(applicants.Count == 0);
        m_kGrid.Reposition();
    }

    private void RefuseAll()
    {
        if (m_kList.Exists(static row => row.Owner.Active))
        {
            GuildLook.Ask(ConstString.Lan("UI_Guild_RefuseAllConfirm"), GuildLook.Guild.OnReqRefuseAll);
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_Guild_ApplyErr01");
        }
    }
}
