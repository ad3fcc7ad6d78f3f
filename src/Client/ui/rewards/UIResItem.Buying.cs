using Engine;
using Shared;

namespace Client;

/// <summary>The way to more of a counter's resource.</summary>
public partial class UIResItem
{
    public void OnBuyRes(SceneObject go)
    {
        switch (m_eType)
        {
            case ERewardType.RT_Money:
                OpenShop(0, 0);
                break;
            case ERewardType.RT_ArenaCount:
                BuyArenaBattles();
                break;
            case ERewardType.RG_NORMAL:
                BuyNormal();
                break;
            default:
                OpenShop(2, 1);
                break;
        }
    }

    /// <summary>Null without data of the top arena.</summary>
    public string? GetTopArenaConfirmBoxText()
    {
        if (SYSTopArenaSystem.Instance().GetSCTopArenaData() is not { } arena)
        {
            return null;
        }

        return TopArenaRow() is { } row ? ConstString.LanFormat("UI_TopArena02", row.nBuyChancePrice, row.nBuyChanceReward,
            row.nBuyChanceMaxTime - arena.iChanceBuyCount) : "";
    }

    public void OnReqAddBattleCountOk()
    {
        var price = ArenaRules.ChancePrice(UT_IniConfigSystem.Instance().GetIntValue);
        if (UICost.HasMoney(price))
        {
            SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_ARENA_ADD_BATTLE_COUNT, 0);
        }
    }

    public void OnReqAddTopBattleCountOk() => SYSTopArenaSystem.Instance().ReqBuyChance();

    public void OnCloseAskUI() => UIManager.Instance().OnCloseConfirmAskUI();

    private static CSVTopArenaConf.Item? TopArenaRow() =>
        CSVTopArenaConf.Instance().GetItem(UT_IniConfigSystem.Instance().GetIntValue("Misc", "RegionID", 0));

    private static void OpenShop(int page, int item) => UIManager.Instance().ShowUI(FULLSCREENUI.UI_SHOP, page, item);

    private void Ask(string question, UIMessageBoxConfirm.OnConfirm confirm) =>
        UIManager.Instance().ShowConfirmAskUI(question, confirm, OnCloseAskUI);

    private void BuyNormal()
    {
        switch (m_eNormalRewardType)
        {
            case ENormalRewardType.RNT_SCHOOL_TRAIN or ENormalRewardType.RNT_SCHOOL_UPGRADE or ENormalRewardType.RNT_SCHOOL_SPEED:
                OpenShop(2, 0);
                break;
            case ENormalRewardType.RNT_GLOBALBOSS_ZHANLING:
                BuyBossOrders();
                break;
            case ENormalRewardType.RNT_TOPARENA_CHANCE:
                BuyTopArenaBattles();
                break;
        }
    }

    private void BuyArenaBattles()
    {
        var (arena, rules) = (SYSArenaSystem.State, CSVArenaConf.Instance().GetItem(ArenaRules.SettingsRow));
        BuyBattles(arena?.iBattleCount >= SYSArenaSystem.Instance().Get_Max_Arena_Count(), "UI_Title_Arena03",
            arena?.iBuyBattleCount >= rules?.nBuyChanceCount, ConstString.Lan("UI_Arena_PayInfo"), OnReqAddBattleCountOk);
    }

    private void BuyTopArenaBattles()
    {
        var (arena, rules) = (SYSTopArenaSystem.Instance().GetSCTopArenaData(), TopArenaRow());
        BuyBattles(arena?.iBattleChance >= rules?.nMaxBattleChance, "UI_TopArena08",
            arena?.iChanceBuyCount >= rules?.nBuyChanceMaxTime, GetTopArenaConfirmBoxText() ?? "", OnReqAddTopBattleCountOk);
    }

    // Where none can be bought, the reason comes in place of the question.
    private void BuyBattles(bool areFull, string full, bool isSoldOut, string question, UIMessageBoxConfirm.OnConfirm buy)
    {
        if (areFull || isSoldOut)
        {
            SYSInfoSystem.ToastKey(areFull ? full : "UI_Holiday21");
        }
        else
        {
            Ask(question, buy);
        }
    }

    private void BuyBossOrders()
    {
        var boss = SYSGlobalBossSystem.Instance();
        if (boss.LeftBuyZhanLingCount < 1)
        {
            SYSInfoSystem.ToastKey("UI_Holiday21");
        }
        else if (!boss.AttackIsOpen())
        {
            SYSInfoSystem.ToastKey("UI_GlobalBossAttackIsClose");
        }
        else if (UICost.HasMoney(boss.CurrentZhanLingPrice))
        {
            Ask(ConstString.LanFormat("UI_GlobalBossBuyCount", boss.CurrentZhanLingPrice, boss.BuyOneceZhanlingCount),
                boss.OnBuyZhanLing);
        }
    }
}
