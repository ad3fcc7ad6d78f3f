using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The three ways of donating to the guild, and how far it has grown by that.</summary>
public partial class UIGuildContrible : Component
{
    /// <summary>Whether the player may donate.</summary>
    public enum EDonatFlag
    {
        EDF_No = 0,
        EDF_Yes = 1,
    }

    private const int Choices = 3;

    [Layout] public SceneObject[] m_kArrBtnContribute;
    [Layout] public UILabel[] m_kArrContribute;
    [Layout] public SceneObject m_kClose;
    [Layout] public UILabel m_kCurContributeNum;

    public int m_nSGuildInfoFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildInfo);
    public int m_nSMemberInfoFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildMemberInfo);
    public int m_nSDonationFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildDonation);

    /// <summary>The choice that waits for the player to confirm it, from 0.</summary>
    public int m_nConType = -1;

    public bool fDonationFlag;

    protected override void OnSwitchedOn()
    {
        GuildLook.Guild.OnReqGuildBaseInfo();
        GuildLook.Guild.OnReqMemberInfo();
    }

    protected override void OnFirstFrame()
    {
        foreach (var (choice, button) in m_kArrBtnContribute.Index())
        {
            GuildLook.Listen(button, () => Donate(choice));
        }

        GuildLook.Listen(m_kClose, () => Owner.SetActive(false));
        foreach (var row in CSVGuildDonation.Instance().m_kItems.Values.TakeWhile(static row => row.id <= Choices))
        {
            m_kArrContribute[row.id - 1].text =
                ConstString.LanFormat("UI_Guild_CostDonation", row.nDonationCount,
                    SYSInfoSystem.Instance().GetResourceName((ERewardType)row.nDonationType, -1, 0, 0))
                + "\n" + ConstString.LanFormat("UI_Guild_GetDonation", row.nDonationExp, row.nDonationValue);
        }

        SetBar(0);
    }

    protected override void OnEveryFrame()
    {
        if (PlayerData.Moved(ref m_nSDonationFlag, DataTypeIndex.DTI_GuildDonation))
        {
            ShowContribution();
            AimAt(GuildLook.Guild.GetDonateResult());
        }

        // After a donation the bar is already running to what the server now tells of the guild.
        if (PlayerData.Moved(ref m_nSGuildInfoFlag, DataTypeIndex.DTI_GuildInfo) && !RunsTo(GuildLook.Guild.Own))
        {
            ShowGuild();
        }

        if (PlayerData.Moved(ref m_nSMemberInfoFlag, DataTypeIndex.DTI_GuildMemberInfo))
        {
            ShowContribution();
            fDonationFlag = GuildLook.Guild.GetMemberInfo()?.member_self is { last_donate_time: not 0 };
            if (!fDonationFlag)
            {
                Array.ForEach(m_kArrBtnContribute, static button => UIManager.Instance().SetGray(button, true));
            }
        }

        Step();
    }

    private void ShowContribution() =>
        m_kCurContributeNum.text = GuildLook.Fact("UI_Guild_TotalContribute",
            GuildLook.Guild.GetMemberInfo()?.member_self?.total_contribution ?? 0);

    private void Donate(int choice)
    {
        if (!fDonationFlag)
        {
            SYSInfoSystem.ToastKey("UI_Guild_HasDonationErr01");
            return;
        }

        var row = CSVGuildDonation.Instance().GetItem(choice + 1)!;
        if (IsRunning || !UICost.Suffices(new Reward((ERewardType)row.nDonationType, 0, row.nDonationCount),
            GuildLook.Guild.CheckContributeCondition(choice)))
        {
            return;
        }

        m_nConType = choice;
        GuildLook.Ask($"{ConstString.Lan("UI_Guild_ConfirmDonation")}\n{m_kArrContribute[choice].text}", () =>
        {
            GuildLook.Guild.OnReqContribute(m_nConType + 1);
            Owner.SetActive(false);
        });
    }
}
