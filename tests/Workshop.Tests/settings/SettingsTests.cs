using Xunit;

namespace Workshop.Tests.settings;

public sealed class SettingsTests
{
    private static readonly SettingsCheck _check = new();

    [Theory]
    [InlineData("[Arena]\nArenaCountPrice=200", null)]
    [InlineData("[Arena]\nAddCountTime=0", "AddCountTime must be a number from 1 to 1000000")]
    [InlineData("[Arena]\nAddCountTime = 60", "the game skips this line: write key=value, without spaces")]
    [InlineData("[Misc]\nGuessMode=1", null)]
    [InlineData("[Misc]\nGusesMode=1", "nothing uses Misc/GusesMode")]
    [InlineData("[Url]\nRegistrationRecord=the square", "the game skips this line: write key=value, without spaces")]
    [InlineData("[Url]\nRegistrationRecord=example.com", "RegistrationRecord must be an address")]
    [InlineData("[Task]\nstory_shop=99999", "story_shop: CSVStory has no 99999")]
    [InlineData("[GM]\nHeadPath=UI/Players/nobody", "HeadPath: there is no picture UI/Players/nobody")]
    [InlineData("[Statistics]\nSalt=", null)]
    [InlineData("[Statistics]\nSalt=pepper", "Salt is a secret, and belongs in content/settings/secrets.ini")]
    public void AnOperatorHearsWhatWouldHaveNoEffect(string lines, string? fault) => Assert.Equal(
        fault is null ? [] : [$"{SettingsMaker.Settings}:2: {fault}"], _check.Problems(SettingsMaker.Settings, lines.Split('\n')));

    [Fact]
    public void AnOperatorHearsWhatHoldsInTheGameAlone() => Assert.Equal(
        [
            $"{SettingsMaker.Settings}:2: note: the game reads Misc/GuessMode, but this build's server and content are made for 0",
            $"{SettingsMaker.Settings}:5: note: the game reads Chat/channels, but this build's server and content don't use it",
        ],
        _check.Notes(SettingsMaker.Settings, ["[Misc]", "GuessMode=1", "RegionID=0", "[Chat]", "channels=100|200", "diamonds="]));
}
