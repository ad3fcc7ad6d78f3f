using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>Who came to plunder: those who were held off, and those who weren't.</summary>
public class UIResProduceDefend : Component
{
    public const int Max_Item_Count = 10;

    private const int MostLost = 6;
    private const int MostHeld = 8;
    private const int SettingsRow = 0;

    [Layout] public SceneObject m_kBtnDefend;
    [Layout] public UISprite m_kSprDefendBg;
    [Layout] public SceneObject m_kBtnRevenge;
    [Layout] public UISprite m_kSprRevengeBg;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kItem;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIScrollArea m_kSpring;
    [Layout] public UILabel m_kLabRewardCount;
    [Layout] public UILabel m_kLabNotice;
    [Layout] public SceneObject m_kObjEmpty;

    private readonly List<UIResProduceDefendItem> m_kRecordList = [];
    private EPanelType m_eType = EPanelType.EPT_Sucess;

    /// <summary>Also the kinds of the log's entries.</summary>
    public enum EPanelType
    {
        EPT_Failed = ERaidResult.Lost,
        EPT_Sucess = ERaidResult.Held,
    }

    internal static EnemyAsset? Log => PlayerData.Instance().GetDataObject<EnemyAsset>(DataTypeIndex.DTI_Enemy);

    internal static CSVResProductConfig.Item? Settings => CSVResProductConfig.Instance().GetItem(SettingsRow);

    public void SetData()
    {
        TrainingLook.FitRows(m_kRecordList, m_kGrid.Owner, m_kItem, Max_Item_Count);
        m_kItem.SetActive(false);
        var entries = Log?.arrEnemyItem ?? [];
        foreach (var (place, row) in m_kRecordList.Index())
        {
            var entry = entries.ElementAtOrDefault(place);
            row.Owner.SetActive(false);
            if (entry?.iType == (int)m_eType)
            {
                row.SetData(entry, (int)m_eType);
            }
        }

        m_kGrid.Reposition();
        m_kObjEmpty.SetActive(m_kRecordList.TrueForAll(static row => !row.Owner.Active));
        var isHeld = m_eType == EPanelType.EPT_Sucess;
        UIResProduce.ShowTabs(m_kSprDefendBg, m_kSprRevengeBg, isHeld);
        m_kLabNotice.text = ConstString.LanFormat("UT_ResProduce17", isHeld ? MostHeld : MostLost);
        m_kLabRewardCount.text = isHeld && Settings is { } settings
            ? ConstString.LanFormat("UT_ResProduce16", Log?.defenceRewardCount ?? 0, settings.nDefenceSuccessRewardCount)
            : "";
        Owner.SetActive(true);
        m_kSpring.ResetPosition();
    }

    protected override void OnFirstFrame()
    {
        this.Listen(MessageName.MN_ResProduceEnemyUpdate, Redraw);
        UIEventListener.Get(m_kBtnClose).onClick = _ => Owner.SetActive(false);
        UIEventListener.Get(m_kBtnRevenge).onClick = _ => OnChangeType(EPanelType.EPT_Failed);
        UIEventListener.Get(m_kBtnDefend).onClick = _ => OnChangeType(EPanelType.EPT_Sucess);
    }

    private void OnChangeType(EPanelType type)
    {
        m_eType = type;
        SetData();
    }

    // A new log must not open a panel that the player has closed.
    private void Redraw()
    {
        if (Owner.Active)
        {
            SetData();
        }
    }
}
