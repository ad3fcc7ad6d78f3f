using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>One city of the world boss: who defends it, what is left of it, and the way to attack it.</summary>
public class UIGlobalBossCityInfo : Component
{
    [Layout] public SceneObject m_kCloseBg;
    [Layout] public SceneObject m_kCityLevel;
    [Layout] public UILabel m_kTitle;
    [Layout] public UILabel m_kCityNameAndState;
    [Layout] public UILabel m_kWarriorName;
    [Layout] public UILabel m_kCityBlood;
    [Layout] public UILabel m_kCityBuff;
    [Layout] public UILabel m_kMykillNum;
    [Layout] public UILabel m_kCost;
    [Layout] public UILabel m_kMaxKillPlayerName;
    [Layout] public UILabel m_kMaxKillPlayerServer;
    [Layout] public UILabel m_kMaxKillNum;
    [Layout] public UIPicture m_kWarrior;
    [Layout] public UIPicture m_kCostIcon;
    [Layout] public UIPicture m_kPlayerIconBorder;
    [Layout] public UIPicture m_kPlayerIcon;
    [Layout] public UIPicture m_kPlayerIconBg;
    [Layout] public SceneObject m_kChallengeBt;

    private const string Ours = "[3ad534]", Theirs = "[c02a2a]";
    private const string MayAttack = "ButtonYellowBg03_Tex", MayNot = "ButtonYellowBg03_off_Tex";
    private const int Frames = 2;

    private int m_nCityId;

    private static SYSGlobalBossSystem Boss => SYSGlobalBossSystem.Instance();

    private static SYSPlayerAvatarIconSystem Avatars => SYSPlayerAvatarIconSystem.Instance();

    public void ShowInfo(CSVGlobalBossCity.Item row)
    {
        Owner.SetActive(true);
        m_nCityId = row.id;
        // The awards count cities alone.
        m_kTitle.text = ConstString.Lan(row.Counts ? "Boss_City" : "Boss_Outpost");
        m_kCityLevel.SetActive(row.nCityType == CSVGlobalBossCity.Town);
        m_kWarriorName.text = ConstString.Lan("UI_CityWarrior") + row.strName;
        Load(m_kWarrior, row.strPicture);
        m_kCost.text = $"X{row.nCost}";
        Load(m_kCostIcon, SYSInfoSystem.Instance().GetCSVResourcesItem((int)ERewardType.RG_NORMAL,
            (int)ENormalRewardType.RNT_GLOBALBOSS_ZHANLING)?.strIconSmall ?? "");
        var state = Boss.GetCityInfoById(row.id);
        ShowState(row, state);
        ShowDefence(row, state);
        ShowChampion(state.player_data);
    }

    /// <summary>Shows a fresh state of the city that is looked at.</summary>
    public void RefreshData(CSVGlobalBossCity.Item row)
    {
        if (m_nCityId != row.id || !Owner.Active)
        {
            return;
        }

        var state = Boss.GetCityInfoById(row.id);
        ShowState(row, state);
        if (IsKnown(state))
        {
            // It may have been locked until now, and said so.
            ShowDefence(row, state);
        }
    }

