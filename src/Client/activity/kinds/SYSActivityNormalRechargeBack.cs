namespace Client;

/// <summary>Gives back a part of what was paid.</summary>
public class SYSActivityNormalRechargeBack : SYSAcivityBase
{
    public bool CanRechargeBack(int nGoodsID) => false;
}
