namespace Client;

/// <summary>The school.</summary>
public class SYSSchool : Singleton<SYSSchool>
{
    public void Init()
    {
    }

    public void Update()
    {
    }

    public void Clear()
    {
    }

    public bool GetNoticeFlag() => false;
}
