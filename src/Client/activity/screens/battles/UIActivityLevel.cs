using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The levels of the equipment activity, one for each difficulty, to fight or to sweep.</summary>
public class UIActivityLevel : UIScriptBase
{
    private const int NarrowList = 440;
    private const int WideList = 480;
    private const int ListHeight = 500;
    private const int ManyRewards = 4;

    private static readonly Vector3 _repeatAt = new(415, -217, 0), _fightAt = new(590, -217, 0);

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kPanelFight;
    [Layout] public UISprite m_kSpriteBg;
    [Layout] public UILabel m_kLabNotice;
    [Layout] public UIActivityLevelItem m_kItem;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIPicture m_kTexBg;
    [Layout] public SceneObject m_kObjRepeat;
    [Layout] public SceneObject m_kBtnAddRepeat;
    [Layout] public UILabel m_kLabRepeatCount;
    [Layout] public ECommonWindowSize m_eWindowSize;

    /// <summary>The same battles one by one, with what waits there.</summary>
    [Layout(Optional = true)] public SceneObject? m_kObjDetail;

    private readonly List<UIActivityLevelItem> m_kListItemLevel = [];
    private UICommoneWindow2? m_kWindowPanel;
    private UICommonButton? m_kBtnRepeat;
    private UICommonButton? m_kBtnFight;
    private List<LevelInfo>? m_kData;
    private int m_nCurIndex;
    private int m_nActivityID;
    private CSVActivity.Item? m_kActivityItem;
    private int m_nMaxRewardCount;
    private bool m_bTexLoaded;

    private static UIManager Screens => UIManager.Instance();

    private LevelInfo? Selected => m_kData?.ElementAtOrDefault(m_nCurIndex);

    public void SetData(int nActivityID)
    {
        (m_nActivityID, m_kActivityItem) = (nActivityID, CSVActivity.Instance().GetItem(nActivityID));
        if (m_kActivityItem is null)
        {
            SYSInfoSystem.Instance().ShowDebugInfo($"Activityid {nActivityID} not exist!");
            return;
        }

        // Both this list and the page of a difficulty lead to a battle, after which the city joins the activity again.
        Screens.SetLastUIParams(FULLSCREENUI.UI_Activity_Equipment, nActivityID);
        m_kWindowPanel = m_kWindowPanel.OrNull()
            ?? Screens.AddCommonWindow2ToPanel(m_kAnchor, m_kActivityItem.strDefaultTitle, OnTitleReturn, null, m_eWindowSize);
        if (HasRepeatFun())
        {
            m_kData = SYSActivitySystem.Instance().GetActivityEquipmentLevelInfo(nActivityID);
            m_nMaxRewardCount = 1;
        }

        RefreshUI();
    }

    public bool HasRepeatFun() => m_kActivityItem?.nType == (int)EActivityType.EAT_Equipment;

    public void OnSelectItem(SceneObject? go)
    {
        if (go?.Get<UIActivityLevelItem>() is { } row)
        {
            m_nCurIndex = row.GetIndex();
            RefreshUI();
        }
    }

    public void OnRepeat()
    {
        if (HasRepeatFun())
        {
            Wire.Send(Wire.Numbers(m_nCurIndex, m_nActivityID), ProtocolType.SC_Equipment_Repeat);
        }
    }

    public void OnDetail()
    {
        SYSEquipmentSystem.Instance().m_CurModeType = m_nCurIndex;
        m_kObjDetail.OrNull()?.SetActive(true);
    }

    public void OnBuyRepeatCount() => SYSShopSystem.Instance().OnResetRaidCount(Owner);

    public void OnFight()
    {
        if (!HasRepeatFun() || Selected is not { } level)
        {
            OnTitleReturn();
            return;
        }

        if (WhyNot(level) is { } reason)
        {
            SYSInfoSystem.ToastKey(reason);
            return;
        }

        if (SYSBuzhen.Instance().AsksBeforeOther(OnFight))
        {
            return;
        }

        // The formation screen asks for the battle of this difficulty. No other window may open now: it would lie over the field.
        SYSEquipmentSystem.Instance().m_CurModeType = m_nCurIndex;
        SYSBuzhen.Instance().EnterBuzhenScene(EBattleType.EBT_Activity, level.m_nLevelId, false, false, false, 0);
        SYSBuzhen.Instance().SetBuzhenDataHead(ESide.SIDE_Blue, level.m_strLevelName,
            SYSLevelSystem.Instance().GetLevelWarriors(level.m_nLevelId), null, 0, null);
    }

