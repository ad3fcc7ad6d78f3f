namespace Client;

/// <summary>A level of the strip; one more closes it.</summary>
public class RuneItem
{
    /// <summary>From 0.</summary>
    public int m_nIndex;

    /// <summary>The general who is shown on it; 0 for none.</summary>
    public int m_nCardCSVID;
}

/// <summary>A piece of the ground behind the levels.</summary>
public class RuneBgItem
{
    public int m_nIndex;
}

/// <summary>A box that a score opens; one without a score closes the row.</summary>
public class RuneMedalItem
{
    public int curentIndex;
    public float curentMedal;
    public List<ResData> rewardDatas = [];
    public GetMedalFunc? GetMedalValueByIndex;

    /// <summary>The score of a box.</summary>
    public delegate float GetMedalFunc(int index);
}
