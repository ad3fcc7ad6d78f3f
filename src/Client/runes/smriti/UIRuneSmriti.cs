using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Client.ItemDataTypeIndex;
using static Client.UIRuneSmriti.ERuneSelectType;

namespace Client;

/// <summary>The view of the rune screen in which a rune is given up to pass an attribute to another.</summary>
public partial class UIRuneSmriti : Component
{
    public const int NoKey = -1;

    private const int Rows = SYSRuneSystem.MAX_ATTR_COUNT;
    private const int TipOnTap = 2;

    private static readonly Vector3 _iconPlace = new(0, 75, 0), _tipPlace = new(35, 13, 0), _confirmPlace = new(198, -221, 0);

    [Layout] public UIPicture m_kTexTitle;
    [Layout] public SceneObject m_kObjTarget;
    [Layout] public SceneObject m_kObjConsume;
    [Layout] public ClipPlayer m_kConsumeAnimator;

    /// <summary>What stands in for a missing rune: first for the consumed one, then for the target.</summary>
    [Layout] public SceneObject[] m_kListObjNone = [];
    [Layout] public SceneObject[] m_kListObjRune = [];
    [Layout] public SceneObject m_kObjLock;
    [Layout] public SceneObject m_kTargetIconRoot;
    [Layout] public UILabel m_kLabTargetMain;
    [Layout] public UIGridBox m_kGridTarget;
    [Layout] public UIGridBox m_kGridConsume;
    [Layout] public UIRuneSmritiAttrItem m_kItem;
    [Layout] public SceneObject m_kStoneRoot;
    [Layout] public SceneObject m_kReelRoot;
    [Layout] public UILabel m_kLabStone;
    [Layout] public UILabel m_kLabReel;
    [Layout] public UILabel m_kLabSuccess;
    [Layout] public BoxCollider m_kCollider;

    private readonly List<UIRuneSmritiAttrItem> m_kListTargetItem = [];
    private readonly List<UIRuneSmritiAttrItem> m_kListConsumeItem = [];
    private int m_nTargetGuid;
    private int m_nTargetKey = NoKey;
    private int m_nConsumeGuid;
    private int m_nConsumeKey = NoKey;
    private int m_nSuccessFlag = Runes.GetDataDirtyFlag(IDTI_RuneSmritiSuccess);
    private int m_nFailFlag = Runes.GetDataDirtyFlag(IDTI_RuneSmritiFail);
    private UIRuneMain? m_kPanelMain;
    private UIRuneTip? m_kTip;
    private UIRuneIcon? _targetIcon;
    private UIRuneIcon? _consumeIcon;
    private UICommonButton? _confirm;
    private bool _isReady;

    public enum ERuneSelectType
    {
        ERST_Consume = 0,
        ERST_Target = 1,
    }

    private static SYSRuneSystem Runes => SYSRuneSystem.Instance();

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    public void SetMainPanel(UIRuneMain panel) => m_kPanelMain = panel;

    public void SetRune(int guid, ERuneSelectType type)
    {
        if (type == ERST_Target)
        {
            (m_nTargetGuid, m_nConsumeGuid, m_nTargetKey, m_nConsumeKey) = (guid, SYSRuneSystem.INVALID_GUID, NoKey, NoKey);
        }
        else
        {
            m_kConsumeAnimator.Stop();
            m_kConsumeAnimator.Enabled = false;
            m_kConsumeAnimator.Transform.LocalScale = Vector3.One;
            (m_nConsumeGuid, m_nConsumeKey) = (guid, NoKey);
        }

        RefreshUI();
    }

    public void SetSmritiTarget(RuneInfo rune)
    {
        m_kPanelMain.OrNull()?.SetQuailtyFilterList([rune.Quality]);
        m_kPanelMain.OrNull()?.SetGuidFilterList([rune.Guid]);
        SetRune(rune.Guid, ERST_Target);
    }

