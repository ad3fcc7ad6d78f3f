using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The banquet: three tables to set, what each costs and brings, and the gauge that they fill.</summary>
public class UIJiuyan : UIScriptBase
{
    private const int m_cnTypeCount = 3;
    private const int FullGauge = 10000;
    private const int HelpTopic = 70;
    private const int MostRunes = 4;
    private const int RewardDepth = 9;
    private const int WideMinutes = 600;

    private static readonly string[] _names = ["primary", "intermediate", "senior"];

    [Layout] public UIPicture m_kTexTitle;
    [Layout] public SceneObject m_kAnchor;
    [Layout] public UILabel m_kLabRedPacket;
    [Layout] public UILabel m_kLabLeftCount;
    [Layout] public UILabel m_kLabCoolDown;
    [Layout] public UILabel m_kLabValue;
    [Layout] public UISlider m_kValueBar;
    [Layout] public UILabel[] m_kLabAddValue;
    [Layout] public UILabel[] m_kLabCost;
    [Layout] public UIPicture[] m_kTexCost;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject[] m_kBtnJiuyan;
    [Layout] public SceneObject[] m_kBtnReward;

    private readonly string[] _costs = new string[m_cnTypeCount];
    private readonly JiuyanCostData?[] _prices = new JiuyanCostData?[m_cnTypeCount];
    private readonly List<ResData>[] _rewards = [[], [], []];
    private int m_nActivityID;
    private int m_nBanquetID;
    private int m_nLeftCount;

    /// <summary>When the next banquet can be held.</summary>
    private long m_nNextTime;

    internal static string NameOf(int tier) => ConstString.Lan($"UI_Jiuyan_Reward_Title{tier + 1}");

    protected override void OnFirstFrame()
    {
        this.Listen<JiuyanData?>(MessageName.MN_JiuyanData, OnJiuyanData);
        if (SYSActivitySystem.Instance().GetJiuyanActivity() is not { } activity)
        {
            DebugEx.LogError("jiuyan activity is null!!!!");
            return;
        }

        (m_nActivityID, m_nBanquetID) = (activity.id, activity.nParam1);
        Request(ECSBanquetSubType.ECSBT_OPEN_PANEL);
        UIEventListener.Get(m_kBtnClose).onClick = _ => OnReturn();
        UIEventListener.Get(m_kBtnHelp).onClick = _ =>
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, HelpTopic, 0, null, null);
        if (CSVBanquet.Instance().GetItem(m_nBanquetID) is { } table)
        {
            ShowTier(0, table.nCost1, table.nBanquetValue1, table.nReward1);
            ShowTier(1, table.nCost2, table.nBanquetValue2, table.nReward2);
            ShowTier(2, table.nCost3, table.nBanquetValue3, table.nReward3);
        }

        RenderUtility.LoadUITextureColored(m_kTexTitle, "UI/_Word/icon_Title_ActivityJiuYan_Tex", true);
    }

    protected override void OnEveryFrame()
    {
        var left = m_nNextTime - SYSActivityJiuyan.Now;
        m_kLabCoolDown.Owner.SetActive(left > 0);
        if (left > 0)
        {
            m_kLabCoolDown.text = ConstString.LanFormat("UI_Jiuyan_Colddown_Time",
                $"{(left < WideMinutes ? "0" : "")}{left / 60}", $"{left % 60:00}");
        }
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Jiuyan);

    private void Request(ECSBanquetSubType what, params int[] more) =>
        Wire.Ask(Wire.Numbers([m_nActivityID, (int)what, .. more]), ProtocolType.CS_ACTIVITY_EVENT, ProtocolType.SC_BANQUET);

    private void ShowTier(int tier, string cost, int value, int bag)
    {
        var hub = SYSInfoSystem.Instance();
        var price = hub.FillResData(cost);
        (_costs[tier], _prices[tier], _rewards[tier]) = (cost, JiuyanCostData.Read(cost), hub.GetDropBagReward(bag, MostRunes));
        m_kLabAddValue[tier].text = ConstString.LanFormat("UI_Jiuyan_Add_Value", value);
        m_kLabCost[tier].text = $"{price.nCount:N0}";
        RenderUtility.LoadUITextureColored(m_kTexCost[tier],
            hub.GetResourceTextureName(price.eType, price.kParam.FirstOrDefault(), -1, 0), true);
        m_kBtnJiuyan[tier].Name = m_kBtnReward[tier].Name = _names[tier];
        UIEventListener.Get(m_kBtnJiuyan[tier]).onClick = _ => OnHold(tier);
        UIEventListener.Get(m_kBtnReward[tier]).onClick = _ => OnPreview(tier);
    }

    private void OnJiuyanData(JiuyanData? data)
    {
        if (data is { m_eSubType: ECSBanquetSubType.ECSBT_OPEN_PANEL or ECSBanquetSubType.ECSBT_BANQUET })
        {
            (m_nNextTime, m_nLeftCount) = (data.m_nCountDown, data.m_nJiuyanLeftCount);
            m_kValueBar.value = data.m_nJiuyanValueSum / (float)FullGauge;
            m_kLabValue.text = $"{data.m_nJiuyanValueSum:N0}/{FullGauge:N0}";
            m_kLabLeftCount.text = ConstString.LanFormat("UI_Jiuyan_Left_Count", m_nLeftCount);
        }

        if (data is not null && CSVBanquet.Instance().GetItem(m_nBanquetID) is { } table)
        {
            var earned = (table.nCount - m_nLeftCount) * table.nRedPacketNums;
            m_kLabRedPacket.text = ConstString.LanFormat("UI_Red_Pocket_Count", earned - data.m_nRedPacketLeftCount, earned);
        }
    }

    private void OnHold(int tier)
    {
        var hub = SYSInfoSystem.Instance();
        var (price, resource) = (_prices[tier], "");
        if (price is not null)
        {
            resource = hub.GetResourceName((ERewardType)price.m_nType, price.m_nSubType, 0, 0);
        }

        if (SYSActivitySystem.Instance().GetActivityByType(EActivityType.EAT_Jiuyan) is not SYSActivityJiuyan feast
            || !feast.IsJiuyanOpen())
        {
            SYSInfoSystem.ToastKey("UI_Jiuyan_Is_Not_Open");
        }
        else if (m_nLeftCount <= 0)
        {
            SYSInfoSystem.ToastKey("UI_Jiuyan_Consume_Count_Is_Not_Enough");
        }
        else if (SYSActivityJiuyan.Now < m_nNextTime)
        {
            SYSInfoSystem.ToastKey("UI_Jiuyan_Count_Down_Ing");
        }
        else if (!hub.IsResourceEnough(_costs[tier]))
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("UI_Jiuyan_No_Enough_Res", resource));
        }
        else
        {
            UIManager.Instance().ShowConfirmAskUI(
                ConstString.LanFormat("UI_Jiuyan_Consume_Confirm", price!.m_nCost, resource, NameOf(tier)),
                () => Request(ECSBanquetSubType.ECSBT_BANQUET, tier + 1), null);
        }
    }

    private void OnPreview(int tier)
    {
        var screens = UIManager.Instance();
        if (screens.AddChild(m_kAnchor, TVG.ResourceMgr.SyncLoadResource("Prefab/UI_Jiuyan_Reward_Prefab", true, false))
            is { } popup)
        {
            screens.SetDepth(popup, RewardDepth);
            popup.Get<UIJiuyanReward>()?.SetData(tier, _rewards[tier]);
            popup.SetActive(true);
        }
    }
}
