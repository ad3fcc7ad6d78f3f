using System.Text;
using System.Text.RegularExpressions;
using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.bots;

public sealed class BotTests
{
    [Fact]
    public void BotsStandOnALadderWithTheArmiesThatTheirPowerPromises()
    {
        using var host = TestHost.Start();
        host.World.Ask(turn =>
        {
            var (world, bots) = (turn.World, turn.World.Players.Bots.ToList());
            Assert.All(bots.Zip(Bots.Ladder(bots.Count)), pair =>
            {
                var (bot, rung) = pair;
                var army = Armies.Of(world, bot, EBattleType.EBT_Arena_PVP);
                Assert.InRange(Power.Of(bot), (rung * 0.98) - 100, (rung * 1.02) + 100);
                Assert.Equal(Power.Of(bot), army.zhanli);
                Assert.All(army.warriors!, warrior => Assert.NotEqual(0, warrior.nZhanfa));
                Assert.Equal(rung >= 4000 ? Troops.Count : 0, Weapons.Of(bot).weapons!.Count);
                Assert.Equal(Power.Of(bot) >= 32_500, army.battle_formation != 0);
            });
            Assert.All([1000, 5000, 28_000, 89_000], power => Assert.All(
                Bots.Near(world, power, 3, turn.Random), bot => Assert.InRange(Power.Of(bot), power * 0.75, power * 1.25)));

            var guilds = bots.GroupBy(bot => Guilds.Of(world, bot)?.id).Where(guild => guild.Key is not null)
                .Select(guild => guild.Average(Power.Of)).ToList();
            Assert.Equal(8, guilds.Count);
            Assert.InRange(guilds.Max() / guilds.Min(), 1, 1.5);

            // Power must tell in a real battle, or a ranking by it would be a lie.
            var ranked = bots.OrderBy(Power.Of).Select(bot => Armies.Of(world, bot, EBattleType.EBT_Arena_PVP)).ToList();
            var wins = ranked.Skip(25).Zip(ranked)
                .Count(pair => Fights.Run(turn, Fights.Set(turn, EBattleType.EBT_Arena_PVP, pair.First, pair.Second)).Won);
            Assert.InRange(wins, 160, 175);
        });
    }

    [Fact]
    public void ANewGeneralJoinsSomeArmiesAndChangesNothingElseInANewWorld()
    {
        const string Card = "CSVCard.csv", Model = "406", New = "90406";
        var cards = Encoding.UTF8.GetString(ServerTables.Read(Card)!);
        var row = cards.Split('\n').First(static line => line.StartsWith($"{Model},", StringComparison.Ordinal));
        var more = Encoding.UTF8.GetBytes($"{cards.TrimEnd()}\n{Regex.Replace(row, $@"\b{Model}\b", New)}\n");
        var ((armies, chance), (others, sameChance)) =
            (Begin(ServerTables.Read), Begin(file => file == Card ? more : ServerTables.Read(file)));
        Assert.Equal(chance, sameChance);
        Assert.All(armies.Zip(others).Where(static army => !army.Second.Contains(New)),
            static army => Assert.Equal(army.First, army.Second));
        Assert.InRange(others.Count(static army => army.Contains(New)), 1, armies.Length / 2);

        static (string[] Armies, int Chance) Begin(Func<string, byte[]?> tables)
        {
            (string[], int) begun = default;
            using var host = TestHost.Start(options => options with { Tables = tables });
            host.World.Ask(turn => begun =
            (
                [.. turn.World.Players.Bots.Select(static bot => string.Join(' ', Cards.Of(bot).cards!.Select(static card => card.cardID)))],
                turn.Random.Next()
            ));
            return begun;
        }
    }

    [Fact]
    public void BotsAndTheirGuildsAreNamedInTheLanguageThatIsSpoken()
    {
        using var host = TestHost.Start(options => options with { Bots = 60, Tables = null });
        host.World.Ask(static turn =>
        {
            var guild = Guilds.Find(turn.World, 2)!;
            Guilds.Report(turn, guild, GuildNewsMsgType.GUILD_NEWS_MEMBER_DONATE,
                new GuildNewsInfo { op_name = turn.World.Players.Find((int)guild.members![0].uid)!.Face.playername });
            Guilds.Crown(turn, guild, guild.members[1]);
            var boss = WorldBoss.Mode.Advance(turn).state;
            WorldBoss.Say(turn, boss, Chat.Line(turn, turn.World.Players.Bots.First(), EChatMsgType.CMT_GlobalBoss, "Ours."));
        });
        var english = Names();
        host.Speak("zh_CN");
        Assert.All(Names(), name => Assert.DoesNotContain(name, char.IsAsciiLetter));
        using (var reader = GameClient.Enter(host, "demo"))
        {
            reader.CatchUp();
            var talk = reader.Received.Where(static message => message.Id == ProtocolType.CHAT_MSG)
                .Select(message => reader.Read<ChatMsg>(message.Body).strContent!).ToList();
            Assert.NotEmpty(talk);
            Assert.All(talk, line => Assert.DoesNotContain(line, char.IsAsciiLetter));
        }

        host.Speak("en");
        Assert.Equal(english, Names());

        string[] Names()
        {
            string[] names = [];
            host.World.Ask(turn => names =
            [
                .. turn.World.Players.Bots.Select(static bot => bot.Face.playername!),
                Guilds.Find(turn.World, 2)!.name!,
                .. Guilds.Find(turn.World, 2)!.news!.Select(static entry => entry.op_name).OfType<string>(),
                CSVGlobalBossCity.Instance().GetItem(1)!.strCityName,
            ]);
            return names;
        }
    }

    [Fact]
    public void BotsTakeFreeSeatsOneByOneAndARoomEndsWithItsLastHuman()
    {
        var (clock, told) = (new TurnedClock(), new List<int>());
        using var host = TestHost.Start(options => options with
        {
            Bots = 6,
            Clock = clock,
            Feature = routes => routes.HasRooms("table", (_, room) => told.Add(room.Seated.Count())),
        });
        using var early = GameClient.Enter(host, "early");
        host.As(early, turn => Rooms.Fill(turn, Rooms.Open(turn, "table", 4)));
        Assert.Throws<Refusal>(() => host.As(early, turn => Rooms.Open(turn, "table", 2)));
        clock.Now += TimeSpan.FromSeconds(9);
        host.As(early, turn =>
        {
            Assert.Equal([1, 2, 3, 4], told);
            Assert.False(Table(turn).AllAreReady);
            Rooms.SetReady(turn, Table(turn), turn.Player, true);
            Assert.True(Table(turn).AllAreReady);
        });

        using var again = GameClient.Enter(host, "early");
        host.As(again, turn => Assert.Empty(Rooms.All(turn.World, "table")));

        static Room Table(Turn turn) => Rooms.Of(turn.World, "table", turn.Player)!;
    }
}
