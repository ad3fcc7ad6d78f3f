using System.IO.Compression;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Shared;
using velmorprotocol;
using Xunit;
using Path = System.IO.Path;

namespace Server.Tests.store;

/// <summary>
/// Worlds that earlier builds saved, a row on each line: document, part and content.
/// Add one with a release; never change one.
/// </summary>
public sealed class OldWorldTests
{
    private static readonly JsonSerializerOptions _strict =
        new(DocumentPart.Format) { UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow };

    public static TheoryData<string> Worlds => [.. Directory.GetFiles(Folder).Select(file => Path.GetFileName(file))];

    private static string Folder => Path.Combine(PlayFolder.Checkout, "tests", "Server.Tests", "store", "worlds");

    [Theory]
    [MemberData(nameof(Worlds))]
    public void EveryPartAndFieldThatWasSavedStillHasItsPlace(string world) =>
        Assert.All(Rows(world), row => JsonSerializer.Deserialize(row.Content, ClassOf(row.Part), _strict));

    [Theory]
    [MemberData(nameof(Worlds))]
    public void ItOpensAndItsPlayersHaveWhatTheyHad(string world)
    {
        var rows = Rows(world);
        var folder = Save(rows);
        using (var host = Open(folder))
        {
            using var demo = GameClient.Enter(host, "demo");
            demo.CatchUp();
            Assert.Equal(Saved<SCDataMyAssets>().money, demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).money);

            // The tickets buy as much as they did then.
            Assert.Equal((int)Math.Ceiling(Saved<SCDataMyAssets>().nGodTicket * 2.5),
                demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nGodTicket);
            Assert.Equal(Saved<SCDataCards>().cards!.Select(card => card.guid),
                demo.Last<SCDataCards>(ProtocolType.SC_MYCARDS).cards!.Select(card => card.guid));
            var changed = Piles(Saved<SCDataMyAssets>())
                .Except(Piles(demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS))).ToList();
            Assert.DoesNotContain(changed, static pile => Leftovers.HeirOf(pile).Count == 0);
            host.As(demo, turn => Assert.Equal(Rewards.Summed(changed.Select(Leftovers.HeirOf)).Sum(static heir => heir.Count),
                Mails.Of(turn.Player).Where(static mail => mail.iFormIndex == Leftovers.Letter)
                    .Sum(static mail => mail.attachments!.Sum(static one => one.iCount))));
            PlayOn(host, demo);
            host.World.Ask(turn => Assert.InRange(turn.World.Players.Bots.Max(Power.Of), 115_000, 125_000));
            var tickets = demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nGodTicket;
            host.Restart();
            host.World.Ask(turn => Assert.Equal(tickets, Assets.Held(turn.World.Players.Find(demo.PlayerId)!, ERewardType.RT_GodTicket)));

