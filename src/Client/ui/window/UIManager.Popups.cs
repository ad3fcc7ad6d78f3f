using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>Popups and results that feature screens raise.</summary>
public partial class UIManager
{
    private const int TenSteps = 10;

    private SceneObject? m_kNoticeUI;
    private SceneObject? m_bLevelInfoOpen;
    private SceneObject? m_bRepeatResultOpen;

    /// <summary>A line on the scrolling notice bar.</summary>
    public void ShowNoticeUI(string strContent, int nType)
    {
        if (m_kNoticeUI == null)
        {
            m_kNoticeUI = Load("Prefab/UI_NOTICE_Prefab");
            if (m_kNoticeUI != null)
            {
                // What the staff has to say goes on in the next scene.
                Scenes.Keep(m_kNoticeUI);
            }
        }

        m_kNoticeUI.OrNull()?.Get<UINotice>()?.AddTopNotice(strContent.Replace('\n', ' '), nType);
    }

    public SceneObject? ShowWeaponTip() => Load("Prefab/UI_Weapon_Tip_Prefab");
    public SceneObject? ShowWeaponSpiritTip() => Load("Prefab/UI_MagicWeaponSpirit_Tip_Prefab");
    public SceneObject? ShowCommonRewardTip() => Load("Prefab/UI_CommonReward_Prefab");

    /// <summary>The tip of a card that the player doesn't own.</summary>
    public void ShowKungfuCardTip(int nCsvID, bool bSingle)
    {
        if (Load<UICardTip>("Prefab/UI_Card_Tip_Prefab") is not { } tip)
        {
            return;
        }

        tip.Transform.LocalPosition = Vector3.Zero;
        var cards = SYSCardSystem.Instance();
        cards.SetSingleCard(0, out var record, nCsvID,
            bSingle ? SYSCardSystem.ExceptTroopAbilityBonusType : SYSCardSystem.FullAbilityBonusType);
        tip.SetData(record, cards.KungfuCard(nCsvID), SYSCardSystem.INVALID_GUID, false, false);
    }

    /// <summary>Offers to buy goods; false when no shop sells them.</summary>
    public bool ShowBuyGoodsUI(SceneObject? kParent, ERewardType eType, int nSubType, int nBuyCount)
    {
        if (SYSShopSystem.Instance().GetShopCSVItemByRewardType(eType, nSubType) is not { } goods)
        {
            return false;
        }

        if (ShowUI(FULLSCREENUI.UI_BuyPluralGoods, false, 0, 0, null, null) is not { } window)
        {
            return false;
        }

        if (kParent != null)
        {
            window.Transform.LocalPosition = kParent.Transform.LocalPosition;
        }

        window.Get<UIBuyPluralGoods>()?.SetData(eType, goods.nSubType, 0, 0, goods.nPrice, ERewardType.RT_Money,
            nBuyCount, TenSteps);
        return true;
    }

    public UILotteryStone? ShowLotteryStoneUI(SceneObject? kParent)
    {
        if (Load("Prefab/UI_LotteryStone_Prefab") is not { } popup)
        {
            return null;
        }

        CancelRoot(popup);
        return AddChild(kParent, popup)!.Get<UILotteryStone>();
    }

    public SceneObject? ShowDefeatUI()
    {
        var front = GetStackTopUIObj();
        var window = ShowUI(FULLSCREENUI.UI_DEFEAT_GUIDE, false, 0, 0, null, null);
        if (window?.Get<UIDefeatGuide>() is { } guide)
        {
            guide.m_kFrontUI = front;
        }

        return window;
    }

    public void CloseDefeatUI() => CloseDefeatUI(false);
    public void CloseDefeatUI(bool bFrontUI) => CloseUI(FULLSCREENUI.UI_DEFEAT_GUIDE, bFrontUI);

    public SceneObject? ShowAutoFightResultUI(
        string strTitle, UIAutoFightResult.OnConfirm? FuncConfirm, UIAutoFightResult.OnAuto? FuncAuto)
    {
        var window = ShowUI(FULLSCREENUI.UI_Auto_Fight_Result, false, 0, 0, strTitle, null);
        if (window?.Get<UIAutoFightResult>() is { } result)
        {
            result.m_eventOnConfirm += FuncConfirm;
            result.m_eventOnAuto += FuncAuto;
        }

        return window;
    }

    /// <summary>Over the page and the details of its level, even where that page was opened out of a popup.</summary>
    public SceneObject? ShowRepeatResult()
    {
        var popup = LoadOnce(ref m_bRepeatResultOpen, "Prefab/UI_RepeatResult_Prefab");
        SetDepth(popup, Math.Max(HighestPage, GetDepth(GetStackTopUIObj()) + 2));
        return popup;
    }

    public void ShowEquipmentRepeatResult(List<RepeatResultData> data) =>
        ShowRepeatResult()?.Get<UIRepeatResult>()?.SetData(data, "", "");
    public void CloseRepeatResult() => m_bRepeatResultOpen = null;

    public SceneObject? ShowLevelInfoUI() => LoadOnce(ref m_bLevelInfoOpen, "Prefab/UI_LevelInfo_Prefab");
    public void CloseLevelInfo() => m_bLevelInfoOpen = null;

    public void CloseAdventureUI(SCAdventureResult? kResult)
    {
        CloseUI(FULLSCREENUI.UI_ADVENTURE, true);
        MessageHelper.Broadcast(MessageName.MN_FinishedAdventure, kResult);
    }

    /// <summary>Inside a window the parent's scale counts.</summary>
    private static void CancelRoot(SceneObject? popup)
    {
        if (popup?.Get<UIScreenRoot>() is { } root)
        {
            root.Enabled = false;
        }
    }
}
