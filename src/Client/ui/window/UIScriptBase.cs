using Engine;

namespace Client;

/// <summary>Base of a full-screen window, with the parameters it was opened with.</summary>
public class UIScriptBase : Component
{
    public int m_nParam1;
    public int m_nParam2;
    public string? m_strParam1;
    public string? m_strParam2;

    public void SetParamData(int param1, int param2) => (m_nParam1, m_nParam2) = (param1, param2);

    public void SetStrParamData(string? param1, string? param2) => (m_strParam1, m_strParam2) = (param1, param2);
}
