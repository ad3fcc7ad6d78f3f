using Engine;
using Shared;
using Xunit;

namespace Client.Tests.city;

public sealed class CityMusicTests : CityTest
{
    [Theory]
    [InlineData(ELevel.LVL_Town, "Audio/City/cityBG/city03")]
    [InlineData(ELevel.LVL_Jinzhou, "Audio/cityBG/city01")]
    [InlineData(ELevel.LVL_Junying_Night, "Audio/City/cityBG/city02")]
    public void A_city_has_its_own_music_by_day_and_by_night(ELevel level, string music)
    {
        Game.m_eCurScene = level;
        Assert.Equal(music, CityHelper.GetCityBgm(CityHelper.CurrentMap())!.AudioPath);
    }
}
