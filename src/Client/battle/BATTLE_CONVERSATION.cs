namespace Client;

/// <summary>The talk before or after a battle.</summary>
public enum BATTLE_CONVERSATION
{
    BC_BATTLE_START_CONVERSATION = 0,
    BC_BATTLE_END_CONVERSATION = 1,
    BC_NONE = 2,
}
