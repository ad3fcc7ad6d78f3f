using System.Collections;
using System.Globalization;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>One family of war equipment: making its piece, raising the piece's attributes, and then its stars.</summary>
public class UIEquipmentUpgradeOperation : Component
{
    private const string FxAppearPath = "Fx/UI/Equip/Fx_QX_ZhiZao_001";
    private const string FxAdvPath = "Fx/UI/Equip/Fx_QX_ShengXing_002";
    private const string OutlinePath = "Fx/Zzgf/Star_FX_ouline_Prefab";
    private const int EffectDepth = 120;
    private const float ResultAfter = 0.5f;
    private const float ShowTime = 2;
    private const int TopLevel = 3;
    private const int AttributesForAStar = 2;

    [Layout] public UIEquipmentUpgrade m_kUpgrade;
    [Layout] public SceneObject m_kMainUI;
    [Layout] public UILabel m_kName;
    [Layout] public UIPicture m_kIconBig;
    [Layout] public UISprite[] m_kSprStarBig;
    [Layout] public UILabel m_kEquipmentDesc;
    [Layout] public SceneObject m_kObjMake;
    [Layout] public UILabel m_kLabUnLocked;
    [Layout] public SceneObject m_kObjUpgrade;
    [Layout] public UIEquipmentAttrItem[] m_kAttrItemList;
    [Layout] public SceneObject m_kObjAdvStar;
    [Layout] public SceneObject m_kLabStatic01;
    [Layout] public UILabel m_kLabAdvDesc;
    [Layout] public SceneObject m_kBtnAdvConfirm;

    /// <summary>For making and for a star.</summary>
    [Layout] public UICost[] m_kCosts;
    [Layout] public UIGridBox m_kCostGrid;
    [Layout] public SceneObject m_kFxRoot;
    [Layout] public UIPicture m_kTexFxNotice;
    [Layout] public UIPicture m_kTexFxIcon;

    private SceneObject? m_kFxAppear;
    private SceneObject? m_kFxAdvStar;
    private SceneObject? m_kFXStar;
    private EquipmentAssetData? m_kEquipmentData;
    private CSVEquipmentLevelInfo.Item? m_kItem;
    private CSVEquipment.Item? _target;
    private bool _isShowing;

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    /// <summary>The equipment that has to be there first, at its star or a higher one.</summary>
    public static bool HasEarlier(CSVEquipmentLevelInfo.Item family) => Earlier(family) is not { } first
        || UIEquipmentUpgradeTreeItem.PieceOf(first.Family!)?.EquipmentTypeID >= first.id;

    /// <param name="data">The player's piece; none shows what making one takes.</param>
    public void SetData(EquipmentAssetData? data, CSVEquipmentLevelInfo.Item family)
    {
        (m_kEquipmentData, m_kItem) = (data, family);
        var stars = CSVEquipment.Instance().m_kItems.Values.Where(row => row.nBaseTypeID == family.id).ToList();
        var row = data is null
            ? stars.Find(static star => star.nStar == 0)
            : CSVEquipment.Instance().GetItem(data.EquipmentTypeID);
        if (row is null || data is not null and not { AttributeLevel: [_, _, ..] })
        {
            return;
        }

        var canRaise = data is not null && row.nAttrType1 != 0
            && data.AttributeLevel!.Take(AttributesForAStar).Any(static level => level < TopLevel);
        _target = data is null ? row : canRaise ? null : stars.Find(star => star.nStar == row.nStar + 1);
        Owner.SetActive(true);
        m_kMainUI.SetActive(true);
        m_kName.text = $"[adf9d4]{row.strName}[-]";
        RenderUtility.LoadUITextureColored(m_kIconBig, row.strIcon, true);
        UIEquipmentUpgradeTreeItem.ShowStars(m_kSprStarBig, row.nStar, row.nMaxStar);
        m_kEquipmentDesc.text = ConstString.LanFormat(
            "UI_EquipmentNotice04", row.nLimitCount, Army.GetEquipmentAttDesc(row.id, data?.AttributeLevel ?? [0, 0, 0, 0]));

        m_kObjMake.SetActive(data is null);
        m_kObjUpgrade.SetActive(canRaise);
        m_kObjAdvStar.SetActive(data is not null && !canRaise);
        m_kLabUnLocked.text = Conditions(family);
        m_kLabAdvDesc.text = _target?.strAdvStarDesc ?? ConstString.Lan("UI_EquipmentNotice12");
        m_kLabStatic01.SetActive(_target is not null);
        m_kBtnAdvConfirm.SetActive(_target is not null);
        UIEquipmentAttrItem.ShowCosts(m_kCosts, m_kCostGrid, EquipmentPrices.Read(_target?.strOpenCondition));
        foreach (var (i, attribute) in m_kAttrItemList.Index())
        {
            attribute.SetData(canRaise ? data : null, i);
        }
    }

    /// <summary>The guide's second step makes the piece without a question.</summary>
    public void GoGuide(int nIndex)
    {
        if (nIndex == 1 && Owner.ActiveInScene && _target is not null)
        {
            Army.OnReqOpenEquipment(_target.id);
        }
    }

