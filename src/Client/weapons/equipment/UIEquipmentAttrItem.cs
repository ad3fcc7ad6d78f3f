using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>An attribute of a piece of war equipment, its three levels, and what the next one takes.</summary>
public class UIEquipmentAttrItem : Component
{
    private const string FxAdvPath = "Fx/UI/Equip/Fx_QX_ShengXing_001";
    private const int EffectDepth = 120;
    private const int TopLevel = 3;

    [Layout] public UIPicture m_kAttrBg;
    [Layout] public UILabel m_kAttrName;
    [Layout] public UILabel m_kAttrDesc;
    [Layout] public UISprite[] m_kSprLevelList;
    [Layout] public SceneObject m_kTexMax;
    [Layout] public SceneObject m_kBtnUpgrade;
    [Layout] public UICost[] m_kCosts;
    [Layout] public UIGridBox m_kCostGrid;
    [Layout] public SceneObject m_kFxRoot;

    private SceneObject? m_kFx;
    private int m_nEquipmentID;
    private int m_nAttrIndex;
    private List<Reward> _prices = [];

    public static void ShowCosts(UICost[] slots, UIGridBox grid, List<Reward> prices)
    {
        foreach (var (i, slot) in slots.Index())
        {
            var price = prices.ElementAtOrDefault(i);
            slot.ShowNeed((int)price.Kind, price.Parameter, price.Count);
        }

        grid.Reposition();
    }

    /// <summary>Hidden where the piece has no such attribute.</summary>
    public void SetData(EquipmentAssetData? data, int nAttrIndex)
    {
        var row = data is null ? null : CSVEquipment.Instance().GetItem(data.EquipmentTypeID);
        var type = row?.Attributes[nAttrIndex].Type ?? 0;
        Owner.SetActive(type != 0);
        if (type == 0)
        {
            return;
        }

        var level = data!.AttributeLevel.At(nAttrIndex);
        var isFull = level >= TopLevel;
        (m_nEquipmentID, m_nAttrIndex) = (data.EquipmentTypeID, nAttrIndex);
        _prices = isFull ? [] : EquipmentPrices.Read(row!.PricesOf(nAttrIndex)[level]);
        var icon = SYSBuduiSystem.Instance().GetEquipmentAttrTexName(type);
        m_kAttrBg.Owner.SetActive(icon.Length > 0);
        RenderUtility.LoadUITextureColored(m_kAttrBg, icon, true);
        m_kAttrName.text = SYSBuduiSystem.Instance().GetEquipmentAttrName(type);
        m_kAttrDesc.text = isFull ? "" : row!.TextsOf(nAttrIndex)[level];
        m_kTexMax.SetActive(isFull);
        m_kBtnUpgrade.SetActive(!isFull);
        foreach (var (i, pip) in m_kSprLevelList.Index())
        {
            pip.Sprite = i < level ? "shengjizhishi" : "shengjizhishi2";
        }

        ShowCosts(m_kCosts, m_kCostGrid, _prices);
    }

    protected override void OnFirstFrame()
    {
        m_kFx = UIEffects.Add(m_kFxRoot, FxAdvPath, EffectDepth);
        m_kFx.OrNull()?.SetActive(false);
        this.Watch(static () => SYSInfoSystem.Instance().GetEquipmentAssetFlag(),
            () => ShowCosts(m_kCosts, m_kCostGrid, _prices));
    }

    // Otherwise it would play again over the next piece that is opened.
    protected override void OnSwitchedOff() => m_kFx.OrNull()?.SetActive(false);

    protected void OnUpgrade()
    {
        if (UICost.CanPay(_prices))
        {
            if (m_kFx != null)
            {
                CardLook.Replay(m_kFx);
            }

            AudioPlayer.Play(AUDIO_TYPE.AT_Use_Once, "Audio/UIAudio/UIEquipment03", false, 1, "");
            SYSBuduiSystem.Instance().OnReqUpgradeEquipment(m_nEquipmentID, m_nAttrIndex);
        }
    }
}
