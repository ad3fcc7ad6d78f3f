using Engine;
using Widgets;

namespace Client;

/// <summary>A general who could be given up for an advance.</summary>
public class UIAdvanceCardSelectItem : UIDragBaseItem
{
    [Layout] public UIAdvanceCardSelect m_kPicker;

    private UISmallCard? _card;

    public override void RefreshData()
    {
        var guid = (int)Data!;
        _card = _card.OrNull() ?? UICardFactory.SmallCardIn(Owner);
        _card.Owner.Name = $"Offering{guid}";
        _card.SetGuid(guid);
        _card.SetSelectState(m_kPicker.IsChosen(guid));
        UIEventListener.Get(_card.Owner).onClick = _ => m_kPicker.Toggle(guid);
        _card.Owner.GetOrAdd<SingleClick>();
    }
}
