/*
 * Puts the given text into its label and switches the label's object on.
 */
using Engine;
using Widgets;

namespace Client;

/// <summary>A plain text.</summary>
public class UIMessageSimple : Component
{
    [Layout] public UILabel m_kLabText;

    public void SetData(string strContent)
    {
        m_kLabText.text = strContent;
        m_kLabText.Owner.SetActive(true);
    }
}