    public void SetSmritiConsume(RuneInfo rune)
    {
        if (GetRuneInfo(ERST_Target) is null)
        {
            SYSInfoSystem.ToastKey("UI_Rune_Operation_Tip28");
            return;
        }

        m_kPanelMain.OrNull()?.SetGuidFilterList([rune.Guid, m_nTargetGuid]);
        SetRune(rune.Guid, ERST_Consume);
    }

    public void ResetPanel()
    {
        (m_nTargetGuid, m_nConsumeGuid, m_nTargetKey, m_nConsumeKey) = (0, 0, NoKey, NoKey);
        RefreshUI();
        m_kPanelMain.OrNull()?.ClearSmritiFilterList();
    }

    public void ShowTip(int guid, int showType)
    {
        if (m_kTip == null)
        {
            m_kTip = Runes.GetUIRuneTip(false).PlaceUnder(Owner, _tipPlace);
            m_kTip.OrNull()?.HideColseBt();
        }

        m_kTip.OrNull()?.SetData(Runes.GetOneRune(guid), false, false, showType, GetRuneInfo(ERST_Target) is not null);
    }

    public void HideRuneTip() => m_kTip.OrNull()?.Owner.SetActive(false);

    public void OnSelectAttr(ERuneSelectType type, int key)
    {
        if (type == ERST_Target)
        {
            m_nTargetKey = key;
        }
        else
        {
            m_nConsumeKey = key;
        }

        MessageHelper.Broadcast(MessageName.MN_RuneSmriti);
        RefreshUI();
    }

    public int GetCurKey(ERuneSelectType type) => type == ERST_Target ? m_nTargetKey : m_nConsumeKey;

    public RuneInfo? GetRuneInfo(ERuneSelectType type) => Runes.GetOneRune(type == ERST_Target ? m_nTargetGuid : m_nConsumeGuid);

    public void ClearConsumeAttrKey() => m_nConsumeKey = NoKey;

    protected override void OnFirstFrame()
    {
        this.Listen<RuneInfo>(MessageName.MN_RuneSmriti_Consume, SetSmritiConsume);
        this.Listen<RuneInfo>(MessageName.MN_RuneSmriti_Target, SetSmritiTarget);
        this.Listen(MessageName.MN_Rune_HideTip, HideRuneTip);
        this.Listen(MessageName.MN_RuneSmriti_Reset, ResetPanel);
        MakeCostIcon(m_kStoneRoot, ERewardType.RG_NORMAL, RuneGoods.TransferStone);
        MakeCostIcon(m_kReelRoot, ERewardType.RT_SmritiReel, 0);
        RenderUtility.LoadUITextureColored(m_kTexTitle, "UI/_Word/icon_XiLian01_Tex", true);
        _isReady = true;
        RefreshUI();
        UIEventListener.Get(m_kObjTarget).onClick = _ => OnTargetClick();
        UIEventListener.Get(m_kCollider.Owner).onClick = _ => OnColliderClick();
    }

    private static void MakeCostIcon(SceneObject root, ERewardType kind, int id)
    {
        var icon = Hub.GetResIcon().PlaceUnder(root, default, 0.35f);
        icon?.SetResData(Hub.SetNewResData(kind, id, 0, 0));
        icon?.SetTip(TipOnTap, ETipPosititon.ETC_Nomarl);
    }

    private static UIRuneIcon? MakeIcon(SceneObject parent)
    {
        var icon = Runes.GetUIRuneIcon().PlaceUnder(parent, _iconPlace, 0.85f);
        icon?.IgnoreTaps();
        return icon;
    }

    private void OnTargetClick()
    {
        if (GetRuneInfo(ERST_Target) is null)
        {
            SYSInfoSystem.ToastKey("UI_Rune_Operation_Tip28");
        }
        else
        {
            ShowTip(m_nTargetGuid, 2);
        }
    }

