using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A window that sends draws of weapons or runes itself, and shakes a box while it waits.</summary>
public abstract class UIBoxDrawWindow : Component
{
    private const float WaitShowsAfter = 0.5f;
    private const float WaitEndsAfter = 10;

    [Layout] public SceneObject m_kBtnOK;

    /// <summary>The open box in its light.</summary>
    [Layout] public SceneObject m_kFx;
    [Layout] public UIPicture m_kTexBoxClose;
    [Layout] public UIPicture m_kTexBoxOpen;

    private float _sentAt;
    private int _requests;
    private bool m_bLotterying;

    protected static SYSShopSystem Shop => SYSShopSystem.Instance();

    protected abstract FULLSCREENUI Window { get; }

    protected abstract bool HasAllReplies { get; }

    /// <summary>What the shop has collected, including from earlier draws whose answers came too late to be seen.</summary>
    protected static int Collected => Shop.GetWeaponList().Count + Shop.GetRuneDataList().Count;

    /// <summary>How much of it lay there when this draw was sent. It is shown with this one's.</summary>
    protected int Unseen { get; private set; }

    /// <summary>How long the box shakes, even when the answer comes sooner.</summary>
    protected virtual float ShakeSeconds => 0;

    /// <summary>Requests that the server has refused, and that have no reply.</summary>
    protected int Refused { get; private set; }

    public void OnShowOKClick()
    {
        DrawSteps.RefreshShop();
        UIManager.Instance().CloseUI(Window);
    }

    public void ActiveTop()
    {
        m_kFx.SetActive(false);
        m_kBtnOK.SetActive(false);
    }

    /// <summary>Takes what the shop has collected.</summary>
    protected abstract void RefreshResult();

    /// <summary>False while an earlier draw is under way.</summary>
    protected bool Send(ECardLotteryType type, int size, int decompose, int requests)
    {
        if (m_bLotterying || type is not (ECardLotteryType.CLT_Weapon or ECardLotteryType.CLT_Rune))
        {
            return false;
        }

        var (closed, open, request, reply) = type == ECardLotteryType.CLT_Weapon
            ? ("UI/Common/Button/icon_LotWeaponCenter01_Tex", "UI/Common/Button/icon_LotWeaponOpen_Tex",
                ProtocolType.CS_MWEAPON_LOTTERY, ProtocolType.SC_MWEAPON_LOTTERY)
            : ("UI/RuneLottery/icon_Bingfu_Lottery_Box2_Close_Tex", "UI/RuneLottery/icon_Bingfu_Lottery_Box_Open_Tex",
                ProtocolType.CS_LOTTERY_RUNE, ProtocolType.SC_LOTTERY_RUNE);
        RenderUtility.LoadUITextureColored(m_kTexBoxClose, closed, true);
        RenderUtility.LoadUITextureColored(m_kTexBoxOpen, open, true);
        var sound = size == (int)ECardLotteryCountType.CLCT_Multiple ? "Audio/UIAudio/MWMultiple" : "Audio/UIAudio/MWSingle";
        AudioPlayer.Play(AUDIO_TYPE.AT_Use_Once, sound, false, 1, null);
        ActiveTop();
        (m_bLotterying, _sentAt, _requests, Refused, Unseen) = (true, FrameTime.Now, requests, 0, Collected);
        Wire.Send(Wire.Numbers(size, decompose), request, () => Refused++, requests);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)reply, WaitShowsAfter, WaitEndsAfter);
        return true;
    }

    protected override void OnFirstFrame() => AudioPlayer.Stop(AUDIO_TYPE.AT_SCENE_BGM);

    /// <summary>When replies are missing the box opens with those that came; before the first one it can only be left.</summary>
    protected override void OnEveryFrame()
    {
        if (!m_bLotterying)
        {
            return;
        }

        var passed = FrameTime.Now - _sentAt;
        if (Refused == _requests)
        {
            OnShowOKClick();
        }
        else if (passed >= WaitEndsAfter && Collected == Unseen)
        {
            // The first reply that comes after all leaves the others a moment to follow.
            m_kBtnOK.SetActive(true);
            _sentAt++;
        }
        else if (passed >= (HasAllReplies ? ShakeSeconds : WaitEndsAfter))
        {
            m_bLotterying = false;
            m_kTexBoxClose.Owner.SetActive(false);
            m_kBtnOK.SetActive(false);
            m_kFx.SetActive(true);
            RefreshResult();
            ClearShop();
        }
    }

    protected override void OnDestroyed() => AudioPlayer.Resume(AUDIO_TYPE.AT_SCENE_BGM);

    /// <summary>The back key.</summary>
    protected void OnReturn()
    {
        if (m_kBtnOK.Active)
        {
            OnShowOKClick();
        }
    }

    private static void ClearShop()
    {
        Shop.ClearWeaponListAndResDataList();
        Shop.ClearRuneListAndResDataList();
    }
}
