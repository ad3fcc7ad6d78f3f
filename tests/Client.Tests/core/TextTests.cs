/*
 * Covers the text side of the client: the localisation table, number and amount formats, placement
 * texts, log levels, and names and voices from the CSV tables. ConstString.Initialise fills static
 * texts from a table, and the lookups after it read them, so tests that need texts load their own
 * first. The CSV test likewise writes rows straight into the singletons' m_kItems before it asks
 * for them.
 */
using Shared;
using Xunit;

namespace Client.Tests.core;

public sealed class TextTests : ClientTest
{
    /// <summary>
    /// Three header lines come first, then rows with a key in the second column and a text in the
    /// third. The rows cover a blank line, a row that is too short, a key with blanks round it, a
    /// quoted comma, the marker LOCAL_END in the first column and a repeated key.
    /// </summary>
    private const string Table = "a\nb\nc\r\n"
        + ",First, one \\n two\n"
        + "\n"
        + "short,row\n"
        + ", Spaced ,\"a, b\"\n"
        + "LOCAL_END,Last,early\n"
        + ",First,again\n"
        + ",Late,{0} of {1}\n";

    [Fact]
    public void TheEarlyPassEndsAtItsMarker()
    {
        Errors.Expect("duplicated key:First");
        ConstString.Initialise(Table, true);
        // The marker's own row is still read, hence "early", while Late behind it is unknown. Keys
        // are trimmed, but a text keeps its leading blank and turns a written \n into a line
        // break.
        Assert.Equal((" one \n two", "a, b", "early", ""),
            (ConstString.Lan("First"), ConstString.Lan("Spaced"), ConstString.Lan("Last"), ConstString.Lan("Late")));

        ConstString.Initialise(Table, false);
        Assert.Equal("2 of 3", ConstString.LanFormat("Late", 2, 3));
        // Of two rows with the same key the first one counts, and the second is logged.
        Assert.Equal(" one \n two", ConstString.Lan("First"));
        Assert.Contains("Utf8 strings duplicated key:First", Logs);
    }

    [Fact]
    public void NamesFollowTheLanguageOfTheGame()
    {
        ConstString.Initialise("a\nb\nc\n,LevelGod,Legend\n", false);
        Assert.Equal("Legend", UTF8String.ms_strAdvLevel[2]);
        ConstString.Initialise("a\nb\nc\n,LevelGod,神\n", false);
        // The lists are filled anew by each load; appending would leave more than 3 names after
        // the second one.
        Assert.Equal(("神", 3, 4),
            (UTF8String.ms_strAdvLevel[2], UTF8String.ms_strAdvLevel.Count, UTF8String.ms_strSacrAdvLevel.Count));
    }

    [Fact]
    public void MissingTextsAreShownToDevelopersOnly()
    {
        Errors.Expect("duplicated key:First");
        ConstString.Initialise(Table, false);
        // A missing text stays empty even when a message is asked for, until BeConnectLan is set.
        Assert.Equal(("EmptyKey", ""), (ConstString.Lan(null, true), ConstString.Lan("None", true)));
        SYSServerSystem.Instance().BeConnectLan = true;
        Assert.Equal(("utf8 not found:None", ""), (ConstString.Lan("None", true), ConstString.Lan("None")));
    }

    [Theory]
    [InlineData(99999, "99999")]
    [InlineData(100000, "100k")]
    [InlineData(123456789, "123m")]
    [InlineData(250000000000, "250g")]
    public void ShortensNumbers(long number, string text) => Assert.Equal(text, StringHelper.NumberShorthand(number));

    /// <summary>
    /// In a text 128,500 is still written out, but on pictures it shrinks to 128k; the half
    /// thousand is dropped, not rounded up to 129k.
    /// </summary>
    [Theory]
    [InlineData(2400, "2,400", "x2,400")]
    [InlineData(128500, "128,500", "x128k")]
    [InlineData(12850000, "12,850k", "x12,850k")]
    public void AnAmountIsShortOnlyWhereItIsLong(long number, string inTexts, string onPictures) =>
        Assert.Equal((inTexts, onPictures), (StringHelper.Amount(number), StringHelper.Times(number)));

