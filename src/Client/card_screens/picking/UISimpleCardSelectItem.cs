using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A row of the drill's picker.</summary>
public class UISimpleCardSelectItem : UIDragBaseItem
{
    private const string Unexpected = "Should not go here!";

    [Layout] public SceneObject m_kCheckState;
    [Layout] public SceneObject m_kWarriorDisplay;
    [Layout] public SceneObject m_kEmptyDisplay;
    [Layout] public UILabel m_kName;
    [Layout] public UILabel m_kLevel;
    [Layout] public UIPicture m_kMiliTypeIcon;
    [Layout] public UIPicture m_kCountryIcon;
    [Layout] public UILabel m_kWuli;
    [Layout] public UILabel m_kZhili;
    [Layout] public UILabel m_kBingli;
    [Layout] public UILabel m_kZhanli;

    private UIPortraitByGuid? m_kUIPortraitByGuid;

    public override void OnDragSelect(bool bSelect) => m_kCheckState.SetActive(bSelect);

    public override void RefreshData()
    {
        if (Data is not SimpleCardSelectItemInfo info)
        {
            DebugEx.LogError(Unexpected);
            return;
        }

        var isEmpty = info.GUID == VelmorDef.INVALID_CARD_GUID;
        Owner.Name = $"Choice{info.GUID}";
        m_kEmptyDisplay.SetActive(isEmpty);
        m_kWarriorDisplay.SetActive(!isEmpty);
        m_kUIPortraitByGuid.OrNull()?.Owner.SetActive(!isEmpty);
        if (isEmpty)
        {
            return;
        }

        if (info.SelectType == ESimpleCardSelectTargetType.None)
        {
            DebugEx.LogError(Unexpected);
        }
        else if (SYSYanwuBudui.Instance().FindCardInfoByGuid(info.GUID) is { } card)
        {
            Show(card, info.SelectType);
        }
    }

    internal void Show(YanwuCardInfo card, ESimpleCardSelectTargetType target)
    {
        m_kUIPortraitByGuid = m_kUIPortraitByGuid.OrNull() ?? UICardFactory.OwnPortraitIn(Owner);
        m_kUIPortraitByGuid.Transform.LocalPosition = new Vector3(-157, 0, 0);
        m_kUIPortraitByGuid.SetCard(card.CsvId, 0, 0);

        var values = CardValues.Plain(card.ForceValue, card.IntelligenceValue, card.TroopsValue);
        m_kWuli.text = InGold("ForceWithColon", values.Force);
        m_kZhili.text = InGold("IntelligenceWithColon", values.Intelligence);
        m_kBingli.text = InGold("StrengthWithColon", values.Troops);
        m_kZhanli.text = target == ESimpleCardSelectTargetType.Suicong
            ? UIYanwuBudui.Instance()?.GetSuicongInfoByCsvId(card.CsvId).BonusDescInCardList ?? ""
            : InGold("UI_Weapon_Zhanli", values.Power);

        m_kName.text = CSVCard.Instance().GetItem(card.CsvId)?.strName
            + (SYSServerSystem.Instance().BeConnectLan ? $"{card.CsvId}" : "");
        m_kName.fontSize = CardLook.Language is ELanguage.zh_CN or ELanguage.zh_TW or ELanguage.ja ? 24 : 20;
        m_kLevel.text = StringHelper.Level(card.Level);
        Load(m_kMiliTypeIcon, $"UI/BigCard/icon_miliType{card.MiliType}_Tex");
        Load(m_kCountryIcon, SYSCardSystem.Instance().GetCountryIcon(card.CsvId));
    }

    private static string InGold(string key, int value) => ConstString.Before(key, value, "[ffd700]");

    private static void Load(UIPicture icon, string path) =>
        RenderUtility.LoadUITextureColoredORDefult(icon, path, "UI/Bg/Transparent", true);
}
