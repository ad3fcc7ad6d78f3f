using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>The panels over the estates, each made when it is first wanted.</summary>
public partial class UIResProduce
{
    private UIResProduceManager? m_kPanelManager;
    private UIResProduceFight? m_kPanelFight;
    private UIResProduceDefend? m_kPanelDefend;
    private UIResProduceTask? m_kPanelTask;

    public void ShowManageUI(int nIndex)
    {
        m_kPanelManager = m_kPanelManager.OrNull()
            ?? Seat(UIManager.Instance().ShowResProduceMangerUI(nIndex)?.Get<UIResProduceManager>());
        m_kPanelManager.OrNull()?.SetData(nIndex);
    }

    /// <summary>Somebody to plunder was found.</summary>
    public void RefreshFightUI()
    {
        m_kPanelManager.OrNull()?.Owner.SetActive(false);
        m_kPanelDefend.OrNull()?.Owner.SetActive(false);
        m_kPanelFight = m_kPanelFight.OrNull() ?? Seat(UIManager.Instance().ShowResProduceFightUI());
        m_kPanelFight.OrNull()?.SetData();
    }

    public void OnShowAttackUI()
    {
        if (SysResProduce.Found is null)
        {
            AskToSearch();
            return;
        }

        var windows = UIManager.Instance();
        windows.AddDepth(Owner, windows.ShowConfirmAskUI(ConstString.Lan("Estate_TargetWaits"), "", RefreshFightUI, AskToSearch,
            ConstString.Lan("Estate_Another"), null));
    }

    public void DoAttack() => Manor.OnReqFindTarget();

    public void OnShowDefendUI()
    {
        m_kPanelDefend = m_kPanelDefend.OrNull() ?? Seat(UIManager.Instance().ShowResProduceDefendUI());
        if (UIResProduceDefend.Log?.arrEnemyItem is not null)
        {
            m_kPanelDefend.OrNull()?.SetData();
        }
        else
        {
            m_kPanelDefend.OrNull()?.Owner.SetActive(false);
            SYSInfoSystem.ToastKey("UT_ResProduce15");
        }
    }

    public void OnShowTaskUI()
    {
        if (!m_bTaskOpenFlag)
        {
            SYSInfoSystem.ToastKey("UI_ResProduceNotice03");
            return;
        }

        m_kPanelTask = m_kPanelTask.OrNull() ?? Seat(UIManager.Instance().ShowResProduceTaskUI());
        m_kPanelTask.OrNull()?.SetData();
    }

    /// <summary>A revenge was refused.</summary>
    public void OnGERevengePlunder()
    {
        if (PlayerData.Instance().GetGameEvent()?.intparam is [not 0, ..])
        {
            SYSInfoSystem.ToastKey("ProtectedCanNotRevenge");
        }
    }

    private void AskToSearch()
    {
        // The estates open long before others' can be plundered.
        if (!ELimitIndex.LI_PVP.IsOpen())
        {
            SysResProduce.TellLimit();
            return;
        }

        var (windows, price) = (UIManager.Instance(), Manor.GetFightPayRes());
        if (UICost.CanPay(new Reward(ERewardType.RT_CardSoul, 0, price)))
        {
            var question = $"{ConstString.LanFormat("UT_ResProduce11", price)}\n{ConstString.Lan("UT_ResProduce13")}";
            windows.AddDepth(Owner, windows.ShowConfirmAskUI(question, DoAttack, null));
        }
    }

    private T? Seat<T>(T? panel) where T : Component
    {
        if (panel != null)
        {
            UIManager.Instance().AddChild(m_kAnchor, panel.Owner);
            (panel.Transform.LocalPosition, panel.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
            UIManager.Instance().AddDepth(Owner, panel.Owner);
        }

        return panel;
    }
}
