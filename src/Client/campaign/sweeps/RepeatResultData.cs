namespace Client;

/// <summary>The spoils of one run of a sweep.</summary>
public class RepeatResultData
{
    public List<RepeatResultResource> m_kListResource = [];
    public List<Card> m_kListCard = [];
    public List<MagicWeapon> m_kListWeapon = [];

    /// <summary>The number of the run, from 1.</summary>
    public int m_nIndex;

    /// <summary>The format of the row's title; empty for the usual one.</summary>
    public string m_sShowLabel = "";
}