    /// <summary>
    /// A bare number gets thousands separators, "D" writes it without them, and "one|many" picks
    /// its word by the number.
    /// </summary>
    [Theory]
    [InlineData("{0} {0:point|points}", 1, "1 point")]
    [InlineData("{0} {0:point|points}", 128500, "128,500 points")]
    [InlineData("Room {0:D}", 9999, "Room 9999")]
    [InlineData("{0:0.#}%", 2.50, "2.5%")]
    public void FillsNumbersIntoTexts(string text, object number, string filled) =>
        Assert.Equal(filled, StringHelper.SafeStringFormat(text, number));

    [Fact]
    public void PlacesObjectsByText()
    {
        Errors.Expect("args count:1");
        Engine.Transform place = new Engine.SceneObject("x").Transform;
        place.LocalScale = new(3, 3, 3);
        // Only position and rotation are named, so the scale of 3 must survive.
        StringHelper.SetTransform(place, "lp(1#2.5#-3) lr(0#90#0)");
        Assert.Equal((new(1, 2.5f, -3), new(3, 3, 3)), (place.LocalPosition, place.LocalScale));
        Assert.Equal(90, place.LocalEuler.Y, 0.01);
        Assert.False(StringHelper.String2Position("ps(1#x#3)", out _));
        // With fewer arguments than places the text comes back unfilled and an error is logged.
        Assert.Equal("{0} {1}", StringHelper.SafeStringFormat("{0} {1}", 1));
    }

    [Fact]
    public void LogsAsFarAsTheLevelGoes()
    {
        Errors.Expect("c");
        // The level lets its own kind and more serious ones through, so the plain message is lost.
        DebugEx.SetLogLevel((int)DebugEx.LogType.Warning);
        DebugEx.Log("a");
        DebugEx.LogWarning("b");
        DebugEx.LogError("c");
        Assert.Equal(["b", "c"], Logs);
    }

    [Fact]
    public void TurnsEscapesOfLowerCaseDigitsAlone() => Assert.Equal("中 \\u4E2D", Utility.HexNumber2Unicode("\\u4e2d \\u4E2D"));

    [Fact]
    public void LooksUpWarriorsByTheirIds()
    {
        // ID 12 exists only as a card, 10000 only as a level warrior, and 9999 in neither table,
        // which gives the fallbacks.
        CSVCard.Instance().m_kItems[12] = new() { id = 12, strName = "card", strSprite = "small", strRageVoice = "rage" };
        CSVLevelWarriors.Instance().m_kItems[10000] = new() { id = 10000, strName = "warrior", strSkillVoice = "shout" };
        CSVPassiveSkill.Instance().m_kItems[7] = new() { id = 7, nType = 3 };
        Assert.Equal(("card", "warrior", "none", "None"), (
            CSVUtility.GetWarriorName(12), CSVUtility.GetWarriorName(10000), CSVUtility.GetWarriorName(9999),
            CSVUtility.GetWarriorDeathVoice(9999)));
        // A card chooses its voice by skill type and has none for 9; the level warrior gives its
        // one voice for 9 too.
        Assert.Equal(("rage", "None", "shout"), (
            CSVUtility.GetWarriorSkillCastVoice(12, SkillType.RageSkill), CSVUtility.GetWarriorSkillCastVoice(12, (SkillType)9),
            CSVUtility.GetWarriorSkillCastVoice(10000, (SkillType)9)));
        // "x" is no number and 5 has no row, yet both are passed over until 7 matches with type 3.
        Assert.True(CSVUtility.HasPassive((EPassiveSkill)3, "x|5|7"));
        Assert.False(CSVUtility.HasPassive((EPassiveSkill)4, "7"));
        Assert.False(CSVUtility.HasPassive((EPassiveSkill)3, null));
    }

    [Fact]
    public void NamesLoseWhatTheChannelCantShow()
    {
        Assert.Equal(("abcdef...", "abcdefghi"), (CSVUtility.TruncName("abcdefghi", 6), CSVUtility.TruncName("abcdefghi", 9)));
        SdkInterface sdk = new();
        sdk.Data.ChannelType = 1002;
        Game.Use(sdk);
        // On this channel the blank, 中 and the dash are dropped from the mixed name, while 霍烈
        // stays whole.
        Assert.Equal(("a한1", "霍烈"), (CSVUtility.TruncName("a 中한-1", 6), CSVUtility.TruncName("霍烈", 6)));
    }
}
