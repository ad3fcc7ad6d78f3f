using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>The whole map, with both sides' strength and the way back to the near view.</summary>
public class UIGuildWarGlobal : UIGuildWarView
{
    private const string Plate = "Tex_Name";
    private const string Held = "Held";

    /// <summary>The picture of the name at each place.</summary>
    private static readonly int[] _names = [0, 1, 2, 4, 3, 3, 5];

    [Layout] public SceneObject m_kBtnNormal;
    [Layout] public SceneObject m_kBtnQuit;
    [Layout] public UISprite m_kSlideBar;
    [Layout] public UILabel m_kGuildNameR;
    [Layout] public UILabel m_kGuildNameB;
    [Layout] public UIAtlasTypography m_kGuildScoreR;
    [Layout] public UIAtlasTypography m_kGuildScoreB;
    [Layout] public UILabel m_kGuildTroopR;
    [Layout] public UILabel m_kGuildTroopB;

    /// <summary>The names of both sides' buildings, each with a mark in its owner's colour.</summary>
    [Layout] public SceneObject[] m_kNameEnemy = [];
    [Layout] public SceneObject[] m_kNameMe = [];

    public string GetNameTex(int nIndex) =>
        _names.ElementAtOrDefault(nIndex) is > 0 and var name ? $"UI/_Word/icon_buildname0{name}_tex" : "";

    public void OnCalPoint() => WarScores.Show(m_kGuildScoreR, m_kGuildScoreB);

    public void OnBtnNormal(SceneObject go) => War.m_eCurrentView = EViewType.EVT_Normal;

    public void OnBtnQuit(SceneObject go) =>
        UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("UI_GuildWar_Quit"), Quit, null);

    public void Quit() => UIGuildWar.LeaveMap();

    protected override void OnFirstFrame()
    {
        (m_kGuildNameR.text, m_kGuildNameB.text) = (War.GetNameRed(), War.GetNameBlue());
        UIEventListener.Get(m_kBtnNormal).onClick = OnBtnNormal;
        UIEventListener.Get(m_kBtnQuit).onClick = OnBtnQuit;
        War.onBattlePointChangeEvt += OnCalPoint;
        for (var place = 1; place <= m_kNameEnemy.Length; place++)
        {
            Name(m_kNameEnemy[place - 1], place);
            Name(m_kNameMe[place - 1], place);
        }

        // Red stands on the left, as on the map.
        if (IsBlue)
        {
            foreach (var plate in m_kNameEnemy.Concat(m_kNameMe))
            {
                plate.Transform.LocalPosition *= new Vector3(-1, 1, 1);
            }
        }

        this.Watch(() => War.GetBattleDirty(), Redraw);
    }

    protected override void OnDestroyed() => War.onBattlePointChangeEvt -= OnCalPoint;

    private static bool IsBlue => War.GetMySide() == EGuildType.EGT_BLUE;

    private static void Mark(SceneObject plate, int building)
    {
        if (War.GetBuildingData(building) is { } held)
        {
            MotorTools.FindChild(plate, Held)
                ?.Get<UISprite>()?.color = held.m_iOwnerID == held.m_iIDRed ? CustomColor.Red : CustomColor.Blue;
        }
    }

    private void Redraw()
    {
        m_kSlideBar.Filled = WarScores.RedShare;
        OnCalPoint();
        m_kGuildTroopR.text = WarScores.Troops(EGuildType.EGT_RED);
        m_kGuildTroopB.text = WarScores.Troops(EGuildType.EGT_BLUE);
        for (var place = 1; place <= m_kNameEnemy.Length; place++)
        {
            var across = WarSystem.m_siCityCount + 1 - place;
            Mark(m_kNameMe[place - 1], IsBlue ? across : place);
            Mark(m_kNameEnemy[place - 1], IsBlue ? place : across);
        }
    }

    private void Name(SceneObject plate, int place) =>
        RenderUtility.LoadUITextureColored(MotorTools.FindChild(plate, Plate)?.Get<UIPicture>(), GetNameTex(place), true);
}
