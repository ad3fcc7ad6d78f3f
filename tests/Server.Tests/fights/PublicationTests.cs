using System.Net;
using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.fights;

public sealed class PublicationTests : IDisposable
{
    private readonly Host _host = TestHost.Start();
    private readonly GameClient _demo;

    public PublicationTests() => _demo = GameClient.Enter(_host, "demo");

    public void Dispose()
    {
        _demo.Dispose();
        _host.Dispose();
    }

    [Fact]
    public async Task OnlyTheServersOwnRecordsArePublishedEachOnce()
    {
        string record = Record(1), other = Record(2), forged = "";
        _host.World.Ask(_ =>
            forged = Convert.ToBase64String(new velmorSerializer().Serialize(new BattleData { id = "99:1" }).ToArray()));

        Assert.Equal(1, await Publish("Nobody expected the archers", record));
        Assert.Equal(1, await Publish("Again", record));
        Assert.Equal(2, await Publish("Again", other));
        foreach (var (title, battle) in new[]
        {
            ("Forged", forged), ("No record", "AAAA"), ("No text", "!"),
            ("", record), ("[ff0000]Red", other), (new string('a', 31), other),
        })
        {
            Assert.Equal(0, await Publish(title, battle));
        }

        using var stranger = await Post("PUBLISH", ("title", "Stranger"), ("record", other), ("pid", $"{_demo.PlayerId}"));
        Assert.Equal(HttpStatusCode.NotFound, stranger.StatusCode);

        var list = PublishedRecord.Read<List<PublishedRecord>>(await Text("PUBLISHED"))!;
        Assert.Equal(["Again", "Nobody expected the archers"], list.ConvertAll(static entry => entry.title));
        Assert.Equal(5, list[0].battle!.attack!.csvid!.Count);
        Assert.Equal(0, PublishedRecord.Read<PublishedRecord>(await Text("PUBLISHEDABS", "3"))!.id);
        using var battleOfTwo = await Post("PUBLISHEDRECORD", ("recordid", "2"));
        var watched = (BattleData)new velmorSerializer().Deserialize(
            typeof(BattleData),
            new ProtoReader(await battleOfTwo.Content.ReadAsByteArrayAsync(TestContext.Current.CancellationToken)));
        Assert.Equal(list[0].battle!.id, watched.id);

        // One player's records can't push out all others.
        var more = new List<int>();
        for (var number = 3; number <= 12; number++)
        {
            more.Add(await Publish($"Number {number}", Record(number)));
        }

        Assert.Equal([3, 4, 5, 6, 7, 8, 9, 10, 0, 0], more);
    }

    // A battle between two bots.
    private string Record(int place)
    {
        var record = "";
        _host.World.Ask(turn =>
        {
            var armies = Bots.Near(turn.World, 10_000 * place, 2)
                .ConvertAll(bot => Armies.Of(turn.World, bot, EBattleType.EBT_Arena_PVP));
            var fight = Fights.Run(turn, Fights.Set(turn, EBattleType.EBT_Arena_PVP, armies[0], armies[1]));
            record = Convert.ToBase64String(new velmorSerializer().Serialize(fight.Data).ToArray());
        });
        return record;
    }

    private async Task<int> Publish(string title, string record)
    {
        using var reply = await Post("PUBLISH", ("title", title), ("record", record),
            ("pid", $"{_demo.PlayerId}"), ("mac", _demo.Word));
        return PublishedRecord.Read<PublishedRecord>(await reply.Content.ReadAsStringAsync(
            TestContext.Current.CancellationToken))!.id;
    }

    private async Task<string> Text(string method, string id = "0")
    {
        using var reply = await Post(method, ("recordid", id));
        return await reply.Content.ReadAsStringAsync(TestContext.Current.CancellationToken);
    }

    private async Task<HttpResponseMessage> Post(string method, params (string Name, string Value)[] fields)
    {
        using var web = new HttpClient();
        using var form = new FormUrlEncodedContent(fields.Append(("m", method))
            .Select(static field => KeyValuePair.Create(field.Item1, field.Item2)));
        return await web.PostAsync($"http://127.0.0.1:{_host.WebPort}/records", form, TestContext.Current.CancellationToken);
    }
}
