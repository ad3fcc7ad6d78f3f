using System.Numerics;
using Client.Tests.city;
using Engine;
using Shared;
using Widgets;

namespace Client.Tests.country_war;

/// <summary>The screens of the country war before a real server; only the land itself is missing.</summary>
public abstract class WarMapTest : MainScreenTest
{
    protected const int Home = 3;
    protected const int Foreign = 28;

    private const int Bots = 160;

    protected static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    protected static List<string> Asked() => Texts().ConvertAll(static text =>
        text.Replace("[FFDB00]", "", StringComparison.Ordinal).Replace("[-]", "", StringComparison.Ordinal));

    protected void Enter(string phase)
    {
        Play("demo", Bots);
        Command("phase countries " + phase);

        // The town's screen asks once more after three seconds. Later that would tell the server that he has left the map.
        Tick(35);
        Look();
    }

    protected void Look()
    {
        // The test makes the scene itself.
        Game.m_bLoadingScene = true;
        Errors.Expect("[scene is loading]");
        War.ReqQueryInfo();
        Settle();
        Game.m_bLoadingScene = false;
        Manager.ClearUI();
    }

    protected UICupCountry OpenMap()
    {
        Enter("war");
        War.m_kCityBuildingList = CSVCupCountryCitys.Instance().m_kItems.Values.ToDictionary(static city => city.id,
            static city => War.getVector3(city.strShanzeiPos));
        War.InitCupCountryDictionary();
        Scenes.Destroy(City.Owner);
        Scenes.Destroy(Player.Owner);
        Scenes.Destroy(Camera.Main!.Owner);
        var camera = new SceneObject("Main Camera") { Tag = "MainCamera" }.Add<Camera>().Transform;
        camera.Position = new Vector3(290, 260, 180);
        camera.LookAt(new Vector3(290, 0, 380));
        var map = TVG.ResourceMgr.SyncLoadResource("Prefab/UI_CupCountry_Prefab", true, false)!.Get<UICupCountry>()!;
        map.Init();
        map.m_kMyInfoPanel.Get<UICupCountryMyInfo>()!.UpdatePlayerData();
        map.playOpenAniOfShowAllPanel();
        Settle();
        return map;
    }
}
