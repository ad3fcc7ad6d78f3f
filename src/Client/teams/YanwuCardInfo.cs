namespace Client;

/// <summary>A general as the drill mode fields it.</summary>
public class YanwuCardInfo
{
    public int CsvId;
    public int ForceValue;
    public int IntelligenceValue;
    public int TroopsValue;
    public int Level;
    public int MiliType;
}
