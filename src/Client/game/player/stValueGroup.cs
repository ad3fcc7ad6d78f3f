using velmorprotocol;

namespace Client;

/// <summary>An ordered list of key and value pairs. A key may stand there twice; the first one counts.</summary>
public class stValueGroup
{
    public List<stValuePair> m_arr_value_list = [];

    public static ValueGroup fill_msg_from_vg(stValueGroup? svg) =>
        new()
        {
            values = [.. (svg?.m_arr_value_list ?? []).Select(pair => new ValuePair { key = pair.m_key, value = pair.m_value })],
        };

    public static stValueGroup parse_vg_from_msg(ValueGroup? vg) =>
        new()
        {
            m_arr_value_list = [.. (vg?.values ?? []).Select(pair => new stValuePair { m_key = pair.key, m_value = pair.value })],
        };

    public static List<stValueGroup> parse_vg_list_from_msg(List<ValueGroup>? vgList) =>
        [.. (vgList ?? []).Select(parse_vg_from_msg)];

    public int count() => m_arr_value_list.Count;

    public bool is_empty() => m_arr_value_list.Count == 0;

    public stValuePair? find_pair_by_index(int iIndex) => iIndex >= 0 && iIndex < count() ? m_arr_value_list[iIndex] : null;

    public stValuePair? find_pair_by_key(int iKey) => m_arr_value_list.Find(pair => pair.m_key == iKey);

    public int get_key_by_index(int iIndex) => find_pair_by_index(iIndex)?.m_key ?? 0;

    public int get_value_by_index(int iIndex) => find_pair_by_index(iIndex)?.m_value ?? 0;

    public int get_value(int iKey) => find_pair_by_key(iKey)?.m_value ?? 0;

    public void push_back_pair(stValuePair value) => m_arr_value_list.Add(value);

    public stValuePair push_back_pair(int iKey, int iValue)
    {
        m_arr_value_list.Add(new stValuePair { m_key = iKey, m_value = iValue });
        return find_pair_by_key(iKey)!;
    }

    public void set_value(int iKey, int iValue) => FindOrAdd(iKey).m_value = iValue;

    /// <summary>Adds up to a highest value; false when nothing was added.</summary>
    public bool add_value(int iKey, int iValue, int iMaxValue)
    {
        if (iValue < 0 || iMaxValue <= 0)
        {
            return false;
        }

        if (iValue == 0)
        {
            return true;
        }

        var pair = FindOrAdd(iKey);
        var sum = unchecked(pair.m_value + iValue);
        if (pair.m_value >= iMaxValue || sum < 0)
        {
            return false;
        }

        pair.m_value = Math.Min(sum, iMaxValue);
        return true;
    }

    public bool add_value_ex(int iKey, int iValue)
    {
        if (iValue != 0)
        {
            FindOrAdd(iKey).m_value += iValue;
        }

        return true;
    }

    public bool del_value(int iKey, int iValue)
    {
        if (iValue <= 0)
        {
            return iValue == 0;
        }

        if (find_pair_by_key(iKey) is not { } pair || pair.m_value < iValue)
        {
            return false;
        }

        pair.m_value -= iValue;
        return true;
    }

    public bool remove_key(int iKey) => find_pair_by_key(iKey) is { } pair && m_arr_value_list.Remove(pair);

    public void clear() => m_arr_value_list.Clear();

    private stValuePair FindOrAdd(int key) => find_pair_by_key(key) ?? push_back_pair(key, 0);
}