            T Saved<T>() => JsonSerializer.Deserialize<T>(
                rows.Single(row => row.Document == Players.Key(demo.PlayerId) && row.Part == typeof(T).Name).Content, _strict)!;
        }

        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Two markets have changed their numbers, and a technique rests while a book is away; the demo's goods, and what he has
    /// chosen for his general, are still his.
    /// </summary>
    [Fact]
    public void GoodsStayInTheirShopAndAGeneralKeepsHisTechnique()
    {
        const int General = 16, Technique = 9, LastShelf = 4, Book = 12;
        int[] arenaGoods = [301, 3401, 1021, 3402, 1018, 306];
        var today = new TurnedClock().Now.ToUnixTimeSeconds();
        var folder = Save(Rows("3.tsv.gz").ConvertAll(row => row.Part switch
        {
            "Stalls" => Change(row, stalls =>
            {
                foreach (var market in stalls["filled"]!.AsObject().Select(static filled => filled.Key).ToList())
                {
                    stalls["filled"]![market] = today;
                }
            }),
            nameof(TrainingCardInfo) => Change(row, static shelves => shelves["kTrainingCardData"]![1]!["iBookID"]![LastShelf] = 0),
            _ => row,
        }));
        using (var host = Open(folder))
        {
            // The second login finds all in its place.
            GameClient.Enter(host, "demo").Dispose();
            using var demo = GameClient.Enter(host, "demo");
            demo.Send(ProtocolType.CS_SMARKET_INFO, (int)EMarket.Arena);
            var goods = demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!.items!;
            Assert.Equal(arenaGoods, goods.Select(static item => item.iCsvId));
            Assert.Equal(1, goods[2].iBuyCount);

            Assert.Equal(0, Chosen());
            demo.Send(ProtocolType.CS_TRANING_BOOK_USE, General, LastShelf, Book);
            demo.CatchUp();
            Assert.Equal(Technique, Chosen());

            int Chosen() => demo.Last<TrainingCardInfo>(ProtocolType.SC_TRANING_CARD_INFO).kTrainingCardData!
                .Find(static training => training.iGUID == General)!.iIndex;
        }

        Directory.Delete(folder, recursive: true);

        static Row Change(Row row, Action<JsonNode> change)
        {
            var content = JsonNode.Parse(row.Content!)!;
            change(content);
            return row with { Content = Encoding.UTF8.GetBytes(content.ToJsonString()) };
        }
    }

    /// <summary>Reinforcements were percents until they became men, and a siege to which they belong may still come.</summary>
    [Fact]
    public void RaidsOfAWarThatGoesOnHaveNotBeenInVain()
    {
        const int Kilnrow = 3, ForTheSiege = 400, Ever = 600;
        var folder = Save(Rows("4.tsv.gz"));
        for (var start = 0; start < 2; start++)
        {
            using var host = TestHost.Start(options => options with
            {
                DataFolder = folder,
                Clock = new TurnedClock { Now = new DateTimeOffset(2030, 3, 12, 10, 46, 3, TimeSpan.FromHours(8)) },
            });
            host.World.Ask(static turn =>
            {
                var war = CountryWar.Mode.Advance(turn).state;
                var raider = war.soldiers.Values.Single(static soldier => soldier.own is not null);
                Assert.Equal((ForTheSiege, Ever), (war.countries[raider.country].attackBoosts[Kilnrow], raider.raided));
            });
        }

        Directory.Delete(folder, recursive: true);
    }

    private static string Save(List<Row> rows)
    {
        var folder = Directory.CreateTempSubdirectory("old-world").FullName;
        using var held = new DataFolder(folder);
        using var database = new Database(held);
        database.Save(rows);
        return folder;
    }

    private static Host Open(string folder) =>
        TestHost.Start(options => options with { DataFolder = folder, Bots = 6, Clock = new TurnedClock() });

    // Points of an activity end with it.
    private static List<Reward> Piles(SCDataMyAssets assets) =>
    [
        .. from things in assets.resources ?? []
           where things.groupID != (int)ERewardType.RT_JiFen
           from pile in things.valueGroup!.values!
           select new Reward((ERewardType)things.groupID, pile.key, pile.value),
    ];

    // Opening is not enough: what was saved must still be of use.
    private static void PlayOn(Host host, GameClient demo)
    {
        var general = demo.Last<SCDataCards>(ProtocolType.SC_MYCARDS).cards!.Last(card =>
            card.caredLevel >= CardStones.CardLevelNeeded);
        Assert.Equal([1, 1, 1, 1], general.arrStoneLevel);
        demo.Send(ProtocolType.CS_CARDSTONE_UPGRADE, general.guid, 0);
        demo.Wait(ProtocolType.CS_CARDSTONE_UPGRADE);

        demo.Send(ProtocolType.CS_BATTLE, new CSBattle { battleType = (int)EBattleType.EBT_PVE, battleValue = 1 });
        Assert.True(demo.Fight(host).bWin);
        demo.CatchUp();
        host.As(demo, turn => Assert.Null(Fights.Pending(turn.Player)));
    }

    private static Type ClassOf(string part)
    {
        var names = part.TrimEnd('>').Split('<', 2);
        var found = new[] { typeof(Host), typeof(Reward) }.SelectMany(known => PartShape.Called(names[0], known.Assembly))
            .FirstOrDefault()
            ?? throw new InvalidDataException($"No class is saved as {part} any more: give its heir [SavedAs].");
        return names is [_, var inner] ? found.MakeGenericType(ClassOf(inner)) : found;
    }

    private static List<Row> Rows(string world)
    {
        using var reader = new StreamReader(new GZipStream(File.OpenRead(Path.Combine(Folder, world)),
            CompressionMode.Decompress));
        return
        [
            .. reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(line => line.Split('\t', 3))
                .Select(cells => new Row(cells[0], cells[1], Encoding.UTF8.GetBytes(cells[2]))),
        ];
    }
}
