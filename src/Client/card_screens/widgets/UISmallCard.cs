using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A card of the player at 112 x 140: head, level, name, power, and whether it is at work, locked or chosen.</summary>
public class UISmallCard : Component
{
    [Layout] public SceneObject m_kPortraitRoot;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabLevel;
    [Layout] public UILabel m_kLabPower;
    [Layout] public SceneObject m_kUsing;
    [Layout] public UILabel m_kLabUsing;
    [Layout] public SceneObject m_kLock;
    [Layout] public SceneObject m_kSelected;

    public ECardType cardType = ECardType.CT_Normal;

    private UIPortraitById? _portrait;
    private int _guid;
    private Card? _material;

    /// <summary>While cards are being chosen a long press doesn't lock.</summary>
    public bool IsChoosing { get; set; }

    public void SetGuid(int nGuid) => Show(ECardType.CT_Normal, nGuid, null);

    public void SetResCard(int nCsvId) => Show(ECardType.CT_Res, 0, SYSCardSystem.ReSourceCard(nCsvId));

    public int GetGuid() => _guid;

    public int GetCsvId() => GetCard()?.GetCsvId() ?? 0;

    public Card? GetCard() => _material ?? SYSCardSystem.Instance().FindOneCard(_guid);

    public void SetSelectState(bool bSelected) => m_kSelected.SetActive(bSelected);

    protected override void OnCreated()
    {
        UIEventListener.Get(Owner).onLongPress += _ => CardLook.ToggleLock(IsChoosing ? 0 : _guid, GetCard());
        this.Listen<int, bool>(MessageName.MN_Refresh_Card, (_, _) => m_kLock.SetActive(GetCard()?.GetLock() ?? false));
    }

    private void Show(ECardType type, int guid, Card? material)
    {
        (cardType, _guid, _material) = (type, guid, material);
        if (GetCard() is not { CsvCard: { } row } card)
        {
            return;
        }

        (_portrait = _portrait.OrNull() ?? UICardFactory.PortraitIn(m_kPortraitRoot)).SetCard(card);

        m_kLabName.text = CardLook.InQuality(CardLook.ShortName(card.Name()), card.Quality());
        m_kLabLevel.text = material is null ? $"{card.GetLevel()}" : "";
        m_kLabPower.text = $"{CardValues.Of(guid).Power:N0}";
        m_kLabPower.Owner.SetActive(material is null);
        m_kLabUsing.text = CardLook.Usage(guid, row);
        m_kUsing.SetActive(m_kLabUsing.text.Length > 0);
        m_kLock.SetActive(card.GetLock());
    }
}
