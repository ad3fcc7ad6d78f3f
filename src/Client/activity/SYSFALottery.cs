namespace Client;

/// <summary>Draws of an activity.</summary>
public class SYSFALottery : SYSAcivityBase
{
    public bool OnRecruitDraw(int nTimes) => false;
    public void OnRecruitDrawWorldHero(int nTimes) => Unfinished.Request();
}
