namespace Client;

/// <summary>What a text tip describes.</summary>
public enum ETipType
{
    ETT_None = 0,
    ETT_Text = 1,
    ETT_Skill = 2,
    ETT_Item = 3,
}
