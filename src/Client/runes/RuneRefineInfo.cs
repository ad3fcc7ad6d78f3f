namespace Client;

/// <summary>The last two results of refining a rune, each an attribute and a value.</summary>
public class RuneRefineInfo(int guid, int attrId)
{
    public const int Record_MAX_NUM = 2;

    public stValuePair CurRefineData = new();
    public stValuePair LastRefineData = new();

    public int Guid { get; set; } = guid;
    public int AttrID { get; set; } = attrId;
    public bool CurSpecialEffect { get; set; }
    public bool LastSpecialEffect { get; set; }

    public void SetRuneRefineData(int key, int value, bool bSpecialEffect)
    {
        if (CurRefineData is { m_key: > 0, m_value: not 0 })
        {
            (LastRefineData, LastSpecialEffect) = (CurRefineData, CurSpecialEffect);
        }

        (AttrID, CurRefineData, CurSpecialEffect) = (key, new stValuePair { m_key = key, m_value = value }, bSpecialEffect);
    }
}
