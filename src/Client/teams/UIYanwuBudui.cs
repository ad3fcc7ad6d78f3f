namespace Client;

/// <summary>The troops of the drill mode.</summary>
public class UIYanwuBudui : UIScriptBase
{
    /// <summary>The open screen.</summary>
    public static UIYanwuBudui? Instance => null;

    public YanwuSuicongInfo? GetSuicongInfoByCsvId(int suicongCsvId) => null;
}
