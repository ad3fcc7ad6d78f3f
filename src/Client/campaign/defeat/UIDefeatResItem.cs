using Engine;
using Shared;
using Widgets;
using static Client.EResItemType;
using static Client.FULLSCREENUI;

namespace Client;

/// <summary>One source of what the player lacks.</summary>
public class UIDefeatResItem : Component
{
    [Layout] public UILabel m_kDesc;
    [Layout] public UISprite m_kIcon;

    public EResItemType m_eType = RIT_None;

    private static readonly Dictionary<EResItemType, (string Text, string Icon, FULLSCREENUI Window, int Parameter)> _sources =
        new()
        {
            [RIT_ResProduce] = ("GetItemDescResProduce", "FengDi", UI_RES_PRODUCE, 0),
            [RIT_Decompose] = ("GetItemDescDecompose", "FenJie", UI_CARD_BROWSE, (int)EBrowseState.BS_Decompose),
            [RIT_LevelByCardSoul] = ("GetItemDescLevelByCardSoul", "SaoDang", UI_TUITU, (int)EGuanQiaType.GQ_Normal),
            [RIT_LevelByWarrior] = ("GetItemDescLevelByWarrior", "SaoDang", UI_TUITU, (int)EGuanQiaType.GQ_Normal),
            [RIT_Lottery] = ("GetItemDescLottery", "ChouKa", UI_CARD_SHOP, (int)ECardShopType.EST_NormalCard),
            [RIT_Challenge] = ("GetItemDescChallenge", "TiaoZhan", UI_BOSS_CHALLENGE, 0),
            [RIT_Hero] = ("GetItemDescHero", "JingYing", UI_TUITU, (int)EGuanQiaType.GQ_Hell),
            [RIT_Mall] = ("GetItemDescMall", "ShangCheng", UI_SHOP, (int)EStoreType.EST_Resource),
        };

    public void SetType(EResItemType eType)
    {
        m_eType = eType;
        Owner.SetActive(_sources.TryGetValue(eType, out var source) && SYSDefeatGuideSystem.Instance().IsItemOpen(eType));
        if (Owner.Active)
        {
            (m_kDesc.text, m_kIcon.Sprite) = (ConstString.Lan(source.Text), source.Icon);
            m_kIcon.TakeOwnSize();
        }
    }

    protected void OnGo() => UIManager.Instance().ShowUI(_sources[m_eType].Window, _sources[m_eType].Parameter, 0);
}
