namespace Client;

/// <summary>One way to obtain a resource.</summary>
public class TipData
{
    public int nSourceId;
    public bool bLimitSysOpened;
    public int nLimitSys;
    public FULLSCREENUI uiType;
    public int uiTypeIndex;
    public string? strIcon;
    public string? strName;
    public string? strDesc;
    public int nParam1 = -1;
    public int nParam2 = -1;
}
