namespace Client;

/// <summary>What a place in the world boss's ranking earns.</summary>
public class GlobalBossAwardRankItem
{
    public string title = "";
    public List<ResData> awardItems = [];
}
