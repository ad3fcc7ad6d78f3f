using Engine;
using Shared;
using Widgets;
using EstateRow = Shared.CSVResProductUnit.Item;

namespace Client;

/// <summary>One estate: what it yields now and a level higher, and the price of that.</summary>
public class UIResProduceManager : Component
{
    private const int QuestionDepth = 9;

    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnUpgrade1;
    [Layout] public SceneObject m_kBtnUpgrade2;
    [Layout] public SceneObject m_kObjNext;
    [Layout] public SceneObject m_kAtTop;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabCurLevel;
    [Layout] public UILabel m_kLabCurRate;
    [Layout] public UILabel m_kLabCurLimit;
    [Layout] public UILabel m_kLabNextLevel;
    [Layout] public UILabel m_kLabNextRate;
    [Layout] public UILabel m_kLabNextLimit;
    [Layout] public UILabel m_kLabSouls;
    [Layout] public UILabel m_kLabMoney;

    private int m_nIndex;

    /// <summary>None at the highest level.</summary>
    private EstateRow? m_kNextItem;

    public void SetData(int nIndex)
    {
        m_nIndex = nIndex;
        Owner.SetActive(true);
        Refresh();
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnClose).onClick = _ => Owner.SetActive(false);
        UIEventListener.Get(m_kBtnUpgrade1).onClick = _ => OnUpgrade1();
        UIEventListener.Get(m_kBtnUpgrade2).onClick = _ => OnUpgrade2();
        this.Watch(UIResProduce.Changes, Refresh);
    }

    private void OnUpgrade1() => Ask(ERewardType.RT_CardSoul, static row => row.nCardSoul, EEstatePayment.Souls);

    private void OnUpgrade2() => Ask(ERewardType.RT_Money, static row => row.nMoney, EEstatePayment.Money);

    private void Refresh()
    {
        if (SysResProduce.State?.arrUnit?.ElementAtOrDefault(m_nIndex) is not { } unit)
        {
            return;
        }

        var manor = UIResProduce.Manor;
        var current = manor.GetResProductCSVItem(m_nIndex, unit.iLevel);
        m_kNextItem = manor.GetResProductCSVItem(m_nIndex, unit.iLevel + 1);
        m_kLabTitle.text = ConstString.LanFormat("UT_ResProduce1", manor.GetCityName(m_nIndex));
        m_kObjNext.SetActive(m_kNextItem is not null);
        m_kAtTop.SetActive(m_kNextItem is null);
        Show(current, m_kLabCurLevel, m_kLabCurRate, m_kLabCurLimit);
        Show(m_kNextItem, m_kLabNextLevel, m_kLabNextRate, m_kLabNextLimit);
        (m_kLabSouls.text, m_kLabMoney.text) =
            (Price(ERewardType.RT_CardSoul, m_kNextItem?.nCardSoul ?? 0), Price(ERewardType.RT_Money, m_kNextItem?.nMoney ?? 0));
    }

    private static string Price(ERewardType currency, int price) =>
        CardLook.Wanted($"{price:N0}", UICost.Held(new Reward(currency, 0, price)) >= price);

    // A closed estate has no row, and gives nothing.
    private static void Show(EstateRow? row, UILabel level, UILabel rate, UILabel limit)
    {
        var souls = row?.nRate ?? 0;
        (level.text, rate.text, limit.text) =
            (StringHelper.Level(row?.nLevel ?? 0), $"{UIResProduce.PerHour(souls):N0}", $"{souls * Estates.Storage:N0}");
    }

    private void Ask(ERewardType currency, Func<EstateRow, int> price, EEstatePayment payment)
    {
        if (m_kNextItem is not { } next)
        {
            SYSInfoSystem.ToastKey("UI_Weapon_Max");
            return;
        }

        var question = ConstString.LanFormat("UT_ResProduce7", ConstString.LanFormat($"{currency}", price(next)));
        UIManager.Instance().SetDepth(UIManager.Instance().ShowConfirmAskUI(question, () =>
        {
            if (UICost.CanPay(new Reward(currency, 0, price(next))))
            {
                UIResProduce.Manor.OnReqUpgradeCity(m_nIndex, (int)payment);
            }
        }, null), QuestionDepth);
    }
}
