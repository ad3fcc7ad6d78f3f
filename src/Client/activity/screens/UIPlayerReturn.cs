using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Client.UIPlayerReturn.EReturnUIType;

namespace Client;

/// <summary>Welcomes a returning player: today's tasks, those of the first week, and the friend who called him back.</summary>
public class UIPlayerReturn : UIScriptBase
{
    private const int Pages = 3;
    private const int Boxes = 4;
    private const float GlideStrength = 13;

    private static readonly string[] _tabs = ["UI_PLAYER_RETURN_DAILY", "UI_PLAYER_RETURN_7DAY", "UI_PLAYER_RETURN_CALLER"];

    [Layout] public UIPlayerReturnItem m_kItem;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kPanelQuest;
    [Layout] public SceneObject m_kPanelCaller;
    [Layout] public SceneObject m_kPanelBind;
    [Layout] public SceneObject m_kTab;
    [Layout] public UIGridBox m_kGridTab;
    [Layout] public UIPicture m_kTexBg;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabCallerName;
    [Layout] public SceneObject m_kObjHead;
    [Layout] public UILabel m_kLabLeftTime;
    [Layout] public UILabel m_kLabRefreshTime;
    [Layout] public UITextInput m_kInput;
    [Layout] public SceneObject m_kBtnBind;
    [Layout] public UISlider m_kSlider;
    [Layout] public UILabel m_kLabRecharge;
    [Layout] public UILabel m_kLabRechargeDesc;
    [Layout] public UIPlayerReturnLoginRewardItem[] m_kCostRewardBox;

    public readonly SceneObject[] m_kCheckButtons = new SceneObject[Pages];
    public readonly List<UIPlayerReturnItem> m_cloneList = [];

    /// <summary>The days, from 0, that bring the friend a letter.</summary>
    private List<int> m_loginRewardList = [];
    private EReturnUIType m_currentUIType;
    private bool m_bBgLoaded;
    private UIPlayerAvatarIcon? m_kHeadIcon;

    public enum EReturnUIType
    {
        ERT_DAILY = 0,
        ERT_7DAYS = 1,
        ERT_CALLER = 2,
    }

    private static SYSPlayerReturn Returns => SYSPlayerReturn.Instance();

    public void SelectType(EReturnUIType eType)
    {
        foreach (var (place, tab) in m_kCheckButtons.Index())
        {
            tab.Transform.FindChild("Tex_Banner")?.Owner.SetActive(place == (int)eType);
            tab.Transform.FindChild("Tex_Banner1")?.Owner.SetActive(place != (int)eType);
        }

        m_currentUIType = eType;
        m_kPanelQuest.SetActive(eType != ERT_CALLER);
        var isBound = Returns.GetCallerID() >= 1;
        m_kPanelBind.SetActive(eType == ERT_CALLER && !isBound);
        m_kPanelCaller.SetActive(eType == ERT_CALLER && isBound);
        if (eType == ERT_CALLER)
        {
            var shown = isBound ? m_kPanelCaller : m_kPanelBind;
            SpringPanel.Start(shown, shown.Transform.LocalPosition with { Y = 0 }, GlideStrength);
        }
    }

    public void Refresh()
    {
        SelectType(m_currentUIType);
        RefreshMisc();
        if (m_currentUIType == ERT_CALLER)
        {
            RefreshCallerInfo();
        }
        else
        {
            var items = Returns.GetReturnItems(m_currentUIType == ERT_DAILY);
            foreach (var (place, row) in m_cloneList.Index())
            {
                row.SetActive(place < items.Count);
                if (place < items.Count)
                {
                    row.SetData(items[place]);
                }
            }

            m_kGrid.Reposition();
        }

        UIPromptManager.BindPrompt(m_kCheckButtons[(int)ERT_DAILY], Returns.IsHaveRewardToGet(true), false, 0, 0, 1);
        UIPromptManager.BindPrompt(m_kCheckButtons[(int)ERT_7DAYS], Returns.IsHaveRewardToGet(false), false, 0, 0, 1);
        UIPromptManager.BindPrompt(m_kCheckButtons[(int)ERT_CALLER], Returns.GetCallerID() == 0, false, 0, 0, 1);
    }

