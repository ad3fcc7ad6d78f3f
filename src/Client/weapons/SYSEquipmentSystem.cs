namespace Client;

/// <summary>War equipment.</summary>
public class SYSEquipmentSystem : Singleton<SYSEquipmentSystem>
{
    public int m_CurModeType;

    public void Init()
    {
    }
}
