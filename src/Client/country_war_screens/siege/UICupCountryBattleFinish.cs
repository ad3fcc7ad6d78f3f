using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The result of a siege: counts up what the player did, and leads back to the map.</summary>
public class UICupCountryBattleFinish : Component
{
    private const string m_colorStr = "[fedc6f]";
    private const float m_kFirstIncreaseNeedTime = 3;
    private const float m_kSecondIncreaseNeedTime = 2;
    private const float m_kSecondIncreasePauseTime = 1;
    private const float m_kThirdIncreaseNeedTime = 2;
    private const float LongerThanAll = 13;
    private const float ClosesAfter = 5;
    private const int MostShown = 99999;
    private const int Whole = 100;

    [Layout] public UILabel m_kPlayerName;
    [Layout] public UIPicture m_kPlayerIcon;
    [Layout] public UILabel m_kJunJieLevel;
    [Layout] public UILabel m_kExpStr;
    [Layout] public UISprite m_kExpBar;
    [Layout] public UILabel m_kEnemyKills;
    [Layout] public UILabel m_kChengFangBreak;
    [Layout] public SceneObject m_kWinTitle;
    [Layout] public SceneObject m_kWinBg;
    [Layout] public SceneObject m_kLoseTitle;
    [Layout] public SceneObject m_kLoseBg;
    [Layout] public UILabel m_kLabWin;
    [Layout] public UILabel m_kLabLose;
    [Layout] public SceneObject m_kTexDouble;
    [Layout] public SceneObject m_kKingWill;
    [Layout] public UILabel m_kLabKingWill;
    [Layout] public UIAtlasTypography m_kJunGongNums;
    [Layout] public SceneObject m_kBthClose;
    [Layout] public UILabel m_kLabFullDamageNotice;

    public UIPlayerAvatarIcon? m_kHeadIcon;
    public int m_killEnemyNum;
    public int m_breakChengFangNum;
    public int m_getZhangongNum;
    public bool m_isZhangongDoubled;
    public bool m_isKingWill;
    public bool m_isBattleWin;
    public int m_showZhanGongNum;

    /// <summary>The merit before this battle.</summary>
    public int m_RawData;
    public float m_kAutoCloseUITime = float.NaN;
    public float m_startIncreaseTime;
    public velmorprotocol.CCPlayer? m_myInfo;
    public bool showAllFlag;
    public bool m_bJumpAnimation;
    public float m_fZhangongRate;
    public bool nextIncrease;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    private float Elapsed => FrameTime.Now - m_startIncreaseTime;

    public void setDate()
    {
        m_myInfo = War.getMyselfInfo();
        if (m_myInfo is not { } me)
        {
            showAllFlag = true;
            return;
        }

        ShowPlayer(me);
        m_kLabKingWill.text = "";
        if (War.GetFollowKingWillItem(me.followKingWillCount) is { } orders)
        {
            m_fZhangongRate = (float)orders.nZhangongRate / Whole;
            m_kLabKingWill.text = ConstString.LanFormat("UI_CupCountry_Text04", orders.nZhangongRate);
        }

        if (War.GetBattleData() is not { } siege)
        {
            showAllFlag = true;
            return;
        }

        LogicDllInterface.CC_GetTroopBattleResult(me.playerID, out m_killEnemyNum, out m_breakChengFangNum, out m_getZhangongNum,
            siege.damageThreshold, siege.damageReduceRate, siege.tagedCityAddRate);
        if (siege.zhangongReduceRate > 0)
        {
            m_getZhangongNum = (int)(siege.zhangongReduceRate * m_getZhangongNum);
        }

        (m_showZhanGongNum, m_RawData) = (Math.Min(MostShown, m_getZhangongNum), me.zhangong - m_getZhangongNum);
        m_kEnemyKills.text = m_kChengFangBreak.text = m_colorStr + "0";
        ShowOutcome(siege, me.faction);
        m_kLabFullDamageNotice.text = string.Join('\n', Notices(siege));
        setUpInfo(m_RawData);
        ShowMerit(0);
        m_isZhangongDoubled = War.IsBattleZhangongDouble();
        m_isKingWill = IsKingWill();
        War.m_battleData = null;
        RunRoutine(startIncreaseShowInfo());
    }

    /// <summary>The first tap shows the end at once, the next leads back to the map.</summary>
    public void OnClickClose(SceneObject? kGo)
    {
        m_bJumpAnimation = true;
        if (showAllFlag)
        {
            War.m_kReEnter = true;
            War.ReqQueryInfo();
            showAllFlag = false;
        }
    }

    public void AutoCloseUI() => OnClickClose(null);

    public void setUpInfo(int showZhangong)
    {
        m_kJunJieLevel.text = ConstString.LanFormat("UI_CupCountry_JunJieLevel", War.getJunjie(showZhangong));
        var percent = War.getExpPercent(showZhangong, out var within, out var span);
        m_kExpStr.text = percent == Whole ? "Max" : $"{m_colorStr}{within:N0}[-]/{span:N0}";
        m_kExpBar.Filled = (float)percent / Whole;
    }

