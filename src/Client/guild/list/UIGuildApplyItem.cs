using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>Somebody who wants to join the guild.</summary>
public class UIGuildApplyItem : Component
{
    private const float HeadScale = 0.7f;

    [Layout] public UILabel m_LabName;
    [Layout] public UILabel m_LabContrible;
    [Layout] public UILabel m_LabZhanli;
    [Layout] public SceneObject m_kButton;

    public uint m_nPlayerID;

    /// <summary>He has been let in.</summary>
    public bool nApplyFlag;

    public Vector3 vPos = new(-197, 0, 0);
    public UIPlayerAvatarIcon? m_kHeadIcon;

    public void SetParam(GuildApplicantInfo kInfo)
    {
        if (CSVZhanliLevel.Instance().GetItem((int)kInfo.level) is not { } rank)
        {
            return;
        }

        m_LabName.text = kInfo.name ?? "";
        m_LabContrible.text = GuildLook.Fact("UI_Guild_TotalContribute", kInfo.total_contribution);
        m_LabZhanli.text = rank.strTitle;
        m_kHeadIcon = PlayerHeads.Show(m_kHeadIcon, Owner, kInfo.avatarinfo, (int)kInfo.friend_warrior);
        if (m_kHeadIcon != null)
        {
            (m_kHeadIcon.Transform.LocalPosition, m_kHeadIcon.Transform.LocalScale) =
                (vPos, new Vector3(HeadScale, HeadScale, 1));
            m_kHeadIcon.Owner.SetActive(true);
        }

        // The row may have shown somebody else before.
        if (m_nPlayerID != kInfo.uid)
        {
            Mark(isPassed: false);
        }

        m_nPlayerID = kInfo.uid;
        Owner.SetActive(true);
    }

    protected override void OnFirstFrame() => GuildLook.Listen(m_kButton, () =>
    {
        if (nApplyFlag)
        {
            SYSInfoSystem.ToastKey("UI_Guild_PassedAlready");
            return;
        }

        Mark(isPassed: true);
        GuildLook.Guild.OnRatifyPlayer(m_nPlayerID);
    });

    private void Mark(bool isPassed)
    {
        nApplyFlag = isPassed;
        m_kButton.GetBelow<UILabel>(true)?.text = ConstString.Lan(isPassed ? "UI_Guild_Apply_Passed" : "Guild_Accept");
    }
}
