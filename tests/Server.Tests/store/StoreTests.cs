using System.Net.Sockets;
using Microsoft.Data.Sqlite;
using Shared;
using velmorprotocol;
using Xunit;
using ProtocolType = Shared.ProtocolType;

namespace Server.Tests.store;

public sealed class StoreTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("server-test").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    // Each new level changes two parts of the player, and the kill falls among a hundred that are under way.
    [Fact]
    public void AKillLosesNoAnsweredChangeAndKeepsNoHalfOfOne()
    {
        var (answered, purse, first) = (new Dictionary<int, int>(), 0, default(List<OneCard>));
        for (var kill = 0; kill < 5; kill++)
        {
            using var server = new ServerProcess(_folder);
            using var player = GameClient.Enter(server.Port, "demo");
            var cards = player.Last<SCDataCards>(ProtocolType.SC_MYCARDS).cards!.TakeLast(30).ToList();
            var souls = player.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).cardsoul;
            first ??= cards;
            purse = kill == 0 ? souls : purse;
            Assert.All(answered,
                told => Assert.InRange(cards.Single(card => card.guid == told.Key).caredLevel, told.Value, int.MaxValue));
            Assert.Equal(purse - souls, TestTables.With(() => first.Zip(cards,
                (was, now) => CardPrices.Levels(was.caredLevel, now.caredLevel - was.caredLevel, Cards.Quality(now))).Sum()));

            for (var request = 0; request < 150; request++)
            {
                player.Send(ProtocolType.CS_CARD_UPGRADE,
                    new CSCardUpgrade { cardguid = cards[request % cards.Count].guid, levelnum = 1 });
                if (request < 1 + (kill * 7))
                {
                    player.Wait(ProtocolType.CS_CARD_UPGRADE);
                }
            }

            player.Wait(ProtocolType.CS_CARD_UPGRADE);
            server.Kill();
            player.ReadToEnd();
            foreach (var told in player.Received.Where(message => message.Id == ProtocolType.SC_GAME_EVENT)
                .Select(message => player.Read<GameEvent>(message.Body)).Where(told => told.eventtype == (int)EGameEvent.GE_Card))
            {
                answered[told.intparam![1]] = told.intparam[3];
            }
        }

        Assert.NotEmpty(answered);
    }

    [Fact]
    public void ASecondServerOnTheFolderIsToldWhereTheFirstIs()
    {
        using var first = TestHost.Start(options => options with { DataFolder = _folder, Bots = 0 });

        Assert.Equal(first.WebPort, Assert.Throws<DataFolderTakenException>(() =>
            TestHost.Start(options => options with { DataFolder = _folder })).WebPort);
    }

    [Fact]
    public void AServerThatFindsItsPortTakenLeavesTheFolderFree()
    {
        using var other = TestHost.Start(options => options with { Bots = 0 });

        Assert.Throws<SocketException>(() =>
            TestHost.Start(options => options with { DataFolder = _folder, Bots = 0, GamePort = other.GamePort }));
        TestHost.Start(options => options with { DataFolder = _folder, Bots = 0 }).Dispose();
    }

    /// <summary>At the start a full disk shows in other ways than later: the file beside the log can't grow.</summary>
    [Theory]
    [InlineData(13, 13, StoreTrouble.Full)]
    [InlineData(10, 4874, StoreTrouble.Full)]
    [InlineData(10, 778, StoreTrouble.Failing)]
    [InlineData(5, 5, StoreTrouble.Locked)]
    public void WhatTheDatabaseComplainsOfIsToldByItsName(int code, int extended, StoreTrouble trouble) =>
        Assert.Equal(trouble, StoreException.TroubleOf(new SqliteException("", code, extended)));

    [Fact]
    public void TheProgramSaysWhatIsWrongWithItsStart()
    {
        using var other = TestHost.Start(options => options with { Bots = 0 });
        string[] usual = ["--bots", "0", "--data", _folder];

        Assert.Equal("1 --port needs a whole number from 0 to 65535, not 99999.", ServerProcess.Complaint("--port", "99999"));
        Assert.Equal("1 --data needs a value.", ServerProcess.Complaint("--data", ""));
        Assert.StartsWith($"1 Port {other.GamePort}: ",
            ServerProcess.Complaint([.. usual, "--web", "0", "--port", $"{other.GamePort}"]), StringComparison.Ordinal);
        Assert.StartsWith($"1 Web port {other.WebPort}: ",
            ServerProcess.Complaint([.. usual, "--port", "0", "--web", $"{other.WebPort}"]), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("seed", 1 << (int)GUIDE_TYPE.GT_Training)]
    [InlineData("reset", 0)]
    public void TheProgramMakesItsOwnAccountsOrAllAnewButNotUnderARunningServer(string command, int leftToOthers)
    {
        using (var host = Start())
        {
            foreach (var user in new[] { "early", "guest" })
            {
                using var client = GameClient.Enter(host, user);
                client.Send(ProtocolType.CS_FINISH_GUIDE, new CSFinishGuide { eGuideType = (int)GUIDE_TYPE.GT_Training });
                client.Wait(ProtocolType.SC_DATA_GUIDE);
                host.As(client, static turn => Muster.Enlist(Theatre.Of(turn), turn.Player));
            }

            Assert.Equal(1, ServerProcess.Run(command, _folder));
        }

        Assert.Equal(0, ServerProcess.Run(command, _folder));

        using var again = Start();
        again.World.Ask(static turn => Assert.All(CountryWar.Mode.Kept(turn).soldiers.Keys,
            soldier => Assert.NotNull(turn.World.Players.Find(soldier))));
        Assert.Equal((0, leftToOthers), (Guides("early"), Guides("guest")));
        using var demo = GameClient.Enter(again, "demo");
        Assert.Equal("Demo", demo.Last<SCGuildBaseInfo>(ProtocolType.SC_GUILD_BASE_INFO).guild_info!.master_name);

        Host Start() => TestHost.Start(options => options with { DataFolder = _folder, Bots = 0 });

        int Guides(string user)
        {
            using var client = GameClient.Enter(again, user);
            return client.Last<SCDataGuide>(ProtocolType.SC_DATA_GUIDE).nGuideData & (1 << (int)GUIDE_TYPE.GT_Training);
        }
    }

    [Fact]
    public void AFailedTurnLeavesNothingBehind()
    {
        using var database = new Database(null);
        var documents = new Documents(database);
        var document = documents.Get("player:30");
        document.Part<LimitAsset>().IntFlag = [1];
        documents.Keep();

        document.Part<LimitAsset>().IntFlag!.Add(2);
        document.Part<SCDataGuide>().nGuideData = 7;
        documents.Undo();

        Assert.Equal([1], document.Part<LimitAsset>().IntFlag!);
        Assert.Equal(0, document.Part<SCDataGuide>().nGuideData);
        documents.Keep();
        documents.Save();
        Assert.Equal("""{"IntFlag":[1]}"""u8, database.Read("player:30", nameof(LimitAsset))!);
    }

    [Fact]
    public void WhileNothingCanBeSavedAnswersWaitAndNothingIsLost()
    {
        using (var folder = new DataFolder(_folder))
        {
            using var database = new Database(folder);
        }

        // A disk that takes the part from a certain time on.
        using (var file = new SqliteConnection($"Data Source={System.IO.Path.Combine(_folder, Database.FileName)};Pooling=False"))
        {
            file.Open();
            using var trigger = new SqliteCommand($"""
                CREATE TRIGGER full BEFORE INSERT ON part
                WHEN new.name = '{nameof(Heavy)}' AND json_extract(new.content, '$.from') > unixepoch('now')
                BEGIN SELECT RAISE(ABORT, 'no room'); END
                """, file);
            trigger.ExecuteNonQuery();
        }

        var faults = new List<string>();
        using (var host = Start())
        {
            using var early = GameClient.Enter(host, "early");
            early.CatchUp();
            host.As(early, static turn =>
            {
                turn.Player.Part<Heavy>().from = DateTimeOffset.UtcNow.ToUnixTimeSeconds() + 3;
                turn.Send(ProtocolType.SC_LIMIT_ASSET, 7);
            });

            Assert.Equal("Save_Failing", early.Refusal());
            Assert.NotNull(host.World.Unsaved);
            early.Wait(ProtocolType.SC_LIMIT_ASSET);
            Assert.Null(host.World.Unsaved);
        }

        Assert.Single(faults);
        using var again = Start();
        using var back = GameClient.Enter(again, "early");
        again.As(back, static turn => Assert.NotEqual(0, turn.Player.Look<Heavy>().from));

        Host Start() => TestHost.Start(options => options with { DataFolder = _folder, Bots = 0, Fault = faults.Add });
    }

    [Theory]
    [InlineData(true, "2030-01-02 12:00")]
    [InlineData(false, "no copy, begins anew")]
    public void DamagedPartsComeFromTheNewestWholeCopyAndOneLetterNamesThemAll(bool hasCopy, string copy)
    {
        var clock = new TurnedClock();
        var (player, cards) = (0, 0);
        using (var host = Start())
        {
            using var demo = GameClient.Enter(host, "demo");
            (player, cards) = (demo.PlayerId, demo.Last<SCDataCards>(ProtocolType.SC_MYCARDS).cards!.Count);
            host.Restart(() => clock.Now += TimeSpan.FromDays(1));
        }

        Damage();
        clock.Now += TimeSpan.FromDays(1);
        if (!hasCopy)
        {
            Directory.Delete(System.IO.Path.Combine(_folder, "backup"), recursive: true);
        }

        using var again = Start();
        using var back = GameClient.Enter(again, "demo");
        back.CatchUp();
        Assert.Equal(player, back.PlayerId);
        Assert.Equal(hasCopy ? cards : 0, back.Last<SCDataCards>(ProtocolType.SC_MYCARDS).cards?.Count ?? 0);
        Assert.Equal(hasCopy, back.Last<SCDataUser>(ProtocolType.SC_USER).avatarmodel != Player.NoAvatar);
        again.As(back, turn => Assert.Equal($"Name and level: {copy}\nGenerals: {copy}\nRunes: {copy}",
            Assert.Single(Mails.Of(turn.Player), static mail => mail.iFormIndex == 9).strUltraParams!.Single()));

        Host Start() => TestHost.Start(options => options with { DataFolder = _folder, Bots = 0, Clock = clock });

        void Damage()
        {
            using var folder = new DataFolder(_folder);
            using var database = new Database(folder);
            database.Save(from part in new[] { nameof(SCDataUser), nameof(SCDataCards), nameof(SCItemAssets) }
                          select new Row(Players.Key(player), part, "{"u8.ToArray()));
        }
    }

    private sealed class Heavy
    {
        public long from;
    }
}
