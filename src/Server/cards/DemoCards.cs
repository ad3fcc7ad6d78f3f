using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// The demo account has every general, best first, and one ready for everything that can be done with a general.
/// </summary>
internal static class DemoCards
{
    private const int Level = 60;
    private const int WithStones = 12;
    private const int SparesOfAQuality = 4;
    private const int Materials = 2;
    private const int Pieces = 150;
    private const int Tokens = 60;

    public static void Register(Routes routes) => routes.ForDemo(DemoStep.Things, Fill);

    private static void Fill(Turn turn)
    {
        var player = turn.Player;
        var rows = CSVCard.Instance().m_kItems.Values.OrderBy(row => row.nUncommon)
            .ThenByDescending(row => row.nQuality).ToList();
        foreach (var (index, row) in rows.Index())
        {
            var card = Cards.Put(player, row.id, Math.Max(1, Level - (index / 2)),
                row.nQuality < (int)ECardQuality.CQ_Diamond ? index % 3 : 0);
            card.locked = index % 10 == 0;
        }

        var cards = Cards.Of(player).cards!;
        SetStones(cards);
        Awaken(cards);
        rows.FindAll(static row => row.nParentID != 0)
            .ForEach(form => PrepareStarUp(player, cards.Find(card => card.cardID == form.nParentID)!, form));
        DefyFate(cards);
        Dress(turn, cards);
        for (var kind = 0; kind < ChallengeLadder.Count; kind++)
        {
            ChallengeTokens.Of(player, kind).iValue = Tokens;
        }

        // Untouched generals to advance and feed with.
        foreach (var equals in rows.Where(static row => row is { nUncommon: 0, nQuality: <= (int)ECardQuality.CQ_Gold })
            .GroupBy(static row => row.nQuality))
        {
            equals.TakeLast(SparesOfAQuality).ToList().ForEach(row => Cards.Put(player, row.id));
        }
    }

    // From much light down to a little.
    private static void SetStones(List<OneCard> cards)
    {
        foreach (var (index, card) in cards.Take(WithStones).Index())
        {
            for (var type = 0; type < CardStones.Types; type++)
            {
                (card.arrStoneLevel![type], card.arrStoneStar![type]) =
                    (Math.Max(2, 8 - index - (type % 2)), (index + type) % (CardStones.LastStar + 1));
            }
        }
    }

    // The first three are awakened, each with room to grow and a talent left to choose; they have begun their destinies too.
    private static void Awaken(List<OneCard> cards)
    {
        foreach (var (index, card) in cards.Take(3).Index())
        {
            (card.juexingActive, card.juexingExp) =
                (true, CSVCardJuexingLevel.Instance().GetItem(Awakening.TopLevel(card) - 2)!.nNeedExp + 50);
            card.juexingTalent = [1 + (index % 2)];
            Awakenings.FitTalents(card);
            card.mingmenLvl = 2 - index;
            card.mingweiExp = Destiny.FullExperience(Destiny.Next(card)!) * (index + 1) / 3;
        }
    }

    private static void PrepareStarUp(Player player, OneCard parent, CSVCard.Item form)
    {
        (parent.caredLevel, parent.cardAdvLevel) =
            (Math.Max(parent.caredLevel, Math.Min(Level, form.nParentLimLevel)), form.nParentLimStage);

        // Half of the greatest forms still wait for their parent's awakening.
        parent.juexingActive |= form.nQuality == (int)ECardQuality.CQ_ShiningStar && form.id % 2 != 0;
        Awakenings.FitTalents(parent);
        if (StarUp.Material(form) is not var (kind, id, _))
        {
            return;
        }

        if (kind == ERewardType.RT_Card)
        {
            Enumerable.Range(0, Materials).ToList().ForEach(_ => Cards.Put(player, id));
        }
        else
        {
            Assets.Add(player, kind, Pieces, id);
        }
    }

    private static void DefyFate(List<OneCard> cards)
    {
        if (cards.Find(static card => RebelFate.Talents(card).Count > 0) is { } rebel)
        {
            Fates.SetTalent(rebel, 1, RebelFate.Talents(rebel)[0].nMaxSkillLv);
            Fates.SetTalent(rebel, 2, 1);
        }
    }

    // One of each skin in the wardrobe, and the last one worn as well.
    private static void Dress(Turn turn, List<OneCard> cards)
    {
        var skins = CSVCardSkin.Instance().m_kItems.Values.ToList();
        skins.ForEach(skin => Skins.Add(turn, skin.id, 1));
        cards.Find(card => CardAbilities.Fits(skins[^1], card))!.cardSkinId = skins[^1].id;
    }
}
