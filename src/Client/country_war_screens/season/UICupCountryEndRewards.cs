using System.Collections;
using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Adds up the season's reward before the player's eyes.</summary>
public class UICupCountryEndRewards : Component
{
    private const string m_Color = "[fedc6f]";
    private const string m_CityAdditionColor = "[f64848]X {0}[-]";
    private const string Coefficient = "0.##";
    private const float Pause = 0.8f;
    private const int RowText = 25;

    [Layout(Optional = true)] public float m_kSecondIncreaseNeedTime = 1.5f;
    [Layout(Optional = true)] public float m_kThirdIncreaseNeedTime = 1.5f;
    [Layout(Optional = true)] public float m_kCoeffShowNeedTime = 0.8f;
    [Layout] public UILabel m_kZhanGong;
    [Layout] public SceneObject m_kPlusSign;
    [Layout] public SceneObject m_kRankigLabel;

    /// <summary>What a war's merit is worth, and why it was little.</summary>
    [Layout] public UILabel m_kLabPay;

    [Layout] public UILabel m_kRankingReward;
    [Layout] public UILabel m_kTotalZhanGong1;
    [Layout] public SceneObject m_kCityAddiLabel;
    [Layout] public UILabel m_kTotalZhanGong2;
    [Layout] public SceneObject m_kRewardsIcon;
    [Layout] public UILabel m_kRewards;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UIDrawPanel m_kClipViewPanel;
    [Layout] public SceneObject m_kCoeffProtocal;
    [Layout] public UIGridBox m_kCoeffGrid;

    public readonly List<SceneObject> m_kRewardCoeffLabels = [];
    public bool showAllFlag;
    public int m_totalZhanGong2;
    public int m_rewards;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    private SceneObject[] Later => [m_kPlusSign, m_kRankigLabel, m_kRankingReward.Owner, m_kTotalZhanGong1.Owner,
        m_kCityAddiLabel,
        m_kTotalZhanGong2.Owner, m_kRewardsIcon, m_kRewards.Owner, m_kCoeffProtocal];

    public void RefreshUI()
    {
        // The merit is negative once it has been claimed. The server names no cities then, but the map no longer changes.
        var told = War.m_rewardInfo ?? new velmorprotocol.CCFinalRewardInfo { selfTopRank = -1, selfJunjie = -1 };
        var basis = new velmorprotocol.CCFinalRewardInfo
        {
            selfZhangong = Math.Abs(told.selfZhangong),
            selfTopRank = told.selfTopRank,
            selfJunjie = told.selfJunjie,
        };
        var bonus = CountryWarRules.EndBonus(basis);
        List<int> cities = told.selfZhangong < 0
            ? War.findMyFactionCitysID()
            : [.. (War.m_lCityIds ?? []).Select(static id => (int)id)];
        m_kZhanGong.text = $"{m_Color}{basis.selfZhangong:N0}";
        m_kRankingReward.text = $"{m_Color}{bonus:N0}";
        m_kRankigLabel.Get<UILabel>()?.text = ConstString.Lan(basis.selfTopRank >= 0 ? "War_RankBonus" : "War_TitleBonus");
        m_kLabPay.text = $"{WarUI.HowMeritPays()}\n{ConstString.Lan("War_FirstInFull")}";
        m_kTotalZhanGong1.text = $"={m_Color}{bonus + basis.selfZhangong:N0}";
        m_kRewardCoeffLabels.ForEach(static row => Scenes.Destroy(row));
        m_kRewardCoeffLabels.Clear();
        var sum = 0.0;
        foreach (var city in cities.Select(CSVCupCountryCitys.Instance().GetItem).OfType<CSVCupCountryCitys.Item>())
        {
            sum += city.dRewardCoeff;
            Add($"+{city.dRewardCoeff.ToString(Coefficient, CultureInfo.InvariantCulture)}"
                + ConstString.LanFormat("UI_CupCountry_Notice66", city.strName));
        }

        Add(StringHelper.SafeStringFormat(m_CityAdditionColor, (sum + 1).ToString(Coefficient, CultureInfo.InvariantCulture)));
        m_totalZhanGong2 = CountryWarRules.EndMerit(basis, cities);
        m_rewards = (int)((War.GetCupCountryConf()?.dZGRewardRetio ?? 0) * m_totalZhanGong2);
        (m_kTotalZhanGong2.text, m_kRewards.text) = ("0", Rewards(0));
        showAllFlag = false;
        Array.ForEach(Later, static part => part.SetActive(false));
        RunRoutine(startIncreaseShowInfo());
    }

