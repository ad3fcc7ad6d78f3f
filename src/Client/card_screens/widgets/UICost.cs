using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A price or a gain: the picture of the thing and how many. A price that the player can't pay is red.</summary>
public class UICost : Component
{
    private const int TipOnTap = 2;

    [Layout] public UIPicture m_kCostIcon;
    [Layout] public UILabel m_kCostAmount;

    private Reward _thing;
    private Func<string>? _amount;

    public static int Held(Reward thing) => thing.Kind == ERewardType.RT_Card
        ? SYSCardSystem.Instance().GetCardCountByCsvID(thing.Parameter, true)
        : SYSInfoSystem.Instance().GetResourceNum(thing.Kind, thing.Parameter);

    public static string Name(Reward thing) => SYSInfoSystem.Instance().GetResourceName(thing.Kind, thing.Parameter, 0, 0);

    public static string Picture(Reward thing) =>
        SYSInfoSystem.Instance().GetResourceTextureName(thing.Kind, SYSInfoSystem.IconTexture, thing.Parameter, 0);

    /// <summary>A question that stands before a payment, with all that it takes.</summary>
    public static string Question(string question, params IEnumerable<Reward> prices)
    {
        var due = string.Join(ConstString.Lan("UI_Tip_And"),
            prices.Where(static price => price.Count > 0).Select(static price => price.Written()));
        return due.Length == 0 ? question : $"{question}\n{ConstString.LanFormat("UI_AskPrice", due)}";
    }

    /// <summary>Tells the player of the first thing that he is short of, and where to get it.</summary>
    public static bool CanPay(params IEnumerable<Reward> prices) => prices.All(static price => Suffices(price));

    public static bool HasMoney(long price) =>
        Suffices(new Reward(ERewardType.RT_Money, 0, (int)Math.Min(price, int.MaxValue)), ConstString.Lan("MoneyNotEnough"));

    /// <summary>A small icon that opens the tip of the thing.</summary>
    public static UIResIcon? IconIn(SceneObject holder, ERewardType kind)
    {
        if (SYSInfoSystem.Instance().GetResIcon() is not { } icon)
        {
            return null;
        }

        UIManager.Instance().AddChild(holder, icon.Owner);
        (icon.Transform.LocalScale, icon.Transform.LocalPosition) = (new Vector3(0.5f), Vector3.One);
        icon.SetResData(SYSInfoSystem.Instance().SetNewResData(kind, 0, 0, 0));
        icon.SetTip(TipOnTap, ETipPosititon.ETC_Nomarl);
        return icon;
    }

    /// <summary>If not, shows the notice or a general one, and opens the tip with the places where more is found.</summary>
    public static bool Suffices(Reward price, string? notice = null)
    {
        if (Held(price) >= price.Count)
        {
            return true;
        }

        TellLack(price, notice);
        return false;
    }

    public static void TellLack(Reward thing, string? notice = null)
    {
        Explain(thing);
        SYSInfoSystem.Toast(notice ?? ConstString.LanFormat("UI_ResourceNotEnough", Name(thing)));
    }

    /// <summary>Hidden when it costs nothing.</summary>
    public void ShowPrice(Reward price) => Show(price, () => CardLook.Wanted($"{price.Count:N0}", Held(price) >= price.Count));

    /// <summary>For scripts.</summary>
    public void ShowPrice(int kind, int parameter, int count) => ShowPrice(new Reward((ERewardType)kind, parameter, count));

    public void ShowGain(Reward gain) => Show(gain, () => $"[7fe08a]+{gain.Count:N0}[-]");

    /// <summary>For scripts: what the player has, over what it takes.</summary>
    public void ShowNeed(int kind, int parameter, int count)
    {
        var price = new Reward((ERewardType)kind, parameter, count);
        Show(price, () => CardLook.Wanted(StringHelper.Amount(Held(price)), Held(price) >= count) + $"/{count:N0}");
    }

    /// <summary>There is nothing left to pay for.</summary>
    public void ShowNone(Reward thing) => Show(thing with { Count = 1 }, static () => "0");

    /// <summary>What the player has of it, even if that is nothing.</summary>
    public void ShowHeld(Reward thing) =>
        Show(thing with { Count = 1 }, () => $"[fed655]{StringHelper.Amount(Held(thing))}[-]");

    protected void OnTip() => Explain(_thing);

    // A player who is short of something follows the tip to where more is found, and comes back to the same page.
    protected override void OnFirstFrame() => this.WhenChanged(
        () => _amount is null ? 0 : Held(_thing),
        () => m_kCostAmount.text = _amount!());

    private static void Explain(Reward thing) => UIManager.Instance().ShowTip(false, false)?.Get<UITip>()
        ?.SetItem((int)thing.Kind, RewardText.IsThing(thing.Kind) ? thing.Parameter : -1);

    private void Show(Reward thing, Func<string> amount)
    {
        (_thing, _amount) = (thing, amount);
        Owner.SetActive(thing.Count > 0);
        m_kCostAmount.text = amount();
        if (thing.Count > 0)
        {
            RenderUtility.LoadUITextureColored(m_kCostIcon, Picture(thing), true);
        }
    }
}
