namespace Battle;

public sealed partial class CardBattle
{
    private static readonly WeatherRow _clear = new();

    private WeatherRow _weather = _clear;
    private List<WeatherSpell> _spells = [];
    private int _spell;
    private int _spellEnd;
    private int _skillWeatherEnd;

    /// <summary>The current weather; 0 is clear.</summary>
    public int WeatherId { get; private set; }

    private void StartWeather()
    {
        if (_rules.WeatherPools.TryGetValue(WeatherPool, out var spells) && spells.Count > 0)
        {
            _spells = spells;
            _spell = _random.Below(spells.Count);
            _spellEnd = spells[_spell].Rounds;
            SetWeather(spells[_spell].Weather);
        }
    }

    private void ChangeWeather()
    {
        var changed = false;
        if (_spells.Count > 0 && Round > _spellEnd)
        {
            _spell = (_spell + 1) % _spells.Count;
            _spellEnd = Round - 1 + _spells[_spell].Rounds;
            changed = true;
        }

        // Weather that a skill brought takes the place of the pool's until it ends.
        if (_skillWeatherEnd > 0 ? Round >= _skillWeatherEnd : changed)
        {
            _skillWeatherEnd = 0;
            SetWeather(_spells.Count > 0 ? _spells[_spell].Weather : 0);
        }
    }

    private void BringWeather(int weather, int rounds)
    {
        _skillWeatherEnd = Round + rounds;
        SetWeather(weather);
    }

    private void SetWeather(int id)
    {
        if (id != WeatherId)
        {
            WeatherId = id;
            _weather = _rules.Weathers.GetValueOrDefault(id, _clear);
            _traitsChanged = true;
        }
    }
}