    public void OnClickChallenge(SceneObject go)
    {
        if (CSVGlobalBossCity.Instance().GetItem(m_nCityId) is not { } city)
        {
            return;
        }

        if (Boss.ZhanLingCount < city.nCost)
        {
            SYSInfoSystem.ToastKey("UI_GlobalBoss_ZhanLingNotEnough");
        }
        else if (!Boss.AttackIsOpen())
        {
            SYSInfoSystem.ToastKey("UI_GlobalBossAttackIsClose");
        }
        else if (!SYSBuzhen.Instance().AsksBeforeOther(() => OnClickChallenge(go)))
        {
            SYSBuzhen.Instance().EnterBuzhenScene(EBattleType.EBT_GLOBALBOSS_PVE, city.nLevel, false, false, false, 0);
            Boss.m_kAttackCityId = m_nCityId;
        }
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kCloseBg).onClick = OnClickCloseBt;
        UIEventListener.Get(m_kChallengeBt).onClick = OnClickChallenge;
        Load(m_kPlayerIconBg, "UI/Main/Bg_OutlineBorder00_Tex");
    }

    protected void OnClickCloseBt(SceneObject go) => Owner.SetActive(false);

    private static void Load(UIPicture picture, string path) => RenderUtility.LoadUITextureColored(picture, path, true);

    private static bool IsKnown(GlobalBossCity state) => state.bcanattack || state.nistate == CSVGlobalBossCity.Held;

    private static string Defence(CSVGlobalBossCity.Item row, GlobalBossCity state) =>
        $"{ConstString.Lan("UI_CityBlood")}\n" +
        $"{StringHelper.NumberShorthand((long)state.dnowhp)}/{StringHelper.NumberShorthand((long)row.dCityHP)}";

    private void ShowState(CSVGlobalBossCity.Item row, GlobalBossCity state)
    {
        m_kCityNameAndState.text = state.nistate switch
        {
            CSVGlobalBossCity.Held => Ours + row.strCityName + ConstString.Lan("UI_GlobalBossCityState3"),
            CSVGlobalBossCity.Open => Theirs + row.strCityName + ConstString.Lan("UI_GlobalBossCityState2"),
            CSVGlobalBossCity.Locked => Theirs + row.strCityName + ConstString.Lan("UI_GlobalBossCityState1"),
            _ => m_kCityNameAndState.text,
        };
        m_kChallengeBt.SetActive(state.bcanattack);
        if (state.bcanattack && m_kChallengeBt.Get<UISprite>() is { } face)
        {
            face.Sprite = Boss.AttackIsOpen() ? MayAttack : MayNot;
        }
    }

    private void ShowDefence(CSVGlobalBossCity.Item row, GlobalBossCity state)
    {
        var buff = Boss.CityHaveBuff(row) ? $"{ConstString.Lan("UI_HoldBuff")}\n{row.sCityBuffDesc}" : "";
        (m_kCityBlood.text, m_kCityBuff.text) = IsKnown(state)
            ? (Defence(row, state), buff)
            : (ConstString.Lan("UI_CityBloodUnknown"), buff.Length > 0 ? buff : ConstString.Lan("UI_CityCantAttack"));
    }

    // Who has done most to the city, and what the player did.
    private void ShowChampion(GameEvent? data)
    {
        var damages = data?.uint64param ?? [];
        m_kMykillNum.text = ConstString.Lan("UI_MyKill")
            + (damages is [_, var own, ..] ? $"{own:N0}" : "0");
        m_kMaxKillPlayerName.text = data?.strparam is [var name, ..] ? name : ConstString.Lan("UI_GlobalBoss_NoMaxKill");
        m_kMaxKillNum.text = damages is [var most, ..]
            ? ConstString.Lan("UI_PlayerKill") + $"{most:N0}"
            : "";
        var isKnown = data?.uintparam is { Count: >= 4 };
        m_kPlayerIconBorder.Owner.SetActive(isKnown);
        m_kPlayerIcon.Owner.SetActive(isKnown);
        m_kMaxKillPlayerServer.text = "";
        if (data?.uintparam is [var server, var icon, var kind, var frame, ..])
        {
            m_kMaxKillPlayerServer.text = ConstString.Lan("UI_PlayerServer")
                + SYSInfoSystem.Instance().GetAllRegionServerName((int)server);
            Load(m_kPlayerIconBorder, Avatars.GetAvatarTex(frame != 0 ? (int)frame : Avatars.GetAvatarCsvIdByIndex(Frames,
                SYSPlayerAvatarIconSystem.DEFULT_FRAME_INDEX)));
            Load(m_kPlayerIcon, Avatars.GetAvatarIconTex((int)kind, (int)icon));
            RenderUtility.LoadUITextureMaterial(m_kPlayerIcon,
                RenderUtility.MATERIALTYPE.MT_UNLIT_TRANSPARENT_COLORED_ALHPA_CLIP);
        }
    }
}
