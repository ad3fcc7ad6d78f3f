using Engine;
using Widgets;

namespace Client;

/// <summary>The marker of something that waits for the player: a dot, a number, "!" or "?".</summary>
public class UIPrompt : Component
{
    private const int Max_Count = 9;

    [Layout] public UISprite m_kSpriteBg;
    [Layout(Optional = true)] public UISprite? m_kSprNum;

    /// <summary>A number; 0 hides the marker.</summary>
    public void SetData(int num)
    {
        var symbol = Symbol();
        Owner.SetActive(num != 0);
        if (num == 0)
        {
            symbol?.Owner.SetActive(false);
        }
        else
        {
            Show(symbol, num > Max_Count ? "nFull" : $"n{num}", true);
        }
    }

    /// <summary>"!"</summary>
    public void SetData(bool bFlag) => Switch(bFlag, symbol => Show(symbol, "n!", false));

    /// <summary>"!" shows the marker and an empty text hides it; others change nothing.</summary>
    public void SetData(string sPrompt)
    {
        if (sPrompt is "!" or "")
        {
            SetData(sPrompt == "!");
        }
    }

    /// <summary>Just a small dot.</summary>
    public void SetDataSmall(bool bFlag) => Switch(bFlag, symbol =>
    {
        symbol.Owner.SetActive(false);
        m_kSpriteBg.SetSize(22, 22);
    });

    /// <summary>"?"</summary>
    public void SetDataAsk(bool bFlag) => Switch(bFlag, symbol => Show(symbol, "Ask", true));

    private static void Show(UISprite? symbol, string sprite, bool ownSize)
    {
        if (symbol is null)
        {
            return;
        }

        symbol.Sprite = sprite;
        if (ownSize)
        {
            symbol.TakeOwnSize();
        }

        symbol.Owner.SetActive(true);
    }

    private void Switch(bool on, Action<UISprite> show)
    {
        if (!on)
        {
            Owner.SetActive(false);
        }
        else if (Symbol() is { } symbol)
        {
            Owner.SetActive(true);
            show(symbol);
        }
    }

    private UISprite? Symbol()
    {
        if (m_kSprNum == null)
        {
            m_kSprNum = Owner.GetAllBelow<UISprite>(true).FirstOrDefault(sprite => sprite != m_kSpriteBg);
        }

        return m_kSprNum.OrNull();
    }
}
