using Engine;

namespace Client;

/// <summary>Offers a raid on a city.</summary>
public class UICupCountryHarassing : Component
{
    public void SetData(int nCityId, int nCSVID) => Unfinished.Request();
}
