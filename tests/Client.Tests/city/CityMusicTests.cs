using Client.Tests.ui;
using Engine;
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

    [Fact]
    public void TwoPiecesTakeTurnsAndEachVisitBeginsWithTheOther()
    {
        CheckoutContent.Extend(static (path, kind) => kind == typeof(SoundClip) ? new SoundClip(new byte[] { 1 }, 10) { Name = path } : null);
        Enter(ELevel.LVL_Jinzhou);
        var first = Playing();
        Tick(60, 0.1f);
        Assert.Equal(first, Playing());
        Tick(60, 0.1f);
        var second = Playing();
        Assert.NotEqual(first, second);

        // A window with music of its own.
        AudioPlayer.Stop(AUDIO_TYPE.AT_SCENE_BGM);
        AudioPlayer.Resume(AUDIO_TYPE.AT_SCENE_BGM);
        Tick(3);
        Assert.Equal(first, Playing());
        CityHelper.PlayNextPiece(CityHelper.CurrentMap());
        Assert.Equal(second, Playing());

        static string? Playing() => AudioPlayer.Instance().Owner.GetAllBelow<SoundSource>().Single(static source => source.IsPlaying).Clip?.Name;
    }
}
