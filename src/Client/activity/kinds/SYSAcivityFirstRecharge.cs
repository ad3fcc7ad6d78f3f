namespace Client;

/// <summary>Offered until the player's first purchase.</summary>
public class SYSAcivityFirstRecharge : SYSAcivityBase
{
    public bool m_bGot;

    public override bool IsOpen()
    {
        m_bGot = SYSInfoSystem.Instance().GetFirstRecharge();
        return !m_bGot && base.IsOpen();
    }

    public override bool JoinIn()
    {
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_SHOP, 0, 0);
        return true;
    }
}
