using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Reveals what a battle of the equipment activity has brought, and then ends the battle.</summary>
public class UIActivityEquipmentFinish : UIScriptBase
{
    private const float StepSeconds = 1;
    private const float EndsAfter = 20;

    /// <summary>Into the middle, without a ticket below it.</summary>
    private static readonly Vector3 _lowered = new(0, -82, 0);

    [Layout] public UILabel m_kNameRes;
    [Layout] public UILabel m_kLabRes;
    [Layout] public UIPicture m_kTexRes;
    [Layout] public SceneObject m_kObjRes;
    [Layout] public SceneObject m_kObjResOutline;
    [Layout] public UILabel m_kNameTicket;
    [Layout] public UILabel m_kLabTicket;
    [Layout] public UIPicture m_kTexTicket;
    [Layout] public SceneObject m_kObjTicket;
    [Layout] public SceneObject m_kObjTicketOutline;
    [Layout] public SceneObject m_kBtnBg;
    [Layout] public SceneObject m_kPanelRoot;

    private Vector3 m_fOldResPos;
    private bool _isRevealing;

    private static SYSEquipmentSystem Equipment => SYSEquipmentSystem.Instance();

    public void OnEventResult()
    {
        if (Equipment.m_iFinishDataVersionID != Equipment.m_iFinishShowVersionID)
        {
            RunRoutine(_ShowResult());
            Equipment.m_iFinishShowVersionID = Equipment.m_iFinishDataVersionID;
        }
    }

    public IEnumerator _ShowResult()
    {
        _isRevealing = true;
        var ticket = Equipment.m_iRewardTicketNum > 0 ? Equipment.m_iRewardTicketType : 0;
        m_kObjRes.Transform.LocalPosition = m_fOldResPos + (ticket > 0 ? default : _lowered);
        Frame[] frames =
        [
            new(m_kObjRes, m_kObjResOutline, m_kTexRes, m_kNameRes, m_kLabRes,
                Equipment.m_iRewardResType, Equipment.m_iRewardResNum),
            new(m_kObjTicket, m_kObjTicketOutline, m_kTexTicket, m_kNameTicket, m_kLabTicket,
                ticket, Equipment.m_iRewardTicketNum),
        ];
        Array.ForEach(frames, static frame => frame.Prepare());
        frames = Array.FindAll(frames, static frame => frame.Kind > 0);
        yield return new WaitSeconds(StepSeconds);
        foreach (var frame in frames)
        {
            frame.Outline.SetActive(true);
            frame.Icon.Owner.SetActive(true);
        }

        yield return new WaitSeconds(StepSeconds);
        Array.ForEach(frames, static frame => frame.Tell(true));
        m_kBtnBg.SetActive(true);
        _isRevealing = false;
    }

    public void OnClickBattle() => Finish();

    public void Finish()
    {
        CancelCalls();
        MessageHelper.Broadcast(MessageName.MN_BattleActivityFinish);
        UIManager.Instance().CloseUI(FULLSCREENUI.UI_Activity_Equipment_Finish);
    }

    protected override void OnCreated() => m_fOldResPos = m_kObjRes.Transform.LocalPosition;

    protected override void OnFirstFrame()
    {
        UIManager.Instance().AddTitleToPanel(m_kPanelRoot, ERewardType.RT_Money, ERewardType.RT_Junling,
            ERewardType.RT_CardSoul, false)
            ?.SetTitleText(SYSActivitySystem.Instance().OpenRow(EActivityType.EAT_Equipment)?.strDefaultTitle ?? "");
        m_kObjTicket.SetActive(false);
        m_kObjRes.SetActive(false);
        m_kBtnBg.SetActive(false);
        UIEventListener.Get(m_kBtnBg).onClick = _ => OnClickBattle();
        CallLater(nameof(Finish), EndsAfter);
    }

    // A window that covered the reveal has ended it.
    protected override void OnSwitchedOn()
    {
        if (_isRevealing)
        {
            RunRoutine(_ShowResult());
        }
    }

    protected override void OnEveryFrame() => OnEventResult();

    /// <summary>The title bar and the back key.</summary>
    protected void OnTitleReturn() => Finish();

    private sealed record Frame(
        SceneObject Owner, SceneObject Outline, UIPicture Icon, UILabel Name, UILabel Count, int Kind, int Number)
    {
        /// <summary>Shows the empty frame of something that was won.</summary>
        public void Prepare()
        {
            Owner.SetActive(Kind > 0);
            if (Kind > 0)
            {
                RenderUtility.LoadUITextureColored(Icon,
                    SYSInfoSystem.Instance().GetResourceTextureName((ERewardType)Kind, SYSInfoSystem.IconTexture, -1, 0), true);
                Name.text = SYSInfoSystem.Instance().GetResourceName((ERewardType)Kind, 0, 0, 0);
                Count.text = $"X      {Number}";
                Outline.SetActive(false);
                Icon.Owner.SetActive(false);
                Tell(false);
            }
        }

        public void Tell(bool isTold)
        {
            Name.Owner.SetActive(isTold);
            Count.Owner.SetActive(isTold);
        }
    }
}
