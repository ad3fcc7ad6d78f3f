namespace Client;

/// <summary>An ordered list of key and value pairs.</summary>
public class stValueGroup
{
    public List<stValuePair> m_arr_value_list = [];

    public int count() => m_arr_value_list.Count;
    public bool is_empty() => m_arr_value_list.Count == 0;
    public stValuePair? find_pair_by_index(int iIndex) => iIndex >= 0 && iIndex < count() ? m_arr_value_list[iIndex] : null;
    public stValuePair? find_pair_by_key(int iKey) => m_arr_value_list.Find(pair => pair.m_key == iKey);
    public int get_value(int iKey) => find_pair_by_key(iKey)?.m_value ?? 0;
}
