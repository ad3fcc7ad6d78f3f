namespace Client;

/// <summary>Orders cards by where they were in use when the comparer was made.</summary>
public class CardUsingStateComparer(CardUsingStateComparer.USING_SORT_TYPE eType)
    : CardComparer(ESortType.ST_UsingState, (SORT_ORDER_TYPE)eType)
{
    public enum USING_SORT_TYPE { UST_BIG_IN_FRONT = 0, UST_SML_IN_FRONT = 1 }

    private readonly Dictionary<int, ECardUsingState> _states = SYSCardSystem.Instance().GenerateCardUsingStateCache(false);

    public override long GetValue(int guid) => (long)_states.GetValueOrDefault(guid, ECardUsingState.CUS_Free);
}
