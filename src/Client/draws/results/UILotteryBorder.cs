using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The rewards of a draw at the border or of an activity: one large with a first parameter, else up to ten.</summary>
public class UILotteryBorder : UIScriptBase
{
    private const float OneOffersButtonsAfter = 0.5f;
    private const float OneGlowsAfter = 2;
    private const float RowSeconds = 3;

    [Layout] public SceneObject m_kBtnOK;
    [Layout] public SceneObject m_kBtnAgain;
    [Layout] public SceneObject[] m_kBorderIcons = [];
    [Layout] public SceneObject m_kBorderIconSingle;
    [Layout] public SceneObject m_kEffect;
    [Layout] public UILabel m_kLabNextPrice;

    private readonly List<SceneObject> m_kListFx = [];
    private List<ResData>? m_lResData;
    private int extraActivityId;
    private bool m_lock;

    /// <summary>Without one the window offers no further draw.</summary>
    public Action? SetAgainCallBack { private get; set; }

    public Action? SetCloseCallBack { private get; set; }

    /// <summary>What a further draw takes.</summary>
    public Reward NextPrice { set => m_kLabNextPrice.text = value.Written(); }

    /// <param name="bSetByOther">Otherwise the rewards are those of the last draw at the border.</param>
    /// <param name="nActivityId">Whose reward for a stage is shown afterwards, or 0.</param>
    public void SetResdata(bool bSetByOther, List<ResData> kRewards, int nActivityId) =>
        (m_lResData, extraActivityId) = (bSetByOther ? kRewards : null, nActivityId);

    public void OnShowOKClick() => Close(SetCloseCallBack);

    public void OnShowAgainClick() => Close(SetAgainCallBack);

    public void OnBorderShopHandle() => m_lock = false;

    public void ShowFx(bool bShow) => m_kEffect.SetActive(bShow);

    public void ShowAllFx() => m_kListFx.ForEach(static glow => glow.SetActive(true));

    public void ShowButtons()
    {
        m_kBtnOK.SetActive(true);
        m_kBtnAgain.SetActive(SetAgainCallBack is not null);
        m_kBtnOK.Transform.LocalPosition *= new Vector3(m_kBtnAgain.Active ? 1 : 0, 1, 1);
        if (SYSActivitySystem.Instance().GetStageRewards(extraActivityId) is { } stage)
        {
            SYSInfoSystem.Instance().ShowRewardBoxInfo(stage);
        }
    }

    protected override void OnFirstFrame()
    {
        AudioPlayer.Stop(AUDIO_TYPE.AT_SCENE_BGM);
        this.Listen(MessageName.MN_BorderShopAward, OnBorderShopHandle);
        this.Listen<bool>(MessageName.MN_BorderShopFx, ShowFx);
        var rewards = m_lResData ?? SYSShopSystem.Instance().GetBorderResData();
        if (rewards.Count == 0)
        {
            DebugEx.LogError("border resdata is null or count < 1");
        }

        var isOnce = m_nParam1 != 0;
        foreach (var (holder, reward) in (isOnce ? [m_kBorderIconSingle] : m_kBorderIcons).Zip(rewards))
        {
            // A single row stands in the middle.
            holder.Transform.LocalPosition *= new Vector3(1, rewards.Count > m_kBorderIcons.Length / 2 ? 1 : 0, 1);
            holder.SetActive(true);
            reward.ShowIn(holder);
            LoadRareFx(reward, holder);
        }

        CallLater(nameof(ShowButtons), isOnce ? OneOffersButtonsAfter : RowSeconds);
        CallLater(nameof(ShowAllFx), isOnce ? OneGlowsAfter : RowSeconds);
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

    private void Close(Action? then)
    {
        if (!m_lock)
        {
            m_lock = true;
            UIManager.Instance().CloseUI(FULLSCREENUI.UI_LotteryBorder);
            then?.Invoke();
        }
    }

    private void LoadRareFx(ResData reward, SceneObject holder)
    {
        var info = SYSInfoSystem.Instance();
        if (info.GetResRareFxObj(info.GetResRareFx((int)reward.eType, reward.kParam.FirstOrDefault())) is { } glow)
        {
            UIManager.Instance().AddChild(holder, glow);
            glow.SetActive(false);
            m_kListFx.Add(glow);
        }
    }
}
