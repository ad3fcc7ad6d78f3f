using Shared;
using Xunit;

namespace Client.Tests.city;

public sealed class CityMusicTests : CityTest
{
    [Theory]
    [InlineData(ELevel.LVL_Town, "Audio/City/cityBG/city03")]
    [InlineData(ELevel.LVL_Jinzhou, "Audio/cityBG/city01")]
    [InlineData(ELevel.LVL_Junying, "Audio/City/cityBG/city02")]
    [InlineData(ELevel.LVL_Town_Night, "Audio/City/cityBG/night")]
    [InlineData(ELevel.LVL_Junying_Night, "Audio/City/cityBG/night")]
    public void A_city_has_its_own_music_and_the_night_another(ELevel level, string music)
    {
        Game.m_eCurScene = level;
        Assert.Equal(music, CityHelper.GetCityBgm(CityHelper.MusicOfTheHour(CityHelper.CurrentMap()))!.AudioPath);
    }
}
