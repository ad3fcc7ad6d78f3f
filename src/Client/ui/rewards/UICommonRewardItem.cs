using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A row of rewards with their condition and the button that claims or buys them.</summary>
public partial class UICommonRewardItem : Component
{
    [Layout] public UILabel m_kLabDesc;
    [Layout] public UISprite m_kSpriteBg;
    [Layout] public UISprite m_kProgressBg;
    [Layout] public UISprite m_kProgressValue;
    [Layout] public SceneObject m_kObjProgress;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kObjFinish;
    [Layout] public UILabel m_kLabFinish;
    [Layout] public SceneObject m_kObjNotice;
    [Layout] public UILabel m_kLabNotice;
    [Layout] public SceneObject m_kObjBigTexture;

    private readonly List<UIResIcon> m_kListReward = [];
    private UICommonButton? m_kBtnReward;
    private ComRewardData m_kData = new();
    private List<int> m_kListChooseIndex = [];
    private ECommonRewardItemType m_eItemType;

    private bool IsPriced => m_kData.ePriceType != ERewardType.RT_None;

    /// <summary>Some packages cost nothing.</summary>
    private bool IsSold => IsPriced && m_kData.nPriceNum > 0;

    public void SetData(ComRewardData? data, ECommonRewardItemType eType)
    {
        (m_eItemType, m_kListChooseIndex) = (eType, []);
        if (data is not null)
        {
            m_kData = data;
            Owner.SetActive(true);
            RefreshUI();
        }
    }

    public void SetSpriteSize(UISprite? pic, Vector3 size) => pic.OrNull()?.SetSize((int)size.X, (int)size.Y);

    public void RefreshUI()
    {
        var buttonAt = LayOut();
        UIRows.Fill(m_kListReward, () => UIIcons.Make(m_kGrid.Owner, 0.65f), m_kData.kListData.Count, (icon, i) =>
        {
            icon.ResetTex();
            icon.SetResData(m_kData.kListData[i]);
            icon.SetTip(1, ETipPosititon.ETC_Zero);
            icon.SetEnable(true);
            icon.SetSelect(false, true);
            icon.SetClickFunc(null, -1);
        });
        m_kLabDesc.text = m_kData.strTitle
            + (m_kData.nMaxChooseCount >= 1 ? ConstString.LanFormat("UI_ActivityNotice12", m_kData.nMaxChooseCount) : "");
        m_kGrid.Reposition();
        ShowButton(buttonAt);
        ShowState(buttonAt);
        ShowWayOfTaking();
        UIPromptManager.BindPromptForButton(m_kBtnReward.OrNull()?.Owner,
            m_kData.eState == EActivityrRewardState.EABT_Enable, false);
        var hasProgress = m_kData.nNeedValue >= 1;
        m_kObjProgress.SetActive(hasProgress);
        if (hasProgress)
        {
            m_kProgressValue.Filled = (float)m_kData.nMyValue / m_kData.nNeedValue;
        }
    }

    private void ShowButton(Vector3 place)
    {
        if (m_kBtnReward == null)
        {
            m_kBtnReward = UIManager.Instance().GetCommonButton(Owner, place);
            m_kBtnReward.OrNull()?.SetStaticData(EButtonBgType.EBBT_NormalYellow, OnGetReward, "", "", "", false, false);
        }

        if (m_kBtnReward != null)
        {
            m_kBtnReward.Transform.LocalPosition = place;
            if (IsPriced)
            {
                m_kBtnReward.SetButtonState(m_kData.nPriceNum, m_kData.ePriceType, 0);
            }
        }
    }

    private void ShowState(Vector3 buttonAt)
    {
        if (m_kData.eState == EActivityrRewardState.EABT_NONE)
        {
            return;
        }

        var isDone = m_kData.eState == EActivityrRewardState.EABT_Finish;
        m_kBtnReward.OrNull()?.Owner.SetActive(!isDone);
        m_kObjFinish.SetActive(isDone);
        if (isDone)
        {
            m_kObjFinish.Transform.LocalPosition = buttonAt;
            m_kLabFinish.text = ConstString.Lan(IsSold ? "GiftPackageBought" : "Received");
        }
        else
        {
            m_kBtnReward.OrNull()?.SetActivityRewardType(m_kData.eState);
        }
    }

    private void ShowWayOfTaking()
    {
        m_kObjNotice.SetActive(m_kData.eCanChoose == EGetRewardType.ERT_Circulation);
        switch (m_kData.eCanChoose)
        {
            case EGetRewardType.ERT_Single or EGetRewardType.ERT_Circulation:
                m_kLabNotice.text = ConstString.Lan("UI_ComReward01");
                SetButtonText(ConstString.Lan(IsSold ? "UT_Gift_Notice03" : "GiftPackageReceive"));
                break;
            case EGetRewardType.ERT_Choose:
                ShowChoice();
                break;
        }
    }

    private void ShowChoice()
    {
        var (picked, most) = (m_kListChooseIndex.Count, m_kData.nMaxChooseCount);
        SetButtonText(picked < most
            ? ConstString.LanFormat("UI_Activity_Text03", picked, most)
            : ConstString.Lan("UI_BattleRecordCanReceive"));
        for (var i = 0; i < m_kData.kListData.Count; i++)
        {
            m_kListReward[i].SetSelect(m_kListChooseIndex.Contains(i), true);
            m_kListReward[i].SetClickFunc(m_kData.eState == EActivityrRewardState.EABT_Enable ? SelectReward : null, i);
        }
    }

    private void SetButtonText(string text) => m_kBtnReward.OrNull()?.SetButtonContent(text, "", "");
}