    public void OnClickClose(SceneObject go)
    {
        if (showAllFlag)
        {
            Game.Instance()?.LoadLastCityScene();
        }
    }

    protected override void OnCreated()
    {
        Array.ForEach(Later, static part => part.SetActive(false));
        UIEventListener.Get(m_kBtnClose).onClick = OnClickClose;
    }

    private void Add(string text)
    {
        var row = UITree.Copy(m_kCoeffGrid.Owner, m_kCoeffProtocal);
        row.SetActive(false);
        if (row.Get<UILabel>() is { } label)
        {
            (label.fontSize, label.text) = (RowText, text);
        }

        m_kRewardCoeffLabels.Add(row);
    }

    private IEnumerator startIncreaseShowInfo()
    {
        yield return setFirstIncrease();
        yield return showRewardCoeffs();
        m_kTotalZhanGong2.Owner.SetActive(true);
        yield return setSecondIncrease();
        m_kRewardsIcon.SetActive(true);
        m_kRewards.Owner.SetActive(true);
        yield return setThirdIncrease();
        showAllFlag = true;
    }

    private IEnumerator setFirstIncrease()
    {
        foreach (var parts in new SceneObject[][]
        {
            [m_kPlusSign, m_kRankigLabel, m_kRankingReward.Owner], [m_kTotalZhanGong1.Owner], [m_kCityAddiLabel],
        })
        {
            yield return new WaitSeconds(Pause);
            Array.ForEach(parts, static part => part.SetActive(true));
        }

        yield return new WaitSeconds(Pause);
    }

    // The rows come one by one; the further ones push the list up.
    private IEnumerator showRewardCoeffs()
    {
        var step = m_kCoeffShowNeedTime / Math.Max(1, m_kRewardCoeffLabels.Count);
        var room = (int)(m_kClipViewPanel.ClipArea.W / m_kCoeffGrid.cellHeight);
        m_kCoeffGrid.Reposition();
        foreach (var (place, row) in m_kRewardCoeffLabels.Index())
        {
            row.SetActive(true);
            m_kCoeffGrid.Reposition();
            if (place >= room)
            {
                WarUI.SpringOf(m_kCoeffGrid).Scroll(m_kCoeffGrid.cellHeight * (place - room + 1));
            }

            yield return new WaitSeconds(step);
        }

        yield return new WaitSeconds(Pause);
    }

    private IEnumerator setSecondIncrease()
    {
        for (var start = FrameTime.Now; FrameTime.Now - start < m_kSecondIncreaseNeedTime;)
        {
            m_kTotalZhanGong2.text = Text((FrameTime.Now - start) / m_kSecondIncreaseNeedTime * m_totalZhanGong2);
            yield return null;
        }

        m_kTotalZhanGong2.text = Text(m_totalZhanGong2);
        yield return new WaitSeconds(1);
    }

    private IEnumerator setThirdIncrease()
    {
        for (var start = FrameTime.Now; FrameTime.Now - start < m_kThirdIncreaseNeedTime;)
        {
            var part = (FrameTime.Now - start) / m_kThirdIncreaseNeedTime;
            m_kTotalZhanGong2.text = Text((1 - part) * m_totalZhanGong2);
            m_kRewards.text = Rewards(part * m_rewards);
            yield return null;
        }

        // All of it has become the reward; a nought in large letters would look like the outcome.
        (m_kTotalZhanGong2.text, m_kRewards.text) = ("0", Rewards(m_rewards));
        m_kTotalZhanGong2.Owner.SetActive(false);
    }

    private static string Rewards(float number) => $"{ConstString.Lan("Colon")}{m_Color}{Text(number)}[-]";

    private static string Text(float number) => $"{(int)number:N0}";
}
