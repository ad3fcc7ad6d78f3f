namespace Client;

/// <summary>All troops of the drill mode, by slot.</summary>
public class YanwuBuduiInfo : List<YanwuTroopInfo>
{
    public YanwuBuduiInfo Clone() => [.. this.Select(static t => t.Clone())];
}
