using System.Collections;
using System.Text.Json;
using Engine;
using Shared;
using TVG;
using Widgets;

namespace Client;

// Whom the player's warrior has met, told before the fight is shown.
public partial class UIGuildWar
{
    public const int ms_nMaxWJCount = 5;

    private const string MeetEnemy = "Fx/Ghz/Fx_yudi_001";
    private const string BonusColour = "[FFA17C]";
    private const string NameColour = "[ADF9D4]";
    private const string PowerColour = "[FEDC6F]";
    private const float MeetingTakes = 2;
    private const float Countdown = 5;
    private const float Grace = 3;
    private const float InFront = -5;
    private const int MeetingDepth = 60;

    [Layout] public SceneObject m_kPanelFindTarget;
    [Layout] public UILabel[] m_kLabWuJiang = [];
    [Layout] public SceneObject[] m_kWujiangItems = [];
    [Layout] public UILabel m_kTargetName;
    [Layout] public UILabel m_kTargetZhanliLevel;
    [Layout] public UILabel m_kTargetTired;
    [Layout] public UILabel m_kCountdown;
    [Layout(Optional = true)] public UILabel? m_kTargetTitleLab;
    [Layout(Optional = true)] public UILabel? m_kTargetTitleBuffLab;

    public readonly UIPortraitById?[] m_kHeadItems = new UIPortraitById?[ms_nMaxWJCount];

    /// <summary>The generals of the one who was met, by their cards.</summary>
    public readonly List<int> m_lTargetWarriors = [];

    public float m_fFightTime;
    public SceneObject? m_kOBJMeetEnemyFX;

    /// <summary>The player's warrior has met somebody; the fight follows by itself.</summary>
    /// <param name="tired">How tired the other is, which earns more.</param>
    public void DisplayBattle(string battleid, string targetname, int tired)
    {
        if (Owner.ActiveInScene)
        {
            RunRoutine(Meet(battleid, targetname, tired));
        }
    }

    public void SetTargetPlayerTitle(int titleID) => ShowTitle(titleID, m_kTargetTitleLab, m_kTargetTitleBuffLab);

    /// <summary>What a building calls its holders, and all that the title brings.</summary>
    internal static void ShowTitle(int titleID, UILabel? name, UILabel? bonuses)
    {
        var title = CSVGuildWarTitle.Instance().GetItem(titleID);
        var none = ConstString.Lan("UI_CupCountry_OutOfRank");
        name.OrNull()?.text = ConstString.Lan("UI_GuildWar_GetTitle") + (title?.strTitleName ?? none);
        bonuses.OrNull()?.text = ConstString.Lan("UI_GuildWar_TitleBuff")
            + (title?.strBuffDesc.Replace("|", ConstString.Lan("UI_Tip_And"), StringComparison.Ordinal) ?? none);
    }

    private static string Coloured(string colour, string text) => $"{colour}{text}[-]";

    private void LoadMeeting()
    {
        m_kOBJMeetEnemyFX = m_kOBJMeetEnemyFX.OrNull()
            ?? UIEffects.Add(m_kPanelFindTarget.Transform.Parent!.Owner, MeetEnemy, MeetingDepth);
        m_kOBJMeetEnemyFX.OrNull()?.SetActive(false);
    }

    private IEnumerator Meet(string battle, string name, int tired)
    {
        LoadMeeting();
        if (m_kOBJMeetEnemyFX.OrNull() is { } flash)
        {
            PlayOnce("Meet");
            flash.SetActive(true);
            flash.Transform.LocalPosition = flash.Transform.LocalPosition with { Z = InFront };
        }

        yield return new WaitSeconds(MeetingTakes);
        m_kOBJMeetEnemyFX.OrNull()?.SetActive(false);
        if (War.GetIDWin() != 0)
        {
            yield break;
        }

        m_kPanelFindTarget.SetActive(true);
        var bonus = War.GetExtraReward(tired);
        m_kTargetTired.text = ConstString.Lan("UI_GuildRewardExtra") + Coloured(BonusColour,
            ConstString.LanFormat(War.isInGuildBattle ? "UI_GuildRewardGongxian" : "UI_GuildRewardRongyu", bonus));
        m_kTargetTired.Owner.SetActive(bonus != 0);
        m_kTargetName.text = Coloured(NameColour, name);
        m_fFightTime = FrameTime.Now;
        (War.m_bFighting, War.m_sDefeatEnemy, War.m_iUsedBefore) = (true, name, War.GetMyBattleCount());
        RunRoutine(GetBattleAbs(battle));
        RunRoutine(CountDown());
    }

