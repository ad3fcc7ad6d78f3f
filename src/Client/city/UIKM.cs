using Engine;
using Shared;

namespace Client;

/// <summary>Lanterns that rise over the city on holidays.</summary>
public class UIKM : Component
{
    [Layout] public SceneObject[] m_kItems = [];

    private const int Kinds = 2;
    private const float Speed = 0.3f;

    public void instanceKM()
    {
        if (CSVHoliday.Instance().GetItem(1) is not { } holiday)
        {
            return;
        }

        (string[] maps, string[] counts, string[] heights) =
            (holiday.nKMScenceID.Split('|'), holiday.nKMnum.Split('|'), holiday.nKMHight.Split('|'));
        int at = Array.LastIndexOf(maps, $"{CityHelper.CurrentMap()}");
        if (at < 0 || at >= counts.Length || at >= heights.Length || !int.TryParse(counts[at], out int count)
            || !int.TryParse(heights[at], out int height))
        {
            return;
        }

        for (int i = 0; i < count; i++)
        {
            SceneObject lantern = Scenes.Copy(m_kItems[Chance.Range(0, Kinds)], Transform);
            lantern.SetActive(true);
            if (lantern.Get<KMMoving>() is { } moving)
            {
                moving.targetHigth = height;
                moving.speed = Speed;
                moving.initPos();
            }
        }
    }

    protected override void OnFirstFrame()
    {
        Array.ForEach(m_kItems, static i => i.SetActive(false));
        instanceKM();
    }
}
