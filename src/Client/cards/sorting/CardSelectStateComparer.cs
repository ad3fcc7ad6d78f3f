namespace Client;

/// <summary>Orders cards by whether the player has marked them.</summary>
public class CardSelectStateComparer(CardSelectStateComparer.SELECT_SORT_TYPE eType, List<int> kSelected)
    : CardComparer(ESortType.ST_None, (SORT_ORDER_TYPE)eType)
{
    public enum SELECT_SORT_TYPE { SELECTED_IN_FRONT = 0, NOTSELECTED_IN_FRONT = 1 }

    public override long GetValue(int guid) => kSelected.Contains(guid) ? 1 : 0;
}