    private IEnumerator CountDown()
    {
        while (FrameTime.Now - m_fFightTime < Countdown)
        {
            m_kCountdown.text = ConstString.LanFormat("UI_ConquereTime", (int)(Countdown + m_fFightTime - FrameTime.Now));
            yield return null;
        }

        // The fight takes the map away. A player who is still here then sees none, because its record couldn't be had.
        yield return new WaitSeconds(Grace);
        m_kPanelFindTarget.SetActive(false);
        War.ForgetFight();
    }

    /// <summary>The server's summary of the fight tells who the other is; without one the panel goes.</summary>
    private IEnumerator GetBattleAbs(string battle)
    {
        for (var place = 0; place < ms_nMaxWJCount; place++)
        {
            m_kHeadItems[place] = m_kHeadItems[place].OrNull()
                ?? UICardFactory.GetUIPortraitById().PlaceUnder(m_kWujiangItems[place]);
            m_kHeadItems[place]?.Owner.SetActive(true);
            m_kWujiangItems[place].SetActive(false);
        }

        var form = new WebForm()
            .Add(CSVUtility.GetUrlParamName(EUrlParamType.EUPT_Method),
                CSVUtility.GetPhpMethodName(EUrlMethodType.EUMT_GETBRECORDABS))
            .Add(CSVUtility.GetUrlParamName(EUrlParamType.EUPT_Battleid), battle);
        using var request = new HttpRequest(UT_IniConfigSystem.Instance().GetUrl("BattleRecordUrl"),
            HttpRequest.RequestMethod.POST, form, (int)Countdown);
        yield return request.Send();
        using var summary = request.Success ? JsonText.ParseObject(request.Text ?? "") : null;
        if (summary is null)
        {
            m_kPanelFindTarget.SetActive(false);
        }
        else
        {
            ShowOpponent(summary.RootElement);
        }
    }

    private void ShowOpponent(JsonElement summary)
    {
        string Of(string key) => JsonText.Of(summary, key);
        var side = CellNumbers.Read(Of("apid")) == (int)PlayerData.Instance().GetPlayerID() ? "d" : "a";
        var warrior = War.GetWarriorData(CellNumbers.Read(Of(side + "pid")));
        SetTargetPlayerTitle(warrior?.m_iTitleID ?? 0);
        var level = SYSInfoSystem.Instance().GetZhanliLevel(warrior?.m_iFighting ?? CellNumbers.Read(Of(side + "zhanli")));
        m_kTargetZhanliLevel.text = ConstString.Lan("UI_Arena_Adv_BattalLevel_Title")
            + Coloured(PowerColour, CSVZhanliLevel.Instance().GetItem(level)?.strTitle ?? "");

        m_lTargetWarriors.Clear();
        m_lTargetWarriors.AddRange(CellNumbers.All(Of(side + "csvid"), ' '));
        var skins = CellNumbers.All(Of(side + "cardskinid"), ' ');
        for (var place = 0; place < Math.Min(ms_nMaxWJCount, m_lTargetWarriors.Count); place++)
        {
            m_kWujiangItems[place].SetActive(true);
            m_kHeadItems[place]?.SetId(m_lTargetWarriors[place], 0, null, skins.At(place));
            m_kLabWuJiang[place].text = CSVUtility.GetWarriorName(m_lTargetWarriors[place]);
        }
    }
}
