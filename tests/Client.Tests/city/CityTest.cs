using System.Numerics;
using Client.Tests.ui;
using Engine;
using Shared;

namespace Client.Tests.city;

/// <summary>
/// A plaza with a well in its middle, on which the city component stands;
/// people and players are plain figures.
/// </summary>
public abstract class CityTest : WindowTest
{
    private const float Half = 80;

    protected CityTest()
    {
        CheckoutContent.Extend(static (path, kind) =>
            kind == typeof(Template) && CheckoutContent.Offers(path)
                ? new Template(new TemplateNode(path[(path.LastIndexOf('/') + 1)..]))
                : null);
        CityHelper.m_kNpcGo.Clear();
        CityHelper.mNpcConversationDic.Clear();
        CityHelper.m_dictCSVMap = null;
        CityPlayer.m_nCurConvNpcId = -1;
    }

    protected CityPlayer Player { get; private set; } = null!;

    protected City City { get; private set; } = null!;

    /// <summary>Makes the map and goes on until the player stands in it.</summary>
    protected void Enter(ELevel map)
    {
        Game.m_eCurScene = map;
        SYSSceneHelp.Instance().CurrentSceneName = SYSSceneHelp.Instance().GetSceneName(map)!;
        SceneObject ground = new("Ground") { Layer = (int)EnumDefines.ELayer.CityTerrainPick };
        BoxCollider floor = ground.Add<BoxCollider>();
        (floor.Size, floor.Centre) = (new Vector3(200, 0.2f, 200), new Vector3(0, -0.1f, 0));
        ground.SetActive(false);
        WalkArea area = ground.Add<WalkArea>();
        area.Outline = [new(-Half, -Half), new(Half, -Half), new(Half, Half), new(-Half, Half)];
        area.Blocks = [[new(-1, -1), new(1, -1), new(1, 1), new(-1, 1)]];
        ground.SetActive(true);
        new SceneObject("Main Camera") { Tag = "MainCamera" }.Add<Camera>();
        City = new SceneObject("City").Add<City>();
        Tick(3, 0.02f);
        Player = City.GetPlayer()!;
    }

    /// <summary>Touches the place on the screen where the point of the world is seen.</summary>
    protected static void Touch(Vector3 place)
    {
        Vector3 seen = Camera.Main!.WorldToScreen(place);
        Vector2 spot = new(seen.X, seen.Y);
        GameLoop.Input.Press(spot);
        Tick(1, 0.02f);
        GameLoop.Input.Release(spot);
        Tick(2, 0.02f);
    }
}
