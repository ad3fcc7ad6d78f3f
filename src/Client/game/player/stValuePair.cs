namespace Client;

/// <summary>A key and its value.</summary>
public class stValuePair
{
    public int m_key;
    public int m_value;
}
