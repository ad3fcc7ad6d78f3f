/*
 * Keeps two stored choices of the server list, the platform area and the time zone. A new area is
 * saved and takes effect at once, by filtering the servers again and redrawing them. A new zone is
 * only remembered in eNewType until the player confirms; then it is saved and the game is asked to
 * quit. The boxes at the bottom are placed again on each refresh of the server data.
 */
using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>The choice of platform area, which the stored setting makes alone, and of the time zone in the US edition.</summary>
public partial class UIServerList
{
    private const string Button = "button_1";
    private const string PressedButton = "button_2";

    [Layout] public SceneObject m_kObjSelectTimeZone;
    [Layout] public SceneObject m_kBtnChangeZone01;
    [Layout] public SceneObject m_kBtnChangeZone02;
    [Layout] public UISprite m_kSprZone01;
    [Layout] public UISprite m_kSprZone02;
    [Layout] public SceneObject m_kBtnPlatformTabBase;
    [Layout] public SceneObject m_kBtnPlatformTabUniversal;
    [Layout] public SceneObject m_kBtnPlatformTabAndroid;
    [Layout] public SceneObject m_kBtnPlatformTabIOS;
    [Layout] public SceneObject m_kBtnPlatformTabTencent;
    [Layout] public UILabel m_kPlatformLabelUniversal;
    [Layout] public UILabel m_kPlatformLabelAndroid;
    [Layout] public UILabel m_kPlatformLabelIOS;
    [Layout] public UILabel m_kPlatformLabelTencent;

    private EPlatformLabelType m_ePlatformLabelType;
    private ETimeZone m_eZoneType;
    private ETimeZone eNewType;

    private static EPlatformLabelType StoredPlatform =>
        (EPlatformLabelType)ConfigSystem.Instance().GetInt(ConfigSystem.ConfigType.Login_PlatformAreaID);

    // In the order of their areas.
    private (SceneObject? Tab, UILabel? Label)[] PlatformTabs =>
    [
        (m_kBtnPlatformTabUniversal, m_kPlatformLabelUniversal),
        (m_kBtnPlatformTabAndroid, m_kPlatformLabelAndroid),
        (m_kBtnPlatformTabIOS, m_kPlatformLabelIOS),
        (m_kBtnPlatformTabTencent, m_kPlatformLabelTencent),
    ];

    public bool ShowPlatformBt() => false;

    public string GetPlatformAreaSuffix(EPlatformLabelType type) => "";

    /// <summary>
    /// In review each server counts as area 0, and otherwise so does a server missing from the map.
    /// </summary>
    public int _GetServerPlatformAreaId(string id) => m_isReview ? 0 : m_kServerPlatformAreaId.GetValueOrDefault(id);

    /// <summary>
    /// A tab's index in PlatformTabs is cast to its area, so the order there must follow the enum;
    /// an object that is no tab gives -1, raised to the first area.
    /// </summary>
    public void OnPlatformTabBtnSelect(SceneObject go) =>
        OnPlatformTabBtnSelect((EPlatformLabelType)Math.Max(Array.FindIndex(PlatformTabs, tab => tab.Tab == go), 0));

    public void OnPlatformTabBtnSelect(EPlatformLabelType type)
    {
        type = m_isReview ? EPlatformLabelType.Universal : type;
        // Only a change saves and reloads. The field is set first because RefreshServerData
        // filters by it, and the areas must be rebuilt before RefreshServerUI draws them.
        if (type != m_ePlatformLabelType)
        {
            m_ePlatformLabelType = type;
            ConfigSystem.Instance().SetInt(ConfigSystem.ConfigType.Login_PlatformAreaID, (int)type);
            RefreshServerData();
            RefreshServerUI(0);
        }

        // This runs without a change too: InitUI passes the current area just to get the tabs
        // coloured.
        for (var i = 0; i < PlatformTabs.Length; i++)
        {
            PlatformTabs[i].Tab!.SetActive(!m_isReview);
            PlatformTabs[i].Label!.color = i == (int)type ? Color.Yellow : Color.White;
        }
    }

    public void OnChangeTimeZone(SceneObject go)
    {
        var wanted = go == m_kBtnChangeZone01 ? ETimeZone.ETZ_Europe : ETimeZone.ETZ_Unit;
        if (wanted != m_eZoneType)
        {
            // m_eZoneType keeps the zone in force, so after a refusal the same button asks again.
            eNewType = wanted;
            UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("Login_AskTimeZone"), OnConfirmChangeZone, OnCloseAskUI);
        }
    }

    /// <summary>The new zone counts from the next start.</summary>
    public void OnConfirmChangeZone()
    {
        ConfigSystem.Instance().SetInt(ConfigSystem.ConfigType.TimeZone, (int)eNewType);
        Game.Instance()!.OnRequestQuitGame();
    }

    public void OnCloseAskUI() => UIManager.Instance().OnCloseConfirmAskUI();

    private void PlaceBottomBoxes()
    {
        var hasZones = Game.Instance()!.IsDLXsdktype();
        m_kObjSelectTimeZone.SetActive(hasZones);
        // With zones the two boxes stand side by side, at x 195 and -195; without them the new
        // server's box moves to the middle.
        m_kObjNewServer.Transform.LocalPosition = new Vector3(hasZones ? BesideTimeZone : 0, BottomBoxesY, 0);
        if (hasZones)
        {
            m_kObjSelectTimeZone.Transform.LocalPosition = new Vector3(-BesideTimeZone, BottomBoxesY, 0);
            // Each data refresh comes through here, so the handler is assigned rather than added;
            // with += one click would call it several times.
            UIEventListener.Get(m_kBtnChangeZone01).onClick = OnChangeTimeZone;
            UIEventListener.Get(m_kBtnChangeZone02).onClick = OnChangeTimeZone;
        }
    }

    private void ShowTimeZone()
    {
        // With the default zone neither button is marked, and both sprites stay as they are.
        if (m_eZoneType != ETimeZone.ETZ_Default)
        {
            var isUnit = m_eZoneType == ETimeZone.ETZ_Unit;
            m_kSprZone01.Sprite = isUnit ? Button : PressedButton;
            m_kSprZone02.Sprite = isUnit ? PressedButton : Button;
        }
    }
}
