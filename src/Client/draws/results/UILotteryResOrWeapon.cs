using Engine;

namespace Client;

/// <summary>One box of weapons or runes: a single thing large, else up to ten.</summary>
public class UILotteryResOrWeapon : UIBoxDrawWindow
{
    [Layout] public UIDrawnThing m_kBtnOneIcon;
    [Layout] public UIDrawnThing[] m_kBtnMultipleIcon = [];

    /// <summary>Where the tips of the ten open: left or right of the middle.</summary>
    private static readonly float[] _tipSides = [Left, Right, Left, Right, Left, Left, Right, Right, Left, Left];

    private const float Left = -0.55f, Right = 0.4f, OfOne = -0.6f;

    protected override FULLSCREENUI Window => FULLSCREENUI.UI_LotteryResOrWeapon;

    protected override bool HasAllReplies => Collected > Unseen;

    /// <param name="nCount">1 for the small draw, 2 for the large.</param>
    /// <param name="nFlag">1 takes common things apart at once.</param>
    public void SetData(ECardLotteryType eType, int nCount, int nFlag) => Send(eType, nCount, nFlag, 1);

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        m_kBtnOneIcon.TipSide = OfOne;
        foreach (var (icon, side) in m_kBtnMultipleIcon.Zip(_tipSides))
        {
            icon.TipSide = side;
        }
    }

    protected override void RefreshResult()
    {
        var (weapons, runes, goods) = (Shop.GetWeaponList(), Shop.GetRuneDataList(), Shop.GetResDataList());
        var holders = new Queue<UIDrawnThing>(weapons.Count + runes.Count + goods.Count == 1
            ? [m_kBtnOneIcon]
            : m_kBtnMultipleIcon);
        weapons.ForEach(weapon => Next()?.Show(weapon));
        runes.ForEach(rune => Next()?.Show(rune));
        goods.ForEach(one => Next()?.Show(one));
        m_kBtnOK.SetActive(true);

        UIDrawnThing? Next() => holders.TryDequeue(out var holder) ? holder : null;
    }
}