    private void RefreshUI()
    {
        if (!_isReady)
        {
            return;
        }

        var (target, consume) = (GetRuneInfo(ERST_Target), GetRuneInfo(ERST_Consume));
        _targetIcon = _targetIcon.OrNull() ?? MakeIcon(m_kTargetIconRoot);
        m_kListObjNone[1].SetActive(target is null);
        m_kListObjRune[1].SetActive(target is not null);
        m_kObjLock.SetActive(target is null);
        ShowIcon(_targetIcon, target);
        m_kLabTargetMain.text = target?.MainAttr.m_arr_value_list is [var main, ..]
            ? $"{Runes.GetRuneAttrDesc(main.m_key, -1)} {Runes.GetRuneAttrValue(main.m_key, main.m_value)}"
            : "";
        ShowRows(m_kListTargetItem, m_kGridTarget, target, ERST_Target);

        _consumeIcon = _consumeIcon.OrNull() ?? MakeIcon(m_kConsumeAnimator.Owner);
        m_kListObjNone[0].SetActive(consume is null);
        m_kListObjRune[0].SetActive(consume is not null);
        ShowIcon(_consumeIcon, consume);
        ShowRows(m_kListConsumeItem, m_kGridConsume, consume, ERST_Consume);
        if (_confirm == null)
        {
            _confirm = UIManager.Instance().GetCommonButton(Owner, _confirmPlace);
            var text = ConstString.Lan("UI_Rune_Operation_Tip15");
            _confirm.OrNull()?.SetStaticData(EButtonBgType.EBBT_GiftGreen, OnConfirm, text, "", text, false, true);
        }

        ShowCosts(consume);
        m_kLabSuccess.text = m_nTargetKey == NoKey || m_nConsumeKey == NoKey ? ""
            : ConstString.Lan("UI_Rune_Operation_Tip21") + (Runes.IsSameTypeAttr(m_nTargetKey, m_nConsumeKey)
                ? $"[73ff72]{ConstString.Lan("UI_Rune_Operation_Tip19")}[-]"
                : $"[f68357]{ConstString.Lan("UI_Rune_Operation_Tip20")}[-]");
    }

    private static void ShowIcon(UIRuneIcon? icon, RuneInfo? rune)
    {
        icon.OrNull()?.Owner.SetActive(rune is not null);
        if (rune is not null)
        {
            icon.OrNull()?.SetRuneByGuid(rune.Guid, (int)UIRuneIcon.ERuneIconStyle.Single);
        }
    }

    private void ShowRows(List<UIRuneSmritiAttrItem> rows, UIGridBox grid, RuneInfo? rune, ERuneSelectType type)
    {
        m_kItem.Owner.SetActive(false);
        while (rows.Count < Rows)
        {
            rows.Add(UITree.Copy(grid.Owner, m_kItem.Owner).Get<UIRuneSmritiAttrItem>()!);
        }

        var attributes = rune?.SecondAttr.m_arr_value_list ?? [];
        foreach (var (place, row) in rows.Index())
        {
            row.Owner.SetActive(place < attributes.Count);
            if (place < attributes.Count)
            {
                var pair = attributes[place];
                row.SetData(Runes.GetRuneAttrDesc(pair.m_key, -1), Runes.GetRuneAttrValue(pair.m_key, pair.m_value), type,
                    pair.m_key, place);
            }
        }

        grid.Reposition();
    }

    private void ShowCosts(RuneInfo? consume)
    {
        m_kLabStone.text =
            $"{Hub.GetResourceNum(ERewardType.RG_NORMAL, RuneGoods.TransferStone):N0}/{Price(consume, ERewardType.RG_NORMAL):N0}";
        m_kLabReel.text = $"{Hub.GetResourceNum(ERewardType.RT_SmritiReel, 0)}/{Price(consume, ERewardType.RT_SmritiReel)}";
    }

    private static int Price(RuneInfo? consume, ERewardType kind) =>
        consume is null ? 0 : Runes.GetSmritiCost(kind, consume.Quality);
}
