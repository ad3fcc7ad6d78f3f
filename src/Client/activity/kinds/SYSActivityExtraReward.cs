namespace Client;

/// <summary>Gives more for some draws.</summary>
public class SYSActivityExtraReward : SYSAcivityBase
{
    public bool GetLotTypeState(int nType) => false;
}