    /// <summary>The player has followed an order of his king since the siege began. It is shown once.</summary>
    public bool IsKingWill()
    {
        var (before, now) = (War.m_nKingWillCount, m_myInfo?.followKingWillCount ?? 0);
        War.m_nKingWillCount = now;
        return before != now;
    }

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBthClose).onClick = OnClickClose;

    protected override void OnEveryFrame()
    {
        if (showAllFlag)
        {
            m_kAutoCloseUITime = float.IsNaN(m_kAutoCloseUITime) ? FrameTime.Now + ClosesAfter : m_kAutoCloseUITime;
            if (FrameTime.Now >= m_kAutoCloseUITime)
            {
                OnClickClose(m_kBthClose);
            }
        }

        if (m_bJumpAnimation)
        {
            m_startIncreaseTime = FrameTime.Now - LongerThanAll;
        }
    }

    // Only the country that has taken the city has won. The line below says what has happened.
    private void ShowOutcome(velmorprotocol.CCBattleData siege, int country)
    {
        var (isTaken, attacks) = (LogicDllInterface.CC_PollRound(SiegeSetup.MostRounds) == SiegeSetup.Attackers,
            War.GetMyselfSide() == SiegeSetup.Attackers);
        m_isBattleWin = War.findCityByCityID(siege.tarCityId)?.faction == siege.fromFaction && country == siege.fromFaction;
        Array.ForEach([m_kWinTitle, m_kWinBg], shown => shown.SetActive(m_isBattleWin));
        Array.ForEach([m_kLoseTitle, m_kLoseBg], shown => shown.SetActive(!m_isBattleWin));
        (m_isBattleWin ? m_kLabWin : m_kLabLose).text = ConstString.Lan((isTaken, attacks) switch
        {
            (true, true) => "War_CityTaken",
            (true, false) => "War_CityFallen",
            (false, true) => "War_CityHeld",
            (false, false) => "War_CityStands",
        });
    }

    // What else has come of the siege, and why its merit is less than one would expect.
    private IEnumerable<string> Notices(velmorprotocol.CCBattleData siege)
    {
        foreach (var engine in CSVCupCountryQixie.Instance().m_kItems.Values
            .Where(engine => War.m_enginesBefore.At(engine.id) > m_myInfo?.qixies.At(engine.id)))
        {
            yield return ConstString.LanFormat("War_EngineLost", engine.strName);
        }

        if (WarUI.LessMerit(siege.zhangongReduceRate) is { Length: > 0 } less)
        {
            yield return less;
        }

        if ((long)m_killEnemyNum + m_breakChengFangNum > siege.damageThreshold)
        {
            yield return ConstString.Lan("War_LessForMore");
        }
    }

    private void ShowPlayer(velmorprotocol.CCPlayer me)
    {
        m_kPlayerName.text = me.strName ?? "";
        if (m_kHeadIcon == null && m_kPlayerIcon.Transform.Parent?.Owner is { } parent
            && UIManager.Instance().GetPlayerAvatarIcon(parent) is { } icon)
        {
            m_kHeadIcon = icon;
            (icon.Transform.LocalPosition, icon.Transform.LocalScale) = (new Vector3(-4, 0, 0), new Vector3(0.75f, 0.75f, 1));
            icon.Owner.SetActive(true);
            m_kPlayerIcon.Owner.SetActive(false);
        }

        m_kHeadIcon.OrNull()?.SetData(SYSPlayerAvatarIconSystem.Instance().GetSelfAvatarData());
    }

    private IEnumerator startIncreaseShowInfo()
    {
        var sum = m_showZhanGongNum;
        List<Func<IEnumerator>> steps = [setFirstIncrease, () => setSecondIncrease(0, sum)];
        if (m_isZhangongDoubled)
        {
            steps.AddRange([setSecondIncreasePause, () => setSecondIncrease(sum, sum)]);
        }

        if (m_isKingWill && m_fZhangongRate > 0)
        {
            var before = m_isZhangongDoubled ? 2 * sum : sum;
            steps.AddRange([setSecondIncreasePause2, () => setSecondIncrease(before, (int)(m_fZhangongRate * sum))]);
        }

        steps.Add(setThirdIncrease);
        foreach (var step in steps)
        {
            (nextIncrease, m_startIncreaseTime) = (false, FrameTime.Now);
            RunRoutine(step());
            while (!nextIncrease)
            {
                yield return null;
            }
        }

        showAllFlag = true;
    }

    private IEnumerator setFirstIncrease()
    {
        while (Elapsed < m_kFirstIncreaseNeedTime)
        {
            ShowDeeds(Elapsed / m_kFirstIncreaseNeedTime);
            yield return null;
        }

        ShowDeeds(1);
        nextIncrease = true;
    }

    private IEnumerator setSecondIncrease(int initZhanGong, int deltaZhanGong)
    {
        while (Elapsed < m_kSecondIncreaseNeedTime)
        {
            ShowMerit(initZhanGong + (int)(Elapsed / m_kSecondIncreaseNeedTime * deltaZhanGong));
            yield return null;
        }

        ShowMerit(initZhanGong + deltaZhanGong);
        nextIncrease = true;
    }

    private IEnumerator setSecondIncreasePause() => Pause(m_kTexDouble);

    private IEnumerator setSecondIncreasePause2() => Pause(m_kKingWill);

    private IEnumerator Pause(SceneObject mark)
    {
        mark.SetActive(true);
        while (Elapsed < m_kSecondIncreasePauseTime)
        {
            yield return null;
        }

        nextIncrease = true;
    }

    private IEnumerator setThirdIncrease()
    {
        var merit = m_myInfo!.zhangong;
        while (Elapsed < m_kThirdIncreaseNeedTime)
        {
            setUpInfo(merit - (int)((1 - (Elapsed / m_kThirdIncreaseNeedTime)) * m_getZhangongNum));
            yield return null;
        }

        setUpInfo(merit);
        nextIncrease = true;
    }

    private void ShowDeeds(float share)
    {
        m_kEnemyKills.text = $"{m_colorStr}{(int)(share * m_killEnemyNum):N0}";
        m_kChengFangBreak.text = $"{m_colorStr}{(int)(share * m_breakChengFangNum):N0}";
    }

    private void ShowMerit(int merit) =>
        m_kJunGongNums.Show([.. $"{merit}".Select(static digit => $"{digit}")], 0, true);
}
