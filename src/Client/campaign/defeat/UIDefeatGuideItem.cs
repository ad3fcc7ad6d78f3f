using Engine;
using Shared;
using Widgets;
using static Client.EBattleGuideType;

namespace Client;

/// <summary>One way of getting stronger, with the button that leads there.</summary>
public class UIDefeatGuideItem : Component
{
    [Layout] public SceneObject[] m_kBtn = [];
    [Layout] public UILabel[] m_kBtnLbl = [];
    [Layout] public UILabel m_kDesc;
    [Layout] public UIPicture m_kTexWay;
    [Layout] public SceneObject m_kSpriteCardSoul;
    [Layout] public SceneObject m_kSpriteTechPower;

    public EBattleGuideType m_eGuideType = BGT_Count;

    private static readonly Dictionary<EBattleGuideType, (string Label, string Picture)> _looks = new()
    {
        [BGT_CardSoul] = ("GetBtnLblDescCardSoul", "UI/Main/ShengJi"),
        [BGT_TechPower] = ("GetBtnLblDescTechPower", "UI/Main/KeJi"),
        [BGT_FreeCard] = ("GetBtnLblDescFreeCard", "UI/Main/JinJie"),
        [BGT_Retinue] = ("GetBtnLblDescRetinue", "UI/Main/SuiCong"),
        [BGT_Warrior] = ("GetBtnLblDescWarrior", "UI/Main/ChouKa"),
        [BGT_Strategy] = ("GetBtnLblDescStrategy1", "UI/Main/Buzhen"),
    };

    public void SetGuideType(EBattleGuideType eType)
    {
        m_eGuideType = eType;
        m_kSpriteCardSoul.SetActive(eType == BGT_CardSoul);
        m_kSpriteTechPower.SetActive(eType == BGT_TechPower);
        m_kDesc.text = SYSDefeatGuideSystem.Instance().GetDesc(eType);
        RenderUtility.LoadUITextureColored(m_kTexWay, _looks[eType].Picture, true);
        m_kBtnLbl[0].text = ConstString.Lan(_looks[eType].Label);
        m_kBtnLbl[1].text = ConstString.Lan("GetBtnLblDescStrategy2");
        m_kBtn[1].SetActive(eType == BGT_Strategy && SYSDefeatGuideSystem.AreSourcesOpen);
        m_kBtn[0].Transform.Parent!.Owner.Get<UIGridBox>()!.Reposition();
    }

    protected void OnFirst()
    {
        var windows = UIManager.Instance();
        switch (m_eGuideType)
        {
            case BGT_TechPower:
                windows.ShowUI(FULLSCREENUI.UI_TECH, 0, 0);
                break;
            case BGT_Warrior:
                windows.ShowCardShopUI(ECardShopType.EST_NormalCard);
                break;
            case BGT_Strategy:
                Owner.GetAbove<UIDefeatGuide>()!.SetStrategyPanel();
                break;
            case BGT_CardSoul:
                windows.ShowUI(FULLSCREENUI.UI_BUDUI, 0, 0)?.Get<UIBudui>()?.Select(SYSDefeatGuideSystem.LowestTroop);
                break;
            case BGT_FreeCard:
                windows.ShowUI(FULLSCREENUI.UI_BUDUI, 0, 0)?.Get<UIBudui>()?.Select(Math.Max(0, SYSDefeatGuideSystem.TroopToAdvance));
                break;
            default:
                windows.ShowUI(FULLSCREENUI.UI_BUDUI, 0, 0)?.Get<UIBudui>()?.Init();
                break;
        }
    }

    protected void OnSecond() => UIManager.Instance().ShowUI(FULLSCREENUI.UI_SHOP, (int)EStoreType.EST_Resource, 0);
}
