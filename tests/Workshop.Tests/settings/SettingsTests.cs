using Xunit;

namespace Workshop.Tests.settings;

public sealed class SettingsTests
{
    private static readonly SettingsCheck _check = new();

    [Theory]
    [InlineData("[Arena]\nArenaCountPrice=200", null)]
    [InlineData("[Arena]\nAddCountTime=0", "AddCountTime must be a number from 1 to 1000000")]
    [InlineData("[Arena]\nAddCountTime = 60", "the game skips this line: it reads key=value, without blanks")]
    [InlineData("[Misc]\nInitMovie=Video/Opening", "nothing goes by Misc/InitMovie")]
    [InlineData("[Url]\nRegistrationRecord=the square", "the game skips this line: it reads key=value, without blanks")]
    [InlineData("[Url]\nRegistrationRecord=example.com", "RegistrationRecord must be an address")]
    [InlineData("[Task]\nstory_shop=99999", "story_shop: CSVStory has no 99999")]
    [InlineData("[GM]\nHeadPath=UI/Players/nobody", "HeadPath: there is no picture UI/Players/nobody")]
    [InlineData("[Statistics]\nSalt=", null)]
    [InlineData("[Statistics]\nSalt=pepper", "Salt is a secret, and belongs into content/settings/secrets.ini")]
    public void AnOperatorHearsWhatWouldHaveNoEffect(string lines, string? fault) => Assert.Equal(
        fault is null ? [] : [$"{SettingsMaker.Settings}:2: {fault}"], _check.Problems(SettingsMaker.Settings, lines.Split('\n')));
}
