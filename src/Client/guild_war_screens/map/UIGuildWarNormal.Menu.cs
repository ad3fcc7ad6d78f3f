using Engine;
using Shared;
using Widgets;

namespace Client;

// The buttons around the map.
public partial class UIGuildWarNormal
{
    private const int FirstToBuy = 4;

    [Layout] public SceneObject m_kBtnHead;
    [Layout] public SceneObject m_kBtnRank;
    [Layout] public SceneObject m_kBtnInfo;
    [Layout] public SceneObject m_kBtnGlobal;
    [Layout] public SceneObject m_kBtnQuit;
    [Layout] public SceneObject m_kBtnTitle;
    [Layout] public SceneObject m_kBtnAdd;
    [Layout] public SceneObject m_kBtnTired;
    [Layout] public SceneObject m_kBtnParam;
    [Layout] public SceneObject m_kHelp;
    [Layout] public SceneObject m_kHelpClose;
    [Layout] public SceneObject m_kHelpPanel;

    /// <summary>What the titles of the buildings do.</summary>
    [Layout(Optional = true)] public SceneObject? m_kTitleDesc;

    /// <summary>Shown while the fatigue's button is held.</summary>
    public UITip? m_kTips;

    public void Quit() => UIGuildWar.LeaveMap();

    public void OnBtnChat() =>
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_CHAT, 0, 0)?.Get<UIChat>()?.SetDefaultChannel(m_eWarType, null);

    private static void Explain(UITip? tip, string title, string text) =>
        tip?.SetCommonText(Hub.GetNormalTextData(ConstString.Lan(title), text), false);

    private static UITip? NewTip() => UIManager.Instance().ShowTip(false, false)?.Get<UITip>();

    private void SetIcons()
    {
        foreach (var (button, icon) in new[]
        {
            (m_kBtnHead, "Buzhen"), (m_kBtnRank, "KaKaoPaiHang"), (m_kBtnInfo, "zhanbao"), (m_kBtnTitle, "TouXian"),
        })
        {
            RenderUtility.LoadUITextureColored(MotorTools.FindChild(button, "Icon")?.Get<UIPicture>(), "UI/Main/" + icon, true);
        }
    }

    private void BindButtons()
    {
        void On(SceneObject button, Action<SceneObject> act) => UIEventListener.Get(button).onClick = go => act(go);
        On(m_kBtnHead, _ => SYSBuzhen.Instance().EnterBuzhenScene(
            War.isInGuildBattle ? EBattleType.EBT_Guild : EBattleType.EBT_Global, 0, true, false, true, 0));
        On(m_kBtnRank, _ => m_kGuildWar.ShowRankView(true));
        On(m_kBtnInfo, _ => OnInfo());
        On(m_kBtnGlobal, static _ => War.m_eCurrentView = EViewType.EVT_Global);
        On(m_kBtnQuit, _ => UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("UI_GuildWar_Quit"), Quit, null));
        m_kBtnQuit.Get<UIBackKey>()?.ClosesFirst = PutOrdersAway;
        On(m_kBtnTitle, _ => m_kTitleDesc.OrNull()?.SetActive(true));
        On(m_kBtnAdd, _ => OnAdd());
        On(m_kHelp, _ => m_kHelpPanel.SetActive(true));
        On(m_kHelpClose, _ => m_kHelpPanel.SetActive(false));
        On(m_kBtnDetail, OnDetail);
        On(m_kBtnMove, OnMove);
        On(m_kBtnFight, OnMove);
        On(m_kBtnDefend, OnDefend);
        On(m_kBtnFocus, OnFocus);
        On(m_kBtnParam,
            static _ => Explain(NewTip(), "UI_GuildWar_Notice09", ConstString.LanFormat("UI_GuildWar_Notice08", Coefficient())));
        UIEventListener.Get(m_kBtnTired).onPress = (_, pressed) => OnTired(pressed);
    }

    private void OnInfo()
    {
        War.RefreshFeed();
        m_kGuildWar.ShowInfoView(true);
    }

    private void OnTired(bool pressed)
    {
        m_kTips.OrNull()?.CloseUI();
        m_kTips = pressed ? NewTip() : null;
        Explain(m_kTips, "UI_Guild_Tired", ConstString.LanFormat("UI_Guild_Tired_Content", War.GetTired(),
            SYSGuildAndGlobleInterface.Penalty));
    }

    /// <summary>One more battle, for a player who has none left.</summary>
    private void OnAdd()
    {
        static CSVGuildBuy.Item? Next() => CSVGuildBuy.Instance().GetItem((int)War.GetBuyCount() + 1);
        if (War.GetMyBattleCount() <= FirstToBuy)
        {
            SYSInfoSystem.ToastKey("UI_GuildWar_CannotBuy");
        }
        else if (Next() is { } offered)
        {
            UIManager.Instance().ShowConfirmAskUI(ConstString.LanFormat("UI_GuildWar_Buy", offered.nCost), Buy, null);
        }

        static void Buy()
        {
            if (Next() is not { } price)
            {
                return;
            }

            if (Hub.GetMoney() >= price.nCost)
            {
                War.ReqBuyCount();
            }
            else
            {
                SYSInfoSystem.ToastKey("MoneyNotEnough");
            }
        }
    }
}
