using Engine;

namespace Client;

/// <summary>A gift box in the city.</summary>
public class CityGiftBoxItem : Component
{
    public void SetData(int nGiftID, int nMapId) => Unfinished.Request();
}
