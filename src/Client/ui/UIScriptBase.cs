using Engine;

namespace Client;

/// <summary>Base of a full-screen window, with the parameters it was opened with.</summary>
public class UIScriptBase : Component
{
    public int m_nParam1;
    public int m_nParam2;
    public string? m_strParam1;
    public string? m_strParam2;

    public virtual void SetParamData(int nParam1, int nParam2)
    {
        m_nParam1 = nParam1;
        m_nParam2 = nParam2;
    }

    public virtual void SetStrParamData(string? strParam1, string? strParam2)
    {
        m_strParam1 = strParam1;
        m_strParam2 = strParam2;
    }
}
