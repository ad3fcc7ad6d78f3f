namespace Client;

/// <summary>The result of fights that ran by themselves.</summary>
public class UIAutoFightResult : UIScriptBase
{
    public Action? m_eventOnConfirm;
    public Action? m_eventOnAuto;
}
