using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A question on a raid's way, with up to six answers.</summary>
public class UICupCountryEventChoice : Component
{
    private const int AnswersInRow = 3;
    private const int Height = 470;
    private const int RowHeight = 94;

    [Layout] public UIWidget m_kFrame;
    [Layout] public SceneObject m_kBody;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UIPicture m_kTexHead;
    [Layout] public List<UICupCountryEventChoiceItem> m_kListButton = [];

    public void SetData(List<int> kList)
    {
        if (CSVCupCountryQuest.Instance().GetItem(kList[0]) is not { } quest)
        {
            return;
        }

        m_kLabTitle.text = quest.strTitle;
        WarUI.Show(m_kTexHead, quest.strIcon);
        foreach (var (place, row) in m_kListButton.Index())
        {
            row.Owner.SetActive(false);
            if (place + 1 < kList.Count)
            {
                row.SetData(quest, kList[place + 1]);
            }
        }

        // Without a second row of answers the frame ends below the first.
        var spare = kList.Count - 1 > AnswersInRow ? 0 : RowHeight;
        m_kFrame.height = Height - spare;
        m_kBody.Transform.LocalPosition = new Vector3(0, -spare / 2f, 0);
        Owner.SetActive(true);
    }
}

/// <summary>An answer and what it costs.</summary>
public class UICupCountryEventChoiceItem : Component
{
    private const float Chosen = 0.9f;
    private const int WidthWithCost = 190;
    private const int Width = 235;

    [Layout] public UILabel m_kLabContent;
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public UILabel m_kLabCost;
    [Layout] public SceneObject m_kObjSelected;
    [Layout] public SceneObject m_kObjCost;

    private CSVCupCountryQuest.Item? m_kItem;
    private int m_nIndex;
    private int m_nCostType;
    private int m_nCostNum;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public void SetData(CSVCupCountryQuest.Item kItem, int nIndex)
    {
        (m_kItem, m_nIndex) = (kItem, nIndex);
        if (GetRewardTypeParam() is not [var type, var count, .., var answer]
            || !int.TryParse(type, CultureInfo.InvariantCulture, out m_nCostType)
            || !int.TryParse(count, CultureInfo.InvariantCulture, out m_nCostNum))
        {
            return;
        }

        m_kLabContent.text = answer;
        m_kLabContent.lineWidth = m_nCostType == 0 ? Width : WidthWithCost;
        m_kObjCost.SetActive(m_nCostType != 0);
        m_kObjSelected.SetActive(false);
        if (m_nCostType != 0)
        {
            WarUI.Show(m_kTexIcon, m_nCostType < (int)ECCRewardGroup.E_CC_RG_TIE
                ? SYSInfoSystem.Instance().GetResourceTextureName((ERewardType)m_nCostType, 0, -1, 0)
                : War.GetCupCountryResourceTexName(m_nCostType));
            m_kLabCost.text = $"{m_nCostNum:N0}";
        }

        Owner.SetActive(true);
    }

    /// <summary>The parts of the answer's price, and its text.</summary>
    public List<string> GetRewardTypeParam()
    {
        var (cost, answer) = m_nIndex switch
        {
            1 => (m_kItem?.strCost1, m_kItem?.strChoice1),
            2 => (m_kItem?.strCost2, m_kItem?.strChoice2),
            3 => (m_kItem?.strCost3, m_kItem?.strChoice3),
            4 => (m_kItem?.strCost4, m_kItem?.strChoice4),
            5 => (m_kItem?.strCost5, m_kItem?.strChoice5),
            6 => (m_kItem?.strCost6, m_kItem?.strChoice6),
            _ => ("", ""),
        };
        return [.. (cost ?? "").Split(' '), answer ?? ""];
    }

    protected void OnClick() => OnDoFinishEvent();

    public void OnDoFinishEvent()
    {
        m_kObjSelected.SetActive(false);
        if (m_nCostNum < 1)
        {
            m_kObjSelected.SetActive(true);
            CallLater(nameof(OnFinishEventConfirm), Chosen);
        }
        else if (War.CheckCupCountryResource(m_nCostNum, m_nCostType) is { Length: > 0 } lack)
        {
            SYSInfoSystem.Toast(lack);
        }
        else
        {
            WarUI.Ask(ConstString.LanFormat("UI_CupCountry_Harassing05", War.GetCupCountryResourceName(m_nCostType), m_nCostNum),
                OnFinishEventConfirm);
        }
    }

    protected void OnFinishEventConfirm()
    {
        War.OnReqFinishEvent(m_nIndex);
        UIManager.Instance().CloseUI(FULLSCREENUI.UI_CupCountry_Event);
    }
}
