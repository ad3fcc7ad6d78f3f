namespace Client;

/// <summary>The banquet activity.</summary>
public class SYSActivityJiuyan : SYSAcivityBase
{
    public bool IsJiuyanOpen() => false;
}
