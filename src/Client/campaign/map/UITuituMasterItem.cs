using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The card of a master or speed level.</summary>
public class UITuituMasterItem : Component
{
    public const int MaxStars = CampaignLevels.AllMasterStars;

    [Layout] public SceneObject m_kTipReward;
    [Layout] public UIPicture m_kTexBG;
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public UIWidget m_kTexBottom;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public List<UISprite> m_kStars = [];
    [Layout] public SceneObject m_klistener;

    public int mLevel;
    public UIResIcon? m_kTexReward;

    public void SetData(CSVLevel.Item litem, CSVMasterLevel.Item mitem, int star, bool isSpeedLevel)
    {
        mLevel = litem.id;
        m_kLabTitle.text = litem.strSectionName;
        for (var k = 0; k < MaxStars; k++)
        {
            m_kStars[k].Owner.SetActive(k < star);
        }

        RenderUtility.LoadUITextureColored(m_kTexIcon, mitem.strBG, true);
        RenderUtility.LoadUITextureColored(m_kTexBG, mitem.strBigBG, true);
        m_kTexBottom.color = new Color(mitem.bgColor[0], mitem.bgColor[1], mitem.bgColor[2], mitem.bgColor[3]);

        if (m_kTexReward == null)
        {
            m_kTexReward = UIIcons.Make(Owner, 0.5f);
            m_kTexReward.OrNull()?.Transform.LocalPosition = new Vector3(27.55f, -132.4f, 0);
        }

        var reward = isSpeedLevel ? null : SYSInfoSystem.Instance().FillMailAttachment(mitem.nRewardMail).FirstOrDefault();
        m_kTipReward.SetActive(reward is not null);
        m_kTipReward.Get<UILabel>()?.text = ConstString.Lan(star > 0 ? "Level_FirstWinTaken" : "Level_FirstWin");
        m_kTexReward.OrNull()?.Owner.SetActive(reward is not null);
        if (reward is not null)
        {
            m_kTexReward.OrNull()?.SetResData(reward);
            m_kTexReward.OrNull()?.SetTip(1, ETipPosititon.ETC_Zero);
        }
    }

    public void OnBtnClick()
    {
        if (PlayerData.Instance().GetLeftChanceCount() > 0)
        {
            MessageHelper.Broadcast(MessageName.MN_UITuituItemSelected, mLevel);
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_TopTeam_NoChanllengeTimes");
        }
    }
}
