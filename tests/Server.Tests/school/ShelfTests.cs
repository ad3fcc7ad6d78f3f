using System.Text.Json;
using Shared;
using velmorprotocol;
using Xunit;
using static Shared.ProtocolType;

namespace Server.Tests.school;

/// <summary>
/// The demo account holds three of book 11, one of 12 and one of 21;
/// all are red, as the emperor's first shelf is.
/// </summary>
public sealed class ShelfTests() : DemoTest(bots: 0)
{
    private const int Emperor = 214;

    private static readonly JsonSerializerOptions _withFields = new() { IncludeFields = true };

    [Fact]
    public void ARefusalSaysWhyAndChangesNothing()
    {
        var guid = Read(player => Cards.Put(player, Emperor, Training.SlotLevel(0, _host.World.Settings.Number)).guid);
        (ProtocolType Id, int[] Numbers, string Why)[] cases =
        [
            (CS_TRANING_BOOK_USE, [guid, 0, 31], "Training_Refused_OtherColour"),
            (CS_TRANING_BOOK_USE, [guid, 1, 31], "Training_Refused_ShelfClosed"),
            (CS_TRANING_BOOK_USE, [guid, Training.Slots, 11], Refusal.Malformed),
            (CS_TRANING_BOOK_USE, [guid, 0, 999], Refusal.Malformed),
            (CS_TRANING_BOOK_USE, [999_999, 0, 11], Refusal.NotOwned),
            (CS_TRANING_BOOK_UNUSE, [guid, -1], Refusal.Malformed),
            (CS_TRANING_TECH_USE, [guid, 7], "UI_TrainingText13"),
            (CS_TRANING_TECH_USE, [guid, 12], Refusal.Malformed),
            (CS_TRANING_BOOK_LEVEL_UP, [11], Refusal.Malformed),
            (CS_TRANING_BOOK_LEVEL_UP, [13], "Training_Refused_TooFewBooks"),
            (CS_TRANING_BOOK_DECOMPOSE, [11, 4], "Training_Refused_TooFewBooks"),
            (CS_TRANING_BOOK_DECOMPOSE, [11, -1], Refusal.Malformed),
        ];
        var before = State();

        foreach (var (id, numbers, why) in cases)
        {
            _demo.Send(id, numbers);
            Assert.Equal(why, _demo.Refusal());
        }

        Assert.Equal(before, State());
    }

    [Fact]
    public void ABookThatIsReplacedOrTakenBackReturnsAndAnEmptyGeneralIsForgotten()
    {
        var guid = Read(player => Cards.Put(player, Emperor, Training.SlotLevel(0, _host.World.Settings.Number)).guid);
        var before = State();

        Do(CS_TRANING_BOOK_USE, guid, 0, 12);
        Do(CS_TRANING_BOOK_USE, guid, 0, 21);
        Assert.Equal([21, 0, 0, 0, 0], _demo.Last<TrainingCardInfo>(SC_TRANING_CARD_INFO).kTrainingCardData![^1].iBookID);
        Do(CS_TRANING_BOOK_UNUSE, guid, 0);

        Assert.Equal(before, State());
    }

    [Fact]
    public void OnlySoManyGeneralsHoldBooks()
    {
        var guid = Read(player =>
        {
            player.Part<TrainingCardInfo>().kTrainingCardData =
                [.. Enumerable.Range(1, Training.MostGenerals).Select(static other => new TrainingCardData { iGUID = -other })];
            return Cards.Put(player, Emperor, Training.SlotLevel(0, _host.World.Settings.Number)).guid;
        });

        _demo.Send(CS_TRANING_BOOK_USE, guid, 0, 11);

        Assert.Equal("UI_Equip_Trainning_Book_Card_Limit", _demo.Refusal());
    }

    private void Do(ProtocolType id, params int[] numbers)
    {
        _demo.Send(id, numbers);
        _demo.Wait(SC_TRANING_CARD_INFO);
    }

    private string State() => Read(static player =>
        JsonSerializer.Serialize<object[]>([School.Books(player), player.Part<TrainingCardInfo>(), Assets.Of(player)],
            _withFields));

    private T Read<T>(Func<Player, T> read) => base.Read(turn => read(turn.Player));
}
