using velmorprotocol;

namespace Client;

/// <summary>Removes the given entries.</summary>
public class CardGuidFilter : ICardFilter
{
    private readonly HashSet<int> _guids = [];

    public void AddGuid(int guid) => _guids.Add(guid);

    public void RunFilter(List<int> list) => list.RemoveAll(_guids.Contains);
}

/// <summary>By where a general is in use.</summary>
/// <param name="changeRole">Only the plan in use counts, not the others.</param>
public class CardUsingFilter(CardUsingFilter.USING_FILTER_TYPE eType, bool changeRole) : ICardFilter
{
    public enum USING_FILTER_TYPE { UFT_KEEP = 1, UTF_REMOVE = 2 }

    private readonly HashSet<ECardUsingState> _states = [];

    public void AddUsingState(ECardUsingState state) => _states.Add(state);

    public void RunFilter(List<int> list)
    {
        var states = SYSCardSystem.Instance().GenerateCardUsingStateCache(changeRole);
        list.RemoveAll(guid =>
            eType == (_states.Contains(states.GetValueOrDefault(guid, ECardUsingState.CUS_Free))
                ? USING_FILTER_TYPE.UTF_REMOVE
                : USING_FILTER_TYPE.UFT_KEEP));
    }
}

/// <summary>By whether a general is away on a task of the estates.</summary>
public class CardResTaskFilter(CardResTaskFilter.RESTASK_FILTER_TYPE eType) : ICardFilter
{
    public enum RESTASK_FILTER_TYPE { SFT_KEEP = 0, SFT_REMOVE = 1 }

    public void RunFilter(List<int> list)
    {
        var away = SysResProduce.Instance().GetCurTaskCard();
        list.RemoveAll(guid => eType == (away.Contains(guid) ? RESTASK_FILTER_TYPE.SFT_REMOVE : RESTASK_FILTER_TYPE.SFT_KEEP));
    }
}

/// <summary>When set, removes the generals who have a place in a troop.</summary>
public class CardTroopFilter : ICardFilter
{
    private bool _isSet;

    internal static List<SCDataTroops.OneTroop> Troops =>
        PlayerData.Instance().GetDataObject<SCDataTroops>(DataTypeIndex.DTI_Troops)?.troops ?? [];

    public void Set(bool bTroop) => _isSet = bTroop;

    public void RunFilter(List<int> list) =>
        list.RemoveAll(guid => _isSet && Troops.Exists(troop => SYSCardSystem.GetState(troop, guid) != ECardUsingState.CUS_Free));
}

/// <summary>Keeps the commanders whose skill needs no more than a given morale.</summary>
public class CardDefenceTroopFilter : ICardFilter
{
    private const float Leeway = 0.1f;

    private float _morale;

    public void SetMorale(float fMorale) => _morale = fMorale;

    public void RunFilter(List<int> list) =>
        list.RemoveAll(guid => !CardTroopFilter.Troops.Exists(troop => troop.commandercardguid == guid)
            || SYSCardSystem.Instance().FindOneCardForGenerator(guid) is not { } card || card.SkillMorale() >= _morale + Leeway);
}
