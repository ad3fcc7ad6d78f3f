using Shared;
using velmorprotocol;
using Xunit;
using Path = System.IO.Path;

namespace Server.Tests.store;

public sealed class BackupTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("backups").FullName;
    private readonly TurnedClock _clock = new();

    private string[] Copies => [.. Directory.GetFiles(Path.Combine(_folder, "backup")).Order()];

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void ManyStartsInOneDayEraseNoOlderBackup()
    {
        using (var host = Start())
        {
            foreach (var minutes in Enumerable.Repeat(24 * 60, 9).Concat(Enumerable.Repeat(1, 9)))
            {
                host.Restart(() => _clock.Now += TimeSpan.FromMinutes(minutes));
            }
        }

        string[] days =
        [
            "01-0400", "04-0400", "05-0400", "06-0400", "07-0400",
            "08-0400", "09-0400", "10-0400", "10-0407", "10-0408", "10-0409",
        ];
        Assert.Equal(days.Select(day => $"203001{day}00.db"), Copies.Select(Path.GetFileName));
    }

    [Theory]
    [InlineData("head", 0)]
    [InlineData("middle", 1)]
    [InlineData("emptied", 0)]
    [InlineData("head", 3)]
    public void ADamagedDatabaseGivesWayToTheNewestGoodBackup(string damage, int damagedCopies)
    {
        using (var host = Start())
        {
            for (var day = 1; day <= 2; day++)
            {
                using var early = GameClient.Enter(host, "early");
                host.As(early, turn => Assets.Of(turn.Player).nJade = day);
                host.Restart(() => _clock.Now += TimeSpan.FromDays(1));
            }
        }

        foreach (var file in Copies.TakeLast(damagedCopies).Append(Path.Combine(_folder, "game.db")))
        {
            var bytes = File.ReadAllBytes(file);
            bytes.AsSpan(damage == "head" ? 0 : bytes.Length / 4, bytes.Length / 2).Fill(0x55);
            File.WriteAllBytes(file, damage == "emptied" ? [] : bytes);
        }

        using var again = Start();
        using var back = GameClient.Enter(again, "early");
        Assert.True(File.Exists(Path.Combine(_folder, "damaged-1.db")));
        Assert.Equal(Math.Max(0, 2 - damagedCopies), back.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nJade);
        if (damagedCopies < 3)
        {
            var letters = back.Wait<MailDataList>(ProtocolType.SC_MAIL_BASE_INFO).mail!;
            Assert.Contains($"2030-01-0{3 - damagedCopies} 12:00", letters.SelectMany(letter => letter.strUltraParams ?? []));
        }
        else
        {
            Assert.Equal("World_Lost", back.Refusal());
        }
    }

    [Fact]
    public void WhatWasCopiedWhileTheClockWasAheadIsNotTheNewestCopyForLong()
    {
        _clock.Now += TimeSpan.FromDays(40);
        using var host = Start();
        host.Restart(() => _clock.Now += TimeSpan.FromDays(1));
        host.World.Ask(static _ => { });
        var ahead = Copies.Select(File.ReadAllBytes).ToList();

        host.Restart(() => _clock.Now -= TimeSpan.FromDays(41));
        host.World.Ask(static _ => { });

        Assert.Equal(3, Copies.Length);
        Assert.Equal(ahead, Copies.Take(2).Select(File.ReadAllBytes));
    }

    /// <summary>On a full disk each try leaves such a file.</summary>
    [Fact]
    public void AnEmptyFileOfAFirstStartIsNoLostWorld()
    {
        File.WriteAllBytes(Path.Combine(_folder, "game.db"), []);

        using var host = Start();

        Assert.Empty(Directory.GetFiles(_folder, "damaged-*"));
    }

    private Host Start() => TestHost.Start(options => options with { DataFolder = _folder, Bots = 0, Clock = _clock });
}
