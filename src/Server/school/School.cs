using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Training books, the school, and the estates that produce resources.</summary>
internal static class School
{
    /// <summary>The game's clock may be ahead by this many seconds when it reports that a wait is over.</summary>
    public const int ClockDrift = 2;

    public static void Register(Routes routes)
    {
        routes.AtLogin(LoginStep.Things, SendAll);
        routes.AtLogin(LoginStep.Progress, SendEstates);
        routes.Gives(ERewardType.RT_TrainingBook, (turn, reward) => AddBooks(turn, reward.Parameter, reward.Count));
        routes.KeepsCards(Uses, "School_Refused_AtSchool");
        routes.KeepsTimes<SchoolInfo>(static (school, times) =>
        {
            times.End(ref school.iUpgradeEndTime, CSVSchoolUpgrade.Instance().m_kItems.Values.Max(static row => row.strUpgradeTime));
            school.kFields?.ForEach(field => times.End(ref field.iTrainEndTime, SchoolPrices.LongestLesson));
        });
        routes.KeepsTimes<SCResourceProduceAsset>(static (estates, times) =>
        {
            times.Past(ref estates.lastsuccesstime);
            times.Past(ref estates.lastplundertime);
            times.Past(ref estates.lastlosttime);
            estates.arrUnit?.ForEach(unit => times.Past(ref unit.harvesttime));
            estates.arrTask?.ForEach(task => times.Past(ref task.iStartTime));
        });
    }

    /// <summary>At first with one field, whose index is 0.</summary>
    public static SchoolInfo Of(Player player) =>
        player.Part(static () => new SchoolInfo { iLevel = 1, kFields = [new SchoolFieldInfo()] });

    /// <summary>The production units, closed at first: one for each that the tables know.</summary>
    public static SCResourceProduceAsset Estates(Player player) => player.Part(() => new SCResourceProduceAsset
    {
        prototype = (int)ProtocolType.SC_RES_PRODUCE_SYNC_STAT,
        arrUnit = [.. CSVResProductUnit.Instance().m_kItems.Values.Select(row => row.nIndex).Distinct()
            .Select(_ => new SCResourceProduceAsset.ResUnit())],
        arrTask = [],
    });

    /// <summary>The general trains here.</summary>
    public static bool Uses(Player player, int card) => Of(player).kFields!.Exists(field => field.iCardId == card);

    public static TrainingBookInfo Books(Player player) => player.Part(() => new TrainingBookInfo { kTrainingBookInfo = [] });

    public static void AddBooks(Turn turn, int book, int count)
    {
        PutBooks(turn.Player, book, count);
        turn.Send(ProtocolType.SC_TRANING_BOOK_INFO, Books(turn.Player));
    }

    /// <summary>Without telling the player.</summary>
    public static void PutBooks(Player player, int book, int count)
    {
        var books = Books(player).kTrainingBookInfo!;
        var pile = books.Find(pile => pile.iBookID == book);
        if (pile is null)
        {
            books.Add(pile = new TrainingBookData { iBookID = book });
        }

        pile.iCount += count;
    }

    /// <summary>The books of a general who goes return to the bag.</summary>
    public static void TakeBooksBack(Turn turn, int card)
    {
        if (turn.Player.Look<TrainingCardInfo>().kTrainingCardData?.Find(entry => entry.iGUID == card) is not { } training)
        {
            return;
        }

        var all = turn.Player.Part<TrainingCardInfo>();
        all.kTrainingCardData!.RemoveAll(entry => entry.iGUID == card);
        (training.iBookID ?? []).FindAll(static book => book != 0).ForEach(book => AddBooks(turn, book, 1));
        Shelves.Send(turn);
    }

    public static void SendAll(Turn turn)
    {
        turn.Send(ProtocolType.SC_TRANING_BOOK_INFO, Books(turn.Player));
        Shelves.Send(turn);
        turn.Send(ProtocolType.SC_SCHOOL_INFO, Of(turn.Player));
    }

    public static void SendEstates(Turn turn)
    {
        Errands.Offer(turn);
        Manor.Send(turn);
        Raids.Send(turn);
    }
}
