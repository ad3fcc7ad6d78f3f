using Engine;
using Widgets;

namespace Client;

/// <summary>One button of a row; it answers its number.</summary>
public class UIButtonArrayItem : Component
{
    [Layout] public UIPicture m_kTexBox;
    [Layout] public UILabel m_kLabLimit;
    [Layout] public SceneObject m_kFx;

    private OnClickRspond? m_kClickDealer;
    private int m_kItemContent;

    public delegate void OnClickRspond(int content);

    public void SetDealer(OnClickRspond? dealer) => m_kClickDealer = dealer;

    public void SetParam(int content, int nLimit)
    {
        m_kItemContent = content;
        m_kLabLimit.text = $"{nLimit:N0}";
    }

    public void SetParam(string strName) => RenderUtility.LoadUITextureColored(m_kTexBox, "UI/Common/Button/" + strName, true);

    public void SetFxState(bool flag) => m_kFx.SetActive(flag);

    protected internal void OnClick() => m_kClickDealer?.Invoke(m_kItemContent);
}