    protected override void OnFirstFrame()
    {
        m_kFxAppear = Effect(FxAppearPath);
        m_kFxAdvStar = Effect(FxAdvPath);
        m_kFXStar = Effect(OutlinePath);
        HideEffects();
        this.Listen<GameEvent>(ProtocolType.SC_Equipment_Level_Up, OnOpened);
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_EquipmentAsset), RefreshEquipmentAsset);
    }

    // A tap ends the show early. So does a window that covers this one: the show would not go on after it.
    protected override void OnSwitchedOff()
    {
        if (_isShowing)
        {
            OnClose();
        }

        _isShowing = false;
        HideEffects();
    }

    protected void OnConfirm()
    {
        if (m_kItem is null || _target is null)
        {
            return;
        }

        if (m_kEquipmentData is null && SYSInfoSystem.Instance().GetMaxZhanli() < m_kItem.nLimitZhanli)
        {
            SYSInfoSystem.ToastKey("UI_EquipmentNotice09");
        }
        else if (m_kEquipmentData is null && !HasEarlier(m_kItem))
        {
            SYSInfoSystem.ToastKey("UI_EquipmentNotice10");
        }
        else if (UICost.CanPay(EquipmentPrices.Read(_target.strOpenCondition)))
        {
            var question = m_kEquipmentData is null ? "UI_EquipmentNotice11" : "UI_EquipmentNotice03";
            UIManager.Instance().ShowConfirmAskUI(
                UICost.Question(ConstString.LanFormat(question, m_kName.text), EquipmentPrices.Read(_target.strOpenCondition)),
                () => Army.OnReqOpenEquipment(_target.id), null);
        }
    }

    protected void OnShowInfo() => UIManager.Instance().ShowTip(false, false)?.Get<UITip>()
        ?.SetCommonText(SYSInfoSystem.Instance().GetEquipmentTextData(), false);

    protected void OnClose() => Owner.SetActive(false);

    private static CSVEquipment.Item? Earlier(CSVEquipmentLevelInfo.Item family) =>
        CSVEquipment.Instance().GetItem(int.Parse(family.nLimitID, CultureInfo.InvariantCulture));

    private static string Conditions(CSVEquipmentLevelInfo.Item family)
    {
        var power = Line(ConstString.LanFormat("UI_EquipmentNotice05", family.nLimitZhanli),
            SYSInfoSystem.Instance().GetMaxZhanli() >= family.nLimitZhanli);
        return Earlier(family) is { } first
            ? $"{power}\n{Line(ConstString.LanFormat("UI_EquipmentNotice08", first.strName, first.nStar), HasEarlier(family))}"
            : power;

        static string Line(string condition, bool isMet) =>
            $"[{(isMet ? "73ff72" : "f64848")}]{condition}{ConstString.Lan(isMet ? "UI_EquipmentNotice06" : "UI_EquipmentNotice07")}[-]";
    }

    private SceneObject? Effect(string path)
    {
        var effect = UIEffects.Add(m_kFxRoot, path, EffectDepth);
        effect?.SetActive(false);
        return effect;
    }

    // An attribute was raised: the page follows the piece. What was made or advanced has a show of its own.
    private void RefreshEquipmentAsset()
    {
        if (m_kItem is not null && !_isShowing && Owner.Active)
        {
            SetData(UIEquipmentUpgradeTreeItem.PieceOf(m_kItem), m_kItem);
        }
    }

    private void OnOpened(GameEvent answer)
    {
        if (answer.intparam is [var id, 1, ..] && Owner.ActiveInScene)
        {
            // The piece itself may have come in an earlier frame.
            var wasMade = CSVEquipment.Instance().GetItem(id) is { nStar: 0 };
            _isShowing = true;
            if (wasMade)
            {
                Army.SetNewEquipment(id, true);
            }

            RunRoutine(ShowOpenEx(wasMade));
        }
    }

    private IEnumerator ShowOpenEx(bool wasMade)
    {
        yield return new WaitSeconds(ResultAfter);
        m_kMainUI.SetActive(false);
        RenderUtility.LoadUITextureColored(m_kTexFxNotice, $"UI/WarEquipment/icon_eqnotice{(wasMade ? 2 : 1)}_Tex", true);
        RenderUtility.LoadUITextureColored(m_kTexFxIcon, m_kItem!.strIcon, true);
        m_kTexFxNotice.Owner.SetActive(true);
        m_kFXStar.OrNull()?.SetActive(true);
        AudioPlayer.Play(AUDIO_TYPE.AT_Use_Once, $"Audio/UIAudio/UIEquipment0{(wasMade ? 1 : 2)}", false, 1, "");
        yield return new WaitSeconds(ResultAfter);
        m_kTexFxIcon.Owner.SetActive(true);
        (wasMade ? m_kFxAppear : m_kFxAdvStar).OrNull()?.SetActive(true);
        yield return new WaitSeconds(ShowTime);
        OnClose();
    }

    private void HideEffects()
    {
        m_kFxAppear.OrNull()?.SetActive(false);
        m_kFxAdvStar.OrNull()?.SetActive(false);
        m_kFXStar.OrNull()?.SetActive(false);
        m_kTexFxNotice.OrNull()?.Owner.SetActive(false);
        m_kTexFxIcon.OrNull()?.Owner.SetActive(false);
    }
}