    public void RefreshMisc()
    {
        m_kLabLeftTime.text = ConstString.LanFormat("UI_PLAYER_RETURN_LEFT_DAYS",
            UT_TimeSystem.Instance().FormatCountdown(Returns.SecondsLeft(), true));
        m_kLabRefreshTime.text = ConstString.Lan("UI_PLAYER_RETURN_DAILY_REFRESH_TIME");
        if (!m_bBgLoaded && m_kTexBg.m_bLoaded)
        {
            m_bBgLoaded = true;
            m_kTexBg.TakeOwnSize();
            m_kTexBg.Owner.SetActive(true);
        }
    }

    public void RefreshCallerInfo()
    {
        if (UIPlayerReturnCDKey.ShowCaller(m_kLabCallerName, m_kLabRechargeDesc, m_kSlider, m_kLabRecharge))
        {
            ShowPlayerAvatarIcon(Returns.GetReturnInfo()!);
            RefreshCallerLoginReward();
        }
    }

    public void ShowPlayerAvatarIcon(PlayerReturnMsg info) =>
        UIPlayerReturnCDKey.ShowHead(info, ref m_kHeadIcon, m_kObjHead, new Vector3(-110, 124, 0), 0.7f);

    public void RefreshCallerLoginReward()
    {
        var days = Returns.GetReturnInfo()?.loginDays ?? 0;
        foreach (var (place, box) in m_kCostRewardBox.Index())
        {
            var isUsed = place < Math.Min(Boxes, m_loginRewardList.Count);
            if (isUsed)
            {
                box.SetData(m_loginRewardList[place], days, place == m_loginRewardList.Count - 1);
            }

            box.SetActive(isUsed);
        }
    }

    protected override void OnFirstFrame()
    {
        this.WhenChanged(() => PlayerData.Changes(DataTypeIndex.DTI_PlayerReturn), Refresh);
        m_kLabTitle.text = ConstString.Lan("UI_PLAYER_RETURN_TITLE");
        UIEventListener.Get(m_kBtnClose).onClick = _ => OnClickClose();
        MakeTabs();
        MakeRows();
        UIEventListener.Get(m_kBtnBind).onClick = _ => OnSendBind();
        if (CSVPlayerReturnType.Instance().GetItem(Returns.GetReturnInfo()?.returnType ?? 0) is not { } type)
        {
            return;
        }

        m_loginRewardList = [.. type.nCallerLoginRewardMail.Index().Where(static day => day.Item != 0)
            .Select(static day => day.Index)];
        SelectType(ERT_DAILY);
        Refresh();
        RenderUtility.LoadUITextureColored(m_kTexBg, "UI/Activity/PlayerReturn", true);
    }

    protected override void OnEveryFrame()
    {
        RefreshMisc();
        UIPlayerReturnCDKey.CheckBindTimeout();
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => OnClickClose();

    private static void OnClickClose() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_PLAYER_RETURN);

    private void MakeTabs()
    {
        for (var page = 0; page < Pages; page++)
        {
            var (tab, own) = (UITree.Copy(m_kGridTab.Owner, m_kTab), (EReturnUIType)page);
            m_kCheckButtons[page] = tab;
            tab.SetActive(true);
            UIEventListener.Get(tab).onClick = _ => OnReturnTypeClick(own);
            foreach (var label in tab.GetAllBelow<UILabel>(true).Take(1))
            {
                label.text = ConstString.Lan(_tabs[page]);
            }
        }

        m_kGridTab.Reposition();
        m_kTab.SetActive(false);
    }

    private void MakeRows()
    {
        var count = Math.Max(Returns.GetReturnItems(true).Count, Returns.GetReturnItems(false).Count);
        UIRows.Fill(m_cloneList, m_kItem, m_kGrid.Owner, count,
            (row, _) => UIEventListener.Get(row.Owner).onClick = OnClickGetReward);
        m_kItem.Owner.SetActive(false);
    }

    private void OnReturnTypeClick(EReturnUIType type)
    {
        SelectType(type);
        Refresh();
    }

    /// <summary>For a tap on a row beside its button; only the button fetches the reward.</summary>
    private static void OnClickGetReward(SceneObject go) => DebugEx.Log(go.Name);

    private void OnSendBind() => UIPlayerReturnCDKey.SendBind(m_kInput.value);
}
