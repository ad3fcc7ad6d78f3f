namespace Client;

/// <summary>A queued yes-or-no question.</summary>
public class ConfirmAskInfo
{
    public string? m_strNotice;
    public int m_nParam1;
    public int m_nParam2;
    public UIMessageBoxConfirm.OnConfirm? m_fConfirm;
    public UIMessageBoxConfirm.OnCancel? m_fRefuse;
}
