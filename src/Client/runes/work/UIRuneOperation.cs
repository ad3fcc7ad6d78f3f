using System.Numerics;
using Engine;
using Widgets;
using static Client.ItemDataTypeIndex;

namespace Client;

/// <summary>
/// The window in which one rune is upgraded, enchanted or refined.
/// The first parameter is its guid, the second the tab.
/// </summary>
public partial class UIRuneOperation : UIScriptBase
{
    private static readonly string[] _tabs = ["UI_Rune_Upgrade", "UI_Rune_Enchant", "UI_Rune_Refine"];

    // Help pages by tab.
    private static readonly int[] _help = [65, 67, 66];

    [Layout] public SceneObject m_kObjUpgrade;
    [Layout] public SceneObject m_kObjEnchant;
    [Layout] public SceneObject m_kObjRefine;
    [Layout] public SceneObject m_kObjRune;
    [Layout] public UILabel m_kLabName;
    [Layout] public SceneObject m_kBtnHelp;

    private int _guid;
    private bool m_bInitialized;
    private ERuneOperationUIType m_eShowType;
    private UIRuneUpgrade? m_kUpgrade;
    private UIRuneEnchant? m_kEnchant;
    private UIRuneRefine? m_kRefine;
    private UIRuneIcon? m_kRuneIcon;
    private UICommoneWindow1? _frame;

    public enum ERuneOperationUIType
    {
        EROT_Upgrade = 0,
        EROT_Enchant = 1,
        EROT_Refine = 2,
        EROT_Count = 3,
    }

    private static SYSRuneSystem Runes => SYSRuneSystem.Instance();

    public void SetRune(int guid)
    {
        _guid = guid;
        if (m_bInitialized)
        {
            Redraw();
        }
    }

    public void RefreshIcon()
    {
        if (Runes.GetOneRune(_guid) is not { } rune)
        {
            DebugEx.LogError($"rune does not exist! Guid: {_guid}");
            return;
        }

        if (m_kRuneIcon == null)
        {
            m_kRuneIcon = Runes.GetUIRuneIcon().PlaceUnder(m_kObjRune);
            m_kRuneIcon.OrNull()?.IgnoreTaps();
        }

        m_kRuneIcon.OrNull()?.SetRune(rune, (int)UIRuneIcon.ERuneIconStyle.Border);
        m_kLabName.text = rune.GetRuneName();
    }

    /// <summary>The rune screen shows what has become of the rune.</summary>
    public void CloseUI()
    {
        UIManager.Instance().CloseUI(FULLSCREENUI.UI_RuneOperation);
        Runes.IncreaseDirtyFlag(IDTI_RuneAsset);
    }

    protected override void OnFirstFrame()
    {
        _guid = m_nParam1 != 0 ? m_nParam1 : _guid;
        m_bInitialized = true;
        _frame = UIManager.Instance().AddCommonWindow1ToPanel(
            Owner, ConstString.Lan("UI_Rune_Operation"), ShowTab, CloseUI, ECommonWindowSize.EWS_Small_Three);
        _frame.OrNull()?.SetCommonData([.. _tabs.Select(static (key, id) =>
            new CommonWindowData { nId = id, strName = ConstString.Lan(key) })]);
        UIEventListener.Get(m_kBtnHelp).onClick = OnHelp;
        PrepareSharing();
        m_kUpgrade = m_kObjUpgrade.Get<UIRuneUpgrade>();
        m_kEnchant = m_kObjEnchant.Get<UIRuneEnchant>();
        m_kRefine = m_kObjRefine.Get<UIRuneRefine>();
        Redraw();
        this.WhenChanged(() => Runes.GetDataDirtyFlag(IDTI_RuneUpgrade), () => m_kUpgrade.OrNull()?.SetRune(_guid));
        this.WhenChanged(() => Runes.GetDataDirtyFlag(IDTI_RuneRefine), () => m_kRefine.OrNull()?.SetRune(_guid));
        this.WhenChanged(() => Runes.GetDataDirtyFlag(IDTI_RuneEnchant), () => m_kEnchant.OrNull()?.SetRune(_guid));
    }

    /// <summary>The back key.</summary>
    protected void OnReturn() => CloseUI();

    private void Redraw()
    {
        _frame.OrNull()?.SetChoiceBanner(m_nParam2);
        ShowTab(m_nParam2);
        RefreshIcon();
        m_kObjShare.SetActive(false);
    }

    private void ShowTab(int tab)
    {
        m_kObjUpgrade.SetActive(tab == (int)ERuneOperationUIType.EROT_Upgrade);
        m_kObjEnchant.SetActive(tab == (int)ERuneOperationUIType.EROT_Enchant);
        m_kObjRefine.SetActive(tab == (int)ERuneOperationUIType.EROT_Refine);
        m_eShowType = (ERuneOperationUIType)tab;
        switch (m_eShowType)
        {
            case ERuneOperationUIType.EROT_Upgrade:
                m_kUpgrade.OrNull()?.SetRune(_guid);
                break;
            case ERuneOperationUIType.EROT_Enchant:
                m_kEnchant.OrNull()?.SetRune(_guid);
                break;
            case ERuneOperationUIType.EROT_Refine:
                m_kRefine.OrNull()?.SetRune(_guid);
                break;
        }
    }

    private void OnHelp(SceneObject? go)
    {
        var topic = _help.ElementAtOrDefault((int)m_eShowType) is > 0 and var known ? known : 64;
        UIManager.Instance().SetDepth(UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, topic, 0, null, null), 9);
    }
}
