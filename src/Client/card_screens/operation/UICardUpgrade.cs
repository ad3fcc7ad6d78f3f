using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The page on which souls buy a general levels.</summary>
public class UICardUpgrade : Component, ICardPage
{
    /// <summary>Levels that each of the two buttons buys, unless the limit comes first.</summary>
    private static readonly int[] _steps = [1, 5];

    [Layout] public UILabel m_kLabLevel;
    [Layout] public UISlider m_kLevelBar;
    [Layout] public UILabel m_kLabLimit;
    [Layout] public UIValueChange m_kValues;
    [Layout] public SceneObject m_kOffers;
    [Layout] public SceneObject[] m_kBtnUpgrade;
    [Layout] public UILabel[] m_kLabLevels;
    [Layout] public UICost[] m_kSouls;
    [Layout] public UICost[] m_kBlood;
    [Layout] public UILabel m_kLabAtLimit;

    private int _guid;
    private int _level;
    private CardValues _values;

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    private static int Limit =>
        Math.Min(PlayerData.Instance().GetIndexLimitValue((int)ELimitIntIndex.LII_CardUpgrade), Cards.GetCSVMaxCardLevel());

    public void SetCardData(int nGuid)
    {
        if (Cards.FindOneCard(nGuid) is not { } card)
        {
            return;
        }

        var (hasRisen, before) = (nGuid == _guid && card.GetLevel() > _level, _values);
        (_guid, _level, _values) = (nGuid, card.GetLevel(), CardValues.Of(nGuid));
        m_kLabLevel.text = ConstString.LanFormat("CardDetail_Level", _level);
        m_kLevelBar.value = (float)_level / Math.Max(1, Limit);
        m_kLabLimit.text = $"{_level}/{Limit}";

        var canRise = _level < Limit;
        m_kValues.Show(_values.ToArray(), canRise ? OneLevelOn(nGuid, card).ToArray() : null);
        m_kOffers.SetActive(canRise);
        m_kLabAtLimit.text = canRise ? "" : UTF8String.GetUpgradeLimitDesc(Limit);
        for (var i = 0; i < _steps.Length && canRise; i++)
        {
            var price = Price(card, Levels(i));
            m_kLabLevels[i].text = $"+{Levels(i)}";
            m_kSouls[i].ShowPrice(price[0]);
            m_kBlood[i].ShowPrice(price[1]);
            m_kBlood[i].Transform.Parent!.Owner.Get<UIGridBox>()!.Reposition();
        }

        if (hasRisen)
        {
            m_kValues.CountFrom(before.ToArray());
            MotorTools.ReplayAnimation(m_kLabLevel.Owner);
            CardLook.Play(ResourcePaths.AudioPath.UI_UPGRADE);
        }
    }

    protected override void OnFirstFrame()
    {
        foreach (var (step, button) in m_kBtnUpgrade.Index())
        {
            UIEventListener.Get(button).onClick = _ => Buy(Levels(step));
        }
    }

    private int Levels(int step) => Math.Min(_steps[step], Limit - _level);

    private Reward[] Price(Card card, int levels) => card.Quality() >= CardLook.Diamond
        ? Price(Cards.FiveStarUpgradeNeedSoul(_guid, levels), Cards.UpgradeNeedBlood(_guid, levels))
        : Price(Cards.UpgradeNeedSoul(_guid, levels), 0);

    private static CardValues OneLevelOn(int guid, Card card)
    {
        var next = card.Clone();
        next.SetLevel(next.GetLevel() + 1);
        return CardValues.Of(guid, next);
    }

    private static Reward[] Price(int souls, int blood) =>
        [new(ERewardType.RT_CardSoul, 0, souls), new(ERewardType.RT_Blood, 0, blood)];

    private void Buy(int levels)
    {
        if (Cards.FindOneCard(_guid) is { } card && UICost.CanPay(Price(card, levels)))
        {
            Cards.UpgradeCard(_guid, levels);
        }
    }
}
