using Shared;
using velmorprotocol;
using static Shared.ProtocolType;
using Book = Shared.CSVTrainingBookInfo.Item;

namespace Server;

/// <summary>Binding and decomposing books, the shelves of generals, and the techniques that their books unlock.</summary>
internal static class Shelves
{
    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(CS_TRANING_BOOK_LEVEL_UP, Bind, SendBag);
        routes.On<GameEvent>(CS_TRANING_BOOK_DECOMPOSE, Decompose, SendBag);
        routes.On<GameEvent>(CS_TRANING_BOOK_USE, Shelve, Send);
        routes.On<GameEvent>(CS_TRANING_BOOK_UNUSE, Unshelve, Send);
        routes.On<GameEvent>(CS_TRANING_TECH_USE, UseTechnique, Send);
    }

    /// <summary>A general's books, and the technique that they train him in.</summary>
    public static TrainingCardData? Of(Player player, int guid) =>
        player.Look<TrainingCardInfo>().kTrainingCardData?.FindLast(entry => entry.iGUID == guid) is { } training
            ? InForce(training)
            : null;

    public static void Send(Turn turn) => turn.Send(SC_TRANING_CARD_INFO,
        new TrainingCardInfo { kTrainingCardData = turn.Player.Look<TrainingCardInfo>().kTrainingCardData?.ConvertAll(InForce) });

    /// <summary>
    /// A general keeps his choice while his books are elsewhere, but it counts only while they reach a level:
    /// else one set of books, handed from general to general, would train a whole army.
    /// </summary>
    private static TrainingCardData InForce(TrainingCardData training) =>
        training.iIndex == 0 || Training.Level(training.iIndex, training) > 0
            ? training
            : new TrainingCardData { iGUID = training.iGUID, iBookID = training.iBookID };

    private static void SendBag(Turn turn) => turn.Send(SC_TRANING_BOOK_INFO, School.Books(turn.Player));

    private static void Bind(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_Training);
        var book = Row(request.Number(0));
        Take(turn, Training.Material(book) ?? throw new Refusal(Refusal.Malformed), book.nNeedCount);
        School.PutBooks(turn.Player, book.id, 1);
    }

    private static void Decompose(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_Training);
        var (book, count) = (Row(request.Number(0)), request.Number(1));
        Take(turn, book, count);
        Assets.Add(turn.Player, ERewardType.RT_CardSoul, (long)book.nDestroyCardSoul * count);
        Assets.Send(turn);
    }

    private static void Shelve(Turn turn, GameEvent request)
    {
        var (card, slot) = Shelf(turn, request);
        var book = Row(request.Number(2));
        Refusal.Unless(card.caredLevel >= Training.SlotLevel(slot, turn.World.Settings.Number), "Training_Refused_ShelfClosed");
        var shelf = CSVTrainingBookGridType.Instance().GetItem(Training.SlotTypes(card.cardID)[slot])!;
        Refusal.Unless(CellNumbers.All(shelf.strLimitType).Contains(book.nColor), "Training_Refused_OtherColour");
        Take(turn, book, 1);
        Exchange(turn, card, slot, book.id);
    }

    private static void Unshelve(Turn turn, GameEvent request)
    {
        var (card, slot) = Shelf(turn, request);
        if (Kept(turn.Player, card)?.iBookID.At(slot) > 0)
        {
            Exchange(turn, card, slot, 0);
        }
    }

    private static void UseTechnique(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_Training);
        var (card, technique) = (Cards.Own(turn, request.Number(0)), request.Number(1));
        Refusal.Unless(Training.Techniques(card.cardID).Contains(technique), Refusal.Malformed);
        var training = Kept(turn.Player, card);
        Refusal.Unless(training is not null && Training.Level(technique, training) > 0, "UI_TrainingText13");
        training.iIndex = technique;
    }

    private static Book Row(int id) => CSVTrainingBookInfo.Instance().GetItem(id) ?? throw new Refusal(Refusal.Malformed);

    private static TrainingCardData? Kept(Player player, OneCard card) =>
        player.Part<TrainingCardInfo>().kTrainingCardData?.Find(entry => entry.iGUID == card.guid);

    private static (OneCard Card, int Slot) Shelf(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_Training);
        var (card, slot) = (Cards.Own(turn, request.Number(0)), request.Number(1));
        Refusal.Unless(slot >= 0 && slot < Training.SlotTypes(card.cardID).Length, Refusal.Malformed);
        return (card, slot);
    }

    private static void Take(Turn turn, Book book, int count)
    {
        Refusal.Unless(count > 0, Refusal.Malformed);
        var pile = School.Books(turn.Player).kTrainingBookInfo!.Find(pile => pile.iBookID == book.id);
        Refusal.Unless(pile is not null && pile.iCount >= count, "Training_Refused_TooFewBooks");
        pile.iCount -= count;
    }

    /// <summary>The book that stood there returns to the bag.</summary>
    private static void Exchange(Turn turn, OneCard card, int slot, int book)
    {
        var all = turn.Player.Part<TrainingCardInfo>().kTrainingCardData ??= [];
        if (Kept(turn.Player, card) is not { } training)
        {
            Refusal.Unless(all.Count < Training.MostGenerals, "UI_Equip_Trainning_Book_Card_Limit");
            all.Add(training = new TrainingCardData { iGUID = card.guid, iBookID = [.. new int[Training.Slots]] });
        }

        if (training.iBookID![slot] > 0)
        {
            School.PutBooks(turn.Player, training.iBookID[slot], 1);
        }

        training.iBookID[slot] = book;
        if (training.iBookID.TrueForAll(static held => held <= 0))
        {
            all.Remove(training);
        }

        SendBag(turn);
    }
}
