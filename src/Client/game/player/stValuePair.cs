namespace Client;

/// <summary>A key and its value.</summary>
public class stValuePair
{
    public int m_key;
    public int m_value;

    public void set(int iKey, int iValue)
    {
        m_key = iKey;
        m_value = iValue;
    }

    public void clear() => set(0, 0);
}
