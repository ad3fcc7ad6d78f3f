using Engine;
using Shared;

namespace Client;

/// <summary>A big card of the player: a general by its guid, or a material by its row.</summary>
public class UIPlayerCard : Component
{
    private int _guid;
    private Card? _material;

    public UICard View => Owner.Get<UICard>()!;

    public void SetCardGuid(int nGuid, List<ECardBonusType>? kRemoveList, EBigCardDisplayType eType) =>
        Show(nGuid, null, kRemoveList, eType);

    public void SetResCard(int nCsvId, EBigCardDisplayType eType) => Show(0, SYSCardSystem.ReSourceCard(nCsvId), null, eType);

    public ECardType GetCardType() => _material is null ? ECardType.CT_Normal : ECardType.CT_Res;

    public int GetGuid() => _guid;

    public int GetCsvId() => GetCard()?.GetCsvId() ?? 0;

    public Card? GetCard() => _material ?? SYSCardSystem.Instance().FindOneCard(_guid);

    private void Show(int guid, Card? material, List<ECardBonusType>? leftOut, EBigCardDisplayType type)
    {
        (_guid, _material) = (guid, material);
        Owner.SetActive(true);
        View.SetData(guid, material, null, leftOut, type);
    }
}
