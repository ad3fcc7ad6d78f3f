using Engine;
using Widgets;

namespace Client;

/// <summary>
/// The enemies of one quality: their price, their number and what they bring.
/// Its labels are found by their names.
/// </summary>
public class UIRichCardItem : Component
{
    private const string defaultShowStr = "0";

    [Layout(Optional = true)] public UIPicture? m_kHead;

    private UILabel m_kCardPriceText = null!;
    private UILabel m_kCardCountText = null!;
    private UILabel m_kCardResultText = null!;
    private DigitalRolling m_kCardCountAction = null!;
    private DigitalRolling m_kCardResultAction = null!;
    private int m_nPrice;
    private int m_nCount;
    private int m_nResult;

    public void Init()
    {
        (m_kCardPriceText, m_kCardCountText, m_kCardResultText) = (Label("CardPrice"), Label("CardCount"), Label("CardResult"));
        m_kCardCountAction = m_kCardCountText.Owner.Get<DigitalRolling>()!;
        m_kCardResultAction = m_kCardResultText.Owner.Get<DigitalRolling>()!;
    }

    public void SetData(int nPrice, int nCount)
    {
        Init();
        (m_nPrice, m_nCount, m_nResult) = (nPrice, nCount, nPrice * nCount);
        m_kCardPriceText.text = $"{m_nPrice:N0}";
        m_kCardCountText.text = defaultShowStr;
        m_kCardResultText.text = defaultShowStr;
        m_kCardCountAction.from = 0;
        m_kCardCountAction.to = m_nCount;
        m_kCardResultAction.from = 0;
        m_kCardResultAction.to = m_nResult;
        RenderUtility.LoadUITextureColored(m_kHead, "Character/Card/scard9001", true);
    }

    public void ShowAction()
    {
        m_kCardCountAction.PlayAction(null);
        m_kCardResultAction.PlayAction(null);
    }

    private UILabel Label(string name) => Transform.FindChild(name)!.Owner.Get<UILabel>()!;
}