    public void OnTitleReturn()
    {
        Screens.CloseUI(FULLSCREENUI.UI_Activity_Equipment);
        if (!Screens.IsUIOpened(FULLSCREENUI.UI_Play_Daily))
        {
            Screens.ShowUI(FULLSCREENUI.UI_Play_Daily, 1, 0);
        }
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => OnTitleReturn();

    protected override void OnFirstFrame()
    {
        this.Watch(static () =>
            (PlayerData.Instance().m_iRepeatBattleCount, PlayerData.Changes(DataTypeIndex.DTI_EquipmentActivity)), Reload);
    }

    protected override void OnEveryFrame()
    {
        if (!m_bTexLoaded && m_kTexBg.m_bLoaded && m_kTexBg.Texture != null)
        {
            m_kTexBg.TakeOwnSize();
            m_bTexLoaded = true;
        }
    }

    /// <summary>A sweep has used up a battle.</summary>
    private void Reload()
    {
        if (m_kData is not null && HasRepeatFun())
        {
            m_kData = SYSActivitySystem.Instance().GetActivityEquipmentLevelInfo(m_nActivityID);
            RefreshUI();
        }
    }

    /// <summary>Checked here: the server would refuse only after the army has been arranged.</summary>
    private string? WhyNot(LevelInfo level) =>
        SYSActivitySystem.Instance().GetAcivity(m_nActivityID) is SYSActivityEquipment { BattlesLeft: <= 0 }
            ? "UI_WarEquipment_No_Chance"
            : SYSInfoSystem.Instance().GetMilitaryOrder() < CSVLevel.Instance().GetItem(level.m_nLevelId)?.nNeedMilitaryOrder
                ? "MilitaryOrdersNotEnough"
                : null;

    private void RefreshUI()
    {
        if (Selected is { } level && m_kActivityItem is { } activity)
        {
            RefreshLevelList(level);
            RenderUtility.LoadUITextureColored(m_kTexBg, activity.strGBBasePic, true);
            RefreshButton(level);
        }
    }

    private void RefreshLevelList(LevelInfo level)
    {
        m_nMaxRewardCount = m_kData!.Max(static each => each.m_nMaxRewardCount);
        UIRows.Fill(m_kListItemLevel, m_kItem, m_kGrid.Owner, m_kData!.Count, (row, i) =>
        {
            row.SetData(m_kData[i], i, m_nMaxRewardCount);
            row.SetSelected(m_nCurIndex);
            UIEventListener.Get(row.Owner).onClick = OnSelectItem;
        });
        m_kGrid.Reposition();
        m_kLabNotice.text = level.m_strLevelDesc;
        m_kSpriteBg.SetSize(m_nMaxRewardCount < ManyRewards ? NarrowList : WideList, ListHeight);
    }

    private void RefreshButton(LevelInfo level)
    {
        m_kObjRepeat.SetActive(HasRepeatFun());
        if (HasRepeatFun())
        {
            UIEventListener.Get(m_kBtnAddRepeat).onClick = _ => OnBuyRepeatCount();
            m_kLabRepeatCount.text =
                $"{ConstString.Lan("UI_Tuitu_Count")}[FFFFFF]{PlayerData.Instance().m_iRepeatBattleCount}[-]";
            m_kBtnRepeat = m_kBtnRepeat.OrNull() ?? Screens.GetCommonButton(m_kObjRepeat, _repeatAt);
            Face(m_kBtnRepeat, nameof(m_kBtnRepeat), ConstString.LanFormat("UI_RepeatBtn_Times", 1), OnRepeat);
        }

        m_kBtnFight = m_kBtnFight.OrNull() ?? Screens.GetCommonButton(m_kPanelFight, _fightAt);
        Face(m_kBtnFight, nameof(m_kBtnFight), ConstString.Lan("UI_Tuitu_Fight"), OnFight);
        if (CSVLevel.Instance().GetItem(level.m_nLevelId) is { nNeedMilitaryOrder: > 0 and var orders })
        {
            // A sweep costs as much as a fight.
            m_kBtnFight.OrNull()?.SetButtonState(orders, ERewardType.RT_Junling, 0);
            m_kBtnRepeat.OrNull()?.SetButtonState(orders, ERewardType.RT_Junling, 0);
        }
    }

    private static void Face(UICommonButton? button, string name, string text, UICommonButton.OnClickButton tap)
    {
        button?.Owner.Name = name;
        button?.SetStaticData(EButtonBgType.EBBT_NormalYellow, tap, text, "", text, false, false);
    }
}
