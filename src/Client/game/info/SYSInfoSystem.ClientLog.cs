namespace Client;

/// <summary>The short log of this run that goes into crash reports.</summary>
public partial class SYSInfoSystem
{
    private const int Listen_Btn_Num = 10;

    private readonly string[] m_strClientLog = [.. Enumerable.Repeat("", (int)EClientLogType.ECLT_Count)];
    private readonly int[] m_nMainUIBtnClickCount = new int[(int)EBtnClickCount.EBCC_Count];

    public void AddBtnCount(EBtnClickCount eType)
    {
        m_nMainUIBtnClickCount[(int)eType]++;
        AddClientLog(EClientLogType.ECLT_ClickBtnCount, "");
    }

    public void AddClientLog(EClientLogType eType, string newlog)
    {
        switch (eType)
        {
            case EClientLogType.ECLT_BrokenReason or EClientLogType.ECLT_ErrorLog or EClientLogType.ECLT_LoadingTime:
                m_strClientLog[(int)eType] += newlog + "|";
                break;
            case EClientLogType.ECLT_ClickBtnCount:
                m_strClientLog[(int)eType] = string.Concat(m_nMainUIBtnClickCount.Take(Listen_Btn_Num)
                    .Select(count => Text(count) + "*"));
                break;
            case EClientLogType.ECLT_DownLoad or EClientLogType.ECLT_BattleVerify:
                m_strClientLog[(int)eType] = newlog;
                break;
        }
    }

    public string GetClientLog(EClientLogType eType) => m_strClientLog.ElementAtOrDefault((int)eType) ?? "";

    /// <summary>The form fields of a crash report with one log entry; nothing for an empty one.</summary>
    public Dictionary<string, string>? GetCrashReportInfo(EClientLogType eType) =>
        GetClientLog(eType) is not { Length: > 0 } entry ? null : new()
        {
            ["stat_type"] = Text((int)eType),
            ["platform"] = Text(Sdk?.Data.ChannelType ?? 0),
            ["server"] = Text(ConfigSystem.Instance().GetInt(ConfigSystem.ConfigType.Account_GameServerID)),
            ["uid"] = Text(PlayerData.Instance().GetPlayerID()),
            ["stat_info"] = entry,
            ["account"] = Sdk?.Data.SdkUId ?? "",
        };
}
