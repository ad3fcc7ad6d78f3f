namespace Client;

/// <summary>A list of number triples, written as "1 2 3|4 5 6".</summary>
public class CInt3ParamList
{
    public class SParamData3 { public int m_iParam1; public int m_iParam2; public int m_iParam3; }

    public void SetData(string text) => Unfinished.Request();
    public List<SParamData3> GetList() => [];
}
