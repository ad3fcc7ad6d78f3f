using Engine;
using Shared;

namespace Client;

/// <summary>Shows the weather that the rules have.</summary>
public class BattleWeatherManager : Component
{
    private int m_nWeatherID;

    protected override void OnEveryFrame()
    {
        var id = LogicDllInterface.GetWeatherID();
        if (id == m_nWeatherID || Battlefield.Current.OrNull()?.WeatherMgr is not { } sky)
        {
            return;
        }

        m_nWeatherID = id;
        if (id == 0)
        {
            sky.Play(WeatherManager.WeatherType.None, "");
        }
        else if (CSVBattleWeather.Instance().GetItem(id) is { } weather)
        {
            var sound = CSVWeatherAudio.Instance().m_kItems.Values.LastOrDefault(row =>
                row.nType == weather.nType && row.nLevel == weather.nLevel);
            sky.Play((WeatherManager.WeatherType)weather.nType, sound?.strAudio ?? "");
        }
    }
}
