using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The training tab of a card: his two techniques, or the five shelves whose books unlock them.</summary>
public class UICardWarriorsOpreation : Component
{
    public const int BooksPage = 1;
    public const int TechniquesPage = 2;
    public const int DetailPage = 3;

    [Layout] public UICardWarriorsDetail m_kPanelDetail;
    [Layout] public UICardWarriorsEquipment m_kPanelEquipment;
    [Layout] public UICardWarriorsSelect m_kPanelSelect;

    // The big card is hidden on this tab.
    [Layout] public SceneObject m_kPortraitRoot;
    [Layout] public UILabel m_kLabGeneral;
    [Layout] public UILabel m_kLabGeneralLevel;

    private UIPortraitByGuid? _portrait;

    public int Guid { get; private set; }

    public void SetData(int nGuid)
    {
        Guid = nGuid;
        Owner.SetActive(true);
        if (SYSCardSystem.Instance().FindOneCard(nGuid) is { } card)
        {
            (_portrait = _portrait.OrNull() ?? UICardFactory.OwnPortraitIn(m_kPortraitRoot)).SetGuid(nGuid);
            (m_kLabGeneral.text, m_kLabGeneralLevel.text) = (CardLook.Name(card), CardLook.Level(card.GetLevel()));
            OpenUI(TechniquesPage);
        }
    }

    public void OpenUI(int nType)
    {
        if (nType is < BooksPage or > DetailPage)
        {
            return;
        }

        m_kPanelEquipment.Owner.SetActive(nType == BooksPage);
        m_kPanelSelect.Owner.SetActive(nType == TechniquesPage);
        m_kPanelDetail.Owner.SetActive(nType == DetailPage);
        if (nType == BooksPage)
        {
            m_kPanelEquipment.SetData(Guid);
            UIMotion.TurnPage(m_kPanelEquipment.Owner);
        }
        else if (nType == TechniquesPage)
        {
            m_kPanelSelect.SetData(Guid);
            UIMotion.TurnPage(m_kPanelSelect.Owner);
        }
    }

    public void SelectWarrior(CSVSoldireTech.Item kItem) => m_kPanelDetail.SetData(kItem);
}
