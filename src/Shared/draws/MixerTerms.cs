namespace Shared;

/// <summary>What the generals that go into the mixer must be. A term that asks nothing is null.</summary>
public sealed record MixerTerms(int? Quality, int? Arms, int? Advance, int? Country, int? Level, int? Line)
{
    private const int Anything = 999;

    public static MixerTerms Of(CSVMixerLottery.Item mixer)
    {
        var terms = CellNumbers.All(mixer.strCard).Select(term => term == Anything ? (int?)null : term).ToList();
        return new(Term(0), Term(1), Term(2), Term(3), Term(4), Term(5));

        int? Term(int place) => terms.ElementAtOrDefault(place);
    }

    public bool Admits(CSVCard.Item card, int advance, int level) =>
        Is(Quality, card.nQuality) && Is(Arms, card.nMiliType) && Is(Advance, advance) && Is(Country, card.nCountry)
        && level >= (Level ?? 0) && Is(Line, card.nUncommon);

    private static bool Is(int? term, int value) => term is null || term == value;
}
