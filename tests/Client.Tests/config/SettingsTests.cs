/*
 * Stores settings, INI text, table preloads and packed bytes through the client's helpers and
 * compares what comes back. The results are read from the getters, from Logs, and for credentials
 * also from Prefs and the persistent folder. xUnit builds a new instance of the class for each
 * test, so _settings starts fresh every time. A test that provokes an error on purpose first
 * passes a piece of its message to Errors.Expect.
 */
using Engine;
using Xunit;

namespace Client.Tests.config;

public sealed class SettingsTests : ClientTest
{
    private readonly ConfigSystem _settings = new();

    [Fact]
    public void ReadsSectionsAndKeys()
    {
        Errors.Expect("Key: None");
        UT_IniConfigSystem ini = new();
        // A key before the first section is dropped, a value ends at its first blank, and a
        // repeated key or section adds to what is there, the later value winning. "[bad section]"
        // opens no section because of its blank, so Word ends up in Url.
        ini.LoadFromAsset(
            "lost=1\r\n[Url]\nLogin=http://127.0.0.1:7080/a?b=c tail\n; note\n[Lottery]\nTimes=12\nTimes=20\n[Url]\nPush=x\n[bad section]\nWord=abc");
        Assert.Equal(("http://127.0.0.1:7080/a?b=c", "x"), (ini.GetUrl("Login"), ini.GetUrl("Push")));
        // Push holds "x", which is no number, so the passed default 5 comes back.
        Assert.Equal((20, 5), (ini.GetIntValue("Lottery", "Times", 1), ini.GetIntValue("Url", "Push", 5)));
        Assert.Equal("abc", ini.GetText("Url", "Word"));
        Assert.False(ini.Get("", "lost", out _));
        Assert.Equal("", ini.GetUrl("None"));
        Assert.Contains("GetUrl is null. Key: None", Logs);
    }

    [Fact]
    public void MissingTablesAreToldToTheLog()
    {
        Errors.Expect("csv.uab", "CSVRegions");
        CsvManager.PreloadAssets();
        Assert.Equal(CsvManager.CSV_COUNT, CsvManager.PreloadedCSVs);
        Assert.Null(Shared.CSVRegions.Instance().GetItem(1));
        Assert.Contains("_asset is null in InitCSV, the reason may be that CsvManager doesn't contain CSVRegions", Logs);
    }

    [Fact]
    public void KeepsEachSettingByItsType()
    {
        Errors.Expect("类型错误");
        _settings.SetInt(ConfigSystem.ConfigType.Account_PID, 7);
        _settings.SetFloat(ConfigSystem.ConfigType.Effect_Volume, 0.5f);
        _settings.SetBool(ConfigSystem.ConfigType.Effect_MusicValue, false);
        // The key already holds an integer, so the text is refused and logged, and 7 stays.
        _settings.SetString(ConfigSystem.ConfigType.Account_PID, "wrong");
        Assert.Equal((7, 0.5f, false), (
            _settings.GetInt(ConfigSystem.ConfigType.Account_PID), _settings.GetFloat(ConfigSystem.ConfigType.Effect_Volume),
            _settings.GetBool(ConfigSystem.ConfigType.Effect_MusicValue, true)));
        // A read of the wrong type gives an empty text and not the caller's default "x".
        Assert.Equal("", _settings.GetString(ConfigSystem.ConfigType.Account_PID, "x"));
        Assert.Equal(["输入类型错误！", "输出类型错误！"], Logs);
    }

    [Fact]
    public void CredentialsStandInNoPlainText()
    {
        _settings.SetString(ConfigSystem.ConfigType.SDK_UNAME, "alice");
        _settings.SetString(ConfigSystem.ConfigType.SDK_PWD, "open sesame");
        Assert.Equal(("alice", "open sesame"),
            (_settings.GetString(ConfigSystem.ConfigType.SDK_UNAME), _settings.GetString(ConfigSystem.ConfigType.SDK_PWD)));
        Assert.False(Prefs.Has("WP_PWD") || Prefs.Has("WP_UNAME"));
        Assert.DoesNotContain(Directory.GetFiles(Device.PersistentFolder),
            static file => File.ReadAllText(file).Contains("sesame") || File.ReadAllText(file).Contains("alice"));
        Assert.Empty(Logs);
    }

    [Fact]
    public void RemembersTheFirstAvatarOfEachCharacter()
    {
        SdkInterface sdk = new() { Data = new(1) };
        Game.Use(sdk);
        _settings.UpdateLocalCharInfo();
        // Without an SDK user ID nothing is stored.
        Assert.Equal("", _settings.GetString(ConfigSystem.ConfigType.CharacterInfo));

        sdk.Data.SdkUId = "u1";
        // Broken JSON from an earlier run has to be replaced, not to stop the update.
        _settings.SetString(ConfigSystem.ConfigType.CharacterInfo, "[broken");
        _settings.SetInt(ConfigSystem.ConfigType.Account_GameServerID, 3);
        _settings.UpdateLocalCharInfo();
        string first = _settings.GetString(ConfigSystem.ConfigType.CharacterInfo);
        Assert.StartsWith("{\"1|u1|3\":\"", first);
        // A second update finds the key "1|u1|3" and must keep its first value.
        _settings.UpdateLocalCharInfo();
        Assert.Equal(first, _settings.GetString(ConfigSystem.ConfigType.CharacterInfo));
    }

    [Fact]
    public void PacksAndUnpacks()
    {
        // Runs of seven equal bytes, which both packers can shorten to less than half.
        byte[] text = [.. Enumerable.Range(0, 5000).Select(static i => (byte)(i / 7))];
        foreach ((Func<byte[], byte[]> pack, Func<byte[], byte[]> unpack) in new (Func<byte[], byte[]>, Func<byte[], byte[]>)[]
            { (Compressor.Compress, Compressor.Decompress), (GZipCompressor.Compress, GZipCompressor.Decompress) })
        {
            byte[] packed = pack(text);
            Assert.True(packed.Length < text.Length / 2);
            Assert.Equal(text, unpack(packed));
            // Half a packet must throw; a silently shortened result would pass for real data.
            Assert.ThrowsAny<Exception>(() => unpack(packed[..(packed.Length / 2)]));
        }
    }
}
