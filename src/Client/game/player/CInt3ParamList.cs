using System.Globalization;

namespace Client;

public record struct SParamData3(int m_iParam1, int m_iParam2, int m_iParam3);

/// <summary>Triples of numbers from a table text: "1 2 3|4 5 6".</summary>
public class CInt3ParamList
{
    private readonly List<SParamData3> m_kParamList = [];

    public void Clear() => m_kParamList.Clear();

    public List<SParamData3> GetList() => m_kParamList;

    public bool SetData(string rStrParam)
    {
        foreach (var group in rStrParam.Split('|'))
        {
            if (group.Split(' ') is [{ Length: > 0 } first, var second, var third, ..])
            {
                m_kParamList.Add(new SParamData3(Number(first), Number(second), Number(third)));
            }
        }

        return true;

        static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
    }
}
