using System.Collections.Concurrent;
using System.Net;
using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.devtools;

public sealed class CommandTests
{
    [Fact]
    public void ADeveloperGetsThingsTimeLettersAndCompany()
    {
        var (clock, log) = (new TurnedClock(), new ConcurrentQueue<string>());
        using var host = TestHost.Start(options => options with { Bots = 3, Clock = clock, Log = log.Enqueue });
        using var early = GameClient.Enter(host, "early");
        early.CatchUp();
        var money = early.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).money;

        early.Command("give 5 0 1000");
        Assert.Equal(money + 1000, early.Wait<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).money);
        early.Command("mail 1");
        Assert.Equal(1, early.Wait<MailDataList>(ProtocolType.SC_MAIL_BASE_INFO).mail!.Single().iFormIndex);
        early.Command("bot are you there");
        Assert.Equal("are you there", early.Wait<ChatMsg>(ProtocolType.CHAT_MSG).strContent);
        early.Command("story 30");
        Assert.Equal(30, early.Wait<SCDataMyTasks>(ProtocolType.SC_DATA_MYTASKS).finishedtaskid);

        early.Command("time 13");
        Assert.Equal(clock.Now.AddHours(13).ToUnixTimeSeconds(), early.Wait(EGameEvent.GE_ServerTime).int64param![0]);

        // The new day that came with it.
        early.Wait(ProtocolType.SC_CHALLENGE_ASSET);

        foreach (var nonsense in new[] { "", "give 5 0", "give 5 0 -1", "give 1 105 9999", "give 777 0 1", "mail 0", "time x" })
        {
            early.Command(nonsense);
            Assert.Equal("Refused_Command", early.Refusal());
            Assert.Matches($"usage.*{nonsense.Split(' ')[0]} [A-Z]", log.Last());
        }
    }

    [Fact]
    public void WonLevelsBringMoreTroopsAndOpenSystems()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var novice = GameClient.Enter(host, "new");
        novice.Command("level 2");
        Assert.Equal([(int)ERewardType.RT_LimitTroopCount, 0, 3], novice.Wait(EGameEvent.GE_LimitValue).intparam!);

        novice.Command("level 7");
        Assert.Equal([(int)ERewardType.RT_LimitTroopCount, 0, 5], novice.Wait(EGameEvent.GE_LimitValue).intparam!);
        Assert.Equal([5, 20], novice.Last<LimitAsset>(ProtocolType.SC_LIMIT_ASSET).IntFlag!);
        novice.Wait(EGameEvent.GE_LimitOpen);
    }

    [Fact]
    public void NobodyElseIsObeyed()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var guest = GameClient.Enter(host, "guest");
        guest.Received.Clear();

        guest.Command("give 5 0 1000");

        guest.Wait(EGameEvent.GE_PopMessageBox);
        Assert.DoesNotContain(guest.Received, message => message.Id == ProtocolType.SC_DATA_MYASSETS);
    }

    [Fact]
    public void AServerOpenToOtherMachinesLetsNoDeveloperIn()
    {
        var folder = Directory.CreateTempSubdirectory("commands").FullName;
        TestHost.Start(options => options with { Bots = 0, DataFolder = folder }).Dispose();
        var secret = Guid.NewGuid().ToString();
        using (var host = TestHost.Start(options =>
            options with { Bots = 0, DataFolder = folder, Address = IPAddress.Any, LoginSecret = secret }))
        {
            foreach (var (user, answer) in new[]
            {
                ("guest", ProtocolType.N_LC_RTL_LOGIN), ("demo", ProtocolType.N_SC_SERVER_BUSY),
            })
            {
                using var client = new GameClient(host.GamePort);
                client.Send(ProtocolType.N_CS_LOGIN,
                    new NCSLogin { serverid = 1, vesionid = 0x4E06AC05, strAID = user, strSesionID = secret });
                client.Wait(answer);
            }
        }

        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Otherwise his account would become the owner's as soon as the owner plays alone on the same folder.</summary>
    [Fact]
    public void NoFriendIsCalledAsADevelopersAccountNorGuessesTwice()
    {
        var secret = Guid.NewGuid().ToString();
        using var host = TestHost.Start(options => options with { Bots = 0, Address = IPAddress.Any, LoginSecret = secret });

        Assert.Equal([ProtocolType.N_SC_SERVER_BUSY], Try(("new", secret)));
        Assert.Equal([ProtocolType.N_SC_SERVER_BUSY], Try(("guest", "guess"), ("guest", secret)));

        List<ProtocolType> Try(params (string User, string Secret)[] logins)
        {
            using var client = new GameClient(host.GamePort);
            foreach (var (user, word) in logins)
            {
                client.Send(ProtocolType.N_CS_LOGIN,
                    new NCSLogin { serverid = 1, vesionid = 0x4E06AC05, strAID = user, strSesionID = word });
            }

            return client.ReadToEnd();
        }
    }
}
