using Shared;
using velmorprotocol;

namespace Server.Tests.months;

// His first hours if he has a favourite: the general he chose gets all souls, and he changes only what a defeat tells him to.
internal sealed partial class SteadyPlayer
{
    /// <summary>The second one is raised with a guide.</summary>
    private const int TroopsAtFirst = 2;

    /// <summary>Plays the first levels of the campaign, and tells how many fights he lost at each of them.</summary>
    public List<int> MeetTheCampaignWithAFavourite(int count)
    {
        var (defeats, troops) = (new List<int>(), TroopsAtFirst);
        Enter();
        _bedtime = DateTimeOffset.MaxValue;
        while (See(static turn => NextLevel(turn)) is { } level && level.nSectionID < count)
        {
            Do(Draws, 1);
            Do(GiftsOfSystems, 1);
            Do(Techs);
            var (lost, heard) = (0, new HashSet<EDefeatLesson>());
            while (!FightWithAFavourite(level, troops, heard))
            {
                if (++lost == AWall)
                {
                    throw new InvalidOperationException($"{level.strSectionName} is a wall.");
                }

                var lessons = See(WhatHeIsTold);
                heard.UnionWith(lessons);
                troops += lessons.Contains(EDefeatLesson.Room) ? 1 : 0;
                if (lessons is [] || lessons.Exists(static lesson => lesson is EDefeatLesson.Strength or EDefeatLesson.WeakLink))
                {
                    WinAnOlderOne(level);
                }
            }

            defeats.Add(lost);
        }

        _client!.Vanish(_host);
        return defeats;
    }

    private bool FightWithAFavourite(CSVLevel.Item level, int troops, HashSet<EDefeatLesson> heard)
    {
        Do(turn => Lead(turn, WithAFavourite(turn, troops, heard.Contains(EDefeatLesson.Arm) ? MainArm(level) : (int?)null)), 1);
        Do(heard.Overlaps([EDefeatLesson.Strength, EDefeatLesson.WeakLink]) ? Levels : LevelsOfTheFavourite);
        Ask(new Wish("power", ProtocolType.CS_ZHANLI_CHANGE, null, 0));
        return Battle(level);
    }

    /// <summary>What the screen after the lost battle says.</summary>
    private List<EDefeatLesson> WhatHeIsTold(Turn turn)
    {
        var (battle, leading) =
            (_client!.Read<BattleInfo>(_newest[ProtocolType.SC_PRO_BATTLE_INFO]).battledata!, Leaders(turn));
        var hasRoom = leading.Count < OpenTroops(turn) && Cards.Of(turn.Player).cards!.Exists(card =>
            card.Row()!.nUncommon == 0 && !leading.Exists(other => SamePerson(card, other)));
        return DefeatLessons.Of(battle.attack, battle.defence, hasRoom).ConvertAll(static told => told.Lesson);
    }

    /// <summary>The best of the others stand beside him, and those first who hunt the given arm.</summary>
    private static List<OneCard> WithAFavourite(Turn turn, int troops, int? enemy)
    {
        var favourite = Leaders(turn)[0];
        return
        [
            favourite,
            .. Cards.Of(turn.Player).cards!.Where(card => card.Row()!.nUncommon == 0 && !SamePerson(card, favourite))
                .OrderByDescending(card => enemy is { } arm && WorthAgainst(arm, card.Row()!.nMiliType) == WorthOfAHunter)
                .ThenByDescending(static card => CardAbilities.Base(card).Power)
                .DistinctBy(static card => card.Row()!.arrTroopID[0]).Take(Math.Min(troops, OpenTroops(turn)) - 1),
        ];
    }

    private static IEnumerable<Wish> LevelsOfTheFavourite(Turn turn) =>
        Leaders(turn)[0] is var card && Has(turn, ELimitIndex.LI_CardUpgrade) && card.caredLevel < LevelCap(turn)
            && CardPrices.Levels(card.caredLevel, 1, (int)card.Quality()) <= Souls(turn)
            ? [new Wish("levels", ProtocolType.CS_CARD_UPGRADE, new CSCardUpgrade { cardguid = card.guid, levelnum = 1 }, 2)]
            : [];
}
