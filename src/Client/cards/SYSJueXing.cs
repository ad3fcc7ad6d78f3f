namespace Client;

/// <summary>The awakening of general cards.</summary>
public class SYSJueXing : Singleton<SYSJueXing>
{
    public void Init()
    {
    }

    public int OnGetJueXingGrade(Card? kCard) => 0;
    public int OnGetJueXingSkillId(Card? kCard) => 0;
}
