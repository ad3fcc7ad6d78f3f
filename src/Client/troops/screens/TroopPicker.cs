using Shared;

namespace Client;

/// <summary>How the troop screens ask for one card.</summary>
internal static class TroopPicker
{
    /// <summary>A general who is this many times as strong is better even with the wrong arm.</summary>
    private const double FarStronger = 1.5;

    public static CardListGenerator Cards(IEnumerable<ICardFilter> filters, params ICardComparer[] order)
    {
        var (cards, sorter) = (new CardListGenerator(), new CardSorter());
        cards.SetFitlerController(new CardFilterController());
        foreach (var filter in filters)
        {
            cards.AddFilterToController(filter);
        }

        Array.ForEach(order, sorter.AddComparer);
        cards.SetSorter(sorter);
        return cards;
    }

    /// <summary>Those who could command, the best first, without any card of the given generals.</summary>
    public static CardListGenerator Commanders(IEnumerable<int> others, CardUsingFilter available) => Cards(
        [NotThePersons(others), available],
        new CardQualityComparer(CardQualityComparer.QUALITY_SORT_TYPE.QST_BIG_IN_FRONT),
        new CardAbilityComparer(ECardAbility.CA_Zhanli, CardAbilityComparer.ABILITY_SORT_TYPE.ZST_BIG_IN_FRONT, 0),
        new CardLevelComparer(CardLevelComparer.LEVEL_SORT_TYPE.LST_BIG_IN_FRONT),
        new CardIdComparer(CardIdComparer.ID_SORT_TYPE.IST_SML_IN_FRONT));

    /// <summary>A troop could be raised at once: there is room, and somebody to lead it.</summary>
    public static bool HasRoomForTroop()
    {
        var commanders = Enumerable.Range(0, SYSBuduiSystem.OpenTroops).Select(SYSBuduiSystem.Instance().GetTroopGuid).ToList();
        return commanders.Contains(SYSCardSystem.INVALID_GUID)
            && Cards([NotThePersons(commanders), InState(false, ECardUsingState.CUS_Free)]).Run().Count > 0;
    }

    /// <summary>A card that could command and is far stronger by itself than the weakest commander, and that commander.</summary>
    /// <param name="arm">Whose generals come first; null for none.</param>
    public static (int Better, int Leader)? FindBetterCommander(int? arm = null)
    {
        var leaders = Enumerable.Range(0, SYSBuduiSystem.OpenTroops).Select(SYSBuduiSystem.Instance().GetTroopGuid)
            .Where(static guid => guid != SYSCardSystem.INVALID_GUID).OrderBy(OwnPower).ToList();
        if (leaders is not [var weakest, ..])
        {
            return null;
        }

        var least = OwnPower(weakest) * FarStronger;
        var better = Cards([NotThePersons(leaders.Skip(1)), Available()]).Run().FindAll(guid => OwnPower(guid) > least);
        return better.Count == 0 ? null
            : (better.OrderByDescending(guid => ArmOf(guid) == arm).ThenByDescending(OwnPower).First(), weakest);

        static int OwnPower(int guid) => SYSCardSystem.Instance().GetSingleCardAbility(guid, ECardAbility.CA_Zhanli);
    }

    public static int ArmOf(int general) => DefeatLessons.ArmOf(SYSCardSystem.Instance().FindOneCard(general)?.Militype() ?? -1);

    public static CardTroopIDFilter NotThePersons(IEnumerable<int> guids)
    {
        var filter = new CardTroopIDFilter(CardTroopIDFilter.TROOP_ID_FILTER_TYPE.TIFT_REMOVE);
        foreach (var guid in guids)
        {
            filter.AddTroopID(SYSCardSystem.Instance().FindOneCard(guid));
        }

        return filter;
    }

    /// <summary>Cards that serve in no troop of the plan in use.</summary>
    public static CardUsingFilter Available() =>
        InState(true, ECardUsingState.CUS_Free, ECardUsingState.CUS_ShowCard, ECardUsingState.CUS_School);

    public static CardUsingFilter InState(bool changeRole, params ECardUsingState[] states)
    {
        var filter = new CardUsingFilter(CardUsingFilter.USING_FILTER_TYPE.UFT_KEEP, changeRole);
        Array.ForEach(states, filter.AddUsingState);
        return filter;
    }

    /// <param name="chosen">Gets 0 for the empty entry.</param>
    /// <returns>Null while another picker is open.</returns>
    public static UICardSelect? Open(
        CardListGenerator cards, UICardSelect.UICardData? purpose, Action<int> chosen, string? prompt = null,
        bool withEmpty = true)
    {
        if (UIManager.Instance().ShowSelectCardUI()?.Get<UICardSelect>() is not { } picker)
        {
            return null;
        }

        if (purpose is not null)
        {
            picker.SetCommonderId(purpose);
        }

        picker.m_eventOnCardSelect += guids => guids.Take(1).ToList().ForEach(chosen);
        picker.SetParams(cards, ESelectMode.SM_Single, ESelectSortType.SST_None, withEmpty, prompt, false);
        return picker;
    }
}
